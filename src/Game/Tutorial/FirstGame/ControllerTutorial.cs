/*
 * Lets a script play one side of the game, move by move. The Queue methods work out the candidates
 * from the board and the unused dice at the time of the call; the private Queue picks the one that
 * fits and gives it to Play, which reports back through onDone. While AutoMove is off a roll is
 * not passed to the base class, so the script has to ask for the moves and the end of the turn
 * itself.
 */
using Board;

namespace Game;

/// <summary>The opponent of the first game: it throws by itself, and plays only what the script tells it, unless it is let loose.</summary>
public sealed class ControllerTutorial : ControllerAIRandom
{
    /// <summary>It plays any legal move, as the random computer does.</summary>
    public bool AutoMove { get; private set; }

    /// <summary>
    /// Empty while there is no roll state, so the callers need no test for null.
    /// </summary>
    private int[] Rolls => DiceRollState?.AsUnconsumedValueArray() ?? [];

    private List<CheckerBoardMove> LegalMoves => GameBoardRules.FindLegalMoves(GameBoard, CheckerColor, Direction, Rolls);

    public void SetAutoMove(bool autoMove)
    {
        AutoMove = autoMove;
        // A roll that came while AutoMove was off was not passed on, so a turn already in MOVE
        // must be set going here.
        if (autoMove && TurnState == ControllerTurnState.MOVE) MakeNextMove();
    }

    public void QueueMove(int sourcePoint, int dieRollToConsume, Action? onDone) => Queue(
        LegalMoves.SelectMany(static checker => checker.PossibleMoves), sourcePoint, dieRollToConsume, onDone,
        $"No move found for given parameters. sourcePoint: {sourcePoint}, dieRollToConsume: {dieRollToConsume}");

    /// <summary>
    /// The source is NOT_SET because Queue compares sources too, and these moves start from no
    /// point.
    /// </summary>
    public void QueueExitBar(int dieRollToConsume, Action? onDone) => Queue(
        GameBoardRules.FindPossibleBarExitDropPoints(GameBoard, BarStack.Count, CheckerColor, Direction, useOnlyOneRoll: true, Rolls, out _),
        BoardMove.NOT_SET, dieRollToConsume, onDone, $"Exit bar move for given roll doesn't exist. dieRollToConsume: {dieRollToConsume}");

    public void QueueBearOff(int sourcePoint, int dieRollToConsume, Action? onDone) => Queue(
        LegalMoves.Select(static checker => checker.BearOffMove).OfType<BoardMove>(), sourcePoint, dieRollToConsume, onDone,
        $"No bear off move found for given parameters. sourcePoint: {sourcePoint}, dieRollToConsume: {dieRollToConsume}");

    /// <summary>After every move that was queued before.</summary>
    public void QueueEndTurn(Action? onDone) => AutoMoveQueue.AppendCallback(() =>
    {
        TurnDone();
        onDone?.Invoke();
    });

    protected override void OnDiceRollSet(DiceRollState diceRollState)
    {
        if (AutoMove) base.OnDiceRollSet(diceRollState);
    }

    /// <summary>
    /// Takes the first move from that source that uses a single die: with 3 and 1 thrown, a move of
    /// 4 made of both has RollCount 2 and is passed over. Without a match it throws, and nothing is
    /// played.
    /// </summary>
    private void Queue(IEnumerable<BoardMove> moves, int source, int die, Action? onDone, string otherwise) => Play(
        moves.FirstOrDefault(move => move.Source == source && move.RollCount == 1 && move.TotalRoll == die) ?? throw new InvalidOperationException(otherwise),
        () => onDone?.Invoke());
}
