/*
 * Describes a bundle of coins, charges and giftbox tickets for one product, and turns it into the
 * rewards that are declared to the server.
 */
using DataMainServer.Giftboxes;
using DataMainServer.InAppPurchase;

namespace Game;

/// <summary>A bundle that is sold at the price of a personalised tier.</summary>
public sealed record PersonalizedStoreOffer(IAPProductId ProductId)
{
    public long Coins { get; init; }

    public int Charges { get; init; }

    public int CommonGiftboxTickets { get; init; }

    public int RareGiftboxTickets { get; init; }

    public int LegendaryGiftboxTickets { get; init; }

    /// <summary>
    /// Makes a new object at each call. All three tiers are entered even at 0, which matters when
    /// declarations are compared, because AreEqual tells a 0 from a missing entry.
    /// </summary>
    public PersonalizedIapRewards AsPersonalizedIapRewards() => new()
    {
        Coins = Coins,
        Charges = Charges,
        Giftboxes = new()
        {
            [GiftboxType.NORMAL_TIER1] = CommonGiftboxTickets,
            [GiftboxType.NORMAL_TIER2] = RareGiftboxTickets,
            [GiftboxType.NORMAL_TIER3] = LegendaryGiftboxTickets,
        },
    };
}
