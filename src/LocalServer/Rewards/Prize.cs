/*
 * Describes a prize in one form and converts it to and from the records of the wire. A Reward
 * comes in through Of, ToReward and ToNotificationReward lead out, and Tickets lines up the
 * different kinds of ticket so that they can be handled alike. Check holds the rules for a prize
 * and compares it with the item catalogue and the file of trophies. The conversions don't call
 * Check, so they carry over amounts and ids as they find them.
 */
using System.Text.Json;
using DataMainServer;
using DataMainServer.ClaimableReward;
using DataMainServer.CollectablesService;
using DataMainServer.PersistentNotifications;

namespace LocalServer;

/// <summary>
/// Anything that can be won, as data files and features write it: <c>{ "Coins": 500, "Giftboxes": { "2": 1 } }</c>. The
/// <see cref="Ledger"/> gives it; the wire has two records for it.
/// </summary>
[StoredAs("Prize")]
public sealed record Prize : IChecked
{
    /// <summary>
    /// ToReward writes no coin record at all for 0, while the notification's record carries the 0
    /// itself.
    /// </summary>
    public long Coins { get; init; }

    public int Charges { get; init; }

    /// <summary>
    /// Null is no trophy. Check accepts any other value only if it is an id in the file of
    /// trophies.
    /// </summary>
    public string? Trophy { get; init; }

    /// <summary>Tickets by tier, 1 to 3.</summary>
    public Dictionary<int, int> Giftboxes { get; set; } = [];

    /// <summary>Of the free wheel.</summary>
    public int Spins { get; init; }

    /// <summary>Tickets by tier, 0 to 6.</summary>
    public Dictionary<int, int> ScratchCards { get; set; } = [];

    /// <inheritdoc cref="ScratchCards"/>
    public Dictionary<int, int> LuckyBoxes { get; set; } = [];

    /// <summary>Special dice, whole; 0 is none.</summary>
    public int Dice { get; init; }

    /// <summary>
    /// At most one item fits in a prize; null is none. Special dice aren't written here but in
    /// Dice.
    /// </summary>
    public ItemCards? Item { get; init; }

    public bool WildCard { get; init; }

    /// <summary>
    /// The free spins are listed even when there are none, so whoever goes through this must expect
    /// a count of 0.
    /// </summary>
    internal IEnumerable<(Ticket Ticket, int Count)> Tickets =>
    [
        .. Giftboxes.Select(pair => (new Ticket(TicketKind.Giftbox, pair.Key), pair.Value)),
        .. ScratchCards.Select(pair => (new Ticket(TicketKind.ScratchCard, pair.Key), pair.Value)),
        .. LuckyBoxes.Select(pair => (new Ticket(TicketKind.LuckyBox, pair.Key), pair.Value)),
        (new Ticket(TicketKind.FreeSpin), Spins),
    ];

    /// <summary>
    /// Missing parts of the record become "none": no coin record gives 0 coins, and an item without
    /// a collection gives no item. Dictionaries that are present are taken over, not copied, so the
    /// prize then shares them with the reward.
    /// </summary>
    public static Prize Of(Reward reward) => new()
    {
        Coins = reward.CoinReward?.CoinAmount ?? 0,
        Charges = reward.Charges,
        Trophy = reward.Trophy is "" ? null : reward.Trophy,
        Giftboxes = ByTier(reward.GiftboxTier1TicketsReward, reward.GiftboxTier2TicketsReward, reward.GiftboxTier3TicketsReward),
        Spins = reward.BaseSpinTheWheelSpinTickets,
        ScratchCards = reward.ScratchcardTicketsByTiers ?? [],
        LuckyBoxes = reward.LuckyBoxTicketsByTiers ?? [],
        Dice = reward.DiceToUnlock,
        Item = reward.CollectableReward is { CollectionId: { } collection } item
            ? new(collection, item.ItemIdToGive, item.ItemPiecesCount)
            : null,
        WildCard = reward.HasWildCard,
    };

