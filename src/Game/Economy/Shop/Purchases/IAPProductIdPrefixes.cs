/*
 * Sorts product ids into families by the beginning of the id, and keeps no state. Each public test
 * hands its prefix to Has, which ignores case and answers false for a null id.
 */
namespace Game;

/// <summary>The families of products. Coins or giftboxes that go to another player are gifts, and nothing else.</summary>
public static class IAPProductIdPrefixes
{
    public static bool IsCoinPack(string? productId) => Has(productId, "coinpack");

    public static bool IsStarterPack(string? productId) => Has(productId, "starter");

    public static bool IsOfferPack(string? productId) => Has(productId, "offer");

    public static bool IsPiggyBreak(string? productId) => Has(productId, "piggybreak");

    public static bool IsBattlePass(string? productId) => Has(productId, "backgammon.battlepassticket");

    public static bool IsChargesPack(string? productId) => Has(productId, "backgammon.charges");

    public static bool IsGiftbox(string? productId) => Has(productId, "backgammon.giftbox");

    public static bool IsNoMoreAds(string? productId) => Has(productId, "backgammon.nomoreads");

    /// <summary>
    /// The dot at the end keeps giftboxes out: "backgammon.giftbox.x" passes IsGiftbox but not this
    /// test, because after "gift" comes "b" and not a dot.
    /// </summary>
    public static bool IsGiftToSend(string? productId) => Has(productId, "backgammon.gift.");

    public static bool IsPersonalizedOffer(string? productId) => Has(productId, "backgammon.personalized.");

    private static bool Has(string? productId, string prefix) => productId?.StartsWith(prefix, StringComparison.OrdinalIgnoreCase) ?? false;
}
