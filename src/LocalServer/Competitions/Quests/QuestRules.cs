using DataMainServer.Quests;

namespace LocalServer;

/// <param name="SwapPrices">In charges, from a day's first swap on; the last one holds for all further.</param>
/// <param name="LeastRefillPrice">
/// In charges, for filling an empty slot at once. When that is done often, the client asks for more, and reports it.
/// </param>
/// <param name="LateLevel">Here the targets have stopped growing.</param>
[DataFile("quests.json")]
public sealed record QuestRules(
    int MinLevel, int[] SwapPrices, int LeastRefillPrice, QuestKind[] Kinds, int LateLevel, WeeklyQuestStep[] Week) : IChecked
{
    /// <summary>So many the client's logbook has room for.</summary>
    public const int Slots = 3, WeeklySteps = 4;

    public int TargetOf(QuestKind kind, int level) =>
        kind.Target + ((kind.LateTarget - kind.Target) * (Math.Clamp(level, MinLevel, LateLevel) - MinLevel) / (LateLevel - MinLevel));

    public void Check(DataCheck check)
    {
        check.That(LateLevel > MinLevel, nameof(LateLevel), "it must lie above the first level");
        check.That(SwapPrices.Length > 0 && SwapPrices.All(price => price >= 0), nameof(SwapPrices), "it needs prices from 0 up");
        check.Distinct(Kinds, kind => kind.Type, "the type");
        check.That(
            Kinds.Count(kind => kind.MinLevel <= MinLevel && !kind.NeedsCompany) > Slots, nameof(Kinds),
            "everybody needs one for each slot, and one to swap for");
        foreach (var kind in Kinds)
        {
            check.That(QuestFacts.AreCounted(kind.Type), $"{kind.Type}", $"its steps count nowhere: {nameof(QuestFacts)} lacks them");
            check.That(
                kind is { Target: > 0, Stakes: > 0, Weight: > 0 } && kind.LateTarget >= kind.Target, $"{kind.Type}",
                "it needs a reward, a weight and a target that doesn't shrink");
        }
        check.That(
            Week.Length == WeeklySteps && Week[0].Claims > 0 && Week.Zip(Week.Skip(1)).All(pair => pair.First.Claims < pair.Second.Claims),
            nameof(Week), $"it has {WeeklySteps} rising steps");
        check.That(Week.All(step => step.Stakes > 0 != step.Giftboxes > 0), nameof(Week), "a step pays either coins or giftboxes");
    }
}

/// <param name="Stakes">The reward, in stakes of the dearest room that the player's level opens.</param>
/// <param name="Weight">How often it is dealt, against the others.</param>
public sealed record QuestKind(QuestType Type, int Target, int LateTarget, double Stakes, double Weight, int MinLevel = 0)
{
    public bool NeedsCompany => Type is QuestType.PLAY_WITH_A_FRIEND or QuestType.INVITE_FRIEND_TO_INSTALL;
}

/// <param name="Stakes">As for a quest.</param>
/// <param name="Giftboxes">Of tier 2: the track can show no other.</param>
public sealed record WeeklyQuestStep(int Claims, double Stakes = 0, int Giftboxes = 0);
