/*
 * Opens each stored world on a server, brings its player back and expects the running game with
 * the one move he had made. It also holds the stored format against a text file and checks that
 * the newest world has every kind of document. If worlds are being kept, that last test first has
 * WorldMaker play a new one and stores it.
 */
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;

namespace Tests.Stage;

/// <summary>The same for the game's own folder. What a server has stored, its own tests open.</summary>
public class StoredWorldTests
{
    public static TheoryData<string> Worlds => [.. StoredWorlds.All];

    [Theory]
    [MemberData(nameof(Worlds))]
    public void The_player_is_back_in_the_middle_of_his_turn(string world)
    {
        using var stage = OnlineStage.Return(StoredWorlds.Serve(world), StoredWorlds.Open(world).Game);
        var game = new OnlineGame(stage).RunUntilAnother(former: null).RunUntilRunning();
        game.AssertAgreesWithServer();
        // Single fails unless there is exactly one move, which is how WorldMaker leaves the turn.
        Assert.True(game.Table.Turn.Moves.Single().IsSameAs(StoredContents.Move));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void What_the_game_stores_keeps_its_names_and_numbers() =>
        StoredFormat.Check("game.txt", StoredJson.Format, [typeof(GameProgram).Assembly, typeof(StoredJson).Assembly]);

    /// <summary>When somebody asks for it, today's is written first.</summary>
    [Fact]
    public void The_newest_world_has_every_kind_of_document()
    {
        if (StoredWorlds.IsKeeping) Keep();
        using var world = StoredWorlds.Open(StoredWorlds.All[^1]).Server;
        // Names found neither among the shelves nor among the errands are left over, each once
        // even if several kinds share it.
        string[] missing = [.. StoredWorlds.Kinds().Select(kind => StoredWorlds.NameOf(kind.Document)).Distinct().Except(
            world.All<string>($"SELECT shelf FROM shelves UNION SELECT kind FROM errands"))];
        Assert.True(missing.Length == 0, $"{StoredWorlds.All[^1]} lacks {string.Join(", ", missing)}. Run {StoredWorlds.Command}, and commit what it writes.");
    }

    private static void Keep()
    {
        using var stage = WorldMaker.Make();
        PreferenceStore.Own.Save();
        // Names of this form sort by date, and a second world on the same day gets the same name.
        StoredWorlds.Keep($"{DateTime.UtcNow:yyyy-MM-dd}", stage.Server.Get<Database>(), Directory.GetFiles(DataFolder.Path, "*.json"));
    }
}
