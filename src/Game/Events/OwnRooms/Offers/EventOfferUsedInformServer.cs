/*
 * Listens to the store's successful purchases from Initialize until Dispose and matches each with
 * the offers of one event. A match is reported to analytics and then passed to MarkOfferAsUsed,
 * whose answer brings the next offer.
 */
using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

/// <summary>Works out whether a purchase was one of an event's offers, and tells the server which.</summary>
public sealed class EventOfferUsedInformServer<TOffers>(
    TOffers offers, IAPStore store, GameEventsManager gameEventsManager, PersonalizedPurchaseDeclarationHistory declarations)
    : IInitializable, IDisposable where TOffers : IEventOffers
{
    private static readonly TimeSpan Recently = TimeSpan.FromMinutes(5);

    public void Initialize() => store.OnPurchaseSuccess += OnPurchaseSuccess;

    public void Dispose() => store.OnPurchaseSuccess -= OnPurchaseSuccess;

    private void OnPurchaseSuccess(string productId, ProcessPurchaseRes result)
    {
        // Purchases made while the event is off, or while its terms are unknown, are ignored.
        if (!gameEventsManager.IsEventActive(offers.Kind) || offers.Terms is not { } terms) return;
        var bought = OfferIn(productId, result, terms);
        if (bought == EventOffer.None) return;
        // Gives names such as "Giftboxes2for1BlitzPurchase" or "PiggyVipEventPurchase".
        Analytics.Event($"{(bought == EventOffer.Giftbox ? "Giftboxes2for1" : bought)}{offers.AnalyticsName}Purchase");
        offers.MarkOfferAsUsed(bought);
    }

    /// <summary>Charges and giftboxes are one product, so the later declaration decides.</summary>
    private EventOffer OfferIn(string productId, ProcessPurchaseRes result, EventOfferTerms terms)
    {
        // A piggy break is told by its product id and the coins it paid, and needs no declaration.
        if (terms.First == EventOffer.Piggy && result.PurchasedPiggyBankCoinAmount > 0 && IAPProductIdPrefixes.IsPiggyBreak(productId))
            return EventOffer.Piggy;
        // If charges were declared four minutes ago and giftboxes one minute ago, giftboxes win.
        // Equal times also give giftboxes, and so does a null for charges, since comparing with
        // null is false.
        return (DeclaredAt(terms.ChargePack), DeclaredAt(EventOfferTerms.TwoGiftboxes)) switch
        {
            (null, null) => EventOffer.None,
            var (charges, giftboxes) => giftboxes is null || charges > giftboxes ? EventOffer.Charges : EventOffer.Giftbox,
        };

        DateTime? DeclaredAt(PersonalizedIapRewards rewards) =>
            declarations.DidDeclareRecently(rewards, productId, Recently, out var declaration) ? declaration.DeclarationDateUtc : null;
    }
}
