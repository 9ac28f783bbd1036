/*
 * Plays a bearing-off turn in up to two stages, which share the board and the dice. If opponents
 * stand on points 0 to 5, their blots are hit first and the dice left go to lone checkers, tall
 * stacks and points behind the opponents. Whatever remains then goes to a loop that bears off or
 * moves down until dice, checkers or moves run out.
 */
namespace BackgammonAI;

/// <summary>Brings the checkers off the board once all of them are home.</summary>
public sealed class AIBearOff : AIStrategy
{
    public IReadOnlyList<(int From, int To)> BearOff(BoardRepresentation board, AIInput input)
    {
        SetUpInputData(board, input.DiceRolls, input.MyBar, withoutHome: false);
        if (board.FindPoints(0, 5, board.IsOpponents).Count > 0) HitEnemyInHomeBoard();
        BearOffNormaly();
        return moves;
    }

    private void HitEnemyInHomeBoard()
    {
        foreach (var point in board.FindPoints(0, 5, board.IsOpponentsBlot))
            StoreMove(point);
        if (DiceRollsLeft) MoveCheckersSafely();
    }

    private void MoveCheckersSafely()
    {
        var highestHomePoint = board.FindPoints(0, 5, board.IsOwn).LastOrDefault();
        MoveOneFromEach(board.FindPoints(5, 0, board.IsOwnBlot), highestHomePoint);
        // With more than two on a point, at least a pair stays when one leaves.
        MoveOneFromEach(board.FindPoints(5, 0, index => board.OwnCheckers(index) > 2), highestHomePoint);
        MoveCheckersBehindEnemyLines();
    }

    private void MoveOneFromEach(List<int> points, int highestHomePoint)
    {
        foreach (var point in points)
        {
            var targets = helper.MovesFromIndex(point);
            if (targets.Count == 0) return;
            var nearest = targets.Max();
            if (nearest >= AIHelper.HomeIndex || point == highestHomePoint) StoreMove(nearest);
        }
    }

    private void MoveCheckersBehindEnemyLines()
    {
        var opponents = board.FindPoints(0, 5, board.IsOpponents);
        if (opponents.Count == 0) return;
        // Opponents move up the indices, so those on the board have already passed a checker below
        // the lowest of them. If that one stands on 3, the highest target from 0 to 3 is taken.
        var behind = helper.CanMoveToIndexRange(0, opponents[0]).Select(move => move.Target).DefaultIfEmpty(AIHelper.HomeIndex).Max();
        if (behind > AIHelper.HomeIndex) StoreMove(behind);
    }

    /// <summary>A checker that leaves exactly goes first; otherwise the one that stays nearest to its place.</summary>
    private void BearOffNormaly()
    {
        while (DiceRollsLeft && AIHelper.CheckersLeft(board))
        {
            // RefreshPossibleMoves leaves home out by default, so bearing off has to be asked for.
            RefreshPossibleMoves(withoutHome: false);
            if (helper.FindHighestTarget() is not { } highest) return;
            StoreMove(helper.CanMoveToIndex(AIHelper.HomeIndex) ? AIHelper.HomeIndex : highest);
        }
    }
}
