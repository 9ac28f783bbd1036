/*
 * Approves the sale of a club shield only when the buyer is in a club, and on delivery adds one to
 * the count stored with that club.
 */
using DataMainServer.InAppPurchase;

namespace LocalServer;

/// <summary>Sells shields. Any member may buy one, and it is the club's.</summary>
public sealed class ClashShields(ClashRules rules, Clubs clubs) : Feature, ISeller
{
    /// <summary>
    /// Null rewards or a shield count of zero give NotMine, not Refused.
    /// </summary>
    public Verdict Judge(Sale sale) =>
        sale.Rewards is not { ClubClashShields: not 0 } ? Verdict.NotMine
        : sale.Is(rules.ShieldProduct, new PersonalizedIapRewards { ClubClashShields = 1 }) && clubs.Of(sale.UserId) is not null
            ? Verdict.Approved
        : Verdict.Refused;

    public void Deliver(Sale sale)
    {
        var club = clubs.Of(sale.UserId)!;
        clubs.Store(club with { Shields = club.Shields + 1 });
    }
}
