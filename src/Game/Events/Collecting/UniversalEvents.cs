using static DataMainServer.GameEvents.GameEventId;

namespace Game;

/// <summary>The collecting events as the player is shown them. The server pays from a table of its own, which must say the same.</summary>
public static class UniversalEvents
{
    public const string HeartMatch = "HeartCollection", EggMatch = "EggCollection";

    public const string
        HeartDialog = "UI/Events/HeartCollection/HeartCollectionEventDialog",
        CandyCaneDialog = "UI/Events/CandyCane/CandyCaneEventDialog",
        EggDialog = "UI/Events/EggCollection/EggCollectionEventDialog",
        DiceMadnessDialog = "UI/Events/DiceMadness/DiceMadnessEventDialog",
        LuckySevenDialog = "UI/Events/LuckySeven/LuckySevenEventDialog",
        DoubleBlastDialog = "UI/Events/DoubleBlast/DoubleBlastEventDialog";

    private static readonly UniversalEventAnalytics ClaimsOnly = new(ItemReceived: false);

    public static readonly UniversalEventManager.ConstructorArg
        Hearts = new(
            VALENTINES_HEART_COLLECTION, HeartDialog, DailyLimit: 14, [new(5, 8000), new(10, 12000), new(14, "ring_love")],
            UniversalEventAnalytics.All, static match => match.CustomMatchName == HeartMatch),
        CandyCanes = new(
            CHRISTMAS_CANDYCANE_COLLECTION, CandyCaneDialog, DailyLimit: 20,
            [new(20, 1000), new(40, 2000), new(60, 5000), new(80, 10000), new(100, "ring_christmas")], UniversalEventAnalytics.All),
        Eggs = new(
            EASTER_EGG_COLLECTION, EggDialog, DailyLimit: 5, [new(5, "ring_easter")], UniversalEventAnalytics.All,
            static match => match.CustomMatchName == EggMatch),
        DiceMadness = new(
            DICE_MADNESS_COLLECTION, DiceMadnessDialog, DailyLimit: 6000, Track(500, 1500, 2500, 3500, 4500, 6000), ClaimsOnly, NoWin),
        LuckySeven = new(
            LUCKY_SEVEN_COLLECTION, LuckySevenDialog, DailyLimit: 8500, Track(200, 400, 600, 800, 1000, 1200), ClaimsOnly, NoWin),
        DoubleBlast = new(
            DOUBLE_BLAST_COLLECTION, DoubleBlastDialog, DailyLimit: 8500, Track(200, 400, 800, 1200, 1600, 2000), ClaimsOnly, NoWin),
        Hypergammon = new(
            HYPERGAMMON, DialogName: null, DailyLimit: 100,
            [.. Enumerable.Range(1, 100).Select(static round => new UniversalEventTier(10 * round, GiftboxTier1Tickets: 1))], ClaimsOnly,
            static match => match.MatchType == MatchType.HYPERGAMMON_BET, AllowEarningItemsWhenHasClaimableReward: false);

    public static IReadOnlyList<UniversalEventManager.ConstructorArg> All =>
        [Hearts, CandyCanes, Eggs, DiceMadness, LuckySeven, DoubleBlast, Hypergammon];

    /// <summary>The points of these events come from rolls.</summary>
    private static bool NoWin(MatchData match) => false;

    private static UniversalEventTier[] Track(params int[] thresholds) =>
    [
        new(thresholds[0], HasWheelSpin: true), new(thresholds[1], CoinsEarned: 500), new(thresholds[2], HasFreeScratchCard: true),
        new(thresholds[3], CoinsEarned: 2000), new(thresholds[4], HasWildCard: true), new(thresholds[5], GiftboxTier1Tickets: 1),
    ];
}
