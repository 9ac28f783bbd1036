using DataMainServer.Giftboxes;
using DataMainServer.InAppPurchase;

namespace LocalServer;

[DataFile("store.json")]
public sealed record ProductList(Product[] Products) : IChecked
{
    public Product? Find(string? id) => Array.Find(Products, product => product.Id == id);

    public void Check(DataCheck check) => check.Distinct(Products, product => product.Id, "the id");
}

/// <param name="Price">In dollars.</param>
public sealed record Product(string Id, double Price) : IChecked
{
    public long Coins { get; init; }

    public int Charges { get; init; }

    /// <summary>Tickets by tier, 1 to 3.</summary>
    public Dictionary<int, int> Giftboxes { get; set; } = [];

    /// <summary>Tickets by tier.</summary>
    public Dictionary<int, int> PaidSpins { get; set; } = [];

    /// <summary>The buyer is raised to it.</summary>
    public int Level { get; init; }

    /// <summary>The buyer chooses a die of this tier; 0 for none.</summary>
    public int DiceTier { get; init; }

    public bool BreaksPiggy { get; init; }

    /// <summary>What another player gets.</summary>
    public Prize? Gift { get; init; }

    public PassTerms? Pass { get; init; }

    /// <summary>A mere price; the buyer declares beforehand what he wants for it.</summary>
    public bool IsPersonalized { get; init; }

    /// <summary>The store can't deliver it alone.</summary>
    internal bool NeedsSeller => IsPersonalized || BreaksPiggy || Gift is not null || Pass is not null;

    public PurchaseItemInfo ToInfo() => new()
    {
        ItemId = Id,
        DefaultUSDPrice = Price,
        Coins = Coins,
        DiceCharges = Charges,
        Giftboxes = Giftboxes.ToDictionary(boxes => (GiftboxType)(boxes.Key - 1), boxes => boxes.Value),
        SpinTheWheelPaidTierToTickets = new(PaidSpins),
        BoostUserLevelTo = Level,
        PiggyBankBreak = BreaksPiggy,
        Gift = Gift is null ? null : new GiftContent
        {
            Coins = (int)Gift.Coins,
            GiftboxTier2Tickets = Gift.Giftboxes.GetValueOrDefault(2),
            GiftboxTier3Tickets = Gift.Giftboxes.GetValueOrDefault(3),
        },
        HasBattlePassTicket = Pass is not null,
        BattlePassAdvanceLevels = Pass?.Levels ?? 0,
        BattlePassPointsEarningMultiplier = Pass?.PointsMultiplier ?? 1,
    };

    public void Check(DataCheck check)
    {
        check.That(Price > 0, Id, "it must have a price");
        check.That(
            Coins >= 0 && Charges >= 0 && Level >= 0 && Giftboxes.Values.Concat(PaidSpins.Values).All(count => count > 0),
            Id,
            "no amount can be below zero");
        check.That(Giftboxes.Keys.All(tier => tier is >= 1 and <= 3), Id, "the tiers of giftboxes are 1 to 3");
        check.That(Gift is null or { Coins: <= int.MaxValue }, Id, "a gift can't hold so many coins");
    }
}

/// <summary>What a season's ticket brings beside the paid rewards.</summary>
public sealed record PassTerms(int Levels = 0, double PointsMultiplier = 1);
