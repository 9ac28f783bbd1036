using DataMainServer.InAppPurchase;

namespace LocalServer;

/// <summary>What scratch cards and lucky boxes share: tickets by tier, each tier sold for one price.</summary>
internal static class TierTickets
{
    /// <summary>How many tickets of each tier the player has, 0 included.</summary>
    public static Dictionary<int, int> Of(Ledger ledger, string userId, TicketKind kind, int tiers)
    {
        var held = ledger.TicketsOf(userId, kind);
        return Enumerable.Range(0, tiers).ToDictionary(tier => tier, held.GetValueOrDefault);
    }

    /// <summary>Who declares such tickets gets exactly one, for the product of its tier, and nothing beside it.</summary>
    public static Verdict Judge(
        Sale sale, Dictionary<int, int>? declared, string[] products, Func<Dictionary<int, int>, PersonalizedIapRewards> only)
    {
        if (declared?.Values.Any(count => count != 0) is not true) return Verdict.NotMine;
        return products.Where((product, tier) => sale.Is(product, only(new() { [tier] = 1 }))).Any() ? Verdict.Approved : Verdict.Refused;
    }
}
