using Board;

namespace BackgammonAI;

/// <summary>
/// The brain of an opponent online: it weighs every whole turn and plays the one that looks best to it. The better ones also look at
/// what the other side can roll; the weaker are led astray where turns lie close.
/// </summary>
public sealed class BackgammonAIWeighing(Judge judge, Skill skill, RandomRange random) : BackgammonAIBase
{
    /// <summary>What lies farther behind at first sight is never the best.</summary>
    private const float WorthASecondLook = 0.12f;
    private const int MostSecondLooks = 5;

    /// <summary>After so many positions no other turn is looked at again, so that no turn takes long.</summary>
    private const int MostJudged = 4000;

    /// <summary>What a checker less is worth in a race, so that one that is won or lost for certain is still played out as it should be.</summary>
    private const float Tidiness = 0.001f;

    /// <summary>Between turns that lie so close even a good player has to think.</summary>
    private const float Close = 0.05f;

    private const int Steps = 1000;

    private readonly Foresight foresight = new(judge);
    private readonly TurnList turns = new();

    public override List<CheckerOperation> ThinkMove(AIInput input)
    {
        var planner = new CheckerOperationPlanner();
        foreach (var (from, die) in Choose(new Position(input), input.DiceRolls).Steps)
        {
            if (from == Side.Bar) planner.TakeFromBar(from - die, die);
            else if (from >= die) planner.MoveChecker(from, from - die, die);
            else planner.BearOff(from, die);
        }
        return planner.GetOperations();
    }

    /// <param name="dice">Those still to be played, a double as four.</param>
    public WholeTurn Choose(in Position position, ReadOnlySpan<int> dice)
    {
        var all = turns.Fill(position, dice);
        if (all.Length == 1) return all[0];
        var seen = new (WholeTurn Turn, float Worth, float Temptation)[all.Length];
        for (var i = 0; i < all.Length; i++)
        {
            var habit = all[i].Result.HasContact ? 0 : -Tidiness * all[i].Result.Own.Checkers;
            seen[i] = (all[i], habit - judge.Expect(all[i].Result.Turned).Equity, habit);
        }
        if (skill.Loss > 0) Tempt(seen, position.Equals(Position.Start) ? skill.MostLossAtFirst : skill.MostLoss);
        Array.Sort(seen, (one, other) => other.Worth.CompareTo(one.Worth));
        return skill.LooksAhead ? LookAgain(seen) : seen[0].Turn;
    }

    /// <summary>How many turns are about as good as the best: one if the roll leaves no choice, or none that takes thought.</summary>
    public int CountCloseTurns(AIInput table)
    {
        var all = turns.Fill(new Position(table), table.DiceRolls);
        if (all.Length == 1) return 1;
        var losses = new float[all.Length];
        for (var i = 0; i < all.Length; i++) losses[i] = judge.Expect(all[i].Result.Turned).Equity;
        var most = losses.Min() + Close;
        return losses.Count(loss => loss <= most);
    }

    /// <summary>Asked before its own roll, of which it knows nothing.</summary>
    /// <param name="holdsCube">It has taken the last double.</param>
    public bool WantsToDouble(AIInput table, bool holdsCube)
    {
        var position = new Position(table);
        return judge.Expect(position).Win > 0.5f && CubeDecision.In(position, holdsCube, foresight).GainOfDouble > Math.Abs(Doubt());
    }

    /// <summary>Asked before the doubler's roll.</summary>
    /// <param name="worthOfGame">So many stakes it would rather lose than give up.</param>
    public bool WantsToTake(AIInput table, float worthOfGame = 0) =>
        CubeDecision.In(new Position(table).Turned, holdsCube: false, foresight).GainOfTake + worthOfGame > Doubt();

    /// <summary>A turn that throws away too much tempts nobody.</summary>
    private void Tempt(Span<(WholeTurn Turn, float Worth, float Temptation)> seen, float mostLoss)
    {
        var temptations = new Temptations(skill, random);
        var least = float.NegativeInfinity;
        foreach (ref readonly var one in seen) least = Math.Max(least, one.Worth - mostLoss);
        foreach (ref var one in seen)
        {
            var drawn = one.Worth < least ? float.NegativeInfinity : temptations.Of(one.Turn.Result);
            one.Temptation += drawn;
            one.Worth += drawn;
        }
    }

    private WholeTurn LookAgain((WholeTurn Turn, float Worth, float Temptation)[] seen)
    {
        var (best, most) = (seen[0].Turn, float.NegativeInfinity);
        var judgedBefore = foresight.Judged;
        foreach (var (turn, worth, temptation) in seen.Take(MostSecondLooks))
        {
            if (worth < seen[0].Worth - WorthASecondLook || foresight.Judged - judgedBefore > MostJudged) break;
            if (turn.Result.Own.Rearmost < 0) return turn;
            var worthAhead = temptation - foresight.Expect(turn.Result.Turned).Equity;
            if (worthAhead > most) (best, most) = (turn, worthAhead);
        }
        return best;
    }

    /// <summary>By how much it misjudges the cube this time.</summary>
    private float Doubt() => skill.Doubt * random(-Steps, Steps + 1) / Steps;
}
