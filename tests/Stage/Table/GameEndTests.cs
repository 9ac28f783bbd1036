/*
 * Takes the real program to the end of a game by a short cut and checks the dialog that follows
 * and the way out of it. GameTable bears the checkers off straight from the board, but the game
 * has to go on with a turn before it is over, so the tests end or roll the player's turn where
 * needed and wait. One test goes through win, backgammon and loss up to the login screen. The
 * other registers event notes before the program starts and checks which of them the dialog shows.
 */
using DataMainServer;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Game;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>The great moment at the end, and the way to the next game.</summary>
public sealed class GameEndTests
{
    /// <summary>
    /// The number is how many checkers the loser has brought home. With none home and some still in
    /// the winner's home board a win counts as backgammon; a single one home makes it a plain win.
    /// </summary>
    [Theory]
    [InlineData(true, 1, "You win!"), InlineData(true, 0, "BACKGAMMON"), InlineData(false, 1, "The computer wins")]
    public async Task Either_end_leads_away_from_the_table(bool isWon, int borneOffByLoser, string header)
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable);
        var table = new GameTable(stage);
        var (winner, loser) = isWon ? (table.Player, table.Opponent) : (table.Opponent, table.Player);
        table.BearOff(winner, 15);
        table.BearOff(loser, borneOffByLoser);
        // Dice that lie there already were looked at before.
        if (table.Player is ControllerUser { TurnState: ControllerTurnState.MOVE } player) player.EndTurn();
        stage.RunUntil(() => table.Game.GameState == GameController.State.DONE || stage.See("Roll") is not null, "turn", 60);
        // On the player's side the game waits for a press of the button; the computer rolls
        // without one.
        if (isWon)
        {
            stage.Settle();
            stage.Tap("Roll");
        }
        stage.RunUntil(() => table.Game.GameState == GameController.State.DONE, "end of the game");
        // The show belongs to the table: no menu comes between.
        stage.Press(Key.Escape);
        stage.Run(0.3);
        Assert.Null(stage.See("Resume"));
        stage.RunUntil(() => stage.See("GameEnd") is not null, "end dialog");
        string name = $"end/{(isWon ? "won" : "lost")}-{borneOffByLoser}";
        stage.Run(0.4);
        stage.Save(name + "-coming");
        stage.Settle();
        stage.Save(name);
        Assert.NotNull(stage.See(header));
        if (borneOffByLoser == 0) Assert.NotNull(stage.See($"{LocText.MATCH_SINGLEPLAYER_WIN_HEADER} {LocText.BACKGAMMON_EXPLAINED}"));
        // The two ways out are shared among the cases: the button after a win, Escape after a
        // loss. Both must lead to the login screen.
        if (isWon) stage.Tap("Continue");
        else stage.Press(Key.Escape);
        stage.RunUntil(() => stage.World.Find<AuthenticationUI>() is not null, "login screen");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task Events_that_run_have_their_say_beside_the_dialog()
    {
        await Materials.Prepare();
        // Only the first note meets both conditions, a running event and a place in the dialog
        // after a game with the computer. The second fails on the dialog, the third on its event,
        // which isn't among the active ones set below.
        RegisterNote("Twice the gifts until Sunday", GameEventId.CHRISTMAS, afterComputer: true);
        RegisterNote("Only for games with a stake", GameEventId.CHRISTMAS, afterComputer: false);
        RegisterNote("Long over", GameEventId.HALLOWEEN, afterComputer: true);
        using var stage = new Stage(GameProgram.StartAtTable, 1024, 768);
        var table = new GameTable(stage);
        table.Resolve<UserRepStorage>().SetUserRepData(new UserRep { Level = 5 });
        table.Resolve<GameEventsManager>().SetGameEventsInfo(new() { ActiveEvents = [new() { EventId = GameEventId.CHRISTMAS }] });

        table.BearOff(table.Opponent, 15);
        // If the player is to move, the turn is given up, so that the opponent, whose checkers are
        // all home, comes to play and the game can end.
        if (table.Game.GetCurrentController() is ControllerUser player) player.EndTurn();
        stage.RunUntil(() => stage.See("GameEnd") is not null, "end dialog");
        stage.Settle();
        stage.Save("end/event");
        Assert.NotNull(stage.See("Twice the gifts until Sunday"));
        Assert.Null(stage.See("Only for games with a stake"));
        Assert.Null(stage.See("Long over"));
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// Two resources belong to a note: the label itself, and the entry in the notification folder
    /// that points to it by path. The text is part of both paths, so two notes need different
    /// texts.
    /// </summary>
    private static void RegisterNote(string text, GameEventId eventId, bool afterComputer)
    {
        Resources.Register($"Notes/{text}", () => new Template<Label>(() => new ScreenObject("Note")
        {
            Components = [new Panel(), new LayoutElement { PreferredHeight = 72 }],
            Children = [new ScreenObject("Text") { Fill = new(16), Components = [Writing.Line(text, Theme.Name, At.Center)] }],
        }));
        Resources.Register($"{GameEndEventNotification.Folder}/{text}", () => new GameEndEventNotification(eventId, new($"Notes/{text}"))
        {
            ShowInSinglePlayerWinDialog = afterComputer, ShowInNetworkWinDialog = true,
        });
    }
}
