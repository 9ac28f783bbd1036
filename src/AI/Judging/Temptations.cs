using Board;

namespace BackgammonAI;

/// <summary>
/// What draws a player who isn't the best away from the best turn, as it draws people: today he fears for his lonely checkers and
/// tomorrow forgets that they can be hit, he hits for its own sake, and wants his rearmost checkers out too early. But he heaps no checkers
/// up, and buries none while the game is young, as these look wrong even to a beginner.
/// </summary>
internal sealed class Temptations(Skill skill, RandomRange random)
{
    private const int Steps = 1000;

    /// <summary>Who overlooks a danger thinks it none at all, or even likes what he gets by it.</summary>
    private const float LeastCaution = -2;

    /// <summary>A lonely checker of the other side catches everybody's eye, that of a beginner no more than that of a casual player.</summary>
    private const float MostWishToHit = 0.7f, WishToHitOfTemptation = 0.12f;

    /// <summary>What a hit brings, and what it costs to be hit: more for each closed point.</summary>
    private const float WorthOfHit = 0.3f, CostOfBeingHit = 0.25f, CostOfClosedPoint = 0.1f;

    private const float WorthOfEscape = 0.1f;
    private const float UglinessOfHeaps = 0.03f;
    private const int MostOnPoint = 5, MostOnLowPoint = 1, LowPoints = 2;

    private readonly float caution = Math.Max(LeastCaution, Draw(skill, random) - (0.8f * Draw(skill, random)));
    private readonly float wishToHit = Math.Min(MostWishToHit, WishToHitOfTemptation * skill.Temptation);
    private readonly float wishToEscape = Draw(skill, random);
    private readonly float senseOfOrder = UglinessOfHeaps * skill.Temptation;

    /// <summary>How much better a turn seems than it is, compared with others that play the same roll.</summary>
    public float Of(in Position result)
    {
        // Who has only to run home sees how.
        if (!result.HasContact) return 0;
        var (own, other) = (result.Own, result.Other);
        var (behind, heaped) = (0, 0);
        for (var point = 0; point < Side.Bar; point++)
        {
            if (point >= Side.FarHome) behind += own[point];
            if (point < LowPoints) heaped += 2 * Math.Max(0, own[point] - MostOnLowPoint);
            var surplus = Math.Max(0, own[point] - MostOnPoint);
            heaped += surplus * surplus;
        }
        var danger = new Shots(own, other).CountHits().Chance * (CostOfBeingHit + (CostOfClosedPoint * other.ClosedPoints));
        return (wishToHit * WorthOfHit * other[Side.Bar]) - (caution * danger) - (wishToEscape * WorthOfEscape * behind) - (senseOfOrder * heaped);
    }

    /// <summary>Mostly little, and now and then much.</summary>
    private static float Draw(Skill skill, RandomRange random)
    {
        var share = (float)random(0, Steps + 1) / Steps;
        return skill.Temptation * share * share;
    }
}
