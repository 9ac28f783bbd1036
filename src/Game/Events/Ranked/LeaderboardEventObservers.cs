using DataGameServer;
using DataMainServer.GameEvents;
using Engine;

namespace Game;

/// <summary>Scores the player's own online game for a ranked event. One that begins during the game waits for the next.</summary>
public abstract class LeaderboardEventObserver : IInitializable, IDisposable
{
    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly NetworkGameControllerBase gameController = null!;
    [Inject] private readonly GameServerConnection gameServer = null!;

    [Inject] protected LeaderboardGameEventManager Ranked { get; private set; } = null!;

    protected abstract int PointsForWin { get; }

    public void Initialize()
    {
        var game = gameDataProvider.Data;
        if (!Counts(game) || gameController.GetControllerBySeat(game.MySeatId) is not ControllerUser player) return;
        Watch(player, (ControllerNetwork)gameController.GetControllerBySeat(game.OpponentUserSeatId));
        gameServer.GameService.OnGameWon += OnGameWon;
    }

    /// <summary>The controllers go with the table; the connection may serve a rematch.</summary>
    public void Dispose() => gameServer.GameService.OnGameWon -= OnGameWon;

    protected abstract bool Counts(NetworkGameData game);

    protected abstract void Watch(ControllerUser player, ControllerNetwork opponent);

    private void OnGameWon(GameWonEvt won)
    {
        if (won.SeatId == gameDataProvider.Data.MySeatId && !won.IsVoid()) Ranked.AddPoints(PointsForWin);
    }
}

/// <summary>
/// Points for winning, for each hit that stands at the end of a turn, and for each turn in which the opponent can't move.
/// </summary>
public sealed class BoardBrawlNetworkGameObserver : LeaderboardEventObserver
{
    public const int WIN_GAME_POINTS = 15, CAPTURE_PAWN_POINTS = 3, BLOCK_OPPONENET_POINTS = 1;

    private int hitsOfTurn;

    /// <summary>True at first: who rejoins a game hasn't seen the beginning of that turn.</summary>
    private bool didOpponentMoveChecker = true;

    protected override int PointsForWin => WIN_GAME_POINTS;

    protected override bool Counts(NetworkGameData game) => Ranked.IsBoardBrawlActiveNow && game.IsAgainstStranger();

    protected override void Watch(ControllerUser player, ControllerNetwork opponent)
    {
        player.OnCheckerMoved += (_, _, isHit, _) => CountHit(isHit, +1);
        player.OnCheckerUndoMove += (_, _, wasHit, _) => CountHit(wasHit, -1);
        player.OnCheckerExitBar += (_, isHit, _) => CountHit(isHit, +1);
        player.OnCheckerUndoExitBar += (_, wasHit, _) => CountHit(wasHit, -1);
        player.OnBeforeTurnDone += _ =>
        {
            if (hitsOfTurn > 0) Ranked.AddPoints(hitsOfTurn * CAPTURE_PAWN_POINTS);
            hitsOfTurn = 0;
        };
        opponent.OnCheckerActivity += () => didOpponentMoveChecker = true;
        opponent.OnBeforeTurnDone += _ =>
        {
            if (!didOpponentMoveChecker) Ranked.AddPoints(BLOCK_OPPONENET_POINTS);
            didOpponentMoveChecker = false;
        };
    }

    private void CountHit(bool isHit, int change)
    {
        if (isHit) hitsOfTurn = Math.Max(0, hitsOfTurn + change);
    }
}

/// <summary>Points for winning, and more the more peaceful the game was.</summary>
public sealed class PeaceAndRollNetworkGameObserver(BoardHomesAndBars homesAndBars, FriendsManager friends) : LeaderboardEventObserver
{
    public const int POINTS_FOR_WIN = 15, POINTS_FOR_WINNING_WITHOUT_BEING_HIT = 15, POINTS_FOR_WINNING_WITHOUT_HITTING = 10;

    private int turnStartOpponentBarCheckerCount;
    private bool gotHit, didHit;

    protected override int PointsForWin =>
        POINTS_FOR_WIN + (gotHit ? 0 : POINTS_FOR_WINNING_WITHOUT_BEING_HIT) + (didHit ? 0 : POINTS_FOR_WINNING_WITHOUT_HITTING);

    protected override bool Counts(NetworkGameData game) =>
        Ranked.IsPeaceAndRollActiveNow && !friends.IsYourFriend(game.OpponentUserRep?.UserId);

    protected override void Watch(ControllerUser player, ControllerNetwork opponent)
    {
        player.OnTurnActive += _ =>
        {
            turnStartOpponentBarCheckerCount = OnBarOf(opponent);
            gotHit |= OnBarOf(player) > 0;
        };
        player.OnTurnDone += _ => didHit |= OnBarOf(opponent) > turnStartOpponentBarCheckerCount;
    }

    private int OnBarOf(ControllerBase side) => homesAndBars.GetBar(side.Direction).Count;
}

/// <summary>Shows at the table the points that the server has accepted for a ranked event.</summary>
public sealed class LeaderboardEventGamePointsDisplay(GameEventId kind) : GamePointsDisplay
{
    [Inject] private readonly LeaderboardGameEventManager ranked = null!;

    protected override void PostStart()
    {
        if (ranked.IsActive(kind)) ranked.OnPointsEarned += Display;
    }

    protected override void PostDestroy() => ranked.OnPointsEarned -= Display;

    private void Display(int pointsOld, int pointsEarned) => ScheduleDisplay(new(pointsOld, pointsEarned));
}
