using Board;

namespace BackgammonAI;

/// <summary>
/// Plays a planned turn under the rules of the board, die by die. A plan knows nothing of them: it may leave a die that could be
/// played, or begin so that only one of two can.
/// </summary>
public static class PlannedTurn
{
    /// <summary>
    /// The next move: the first planned one that the rules allow, which leaves the plan, or else the best that there is. Without one,
    /// no die can be played and the turn is over.
    /// </summary>
    /// <param name="rolls">The dice not yet played.</param>
    public static BoardMove? TakeNextMove(
        IGameBoard board,
        ICheckerBars bars,
        CheckerColor color,
        ControllerDirection direction,
        ReadOnlySpan<int> rolls,
        List<CheckerOperation> plan)
    {
        var moves = FindMovesOfOneDie(board, bars, color, direction, rolls);
        if (moves.Count == 0) return null;
        for (var i = 0; i < plan.Count; i++)
        {
            // Only the way counts: where several dice bear off a checker, the rules offer one of them.
            var (source, target) = ToPoints(plan[i], direction);
            if (moves.Find(move => move.Source == source && move.Target == target) is not { } planned) continue;
            plan.RemoveAt(i);
            return planned;
        }
        return moves.MaxBy(new Outlook(board, bars, color, direction).Rate);
    }

    private static List<BoardMove> FindMovesOfOneDie(
        IGameBoard board, ICheckerBars bars, CheckerColor color, ControllerDirection direction, ReadOnlySpan<int> rolls)
    {
        if (bars.GetBarCount(direction) is > 0 and var waiting)
            return GameBoardRules.FindPossibleBarExitDropPoints(board, waiting, color, direction, useOnlyOneRoll: true, rolls, out _);

        var moves = new List<BoardMove>();
        var checkers = GameBoardRules.FindLegalMoves(board, color, direction, rolls);
        foreach (var checker in checkers)
        {
            moves.AddRange(checker.PossibleMoves.Where(move => move.RollCount == 1));
            if (checker.BearOffMove is { RollCount: 1 } bearOff) moves.Add(bearOff);
        }

        // The rules let the only checker that can move waste the other die. The computer doesn't.
        if (checkers.Count == 1 && moves.Count == 2 && rolls.Length == 2)
        {
            var outlook = new Outlook(board, bars, color, direction);
            var (one, other) = (moves[0], moves[1]);
            var canFollowOne = outlook.CanPlay(other.RollsUsed[0], after: one);
            var canFollowOther = outlook.CanPlay(one.RollsUsed[0], after: other);
            if (canFollowOne != canFollowOther) moves.Remove(canFollowOne ? other : one);
        }
        return moves;
    }

    private static (int Source, int Target) ToPoints(CheckerOperation operation, ControllerDirection direction)
    {
        return operation switch
        {
            CheckerOperationMove move => (ToReal(move.MovedFrom), ToReal(move.MovedTo)),
            CheckerOperationTakeFromBar entry => (BoardMove.NOT_SET, ToReal(entry.MovedTo)),
            CheckerOperationBearOff bearOff => (ToReal(bearOff.MovedFrom), BoardMove.NOT_SET),
            _ => throw new ArgumentException($"The board knows no move for {operation}."),
        };

        int ToReal(int index) => GameBoardRules.ToRealPointIndex(index, direction);
    }
}