    /// <summary>
    /// The reverse of Of. The reason goes only into the coin record, so it is lost when there are
    /// no coins. The ticket dictionaries are copied here, so changing the record leaves the prize
    /// as it is.
    /// </summary>
    public Reward ToReward(CoinChangeReason reason) => new()
    {
        CoinReward = Coins > 0 ? new CoinReward { CoinAmount = Coins, CoinChangeReason = reason } : null,
        Charges = Charges,
        Trophy = Trophy,
        GiftboxTier1TicketsReward = Giftboxes.GetValueOrDefault(1),
        GiftboxTier2TicketsReward = Giftboxes.GetValueOrDefault(2),
        GiftboxTier3TicketsReward = Giftboxes.GetValueOrDefault(3),
        BaseSpinTheWheelSpinTickets = Spins,
        ScratchcardTicketsByTiers = new(ScratchCards),
        LuckyBoxTicketsByTiers = new(LuckyBoxes),
        DiceToUnlock = Dice,
        CollectableReward = Item is null
            ? null
            : new() { CollectionId = Item.Collection, ItemIdToGive = Item.Id, ItemPiecesCount = Item.Cards },
        HasWildCard = WildCard,
    };

    /// <summary>This record has no place for scratch cards and lucky boxes.</summary>
    public PersistentNotificationReward ToNotificationReward() => new()
    {
        Coins = Coins,
        Charges = Charges,
        Trophy = Trophy,
        GiftboxTier1Tickets = Giftboxes.GetValueOrDefault(1),
        GiftboxTier2Tickets = Giftboxes.GetValueOrDefault(2),
        GiftboxTier3Tickets = Giftboxes.GetValueOrDefault(3),
        BaseSpinTheWheelTickets = Spins,
        DiceIdToGive = Dice,
        DiceIdCardCount = Dice == 0 ? 0 : ItemCards.Whole,
        CollectableCollectionId = Item?.Collection,
        CollectableItemId = Item?.Id ?? 0,
        CollectableItemIdCardCount = Item?.Cards ?? 0,
        HasWildCard = WildCard,
    };

    public void Check(DataCheck check)
    {
        // Charges and coins are tested directly; the spins are covered because Tickets contains
        // them.
        check.That(Coins >= 0 && Charges >= 0 && Tickets.All(tickets => tickets.Count >= 0), "amounts", "none can be below zero");
        check.That(Giftboxes.Keys.All(tier => tier is >= 1 and <= 3), nameof(Giftboxes), "their tiers are 1 to 3");
        check.That(ScratchCards.Keys.Concat(LuckyBoxes.Keys).All(tier => tier is >= 0 and <= 6), "tickets", "their tiers are 0 to 6");
        // Five cards of tier 0 and one of tier 3 pass; two of tier 3 don't.
        check.That(
            ScratchCards.All(cards => cards.Key == 0 || cards.Value <= 1),
            nameof(ScratchCards),
            "above tier 0 only one of a tier can be shown");
        check.That(Item is null or { Cards: >= 1 and <= ItemCards.Whole }, nameof(Item), $"an item has 1 to {ItemCards.Whole} cards");
        check.That(
            Item is null || ItemCatalogue.Find(Item.Collection, Item.Id) is not null, nameof(Item), "the catalogue has no such item");
        // This is looked up for 0 too, so a prize without special dice passes only while the
        // catalogue has an entry 0 among the dice.
        check.That(
            ItemCatalogue.Find(CollectablesServiceConstants.DiceCollectablesId, Dice) is not null,
            nameof(Dice),
            "the catalogue has no such dice");
        check.That(Trophy is null || IsKnown(Trophy, check.Files), nameof(Trophy), $"assets/trophies.json has no \"{Trophy}\"");
    }

    /// <summary>
    /// Compares ids exactly, upper and lower case included. An entry without an id makes
    /// GetProperty throw, so it isn't passed over.
    /// </summary>
    private static bool IsKnown(string trophy, DataFiles files) =>
        files.Read<JsonElement[]>("../trophies.json").Any(entry => entry.GetProperty("id").GetString() == trophy);

    /// <summary>
    /// The first count belongs to tier 1, hence the index plus one. Empty tiers are left out: the
    /// counts 0, 2, 0 give the single entry 2 = 2.
    /// </summary>
    private static Dictionary<int, int> ByTier(params int[] counts) =>
        counts.Index().Where(count => count.Item != 0).ToDictionary(count => count.Index + 1, count => count.Item);
}

/// <summary>Cards of a board, a frame, an emote or dice.</summary>
public sealed record ItemCards(string Collection, int Id, int Cards = ItemCards.Whole)
{
    /// <summary>The number of cards that unlock an item.</summary>
    public const int Whole = ItemCatalogue.CardsToUnlock;
}
