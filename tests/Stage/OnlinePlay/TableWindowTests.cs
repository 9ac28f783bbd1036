/*
 * Checks on a running game that the table, its buttons and its dialogs fit windows of many shapes.
 * Every test starts an OnlineStage and an OnlineGame, plays turns until the wanted button or
 * dialog is seen, and then measures rectangles on the screen through BoundsOf or the input's
 * TryLocate and TryHit. Y grows upwards in these rectangles, so Min.Y is the lower edge. Measuring
 * needs a few frames after a resize, which lets the arrangement follow the new size. Several tests
 * gather their findings in a list and assert only at the end, so one run reports all the windows
 * or dialogs that fail.
 */
using System.Numerics;
using DataMainServer.FriendsGame;
using DataMainServer.GameEvents;
using Engine;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>The table and its dialogs in windows of every shape: all of it can be seen, and pressed with a finger.</summary>
public sealed class TableWindowTests
{
    /// <summary>
    /// The side of the smallest square that counts as pressable, before the display's density is
    /// applied. FindTooSmall derives its reach from it, so a change here alters what the large test
    /// accepts.
    /// </summary>
    private const int Finger = 40;

    /// <summary>From the smallest on, of every shape in which the table and its dialogs have another arrangement.</summary>
    private static readonly (int Width, int Height, float Density)[] windows =
    [
        (480, 270, 1), (640, 360, 1), (820, 300, 1), (1000, 450, 1), (1366, 384, 1), (430, 720, 1), (480, 720, 1), (560, 720, 1), (600, 720, 1),
        (640, 716, 1), (649, 537, 1), (680, 720, 1), (780, 720, 1), (800, 600, 1), (900, 720, 1), (1024, 768, 1), (1280, 1024, 1), (1280, 720, 1), (1720, 720, 1),
        (720, 1280, 1), (1080, 1920, 2), (2160, 3840, 1), (1920, 1536, 1), (1920, 1080, 1), (3840, 2160, 1), (3840, 2160, 2),
    ];

