using Board;
using DataGameServer;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// A seat that is played elsewhere. It decides nothing: it replays what the server tells, one thing after the other. What doesn't
/// fit this board shows that the two have parted, and the game is joined anew.
/// </summary>
public sealed class ControllerNetwork : ControllerOpponent
{
    /// <summary>Each step counts twice: a check waits before it.</summary>
    private const int LongestAnimatedQueue = 20;

    private const float UndoDelay = 0.5f;

    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject] private readonly GameServerDisconnectHandler disconnectHandler = null!;
    [Inject] private readonly IInGameAudioPlayer audioPlayer = null!;
    [Inject] private readonly Container container = null!;

    private int activeDiceId;

    public int SeatId { get; set; }

    /// <summary>On the wire every seat moves forward.</summary>
    public static int ToNetworkPointIndex(int index, ControllerDirection direction) =>
        GameBoardRules.ToTranslatedPointIndex(index, direction, ControllerDirection.FORWARD);

    public static int FromNetworkPointIndex(int index, ControllerDirection direction) => ToNetworkPointIndex(index, direction);

    public override int GetDiceId() => activeDiceId;

    public void RestoreActiveDice(int activeDiceId) => this.activeDiceId = activeDiceId;

    public override void SetupController(int controllerId, ControllerDirection controllerDirection, CheckerColor checkerColor)
    {
        base.SetupController(controllerId, controllerDirection, checkerColor);
        BarStack.AllowDrop = false;
        HomeStack.AllowPick = false;
    }

    protected override void OnDiceRollSet(DiceRollState diceRollState) { }

    /// <summary>The connection ends with the scene, and these subscriptions with it.</summary>
    protected override void OnStarted()
    {
        var game = gameServer.GameService;
        game.OnActiveDiceIdChanged += e => activeDiceId = e.SeatId == SeatId ? e.ActiveDiceId : activeDiceId;
        game.OnDiceRolled += ReplayRoll;
        game.OnEndTurn += ReplayEndOfTurn;
        game.OnCheckerMoved += e =>
            Replay(e.SeatId, BoardMove.BoardToBoard([.. e.RollsConsumed ?? []], Here(e.SourcePos), Here(e.TargetPos)), e.Undo);
        game.OnCheckerExitBar += e => Replay(e.SeatId, BoardMove.ExitBar([.. e.RollsConsumed ?? []], Here(e.TargetPos)), e.Undo);
        game.OnCheckerBearOff += e => Replay(e.SeatId, BoardMove.BearOff([.. e.RollsConsumed ?? []], Here(e.SourcePos)), e.Undo);
    }

    /// <summary>What is no point must not pass for the bar or the home.</summary>
    private int Here(int point) => point is >= 0 and < GameBoardRules.PointCount ? FromNetworkPointIndex(point, Direction) : int.MaxValue;

    private void ReplayRoll(DiceRolledEvt rolled)
    {
        if (rolled.SeatId != SeatId) return;
        AppendCheck(() => TurnState == ControllerTurnState.ROLL);
        var task = new QueueTask();
        task.RunAction = forceInstantFinish =>
        {
            OnDiceRollStateSet += Finish;
            RollDice([.. rolled.DiceRolls!], forceInstantFinish);
        };
        AutoMoveQueue.Append(task);

        void Finish(DiceRollState state)
        {
            OnDiceRollStateSet -= Finish;
            task.IsDone = true;
        }
    }

    private void ReplayEndOfTurn(EndTurnEvt ended)
    {
        if (ended.SeatId != SeatId) return;
        AppendCheck(() => TurnState != ControllerTurnState.IDLE);
        AutoMoveQueue.AppendCallback(TurnDone);
        AutoMoveQueue.FinishInstantlyIfQueueTooLong(LongestAnimatedQueue);
    }

    private void Replay(int seatId, BoardMove move, UndoData? undo)
    {
        if (seatId != SeatId) return;
        if (undo is null)
        {
            AppendCheck(() => Fits(move));
            AppendMove(move, () => ConsumeRolls(move.RollsUsed));
            return;
        }
        AppendCheck(() => CanTakeBack(move, undo.CheckerWasHit));
        AutoMoveQueue.AppendCallback(() => TakeBack(move, undo.CheckerWasHit));
        AutoMoveQueue.AppendDelay(UndoDelay);
    }

    private void TakeBack(BoardMove move, bool didHit)
    {
        var step = StepBack(move, didHit);
        audioPlayer.Undo();
        container.Inject(step);
        step.Undo();
        UnconsumeRolls(move.RollsUsed);
    }

    /// <summary>Asked when all before it has been played.</summary>
    private void AppendCheck(Func<bool> fits) => AutoMoveQueue.AppendCheck(fits, () =>
    {
        LogUtil.LogWarning($"What seat {SeatId} did does not fit this board. Joining anew.");
        disconnectHandler.Rejoin();
    });

    private bool Fits(BoardMove move) =>
        Holds(DiceRollState?.GetUnconsumed(), move.RollsUsed)
        && (move.Source == BoardMove.NOT_SET ? BarStack.IsNotEmpty : IsOwn(move.Source))
        && (move.Target == BoardMove.NOT_SET || CanLandOn(move.Target));

    private bool CanTakeBack(BoardMove move, bool didHit) =>
        Holds(DiceRollState?.GetConsumed(), move.RollsUsed)
        && (move.Target == BoardMove.NOT_SET ? HomeStack.IsNotEmpty : IsOwn(move.Target))
        && (move.Source == BoardMove.NOT_SET || CanLandOn(move.Source))
        && (!didHit || HomesAndBars.GetBar(Direction.Opposite()).IsNotEmpty);

    private bool IsOwn(int point) => GameBoardRules.HasCheckerOfColor(GameBoard, CheckerColor, point);

    private bool CanLandOn(int point) => GameBoardRules.CanPlaceCheckerOfColor(GameBoard, CheckerColor, point);

    private static bool Holds(IEnumerable<DiceRoll>? dice, int[] wanted) =>
        dice?.Select(static die => die.Value).ToList() is { } values && wanted.All(values.Remove);
}
