using DataMainServer.GiftPurchase;
using DataMainServer.InAppPurchase;

namespace LocalServer;

public enum Verdict { NotMine, Approved, Refused }

/// <summary>
/// Implemented by a feature that sells something. One refusal stops a sale. What the store can't vouch for alone (a personalised
/// tier, a multiplier, a piggy, a gift, a pass) also needs one approval.
/// </summary>
public interface ISeller
{
    /// <summary>Changes nothing.</summary>
    Verdict Judge(Sale sale);

    /// <summary>
    /// Called on those who approved, once the store has given the coins, charges, tickets and levels: gives the rest, and writes it
    /// into <see cref="Sale.Result"/>.
    /// </summary>
    void Deliver(Sale sale) { }
}

/// <summary>One purchase, with what the buyer has declared for it. Sellers check whether that may be sold so.</summary>
public sealed record Sale(string UserId, Product Product, PurchaseExtraData Extra)
{
    /// <summary>So long after its end an offer can still be bought: its dialog may stand open.</summary>
    private static readonly TimeSpan Grace = TimeSpan.FromMinutes(10);

    /// <summary>When the player bought it; it may arrive later.</summary>
    public required DateTime OrderedAt { get; init; }

    /// <summary>Offers that have ended before this time weren't shown to the buyer any more.</summary>
    public DateTime ShownAt => OrderedAt - Grace;

    /// <summary>What is wanted for a personalised tier; null for all other products.</summary>
    public PersonalizedIapRewards? Rewards { get; init; }

    /// <summary>The dice chosen for a starter pack.</summary>
    public int? DiceId { get; init; }

    public DeclareGiftReq? Gift { get; init; }

    public ProcessPurchaseRes Result { get; } = new() { Result = ProcessPurchaseResult.SUCCESS_NEW_PURCHASE };

    /// <summary>Whether the buyer pays for this product and has declared exactly these rewards for it.</summary>
    public bool Is(string productId, PersonalizedIapRewards rewards) =>
        Product.Id == productId && Rewards is not null && Plain(Rewards).SequenceEqual(Plain(rewards));

    /// <summary>A sum may be absent or 0, a map absent, empty or full of zeros, and mean the same.</summary>
    private static byte[] Plain(PersonalizedIapRewards rewards)
    {
        var plain = Records.Read<PersonalizedIapRewards>(rewards.ToBytes());
        (plain.Coins, plain.Charges, plain.PiggyBreak, plain.BattlePassBoost) =
            (rewards.Coins, rewards.Charges, rewards.PiggyBreak, rewards.BattlePassBoost);
        plain.Giftboxes = Plain(plain.Giftboxes);
        plain.DiceCards = Plain(plain.DiceCards);
        plain.ScratchCardTierToTickets = Plain(plain.ScratchCardTierToTickets);
        plain.SpinTheWheelPaidTierToTickets = Plain(plain.SpinTheWheelPaidTierToTickets);
        plain.LuckyBoxTierToTickets = Plain(plain.LuckyBoxTierToTickets);
        plain.ExtraInfo = new ExtraInfo { IsKeyEventSpecialOffer = plain.ExtraInfo?.IsKeyEventSpecialOffer ?? false };
        return plain.ToBytes();
    }

    private static Dictionary<TKey, int> Plain<TKey>(Dictionary<TKey, int>? counts) where TKey : notnull =>
        (counts ?? []).Where(count => count.Value != 0).OrderBy(count => count.Key).ToDictionary();
}
