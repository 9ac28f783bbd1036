/*
 * Rates how well an attack suits the position, and supplies the steps of such a turn to MakeAMove.
 * While a checker waits on the bar, ChooseEntry prefers an entry that hits; MoveOnBoard runs once
 * the bar is empty. Its steps share the dice, so the inherited ones at the end get what hitting
 * and blocking leave.
 */
namespace BackgammonAI;

/// <summary>Attacks: hits whatever stands alone, and closes the home board behind it.</summary>
public sealed class AIBlitzStrategy : AIMiddleGameStrategy
{
    /// <summary>
    /// From turn 6 on, three made points on 0 to 6 choose the arm: a pip value of -21 then gives
    /// VERY_GOOD and -20 VERY_BAD, whereas with two points -20 gives BAD.
    /// </summary>
    public StrategyScore CalculateValidnessRating(BoardRepresentation board, AIInput input, int numberOfTurns)
    {
        var pipsBehind = AIHelper.CalculatePipCountAdvantage(input);
        return numberOfTurns switch
        {
            <= 1 => input.OpponentBar > 0 ? StrategyScore.VERY_GOOD : StrategyScore.VERY_BAD,
            <= 5 => StrategyScore.VERY_BAD,
            _ when board.FindPoints(0, 6, board.IsMade).Count >= 3 => pipsBehind <= -21 ? StrategyScore.VERY_GOOD : StrategyScore.VERY_BAD,
            _ => pipsBehind < 0 ? StrategyScore.BAD : StrategyScore.VERY_BAD,
        };
    }

    protected override int? ChooseEntry() => GetCheckersToHitInRange(18, 6) is [var blot, ..] ? blot : base.ChooseEntry();

    protected override void MoveOnBoard()
    {
        AttackCheckersInRange(12, 12);
        BlockOpponentsHome();
        // Must follow BlockOpponentsHome, as points made there count towards the two needed.
        if (board.FindPoints(0, 5, board.IsMade).Count > 1) AttackCheckersInRange(0, 12);
        EscapeBackCheckers();
        MoveBackCheckersToSafePoint();
        MakeAnchors();
        UseRemainigDices();
    }

    private void AttackCheckersInRange(int first, int count)
    {
        foreach (var target in GetCheckersToHitInRange(first, count))
            StoreMove(target);
    }

    private List<int> GetCheckersToHitInRange(int first, int count) =>
        board.FindPoints(first, first + count - 1, index => board.IsOpponentsBlot(index) && helper.CanMoveToIndex(index));

    private void BlockOpponentsHome()
    {
        // An anchor takes two checkers and so two dice, which are counted again for each point.
        foreach (var point in board.FindPoints(0, 6, index => !board.IsOwn(index) && !board.IsBlocked(index)))
            if (diceRolls.Count > 1 && helper.CanMakeAnchorAtIndex(point))
                StoreAnchor(point);
        foreach (var point in board.FindPoints(0, 6, board.IsOwnBlot))
            StoreMove(point);
    }
}
