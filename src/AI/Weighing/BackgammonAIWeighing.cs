using Board;

namespace BackgammonAI;

/// <summary>
/// The brain of an opponent online: it weighs every whole turn and plays the one that looks best to it. A weak one misjudges each
/// by a few pips, so it goes wrong in close choices, as people do, and seldom overlooks the obvious.
/// </summary>
/// <param name="level">From <see cref="FlawlessLevel"/> on it misjudges nothing.</param>
public sealed class BackgammonAIWeighing(int level, RandomRange random) : BackgammonAIBase
{
    public const int FlawlessLevel = 30;

    private const double DoublesFrom = 0.70;
    private const double TakesFrom = 0.25;

    /// <summary>The most pips by which a beginner misjudges a turn.</summary>
    private const double BeginnersBlur = 45;

    private const int BlurSteps = 1000;

    private readonly double blur = BeginnersBlur * Math.Clamp(FlawlessLevel - level, 0, FlawlessLevel - 1) / (FlawlessLevel - 1);

    /// <summary>Asked before its own roll, of which it knows nothing.</summary>
    public static bool WantsToDouble(AIInput table) => Evaluation.ChanceOnRoll(new Position(table)) >= DoublesFrom;

    /// <summary>Asked before the doubler's roll.</summary>
    public static bool WantsToTake(AIInput table) => 1 - Evaluation.ChanceOnRoll(new Position(table).Turned) >= TakesFrom;

    public override List<CheckerOperation> ThinkMove(AIInput input)
    {
        var best = WholeTurn.ListAll(new Position(input), input.DiceRolls).MaxBy(turn => Evaluation.Lead(turn.Result) + Misjudgement())!;
        var planner = new CheckerOperationPlanner();
        AddMovesToPlanner(best.Steps, planner);
        return planner.GetOperations();
    }

    private static void AddMovesToPlanner(IEnumerable<(int From, int Die)> steps, CheckerOperationPlanner planner)
    {
        foreach (var (from, die) in steps)
        {
            if (from == Side.Bar) planner.TakeFromBar(from - die, die);
            else if (from >= die) planner.MoveChecker(from, from - die, die);
            else planner.BearOff(from, die);
        }
    }

    private double Misjudgement() => blur == 0 ? 0 : blur * random(-BlurSteps, BlurSteps + 1) / BlurSteps;
}
