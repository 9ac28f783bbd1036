/*
 * Sends events about successful purchases, in two steps. ReportKind listens to OnPurchaseSuccess
 * and names the kind of product, before the store has raised its counts. ReportRevenue is called
 * by the store itself once they are raised, and sends price, currency and origin. Both stay silent
 * unless IsCustomer holds.
 */
using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

/// <summary>Reports the purchases of real players.</summary>
public sealed class InAppPurchaseAnalytics : IInitializable, IDisposable
{
    /// <summary>
    /// Pairs a test with the event it sends. Charges are not in this table, because their event
    /// also carries an amount.
    /// </summary>
    private static readonly (Func<string, bool> Is, string Event)[] Kinds =
    [
        (IAPProductIdPrefixes.IsGiftbox, "GiftboxPurchased"),
        (IAPProductIdPrefixes.IsPiggyBreak, "PiggyBreakPurchased"),
        (IAPProductIdPrefixes.IsGiftToSend, "GiftToSendPurchased"),
        (IAPProductIdPrefixes.IsNoMoreAds, "NoMoreAdsPurchased"),
        (IAPProductIdPrefixes.IsStarterPack, "StarterPackPurchased"),
    ];

    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly AppsFlyerWrapper attribution = null!;
    [Inject] private readonly DebugConsoleEnabler? developer = null;

    /// <summary>
    /// True only on the production server and while no developer console is initialized. The
    /// enabler is optional; without one, the console counts as absent.
    /// </summary>
    private bool IsCustomer =>
        MainServerConnection.TargetServerKind == ServerKind.PRODUCTION && developer is not { DebugConsoleInitialized: true };

    public void Initialize() => store.OnPurchaseSuccess += ReportKind;

    public void Dispose() => store.OnPurchaseSuccess -= ReportKind;

    /// <summary>After the purchase is counted.</summary>
    public void ReportRevenue(string productId, IAPProductInfo? info)
    {
        // The pattern also fails for a null info, so a product missing from the catalogue ends
        // here too, even for a customer.
        if (!IsCustomer || info is not var (price, currency, _))
        {
            LogUtil.LogWarning("Purchase analytics are not reported: the server is STAGING or the developer console is active.");
            return;
        }
        Analytics.Event("IAPSuccess", new()
        {
            ["PurchasedProductId"] = productId,
            ["LocalizedPrice"] = (double)price,
            ["IsoCurrencyCode"] = currency,
            ["PurchaseOrigin"] = store.PurchaseOrigin,
        });
        Analytics.FBEvent(
            "Purchase", new() { ["price"] = (float)price, ["currency"] = currency, ["content_id"] = productId, ["content"] = "coins" });
        // The store has already counted this purchase, so the first one is seen as 1 and not as 0.
        if (store.TotalIAPCount == 1)
        {
            attribution.SendEventOnlyOnce("FirstIAP");
            Analytics.ConversionEventOneTime("FirstIAP");
        }
        attribution.SendPurchaseEvent(productId, "coins", price, currency);
    }

    private void ReportKind(string productId, ProcessPurchaseRes res)
    {
        if (!IsCustomer) return;
        if (IAPProductIdPrefixes.IsChargesPack(productId))
            Analytics.Event("ChargesPurchased", new() { ["PurchasedCharges"] = res.DiceCharges, ["ProductId"] = productId });
        if (res.PersonalizedIapRewards is { Charges: > 0 } rewards)
        {
            Analytics.Event(
                rewards.MarkChargesInitialOfferUsed ? "ChargesPurchasedPersonalized_InitialOffer" : "ChargesPurchasedPersonalized",
                new() { ["PurchasedCharges"] = res.DiceCharges });
        }
        // Sends an event for each test that passes. For "backgammon.giftbox.x" that is
        // GiftboxPurchased alone.
        foreach (var kind in Kinds.Where(kind => kind.Is(productId))) Analytics.Event(kind.Event, new() { ["ProductId"] = productId });
    }
}
