using System.Numerics;
using DataMainServer.FriendsGame;
using Engine;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>The table and its dialogs in windows of every shape: all of it can be seen, and pressed with a finger.</summary>
public sealed class TableWindowTests
{
    private const int Finger = 40;

    [Theory]
    [InlineData(480, 800, SupportedLanguages.English)]
    [InlineData(640, 716, SupportedLanguages.Arabic)]
    [InlineData(640, 716, SupportedLanguages.English)]
    [InlineData(640, 716, SupportedLanguages.German)]
    [InlineData(1024, 768, SupportedLanguages.English)]
    [InlineData(1280, 720, SupportedLanguages.Arabic)]
    [InlineData(1720, 720, SupportedLanguages.English)]
    [InlineData(2560, 1440, SupportedLanguages.English)]
    [InlineData(3840, 2160, SupportedLanguages.English)]
    public async Task Everything_at_the_table_is_large_enough_to_be_pressed(int width, int height, string language)
    {
        await Materials.Prepare();
        using var stage = new OnlineStage(level: 12, coins: 48_000, charges: 200, prepare: GiveItems, width: width, height: height, language: language);
        if (width == 3840) stage.World.Display.Resize(width, height, density: 2);
        var tooSmall = new List<string>();
        var ben = stage.NewFriend("Maximilian-Alexander");
        var cleo = stage.NewFriend("Cleo");
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3, 6, 6, 4, 4] }, "room4", ben).RunUntilRunning();
        stage.Server.Watch(stage.Server.NewPlayer(level: 7), ben.Id);
        game.Opponent.PlayTurn();
        game.RunUntilSeen("Doubling");
        Look("roll");
        AssertBoardIsFree(stage);
        cleo.Send(new InviteFriendReq { FriendUserId = stage.UserId, BetRoomId = "room4" });
        Look("invitation");
        AssertBoardIsFree(stage);
        cleo.Send(new CancelInvitationReq());
        stage.Tap("Chat");
        Look("chat");
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap("DiceGameButton");
        Look("collectables");
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Press(Key.Escape);
        Look("pause");
        stage.Tap("Resign");
        Look("give-up");
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap("Opponent");
        Look("profile");
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap("Doubling");
        Look("double");
        game.Opponent.Answer(takes: true);
        stage.RunUntil(() => stage.World.Find<DoublingDialog>() is null, "end of the offer");
        var roll = BoundsOf(stage, stage.See("Roll")!);
        stage.Tap("Roll");
        stage.RunUntil(() => stage.See("Done") is not null, "roll");
        Look("move");
        AssertBoardIsFree(stage);
        game.PlayTurn();
        stage.Exchange();
        game.Opponent.Double();
        Look("answer");
        AssertOfferHidesNothing(stage);
        // The hand rests there, and presses what turns yellow.
        foreach (var answer in new[] { "Accept", "Resign" }.Select(name => BoundsOf(stage, stage.See(name)!)))
            Assert.True(answer.Max.X <= roll.Min.X || answer.Min.Y >= roll.Max.Y || answer.Max.Y <= roll.Min.Y || answer.Min.X >= roll.Max.X, $"{answer} lies over {roll}.");
        stage.Tap("Resign");
        game.RunUntilEndDialog();
        Look("end");
        ben.Send(new DataMainServer.Rematch.DeclareIntentReq { OpponentUserId = stage.UserId, WantRematch = false, RematchInfo = new() { RoomId = "room4" } });
        game.RunUntilSeen(LocText.GAME_REMATCH_INTENT_NO);
        Look("no-rematch");
        var (words, window) = (BoundsOf(stage, stage.See("OpponentSays")!), stage.World.Display.Size);
        Assert.True(words.Min.X >= 0 && words.Max.X <= window.Width && words.Max.Y <= window.Height, $"The opponent's words are cut off: {words}.");
        Assert.Empty(tooSmall);
        Assert.Empty(stage.Errors);

        void Look(string what)
        {
            if (stage.World.Find<BoardModel>() is { } board) SpinWait.SpinUntil(() => board.Picture is not null, TimeSpan.FromSeconds(30));
            stage.Settle();
            stage.Save($"gallery/windows/{width}x{height}-{language}-{what}");
            tooSmall.AddRange(FindTooSmall(stage).Select(control => $"{what}: {control}"));
        }
    }

    [Theory]
    [InlineData(1366, 384)]
    [InlineData(1000, 450)]
    [InlineData(1920, 500)]
    public void In_a_low_window_nothing_beside_the_board_lies_over_another(int width, int height)
    {
        using var stage = new OnlineStage(level: 12, coins: 48_000, charges: 200, prepare: GiveItems, width: width, height: height);
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3, 6, 6, 4, 4] }, "room4", stage.NewFriend("Ben")).RunUntilRunning();
        game.Opponent.PlayTurn();
        game.RunUntilSeen("Doubling");
        stage.Settle();
        stage.Save($"gallery/windows/{width}x{height}-low");
        string[][] columns =
            [["Opponent", "Stake", "TurnBar"], ["Chat", "Collectables", "AutoRoll", "Doubling", "Roll"], ["Pause", "Collectables"]];
        foreach (string[] column in columns)
        {
            foreach (var (above, below) in column.Zip(column.Skip(1)))
                Assert.True(BoundsOf(stage, stage.See(above)!).Min.Y >= BoundsOf(stage, stage.See(below)!).Max.Y, $"{above} reaches into {below}.");
        }
    }

    [Fact]
    public void An_offer_that_stands_makes_room_when_the_window_becomes_tall()
    {
        using var stage = new OnlineStage(coins: 5000);
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3, 6, 5] }, opponent: stage.Server.NewPlayer(coins: 5000)).RunUntilRunning();
        game.Opponent.PlayTurn();
        game.PlayTurn();
        stage.Exchange();
        game.Opponent.Double();
        game.RunUntilSeen("DoubleOrNothing");
        foreach (var (width, height) in new[] { (640, 716), (480, 800), (1280, 720) })
        {
            stage.World.Display.Resize(width, height, density: 1);
            stage.Frames(4);
            AssertOfferHidesNothing(stage);
        }
    }

    private static void GiveItems(TestServer server, TestPlayer me)
    {
        server.GiveItems(me.Id, Collecting.DiceId, 72, 74, 75, 79);
        server.GiveItems(me.Id, Collecting.BoardsId, 19, 24);
    }

    /// <summary>The answer depends on the board, and on both numbers of pips.</summary>
    private static void AssertOfferHidesNothing(Stage stage)
    {
        var table = stage.World.Find<GameAspectRatioHandler>()!;
        var (offer, card) = (BoundsOf(stage, stage.World.Find<DoublingBand>()!.SceneObject), BoundsOf(stage, stage.See("Player")!));
        float below = table.TableOnScreen.Min.Y;
        if (table.Arrangement.IsTall) Assert.True(offer.Max.Y <= below, $"The offer {offer} covers the board, which ends at {below}.");
        Assert.True(offer.Min.X >= card.Max.X || offer.Max.Y <= card.Min.Y || offer.Min.Y >= card.Max.Y, $"The offer {offer} covers the card {card}.");
    }

    private static (Vector2 Min, Vector2 Max) BoundsOf(Stage stage, SceneObject part)
    {
        Assert.True(stage.World.Input.TryLocate(part, out var bounds));
        return bounds;
    }

    private static IEnumerable<string> FindTooSmall(Stage stage)
    {
        var (input, display) = (stage.World.Input, stage.World.Display);
        float reach = ((Finger / 2) - 1) * display.Density;
        // The friends beside the pause menu are closed with it, so their cross may be smaller.
        var crossOfFriends = stage.World.Find<PauseMenuConversations>()?.CloseButton;
        foreach (var control in stage.World.FindAll<Selectable>().Where(control => control.IsUsable && control != crossOfFriends))
        {
            if (!input.TryLocate(control.SceneObject, out var bounds)) continue;
            var middle = (bounds.Min + bounds.Max) / 2;
            if (!Takes(middle)) continue;
            if (!((Vector2[])[Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY]).All(way => Takes(middle + (way * reach))))
                yield return $"{control.SceneObject} {bounds}";

            bool Takes(Vector2 point) => input.TryHit(point, out var hit) && hit.Object.Transform.IsWithin(control.Transform);
        }
    }

    internal static void AssertBoardIsFree(Stage stage)
    {
        var (min, max) = stage.World.Find<GameAspectRatioHandler>()!.TableOnScreen;
        Assert.True(min.X >= -1 && min.Y >= -1 && max.X <= stage.World.Display.Size.Width + 1 && max.Y <= stage.World.Display.Size.Height + 1);
        for (int step = 0; step < 400; step++)
        {
            var point = min + ((max - min) * new Vector2(((step % 20) + 0.5f) / 20, ((step / 20) + 0.5f) / 20));
            bool isTaken = stage.World.Input.TryHit(point, out var hit) && hit.Object.GetComponentInParent<ScreenCanvas>() is not null;
            Assert.False(isTaken && hit.Object.GetComponentInParent<SpectatorCount>() is null, $"{hit.Object} takes the pointer at {point}.");
        }
    }
}
