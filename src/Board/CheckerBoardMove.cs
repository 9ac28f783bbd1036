namespace Board;

/// <summary>What the checker on top of a point may do.</summary>
public sealed class CheckerBoardMove(int checkerPointIndex, List<BoardMove> possibleMoves, BoardMove? bearOffMove)
{
    public int CheckerPointIndex { get; } = checkerPointIndex;

    /// <summary>Its moves to other points.</summary>
    public List<BoardMove> PossibleMoves { get; } = possibleMoves;

    public BoardMove? BearOffMove { get; } = bearOffMove;

    public bool CanConsumeRoll(int roll) =>
        BearOffMove?.RollsUsed.Contains(roll) == true || PossibleMoves.Exists(move => move.RollsUsed.Contains(roll));

    public override string ToString() =>
        $"Index: {CheckerPointIndex}, Moves: {PossibleMoves.Count}, BearOff: {BearOffMove != null}";
}
