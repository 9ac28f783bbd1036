using DataMainServer.GameEvents;

namespace LocalServer;

public sealed record CollectingTier(int Threshold, Prize Prize);

/// <summary>One event in which items or points are collected for rewards. The client has the same tiers, to show them.</summary>
public sealed record CollectingRule(GameEventId Event, int DailyLimit, CollectingTier[] Tiers)
{
    /// <summary>Above 0, points come from rolls; otherwise each won game brings one item.</summary>
    public int MostPerRoll { get; init; }

    /// <summary>Only wins in the event's own rooms count.</summary>
    public bool InOwnRooms { get; init; }

    /// <summary>How many times the tiers are run through.</summary>
    public int Rounds { get; set; } = 1;

    public int TotalLimit => Tiers[^1].Threshold * Rounds;

    /// <summary>The stages that so many points reach.</summary>
    public IEnumerable<int> StagesWithin(int points) =>
        Enumerable.Range(0, Tiers.Length * Rounds).TakeWhile(stage => TierOf(stage)!.Threshold <= points);

    /// <summary>The tier that is reached at this stage; null if there is no such stage.</summary>
    public CollectingTier? TierOf(int stage)
    {
        if (stage < 0 || stage >= Tiers.Length * Rounds) return null;
        var (round, place) = Math.DivRem(stage, Tiers.Length);
        return Tiers[place] with { Threshold = (round * Tiers[^1].Threshold) + Tiers[place].Threshold };
    }
}

[DataFile("collecting-events.json")]
public sealed record CollectingRules(CollectingRule[] Events) : IChecked
{
    public CollectingRule? Of(GameEventId kind) => Array.Find(Events, rule => rule.Event == kind);

    public void Check(DataCheck check)
    {
        check.Distinct(Events, rule => rule.Event, "the event");
        foreach (var rule in Events)
        {
            var thresholds = rule.Tiers.Select(tier => tier.Threshold).Prepend(0).ToList();
            check.That(
                rule.Tiers.Length > 0 && thresholds.Zip(thresholds.Skip(1)).All(pair => pair.First < pair.Second),
                rule.Event.ToString(), "it needs tiers whose thresholds rise");
            check.That(rule is { DailyLimit: > 0, Rounds: > 0 }, rule.Event.ToString(), "it needs a daily limit and a round");
        }
    }
}
