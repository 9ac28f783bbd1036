/*
 * Rates a race by the pip difference and the bar, and plays it with inherited steps alone, each
 * using the dice that the earlier ones left.
 */
namespace BackgammonAI;

/// <summary>Races home: chosen when the computer is far behind.</summary>
public sealed class AIRunningStrategy : AIMiddleGameStrategy
{
    /// <summary>
    /// A value of 35 gives VERY_GOOD, but GOOD with a checker on the bar.
    /// </summary>
    public StrategyScore CalculateValidnessRating(AIInput input) => AIHelper.CalculatePipCountAdvantage(input) switch
    {
        > 30 => input.MyBar == 0 ? StrategyScore.VERY_GOOD : StrategyScore.GOOD,
        > 20 => StrategyScore.GOOD,
        >= -29 and <= -10 => StrategyScore.BAD,
        _ => StrategyScore.VERY_BAD,
    };

    protected override void MoveOnBoard()
    {
        EscapeBackCheckers();
        MoveBackCheckersToSafePoint();
        MakeAnchors();
        UseRemainigDices();
    }
}
