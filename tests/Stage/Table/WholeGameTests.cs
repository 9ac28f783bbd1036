using System.Runtime.CompilerServices;
using Engine;
using Game;

namespace Tests.Stage;

/// <summary>Plays as a player does: with the pointer alone, from the opening throw to the next game.</summary>
public sealed class WholeGameTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public async Task A_whole_game_is_played_by_taps_and_drags_alone(int seed)
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable, 640, 360);
        SharedRandom.Seed(seed);
        stage.World.Time.Scale = 4;
        var player = new TablePlayer(stage);
        stage.RunUntil(() => player.Table.GameState == GameController.State.RUNNING, "game", 30);
        stage.RunUntil(() => player.Act() == GameController.State.DONE, "end of the game", 3000);

        Assert.True(player.Taps > 5 && player.Drags > 5, $"{player.Taps} taps, {player.Drags} drags");
        stage.World.Time.Scale = 1;
        stage.RunUntil(() => stage.See("Continue") != null, "way on", 20);
        stage.Settle();
        stage.Save($"whole-game-{seed}");
        stage.Tap("Continue");
        stage.RunUntil(() => stage.World.Find<AuthenticationUI>() is not null, "login screen");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Who_plays_all_evening_needs_no_more_memory_than_for_one_game()
    {
        using var stage = new Stage(GameProgram.StartAtTable, 320, 180);
        var launcher = new GameTable(stage).Resolve<GameLauncher>();
        var things = PlayNext(stage, launcher);
        PlayNext(stage, launcher);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.Empty(things.Select(static thing => thing.TryGetTarget(out var left) && !left.Exists() ? left.GetType().Name : null).OfType<string>().Distinct());
        Assert.Empty(stage.Errors);
    }

    /// <summary>The computer against itself, to the end. By itself, so that no variable holds what it answers for.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<WeakReference<Component>> PlayNext(Stage stage, GameLauncher launcher)
    {
        var former = stage.World.Find<GameController>();
        stage.World.Time.Scale = 1;
        launcher.LaunchAIVsAI(randomAI: false);
        stage.RunUntil(() => stage.World.Find<GameController>() is { GameState: GameController.State.RUNNING } next && next != former, "next game", 30);
        stage.World.Time.Scale = 10;
        stage.RunUntil(() => stage.World.Find<GameController>()!.GameState == GameController.State.DONE, "end of the game", 600);
        return [.. stage.World.Root.GetComponentsInChildren<Component>(includeInactive: true).Select(static thing => new WeakReference<Component>(thing))];
    }
}