    /// <summary>
    /// Walks through one game and stops at each dialog for a Look, so the order of the steps
    /// matters: a dialog must be closed again before the next button beneath it can be tapped.
    /// </summary>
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
        // Density 2 doubles the reach that FindTooSmall asks for, from 19 to 38 pixels, so this
        // row tests the controls at twice the scale.
        if (width == 3840) stage.World.Display.Resize(width, height, density: 2);
        // Filled by Look and asserted near the end, so that a small control in the first dialog
        // does not keep the later ones from being examined.
        var tooSmall = new List<string>();
        var ben = stage.NewFriend("Maximilian-Alexander");
        var cleo = stage.NewFriend("Cleo");
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3, 6, 6, 4, 4] }, "room4", ben).RunUntilRunning();
        // A third player watches the friend, which is why AssertBoardIsFree has to tolerate a
        // SpectatorCount over the board.
        stage.Server.Watch(stage.Server.NewPlayer(level: 7), ben.Id);
        game.Opponent.PlayTurn();
        game.RunUntilSeen("Doubling");
        Look("roll");
        AssertBoardIsFree(stage);
        cleo.Send(new InviteFriendReq { FriendUserId = stage.UserId, BetRoomId = "room4" });
        Look("invitation");
        AssertBoardIsFree(stage);
        // The invitation is withdrawn before the chat is opened, so that it is not part of the
        // later looks.
        cleo.Send(new CancelInvitationReq());
        stage.Tap("Chat");
        Look("chat");
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap("DiceGameButton");
        Look("collectables");
        stage.Press(Key.Escape);
        stage.Settle();
        // With no dialog open, the same key that closed the others brings up the pause menu.
        stage.Press(Key.Escape);
        Look("pause");
        stage.Tap("Resign");
        Look("give-up");
        // Two presses are needed to get back to the table: one for the question about giving up,
        // one for the pause menu beneath it.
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
        // "Roll" can be tapped only once the own offer is gone, so the answer has to arrive first.
        stage.RunUntil(() => stage.World.Find<DoublingDialog>() is null, "end of the offer");
        stage.Tap("Roll");
        stage.RunUntil(() => stage.See("Done") is not null, "roll");
        Look("move");
        AssertBoardIsFree(stage);
        game.PlayTurn();
        stage.Exchange();
        game.Opponent.Double();
        Look("answer");
        AssertOfferHidesNothing(stage);
        // Here "Resign" is the refusal in the opponent's offer, not the entry of the pause menu,
        // and it ends the game.
        stage.Tap("Resign");
        game.RunUntilEndDialog();
        Look("end");
        ben.Send(new DataMainServer.Rematch.DeclareIntentReq { OpponentUserId = stage.UserId, WantRematch = false, RematchInfo = new() { RoomId = "room4" } });
        game.RunUntilSeen(LocText.GAME_REMATCH_INTENT_NO);
        Look("no-rematch");
        // The opponent's words are no control, so Look does not measure them. Their left, right
        // and upper edges are compared with the window here.
        var (words, window) = (BoundsOf(stage, stage.See("OpponentSays")!), stage.World.Display.Size);
        Assert.True(words.Min.X >= 0 && words.Max.X <= window.Width && words.Max.Y <= window.Height, $"The opponent's words are cut off: {words}.");
        Assert.Empty(tooSmall);
        Assert.Empty(stage.Errors);

        // Examines what is on the screen at this moment: it lets things come to rest, saves a
        // picture and adds the controls that are too small, with the name of the step in front.
        void Look(string what)
        {
            // The board's picture is made outside the stage's own time, so the wait is in real
            // time, up to 30 seconds. Where no BoardModel exists there is nothing to wait for.
            if (stage.World.Find<BoardModel>() is { } board) SpinWait.SpinUntil(() => board.Picture is not null, TimeSpan.FromSeconds(30));
            stage.Settle();
            stage.Save($"gallery/windows/{width}x{height}-{language}-{what}");
            tooSmall.AddRange(FindTooSmall(stage).Select(control => $"{what}: {control}"));
        }
    }

    /// <summary>
    /// Whoever plays rests his hand where his next button will be, and presses what turns yellow there. Others choose when a game ends, and when
    /// they double or challenge him.
    /// </summary>
    [Fact]
    public void Nothing_that_others_send_has_a_button_where_the_hand_waits_for_the_next_turn()
    {
        const string room = "room4";
        using var stage = new OnlineStage(level: 12, coins: 48_000, charges: 200, prepare: GiveItems);
        // For each window, the rectangles of "Roll" and "Doubling" as they stand in the own turn.
        // They must be recorded before the first Check, which compares the later buttons with
        // them.
        var places = new Dictionary<(int, int, float), (string Name, (Vector2 Min, Vector2 Max) Bounds)[]>();
        var wrong = new List<string>();
        TestPlayer ben = stage.NewFriend("Ben"), cleo = stage.NewFriend("Cleo");
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3, 6, 6, 4, 4] }, room, ben).RunUntilRunning();
        game.Opponent.PlayTurn();
        game.RunUntilSeen("Doubling");
        // "Done" and "Undo" stand in the same places.
        InAllWindows(window => places[window] = [.. new[] { "Roll", "Doubling" }.Select(name => (name, BoundsOf(stage, stage.See(name)!)))]);

        game.Opponent.Say("HELLO_1");
        cleo.Send(new InviteFriendReq { FriendUserId = stage.UserId, BetRoomId = room });
        Check("Later");
        cleo.Send(new CancelInvitationReq());
        // Taken before the line is cut, because RunUntilAnother recognises the resumed game by its
        // controller no longer being this one.
        var former = game.Controller;
        stage.Line.Cut();
        Check("Reconnect");
        stage.Line.Mend();
        // The own turn has to be played to its end, since the opponent can double only when it is
        // his turn.
        game.RunUntilAnother(former).RunUntilRunning().PlayTurn();
        stage.Exchange();
        game.Opponent.Double();
        Check("DoubleOrNothing");
        stage.Tap("Accept");
        game.Opponent.Resign();
        ben.Send(new DataMainServer.Rematch.DeclareIntentReq { OpponentUserId = stage.UserId, WantRematch = true, RematchInfo = new() { RoomId = room } });
        game.RunUntilSeen("OpponentSays");
        Check("OwnBoardSwitch");
        cleo.Send(new InviteFriendReq { FriendUserId = stage.UserId, BetRoomId = room });
        Check("Ready");
        // Joined into one message, so that a failure lists each overlap with its window and
        // button.
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));

        // Waits until the expected control is seen, then compares the usable buttons outside the
        // HUD with the recorded places in each window. An overlap goes into the list and does not
        // stop the test.
        void Check(string expected)
        {
            game.RunUntilSeen(expected);
            stage.Settle();
            InAllWindows(window =>
            {
                // Pictures of 26 windows for each dialog are written only when somebody wants to
                // look at them.
                if (Stage.IsLookedAt) stage.Save($"gallery/windows/hand/{window}-{expected}");
                // The own board can be switched off again before it costs anything.
                var buttons = stage.World.FindAll<Selectable>().Where(static control => control is { IsUsable: true, TakesFocus: true }
                    && control.SceneObject.GetComponentInParent<HUD>() is null && control.SceneObject.GetComponentInParent<BoardAutoUseToggle>() is null);
                foreach (var button in buttons)
                {
                    // A button that cannot be located on the screen cannot be pressed by mistake
                    // either, so it is passed over.
                    if (!stage.World.Input.TryLocate(button.SceneObject, out var box)) continue;
                    // Two rectangles overlap when they do so on both axes. The comparisons are
                    // strict: a button that ends at x = 200 does not lie over a place that begins
                    // at 200.
                    wrong.AddRange(places[window]
                        .Where(place => box.Min.X < place.Bounds.Max.X && box.Max.X > place.Bounds.Min.X && box.Min.Y < place.Bounds.Max.Y && box.Max.Y > place.Bounds.Min.Y)
                        .Select(place => $"{window}: {button.SceneObject} {box} lies over {place}."));
                }
            });
        }

        // Resizes the one running stage instead of starting another, so the dialog on show must
        // survive the changes. The game runs on meanwhile: 26 windows with 3 frames each, and 3
        // more after the way back, make 81 frames. It ends at 1280x720, so the taps that follow
        // meet the same window each time.
        void InAllWindows(Action<(int, int, float)> look)
        {
            foreach (var window in windows)
            {
                stage.World.Display.Resize(window.Width, window.Height, window.Density);
                stage.Frames(3);
                look(window);
            }
            stage.World.Display.Resize(1280, 720);
            stage.Frames(3);
        }
    }

    /// <summary>
    /// The sizes are much wider than high, so the controls stand in columns beside the board and
    /// can run into each other only from above or below.
    /// </summary>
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
        // Each column is listed from top to bottom, and the order is what the test asserts.
        // "Collectables" stands in two columns because it must keep clear of the neighbours in
        // both.
        string[][] columns =
            [["Opponent", "Stake", "TurnBar"], ["Chat", "Collectables", "AutoRoll", "Doubling", "Roll"], ["Pause", "Collectables"]];
        foreach (string[] column in columns)
        {
            // Zipping a column with itself moved on by one gives its neighbours: five names make
            // four pairs. The upper control's lower edge may touch the lower one's upper edge, but
            // not pass it.
            foreach (var (above, below) in column.Zip(column.Skip(1)))
                Assert.True(BoundsOf(stage, stage.See(above)!).Min.Y >= BoundsOf(stage, stage.See(below)!).Max.Y, $"{above} reaches into {below}.");
        }
    }

    /// <summary>
    /// One and the same offer is carried through all three sizes, so it has to rearrange itself
    /// while it is open; an arrangement made only on opening would fail.
    /// </summary>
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
        // Two tall windows come first and a wide one last, so the way back to the wide arrangement
        // is tested as well.
        foreach (var (width, height) in new[] { (640, 716), (480, 800), (1280, 720) })
        {
            stage.World.Display.Resize(width, height, density: 1);
            stage.Frames(4);
            AssertOfferHidesNothing(stage);
        }
    }

    /// <summary>They could say what its button is for.</summary>
    [Theory]
    [InlineData(true, SupportedLanguages.English)]
    [InlineData(false, SupportedLanguages.English)]
    [InlineData(true, SupportedLanguages.Arabic)]
    [InlineData(false, SupportedLanguages.Arabic)]
    public void A_friends_words_hide_nothing_that_a_double_asks(bool comeFirst, string language)
    {
        // Said finds the label by this text, so it must not occur in anything else that the game
        // shows.
        const string words = "Press it to collect your coins";
        using var stage = new OnlineStage(coins: 5000, language: language);
        var anna = stage.NewFriend("Anna");
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3, 6, 5] }, opponent: stage.Server.NewPlayer(coins: 5000)).RunUntilRunning();
        game.Opponent.PlayTurn();
        game.PlayTurn();
        stage.Exchange();
        // The message is sent either before or after the offer, because whichever comes second has
        // to make room for the other.
        if (comeFirst) Write();
        game.Opponent.Double();
        game.RunUntilSeen("DoubleOrNothing");
        if (!comeFirst) Write();
        stage.Run(1.5);
        if (Stage.IsLookedAt) stage.Save($"gallery/windows/words-{comeFirst}-{language}");
        var said = BoundsOf(stage, Said()!.SceneObject);
        // The parts that the player needs for his decision: the question itself and both answers.
        var asked = new[] { stage.World.Find<DoublingOfferView>()!.Sentence.SceneObject, stage.See("Accept")!, stage.See("Resign")! };
        // It is enough to be apart on one axis. The comparisons are strict, so even a shared edge
        // counts as lying upon the part.
        Assert.All(asked.Select(part => BoundsOf(stage, part)), part => Assert.True(
            said.Max.Y < part.Min.Y || said.Min.Y > part.Max.Y || said.Max.X < part.Min.X || said.Min.X > part.Max.X, $"{said} lies upon {part}."));

        // Returns only when the words can be found on the screen, so that what follows does not
        // measure too early.
        void Write()
        {
            anna.Send(new DataMainServer.PrivateChat.SendMessageToUserReq { TargetUserId = stage.UserId, Message = words });
            stage.RunUntil(() => Said() is not null, "the message");
        }

        // Null until the message is shown. Contains is used rather than equality, so the label may
        // hold more than the words.
        Label? Said() => stage.World.FindAll<Label>().FirstOrDefault(static label => label.Shown.Contains(words, StringComparison.Ordinal));
    }

    /// <summary>He may still have a turn to play meanwhile.</summary>
    [Fact]
    public void The_seconds_until_an_absent_opponent_loses_can_be_read_and_hide_no_checker()
    {
        using var stage = new OnlineStage();
        var game = OnlineGame.Begin(stage, new TableSetup(), opponent: stage.Server.NewPlayer()).RunUntilRunning();
        game.Opponent.Disconnect();
        // The notice does not have to be there at once: the six seconds let the absence be noticed
        // and the countdown appear.
        stage.Run(6);
        var wrong = new List<string>();
        var camera = stage.World.Find<GameAspectRatioHandler>()!.SceneObject.GetComponent<Camera>()!;
        foreach (var (width, height, density) in windows)
        {
            stage.World.Display.Resize(width, height, density);
            stage.Frames(3);
            if (Stage.IsLookedAt) stage.Save($"gallery/windows/away/{width}x{height}");
            var strip = BoundsOf(stage, stage.See("WinByDefault")!);
            // Checkers stand in the world and the strip on the screen, so the camera has to
            // convert their positions before the two can be compared. It is repeated for each
            // window, as the view changes with the shape.
            float lowest = stage.World.FindAll<CheckerView>().Min(checker => camera.WorldToScreen(checker.Transform.Position).Y);
            // The strip has to lie inside the window on the left, on the right and below, and
            // wholly beneath the lowest checker.
            if (strip.Min.X < 0 || strip.Max.X > width || strip.Min.Y < 0 || strip.Max.Y > lowest) wrong.Add($"{width}x{height}: {strip}, checkers from {lowest} on");
        }
        Assert.Empty(wrong);
    }

    /// <summary>
    /// Starts an event whose plate appears after a roll, and then takes that one plate through the
    /// windows while it is still on show.
    /// </summary>
    [Fact]
    public void The_plate_of_an_event_hides_neither_a_checker_nor_anything_beside_the_board()
    {
        using var stage = new OnlineStage(level: 12, coins: 48_000, charges: 200, prepare: static (server, me) =>
        {
            GiveItems(server, me);
            server.Begin(GameEventId.DICE_MADNESS_COLLECTION);
        });
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3, 6, 6, 4, 4] }, "room4", stage.NewFriend("Ben")).RunUntilRunning();
        game.Opponent.PlayTurn();
        game.RunUntilSeen("Doubling");
        stage.Touch("Roll");
        // The panel is fetched before it is active, so the wait that follows can watch for the
        // moment when it appears.
        var plate = stage.World.Find<DiceRollBasedEventGamePointsDisplay<DiceMadnessPointEarnedReporter>>()!.Panel;
        stage.RunUntil(() => plate.IsActive, "the plate");
        stage.Run(0.5);
        var (hud, camera) = (stage.Get<HUD>(), stage.World.Find<GameAspectRatioHandler>()!.SceneObject.GetComponent<Camera>()!);
        // Fetched once and measured anew in each window, so these objects must outlive the
        // resizing.
        SceneObject[] others =
        [
            hud.PlayerOne.SceneObject, hud.PlayerTwo.SceneObject, stage.World.Find<StakeDisplay>()!.SceneObject, stage.See("TurnBar")!,
            stage.See("DiceGameButton")!,
        ];
        var wrong = new List<string>();
        foreach (var (width, height, density) in windows)
        {
            stage.World.Display.Resize(width, height, density);
            stage.Frames(3);
            if (Stage.IsLookedAt) stage.Save($"gallery/windows/event/{width}x{height}x{density}");
            var place = BoundsOf(stage, plate.SceneObject);
            float lowest = stage.World.FindAll<CheckerView>().Min(checker => camera.WorldToScreen(checker.Transform.Position).Y);
            if (place.Min.X < 0 || place.Max.X > width || place.Max.Y > lowest) wrong.Add($"{width}x{height}: {place}, checkers from {lowest} on");
            // The name is kept with the rectangle, so that a failure says what is covered.
            // Touching edges do not count as an overlap here.
            wrong.AddRange(others.Select(other => (other.Name, Box: BoundsOf(stage, other)))
                .Where(other => place.Min.X < other.Box.Max.X && place.Max.X > other.Box.Min.X && place.Min.Y < other.Box.Max.Y && place.Max.Y > other.Box.Min.Y)
                .Select(other => $"{width}x{height}: {place} lies over {other}"));
        }
        Assert.Empty(wrong);
    }

    /// <summary>
    /// Has the form that OnlineStage takes as its preparation. It gives the player dice and boards
    /// of his own, so the tests that open or measure the collectables have something to show.
    /// </summary>
    private static void GiveItems(TestServer server, TestPlayer me)
    {
        server.GiveItems(me.Id, Collecting.DiceId, 72, 74, 75, 79);
        server.GiveItems(me.Id, Collecting.BoardsId, 19, 24);
    }

    /// <summary>The answer depends on the board, and on both numbers of pips.</summary>
    private static void AssertOfferHidesNothing(Stage stage)
    {
        // Both the arrangement and the board's rectangle are read at the moment of the call, so
        // the frames after a resize must have run before.
        var table = stage.World.Find<GameAspectRatioHandler>()!;
        var (offer, card) = (BoundsOf(stage, stage.World.Find<DoublingBand>()!.SceneObject), BoundsOf(stage, stage.See("Player")!));
        float below = table.TableOnScreen.Min.Y;
        // Only the tall arrangement has to keep the offer off the board; in the others it may lie
        // over it.
        if (table.Arrangement.IsTall) Assert.True(offer.Max.Y <= below, $"The offer {offer} covers the board, which ends at {below}.");
        // The offer is clear of the card when it stands to its right, below it or above it. With a
        // card from x = 10 to 200, an offer that begins at 200 passes.
        Assert.True(offer.Min.X >= card.Max.X || offer.Max.Y <= card.Min.Y || offer.Min.Y >= card.Max.Y, $"The offer {offer} covers the card {card}.");
    }

    /// <summary>
    /// Fails the test at once if the part cannot be located, so a control that has vanished is
    /// never measured as an empty rectangle.
    /// </summary>
    private static (Vector2 Min, Vector2 Max) BoundsOf(Stage stage, SceneObject part)
    {
        Assert.True(stage.World.Input.TryLocate(part, out var bounds));
        return bounds;
    }

    /// <summary>
    /// Probes with hits instead of reading sizes, so a neighbour that covers the edge of a large
    /// control counts too. It is evaluated lazily: the caller must go through it while the dialog
    /// is still on show, as Look does.
    /// </summary>
    private static IEnumerable<string> FindTooSmall(Stage stage)
    {
        var (input, display) = (stage.World.Input, stage.World.Display);
        // 40 / 2 - 1 = 19, one less than half a finger so that the point stays inside the edge. A
        // button from 80 to 120 has its middle at 100 and is probed at 81 and 119. Density 2 makes
        // it 38.
        float reach = ((Finger / 2) - 1) * display.Density;
        // The friends beside the pause menu are closed with it, so their cross may be smaller.
        var crossOfFriends = stage.World.Find<PauseMenuConversations>()?.CloseButton;
        foreach (var control in stage.World.FindAll<Selectable>().Where(control => control.IsUsable && control != crossOfFriends))
        {
            if (!input.TryLocate(control.SceneObject, out var bounds)) continue;
            var middle = (bounds.Min + bounds.Max) / 2;
            // If something else takes the pointer even in the middle, the control lies behind a
            // dialog or is covered, and its size does not matter now.
            if (!Takes(middle)) continue;
            // Left, right, up and down from the middle all have to reach the control; the corners
            // are not asked for.
            if (!((Vector2[])[Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY]).All(way => Takes(middle + (way * reach))))
                yield return $"{control.SceneObject} {bounds}";

            // A hit on a part inside the control, such as its text, counts as a hit on the
            // control.
            bool Takes(Vector2 point) => input.TryHit(point, out var hit) && hit.Object.Transform.IsWithin(control.Transform);
        }
    }

    /// <summary>
    /// Samples the board's rectangle with the pointer and fails where something on a ScreenCanvas
    /// takes it. Hits on the table's own objects are allowed, since they belong to no such canvas.
    /// </summary>
    internal static void AssertBoardIsFree(Stage stage)
    {
        var (min, max) = stage.World.Find<GameAspectRatioHandler>()!.TableOnScreen;
        // One pixel of tolerance, so a board that fills the window to the edge does not fail
        // through rounding.
        Assert.True(min.X >= -1 && min.Y >= -1 && max.X <= stage.World.Display.Size.Width + 1 && max.Y <= stage.World.Display.Size.Height + 1);
        for (int step = 0; step < 400; step++)
        {
            // 400 steps make a grid of 20 by 20, each probed in the middle of its cell. Step 21 is
            // column 1, row 1, at 1.5 / 20 = 0.075 of the width and height; step 399 is at 0.975.
            var point = min + ((max - min) * new Vector2(((step % 20) + 0.5f) / 20, ((step / 20) + 0.5f) / 20));
            bool isTaken = stage.World.Input.TryHit(point, out var hit) && hit.Object.GetComponentInParent<ScreenCanvas>() is not null;
            Assert.False(isTaken && hit.Object.GetComponentInParent<SpectatorCount>() is null, $"{hit.Object} takes the pointer at {point}.");
        }
    }
}
