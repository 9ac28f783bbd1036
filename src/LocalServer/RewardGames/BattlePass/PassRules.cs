/*
 * Holds the rules of the pass and answers what a level costs and gives. Levels count from 0; those
 * at or beyond Levels.Length share one price, and their rewards repeat in a cycle, on the paid
 * side alone. With 10 levels and 3 infinite rewards, level 14 gives the one at index 1. Check
 * states what the data must fulfil, and the lookups rely on it without testing again.
 */
using DataMainServer.CollectablesService;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer;

public enum SeasonItem { Dice, LegendaryDice, Board, Frame }

[DataFile("battle-pass.json")]
public sealed record PassRules(
    int SeasonDays,
    int PauseDays,
    int MinLevel,
    PassLevel[] Levels,
    long CoinsForOwnedItem,
    int InfiniteLevelPoints,
    Prize[] InfiniteRewards,
    string BoostTier,
    string BoostOf,
    int MostPointsOfWin,
    int PointsOfCheckerInLoss,
    int MostPointsOfQuest) : IChecked
{
    public int PointsOf(int level) => level < Levels.Length ? Levels[level].Points : InfiniteLevelPoints;

    /// <summary>The points of a lost game: some for each checker that was borne off.</summary>
    public int PointsOfLoss(FinishedSeat loser) => loser.BorneOff * PointsOfCheckerInLoss;

    /// <returns>The level's reward; null for the free one of a level beyond the track.</returns>
    public Prize? RewardOf(int season, int level, bool isPaid) =>
        level >= Levels.Length ? (isPaid ? InfiniteRewards[(level - Levels.Length) % InfiniteRewards.Length] : null)
        : !isPaid ? Levels[level].Free
        : Levels[level].Paid ?? ItemOf(season, Levels[level].SeasonItem!.Value);

    public void Check(DataCheck check)
    {
        var products = check.Files.Read<ProductList>("store.json");
        check.That(PauseDays > 0 && SeasonDays > PauseDays, nameof(SeasonDays), "a season is longer than the pause that ends it");
        // The last level costs nothing, so Climb passes it as soon as it is reached: on a track of
        // 10, completing level 8 leads straight to Level 10. A zero elsewhere would give a level
        // away.
        check.That(
            Levels is [_, .., { Points: 0 }] && Levels[..^1].All(level => level.Points > 0),
            nameof(Levels),
            "only the last needs no points");
        // RewardOf divides by the number of these rewards, and with a price of 0 one climb would
        // run on to the highest level.
        check.That(InfiniteLevelPoints > 0 && InfiniteRewards.Length > 0, nameof(InfiniteRewards), "they need points and a reward");
        check.That(
            Levels.SelectMany(level => new[] { level.Free, level.Paid }).Concat(InfiniteRewards).OfType<Prize>().All(CanBeShown),
            "rewards",
            "each holds one thing, and that is no trophy, no lucky box, and at most one scratch card or spin");
        check.That(products.Find(BoostTier) is { IsPersonalized: true }, nameof(BoostTier), "it must be a personalised tier");
        check.That(products.Find(BoostOf)?.Pass?.PointsMultiplier > 1.1, nameof(BoostOf), "clients know a boost by a factor above 1.1");
    }

    /// <summary>
    /// Kinds are counted, not amounts: 500 coins pass, but 500 coins with dice make two kinds and
    /// fail.
    /// </summary>
    private static bool CanBeShown(Prize prize) =>
        prize is { Trophy: null, LuckyBoxes.Count: 0, Spins: <= 1 } && prize.ScratchCards.Values.Sum() <= 1
        && new[] { prize.Coins > 0, prize.Charges > 0, prize.Dice > 0, prize.Item is not null, prize.WildCard }.Count(holds => holds)
            + prize.Tickets.Count(tickets => tickets.Count > 0) == 1;

    /// <summary>
    /// Single fails unless the season has exactly one such board or frame. If it has just one set
    /// of dice, First and Last are the same.
    /// </summary>
    private static Prize ItemOf(int season, SeasonItem which) => which switch
    {
        SeasonItem.Dice => new() { Dice = ItemCatalogue.OfSeason(DiceCollectablesId, season).First().Id },
        SeasonItem.LegendaryDice => new() { Dice = ItemCatalogue.OfSeason(DiceCollectablesId, season).Last().Id },
        _ => Cards(ItemCatalogue.OfSeason(which == SeasonItem.Board ? BoardsCollectablesId : AvatarFramesCollectablesId, season).Single()),
    };

    private static Prize Cards(CatalogueItem item) => new() { Item = new ItemCards(item.CollectionId, item.Id) };
}

/// <param name="Points">The points that complete the level.</param>
public sealed record PassLevel(int Points, Prize Free, Prize? Paid = null, SeasonItem? SeasonItem = null) : IChecked
{
    /// <summary>
    /// Both set or both missing fails. RewardOf counts on this when it reads SeasonItem without a
    /// test.
    /// </summary>
    public void Check(DataCheck check) => check.That(Paid is null != SeasonItem is null, "levels", "each has one paid reward");
}
