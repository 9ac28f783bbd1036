using Board;
using DataMainServer.Matchmaking;
using Engine;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>
/// An online game of the stage's player, without the search before it. <c>OnlineGame.Win(stage)</c> and <c>OnlineGame.Lose(stage)</c>
/// play one from its last move and come back to the menu.
/// </summary>
public sealed class OnlineGame(OnlineStage stage, string? watchedId = null)
{
    private const string FirstRoom = TestGames.FirstRoom;

    /// <summary>Nobody acts sooner on what he sees; more time must not pass, for the clock of a turn runs.</summary>
    private const double Glance = 0.3;

    public TablePlayer Player { get; } = new(stage);

    /// <summary>None between two tables.</summary>
    public NetworkGameControllerBase? Controller => stage.World.Find<NetworkGameControllerBase>();

    /// <summary>As the server has it.</summary>
    public LocalServer.Table Table => stage.Server.Get<Tables>().LastOf(watchedId ?? stage.UserId)!;

    /// <summary>The seat of a second person, when the game was begun with one.</summary>
    public TestSeat Opponent { get; private set; } = null!;

    public static void Win(OnlineStage stage, string roomId = FirstRoom) =>
        Begin(stage, TestGames.AboutToWin(), roomId).PlayToEnd().Leave();

    public static void Lose(OnlineStage stage, string roomId = FirstRoom) =>
        Begin(stage, TestGames.AboutToLose(), roomId).PlayToEnd().Leave();

    /// <summary>
    /// Both sides bear off; what isn't named is home. Points count from the tray, dice are the opening's and then each roll's.
    /// </summary>
    public static TableSetup Race((int Point, int Count)[] own, (int Point, int Count)[] other, params int[] dice) => new()
    {
        Position = new BoardPreset
        {
            BlackBoardCheckers = [.. own.Select(static on => new SetupElement(on.Point, on.Count))],
            BlackHomeCheckers = GameController.CheckersOfASide - own.Sum(static on => on.Count),
            WhiteBoardCheckers = [.. other.Select(static on => new SetupElement(on.Point, on.Count))],
            WhiteHomeCheckers = GameController.CheckersOfASide - other.Sum(static on => on.Count),
        },
        Dice = dice,
        IsOpponentObliging = true,
    };

    /// <summary>Seats the player, from wherever he is, and runs until the table is seen.</summary>
    /// <param name="stage">Its player is the first of the setup.</param>
    /// <param name="setup">Position, dice and seat.</param>
    /// <param name="roomId">Of any kind; nobody asks whether he may enter it.</param>
    /// <param name="opponent">A person, who is moved through <see cref="Opponent"/>; otherwise a resident plays.</param>
    /// <param name="isOpponentReady">False leaves the table waiting for that person.</param>
    /// <param name="match">What the game believes it plays, in place of what the room says.</param>
    public static OnlineGame Begin(
        OnlineStage stage, TableSetup setup, string roomId = FirstRoom, TestPlayer? opponent = null, bool isOpponentReady = true,
        MatchData? match = null)
    {
        var server = stage.Server;
        var room = server.Get<Rooms>().Find(roomId)!;
        string otherId = opponent?.Id ?? server.Get<Residents>().FindOpponent(stage.Account.Level, room, [])!.Id;
        var (own, other) =
            server.Do((Seating seating) => seating.Open(room, new Entrant(stage.UserId), new Entrant(otherId), setup: setup));
        var game = new OnlineGame(stage);
        if (opponent is not null) game.Opponent = new TestSeat(server, other);
        if (opponent is not null && isOpponentReady) game.Opponent.Ready();
        var former = game.Controller;
        // He is at his window, or no dice would fall.
        stage.World.Input.Post(InputEvent.KeyUp(Key.Shift));
        stage.Get<GameLauncher>().JoinNetworkGame(
            own, server.Get<Accounts>().RepOf(otherId), match ?? MatchIn(room), static reason => Assert.Fail($"Not seated: {reason}"));
        return game.RunUntilAnother(former);
    }

