/*
 * Checks buttons, texts, clock, pips, dice list and menus round the table in the running program.
 * Most tests wait for the game through GameTable, bring the player's turn to a known state, then
 * tap, press keys or call a display directly and read what is on screen. Settle lets movements
 * finish before something is judged, while Run with a number of seconds is used where the moment
 * matters, as with the clock. Many of the tests also save pictures under the hud folder, which
 * nothing here compares.
 */
using System.Numerics;
using Board;
using Engine;
using Externals;
using Game;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>What stands round the table, as the player meets it in the course of a game.</summary>
public sealed class HudTests
{
    [Theory, InlineData(1280, 720), InlineData(1920, 1080), InlineData(1024, 768), InlineData(2560, 1080)]
    public async Task Nothing_lies_over_the_board_for_the_pointer(int width, int height)
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable);
        var table = new GameTable(stage);
        // The window changes its shape in the middle of the game.
        stage.World.Display.Resize(width, height);
        var hud = stage.World.Find<HUD>()!;
        // A long name and a level of three digits make the panel as wide as it may get, so that it
        // would reach over the board if it could.
        hud.PlayerTwo.AssignPlayer(table.Opponent, new() { Name = "Maximilian-Alexander von Hohen-Schwangau", Level = 104, CountryCode = "de" });
        stage.Settle();
        hud.ShowInfoText("Dein Gegner kann nicht ziehen");
        stage.Settle();
        stage.Save($"hud/{width}x{height}");
        var (min, max) = stage.World.Find<GameAspectRatioHandler>()!.TableOnScreen;
        for (int step = 0; step < 400; step++)
        {
            // The middles of a grid of 20 by 20 cells over the table. Step 45 is column 5 in row
            // 2, so it lies at 0.275 of the width and 0.125 of the height.
            var point = min + ((max - min) * new Vector2(((step % 20) + 0.5f) / 20, ((step / 20) + 0.5f) / 20));
            // The cube is meant to be pressed, so it alone may take the pointer here.
            bool isTaken = stage.World.Input.TryHit(point, out var hit) && hit.Object.GetComponent<DoublingCubeView>() is null;
            Assert.False(isTaken, $"{hit.Object} takes the pointer at {point}.");
        }
        Assert.Empty(stage.Errors);
    }

    [Theory, InlineData(null, true), InlineData("1", false)]
    public void Done_stands_at_the_corner_unless_a_remote_value_gives_undo_that_place(string? variant, bool isDoneAtCorner)
    {
        using var stage = new Stage(world =>
        {
            // Set before the program starts, so that the value is there when the buttons get their
            // places. Null leaves the default in force.
            if (variant is not null) FirebaseRemoteConfigOverrideStorage.SetOverride(FirebaseRemoteKeys.DoneAndUndoButtonPosVariant, variant);
            GameProgram.StartAtTable(world);
        });
        var hud = stage.World.Find<HUD>()!;
        // The lower of the two buttons is the one at the corner.
        Assert.Equal(isDoneAtCorner, hud.DoneButtonRoot.Rect.AnchoredPosition.Y < hud.UndoButtonRoot.Rect.AnchoredPosition.Y);
    }

    [Theory, InlineData(SupportedLanguages.English), InlineData(SupportedLanguages.Greek)]
    public async Task Pips_that_were_moved_stand_beside_the_count_with_their_sign(string language)
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable, language: language);
        // Built only for its wait: the constructor returns once the game is running.
        _ = new GameTable(stage);
        stage.Settle();
        var changes = stage.World.Find<PipCountChangeDisplay>()!;
        // From 167 to 155 is 12 fewer, shown with a minus; from 167 to 191 is 24 more, shown with
        // a plus. The minus expected below is the real sign, not a hyphen.
        changes.ShowPipCountChange(ControllerDirection.FORWARD, 167, 155, opponent: false);
        changes.ShowPipCountChange(ControllerDirection.REVERSED, 167, 191, opponent: true);
        stage.Run(0.5);
        stage.Save($"hud/pips-moved-{language}");
        Assert.Equal(["12", "−"], Words(changes.ForwardParent));
        Assert.Equal(["24", "+"], Words(changes.ReverseParent));
        // A long word for pips leaves them room.
        var sign = changes.ForwardParent.SceneObject.GetComponentsInChildren<Label>().Last();
        Assert.True(stage.World.Input.TryLocate(stage.World.Find<PipCountDisplay>()!.ForwardPipWord.SceneObject, out var word));
        Assert.True(stage.World.Input.TryLocate(sign.SceneObject, out var change));
        // From the right edge of the word for pips to the left edge of the sign: at least 2, so
        // that they don't touch, and at most 30, so that they still read as one.
        Assert.InRange(change.Min.X - word.Max.X, 2, 30);

        static IEnumerable<string> Words(RectTransform place) => place.SceneObject.GetComponentsInChildren<Label>().Select(static word => word.Text);
    }

    [Fact]
    public async Task Undo_comes_with_the_first_move_and_Done_is_ready_after_the_last()
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable);
        var table = new GameTable(stage);
        var player = (ControllerUser)table.Player;
        stage.RunUntil(() => player.TurnState == ControllerTurnState.ROLL || player.TurnState == ControllerTurnState.MOVE, "turn of the player", 60);
        stage.Settle();
        if (player.TurnState == ControllerTurnState.ROLL) stage.Tap("Roll");
        stage.RunUntil(() => player.TurnState == ControllerTurnState.MOVE, "roll");
        stage.Settle();
        stage.Save("hud/moving");
        Assert.Null(stage.See("Undo"));

        // A step that moves no checker is enough, since the buttons go by the list of steps and
        // the dice. It goes in past the player, so AfterUndo is called to make the player take
        // notice of it.
        Move move = new();
        table.Resolve<IGameUndoManager>().AddStep(move);
        player.AfterUndo(move);
        stage.Settle();
        stage.Tap("Done");
        // Dice are still unplayed, so the tap on Done must not end the turn.
        Assert.Equal(ControllerTurnState.MOVE, player.TurnState);
        stage.Tap("Undo");
        Assert.True(move.IsUndone);
        stage.Settle();
        Assert.Null(stage.See("Undo"));

        table.Resolve<IGameUndoManager>().AddStep(move);
        // Uses up the dice that are left, which is what makes Done end the turn this time.
        player.DiceRollState!.Consume(player.DiceRollState.AsUnconsumedValueArray());
        player.AfterUndo(move);
        stage.Settle();
        stage.Save("hud/done");
        stage.Tap("Done");
        Assert.Equal(ControllerTurnState.IDLE, player.TurnState);
        stage.Settle();
        stage.Save("hud/opponent");
        Assert.Null(stage.See("Done"));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Of_two_at_one_computer_the_one_who_begins_is_named()
    {
        using var stage = new OnlineStage();
        stage.Get<GameLauncher>().LaunchPlayerVsPlayer();
        // Chance decides who begins, so either name will do.
        stage.RunUntil(() => stage.See("Player 1 begins") is not null || stage.See("Player 2 begins") is not null, "first turn");
        stage.Save("hud/begins");
    }

    [Fact]
    public async Task Who_does_not_roll_is_rolled_for_and_auto_roll_spares_the_press()
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable);
        var table = new GameTable(stage);
        var player = (ControllerUser)table.Player;
        int rolls = 0;
        player.OnDiceRoll += _ => rolls++;
        WaitForRoll(stage, player);
        // The button has now been there for 6 s, then 14.5 s without a roll, and by 15.5 s the
        // roll must have come by itself.
        stage.Run(6);
        stage.Save("hud/roll");
        stage.Run(8.5);
        Assert.Equal(0, rolls);
        stage.Run(1);
        Assert.Equal(1, rolls);

        // The roll made for the player left a turn to play; the wait gives it up and lasts until
        // the button is back.
        WaitForRoll(stage, player);
        stage.Tap("Auto roll");
        // Turning auto roll on rolls at once for the present turn, before another frame is asked
        // for. The third roll, in the next turn, comes without a press.
        Assert.Equal(2, rolls);
        stage.RunUntil(() => player.TurnState == ControllerTurnState.MOVE, "roll");
        // No checker was moved in this turn, and the table reports it as blocked.
        player.EndTurn();
        stage.RunUntil(() => stage.See(LocText.INFO_BLOCKED_PLAYER) is not null, "word of the blocked turn", 1);
        stage.RunUntil(() => rolls == 3, "roll by itself", 60);
        Assert.Null(stage.See("Roll"));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task Escape_puts_a_held_checker_back_and_only_then_opens_the_menu()
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable);
        var hand = stage.World.Find<GameHeldCheckerController>()!;
        stage.RunUntil(() => hand.AllowPickUp, "turn", 40);
        var place = Camera.Main!.WorldToScreen(stage.World.Find<GameBoardPositionsCalculated>()!.GetPointPosition(11, 0).WorldPos);
        // The place goes from the world to the screen and from there to the window, since the
        // pointer is posted in window coordinates.
        stage.World.Input.Post(InputEvent.Pressed(stage.World.Input.InWindow(new(place.X, place.Y))));
        stage.Frames(2);
        Assert.True(hand.IsCheckerBeingHeld);
        stage.Press(Key.Escape);
        stage.Settle();
        // Both at once: the checker is out of the hand, and the same key press hasn't opened the
        // menu as well.
        Assert.Equal((false, null), (hand.IsCheckerBeingHeld, stage.See("Resume")));
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.NotNull(stage.See("Resume"));
    }

    [Fact]
    public async Task The_pause_menu_sets_the_sounds_and_leads_back_or_to_another_game()
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable);
        var table = new GameTable(stage);
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Save("hud/pause");
        stage.Touch("Sounds");
        Assert.False(table.Resolve<SettingsService>().SoundFXEnabled);
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.Null(stage.See("Resume"));
        Assert.Equal(GameController.State.RUNNING, table.Game.GameState);

        // By keyboard; what fades away can't be pressed any more.
        stage.Press(Key.Escape);
        while (stage.World.Input.Selected?.Name != "Resign") stage.Press(Key.Tab);
        stage.Press(Key.Escape);
        // Enter follows without a pause, while the menu is still fading and Resign was the last
        // thing selected. If it still counted, the game would be given up and the controller below
        // would be another.
        stage.Press(Key.Enter);
        stage.Settle();
        Assert.Same(table.Game, stage.World.Find<GameController>());

        // One click too many opens it all the same.
        stage.DoubleClick("Pause");
        stage.Settle();
        stage.Touch("Give up");
        stage.RunUntil(() => stage.World.Find<AuthenticationUI>() is not null, "login screen");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task The_cube_says_why_it_stays_where_it_is()
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable);
        _ = new GameTable(stage);
        // The cube takes the tap although no double can be offered, and answers with the reason.
        stage.Tap("DoublingCube");
        Assert.NotNull(stage.See(LocText.DOUBLING_MAX_REACHED));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task The_dice_of_a_turn_are_greyed_as_they_are_played()
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable);
        var table = new GameTable(stage);
        WaitForRoll(stage, (ControllerUser)table.Player);
        var list = stage.World.Find<DiceRollList>()!;
        stage.Settle();
        var heard = new List<string>();
        list.OnPlayerShowStart += () => heard.Add("shows");
        list.OnPlayerHideStart += () => heard.Add("hides");
        var dice = new DiceRollState();
        dice.AddRolls([4, 4, 4, 4]);
        // The events are for the player's list only, so showing and hiding the opponent's dice
        // must leave nothing in heard.
        list.ShowOrRefresh(dice, table.Opponent);
        list.Hide();
        Assert.Empty(heard);

        list.ShowOrRefresh(dice, table.Player);
        // One of the four fours is used. The list doesn't follow by itself here; it is shown again
        // so that it reads the new state.
        dice.Consume(4);
        stage.Settle();
        list.ShowOrRefresh(dice, table.Player);
        stage.Settle();
        stage.Save("hud/double");
        var first = list.Player.Items[0];
        Assert.Equal(first.ConsumedColor, first.RollNumber.Color);
        Assert.All(list.Player.Items, item => Assert.Equal(1, item.Rect.LocalScale.X, 0.001f));
        dice.Unconsume(4);
        list.ShowOrRefresh(dice, table.Player);
        stage.Settle();
        Assert.Equal(first.NormalColor, first.RollNumber.Color);

        list.Hide();
        dice.SetRolls([6, 1]);
        list.ShowOrRefresh(dice, table.Player);
        stage.Settle();
        // The list keeps four items, enough for a double; a plain roll uses the first two and
        // hides the others.
        Assert.Equal([true, true, false, false], list.Player.Items.Select(item => item.IsShown));
        // Refreshing a list that is already shown raises nothing, so only the first showing, the
        // hiding and the showing after it are heard.
        Assert.Equal(["shows", "hides", "shows"], heard);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task The_clock_shows_the_time_of_the_turn_then_the_reserve()
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable);
        var table = new GameTable(stage);
        var panel = stage.World.Find<HUD>()!.PlayerOne;
        var clock = table.Resolve<TimeoutMultiClock>();
        clock.SetTimeoutLimits(softLimit: 10, hardLimit: 60);
        clock.AddTimer(table.Player.ControllerId);
        // The reserve is set to half of the hard limit, so that its share of the bar can be told
        // from a full one.
        clock.SetHardTimeout(table.Player.ControllerId, 30);
        clock.StartTimer(table.Player.ControllerId);
        stage.Run(2.8);
        // Of 10 s, 7.2 are left: the text rounds up to 8, and the bar stands at 0.72.
        Assert.Equal("8", panel.SoftTimeoutText.Text);
        Assert.Equal(0.72f, panel.Card.TimeLeft!.Value, 0.02f);
        stage.Save("hud/clock");
        stage.Run(7.3);
        Assert.False(panel.SoftTimeoutText.IsActive);
        Assert.True(panel.Card.IsTimeShort);
        // After 10.1 s the turn's time is used up and the reserve runs. Its share is just under a
        // half, but the bar is still on its way there, so it must be above 0.55.
        Assert.InRange(panel.Card.TimeLeft!.Value, 0.55f, 1);
        stage.Run(0.5);
        // By now 0.6 s of the reserve are gone: 29.4 of the hard limit of 60 is 0.49.
        Assert.Equal(0.49f, panel.Card.TimeLeft!.Value, 0.02f);
        stage.Save("hud/reserve");
        clock.StopTimer();
        stage.Frames(2);
        Assert.Null(panel.Card.TimeLeft);
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(640, 716, 0)]
    [InlineData(1280, 720, 1)]
    public void In_a_tall_window_the_seconds_give_way_to_the_change_of_the_pips(int width, int height, float alpha)
    {
        using var stage = new Stage(GameProgram.StartAtTable, width, height);
        var table = new GameTable(stage);
        var seconds = stage.World.Find<HUD>()!.PlayerOne.SoftTimeoutText;
        table.Resolve<TimeoutMultiClock>().SetTimeoutLimits(softLimit: 30, hardLimit: 60);
        table.Resolve<TimeoutMultiClock>().AddTimer(table.Player.ControllerId);
        table.Resolve<TimeoutMultiClock>().StartTimer(table.Player.ControllerId);
        stage.World.Find<PipCountChangeDisplay>()!.ShowPipCountChange(ControllerDirection.FORWARD, 167, 160, opponent: false);
        stage.Run(1);
        stage.Save($"hud/change-{width}");
        Assert.True(seconds.IsActive);
        // The seconds stay active and only turn transparent, and only in the tall window. Two
        // seconds later the change has gone and they are back in both.
        Assert.Equal(alpha, seconds.Alpha);
        stage.Run(2);
        Assert.Equal(1, seconds.Alpha);
    }

    [Fact]
    public async Task Long_words_find_their_place()
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable, language: SupportedLanguages.German);
        var table = new GameTable(stage);
        var hud = stage.World.Find<HUD>()!;
        WaitForRoll(stage, (ControllerUser)table.Player);
        stage.Settle();
        hud.ShowInfoText(LocText.INFO_BLOCKED_OPPONENT);
        // Shown by hand, so that the row of buttons is looked at with its long words without a
        // move being played.
        hud.UndoButtonRoot.IsShown = true;
        stage.Settle();
        Look("hud/german-roll");
        hud.RollButtonRoot.IsShown = false;
        hud.DoneButtonRoot.IsShown = true;
        stage.Settle();
        Look("hud/german-done");
        stage.Press(Key.Escape);
        stage.Settle();
        Look("hud/german-pause");
        stage.Press(Key.Escape);
        // With all of the opponent's checkers home, the player only has to roll and end the turn
        // for the game to run on to its end dialog.
        table.BearOff(table.Opponent, 15);
        ((ControllerUser)table.Player).Roll();
        stage.RunUntil(() => table.Player.TurnState == ControllerTurnState.MOVE, "roll");
        ((ControllerUser)table.Player).EndTurn();
        stage.RunUntil(() => stage.See("GameEnd") is not null, "end dialog", 20);
        stage.Settle();
        Look("hud/german-end");
        Assert.Empty(stage.Errors);

        void Look(string name)
        {
            stage.Save(name);
            // Compares the cut texts themselves with an empty list, so that a failure names the
            // words that didn't fit.
            Assert.Empty(stage.World.FindAll<Label>().Where(label => label.IsCut).Select(label => label.Shown));
        }
    }

    /// <summary>The player's turn has begun, and the table rests.</summary>
    private static void WaitForRoll(Stage stage, ControllerUser player)
    {
        // A throw on its way has to land first, because only then is it clear whether the player
        // is to move. A turn in which dice already lie is given up, and the opponent plays before
        // the button comes; a turn that still waits for its roll is left as it is.
        stage.RunUntil(() => player.TurnState != ControllerTurnState.ROLLING, "dice");
        if (player.TurnState == ControllerTurnState.MOVE) player.EndTurn();
        stage.RunUntil(() => stage.See("Roll") is not null, "button to roll", 60);
    }

    /// <summary>
    /// Only remembers that it was undone, which shows that the tap on Undo reached the step. The
    /// mark is never taken back, so it says nothing about the second time the same step is added.
    /// </summary>
    private sealed class Move : IGameUndoStep
    {
        public bool IsUndone { get; private set; }

        public void Undo() => IsUndone = true;
    }
}