    /// <summary>The player watches the game of somebody who sits at a table.</summary>
    public static OnlineGame Watch(OnlineStage stage, string playerId)
    {
        var table = stage.Server.Get<Tables>().LastOf(playerId)!;
        var reps = table.Seats.Select(seat => stage.Server.Get<Accounts>().RepOf(seat.UserId!)).ToList();
        stage.Get<MainServerConnection>().SpectationService.SpectateUserGame(new() { UserId = playerId }).NotSettingTargetOnPurpose()
            .OnComplete(place => stage.Get<GameLauncher>().SpectateNetworkGame(
                place.SpectateData!, reps[0], reps[1], MatchIn(table.Room), static reason => Assert.Fail($"Not let in: {reason}")));
        return new OnlineGame(stage, playerId).RunUntilAnother(former: null);
    }

    public OnlineGame RunUntilAnother(NetworkGameControllerBase? former, double seconds = 30)
    {
        stage.RunUntil(() => Controller is { } now && now != former, "table", seconds);
        return this;
    }

    public OnlineGame RunUntilRunning()
    {
        stage.RunUntil(() => Controller?.GameState == GameController.State.RUNNING, "first turn", 30);
        stage.Run(Glance);
        return this;
    }

    /// <summary>Until he sees it, and then until he is back at the table.</summary>
    public OnlineGame LoseLine()
    {
        var former = Controller;
        stage.Line.Cut();
        RunUntilSeen(LocText.RECONNECTING_TITLE);
        stage.Line.Mend();
        return RunUntilAnother(former);
    }

    public void RunUntilSeen(string textOrName, double seconds = 20)
    {
        stage.RunUntil(() => stage.See(textOrName) is not null, textOrName, seconds);
        stage.Run(Glance);
    }

    /// <summary>By taps and drags, until he has ended his turn or won.</summary>
    public void PlayTurn()
    {
        stage.RunUntil(() => Controller?.GetCurrentController() is ControllerUser, "own turn", 30);
        stage.RunUntil(
            () => Player.Act() == GameController.State.DONE || Controller!.GetCurrentController() is not ControllerUser, "end of turn", 30);
    }

    /// <summary>By taps and drags, until the end dialog stands.</summary>
    public OnlineGame PlayToEnd()
    {
        stage.RunUntil(() => Player.Act() == GameController.State.DONE, "end of the game", 1800);
        return RunUntilEndDialog();
    }

    public OnlineGame RunUntilEndDialog()
    {
        stage.RunUntil(
            () => stage.Get<Externals.DialogManager>().ForemostDialog?.SceneObject.GetComponentInChildren<GameEndDialogBase>() is not null,
            "end dialog", 20);
        stage.Run(Glance);
        return this;
    }

    /// <summary>From the end dialog to the menu, whose start sequence has then just begun.</summary>
    public void Leave()
    {
        stage.Press(Key.Escape);
        stage.RunUntil(() => stage.Scene == "MainMenu", "menu");
        stage.RunUntilMenu();
    }

    /// <summary>Every checker and the cube stand where the server has them.</summary>
    public void AssertAgreesWithServer()
    {
        var (board, sides, table) = (stage.Get<GameBoard>(), stage.Get<BoardHomesAndBars>(), Table);
        foreach (var (seat, truth) in table.Board.Seats.Index())
        {
            var player = Controller!.GetControllerBySeat(seat);
            var points = Enumerable.Range(0, GameBoardRules.PointCount)
                .Select(point => ControllerNetwork.FromNetworkPointIndex(point, player.Direction));
            Assert.Equal(truth.Points,
                points.Select(point => board.HasCheckerOfColor(point, player.CheckerColor) ? board.GetCheckerPoint(point).Count : 0));
            Assert.Equal((truth.Bar, truth.Off), (sides.GetBar(player.Direction).Count, sides.GetHome(player.Direction).Count));
        }
        Assert.Equal(table.Cube.Value, stage.Get<IDoublingDiceManager>().Doubling);
    }

    private static MatchData MatchIn(Room room) => new()
    {
        RoomId = room.Id,
        BetCoins = room.Stake,
        MatchType = room switch
        {
            { Kind: RoomKind.Arena } => Game.MatchType.ARENA,
            { Kind: RoomKind.Tournament } => Game.MatchType.RANKED_TOURNAMENT,
            { Mode: GameMode.BLITZ } => Game.MatchType.BLITZ_BET,
            { Mode: GameMode.HYPERGAMMON } => Game.MatchType.HYPERGAMMON_BET,
            _ => Game.MatchType.BET,
        },
    };
}
