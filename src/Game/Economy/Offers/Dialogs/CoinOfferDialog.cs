/*
 * Runs the dialogs that sell coins at a better deal. A subclass picks product, usual product and
 * multiplier in OnStarted and passes them to Offer, which checks that the store can sell it, fills
 * the DealView and subscribes to the store. From then on the store drives the dialog: updated
 * items redraw the prices, and a purchase of this product closes it. Subclasses also decide how
 * the saving is rounded and how a click is reported.
 */
using DataMainServer.IAPPricingSegment;
using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using WireRecords;
using Zuvo.Localization;

namespace Game;

/// <summary>The parts that show a deal. What is old stands struck through, and only where there is something to compare.</summary>
public sealed record DealView(
    GlazedButton Buy, Label Coins, Label OldCoins, Label OldPrice, Label Discount,
        SceneObject DiscountRoot, Countdown Timer, SceneObject TimerRoot);

/// <summary>Sells the coins of the player's pricing segment: cheaper than usual, or more of them.</summary>
public abstract class CoinOfferDialog : SpecialOfferSimpleDialog
{
    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly PricingSegmentRepresentation pricing = null!;
    [Inject] private readonly IAPStore_OfferParticipationTracker participation = null!;
    /// <summary>
    /// Empty until Offer has accepted a product; the prices, the purchase and the closing all read
    /// from it.
    /// </summary>
    private OfferPricingSegmentData deal = new();

    public required DealView View { get; init; }

    /// <summary>
    /// Null when the segment is missing or names no product, so callers have one case to handle
    /// instead of two.
    /// </summary>
    protected OfferPricingSegmentData? Segment =>
        pricing.PricingSegmentData?.OfferPricingSegmentData is { } segment
            && !string.IsNullOrWhiteSpace(segment.ProductId) ? segment : null;

    /// <summary>
    /// Only meaningful after Offer has returned true.
    /// </summary>
    protected string ProductId => deal.ProductId!;

    /// <returns>False when there is no such thing to sell; the dialog closes then.</returns>
    protected bool Offer(string? productId, string? productIdBeforeDiscount, float coinsMultiplier)
    {
        if (!store.IsSupported || store.GetPurchaseItemInfo(productId) is not { } info)
        {
            CloseDialog();
            return false;
        }
        // Has to be set before ShowPrices and before any handler is attached, as they read
        // ProductId from it.
        deal = new() { ProductId = productId, ProductIdBeforeDiscount = productIdBeforeDiscount, ExtraCoinsMultiplier = coinsMultiplier };
        // The multiplier stands for extra coins: at 0 the old amount is hidden and the purchase
        // carries no extra data.
        View.Coins.Text = GameUtil.FormatChips(PurchaseExtrasMath.MultiplyCoins(info.Coins, coinsMultiplier));
        (View.OldCoins.Text, View.OldCoins.SceneObject.Active) = (GameUtil.FormatChips(info.Coins), coinsMultiplier > 0);
        View.Timer.SetTimestampUTC(GameEvent.EndTimestampUTC);
        // Offer is meant to run once per dialog; a second run would attach the handlers again, and
        // one click would buy twice.
        View.Buy.Clicked += Buy;
        store.OnPurchaseSuccess += CloseIfBought;
        store.OnUpdateItems += ShowPrices;
        ShowPrices();
        return true;
    }

    protected abstract float Round(float saving);

    protected abstract void ReportClick();

    /// <summary>
    /// Also runs after an Offer that returned false; removing a handler that was never added does
    /// nothing.
    /// </summary>
    protected override void OnDestroyed()
    {
        store.OnPurchaseSuccess -= CloseIfBought;
        store.OnUpdateItems -= ShowPrices;
    }

    private void ShowPrices()
    {
        View.Buy.Text = store.GetLocalizedPriceOfProduct(ProductId);
        // Hidden first, because this runs again at each store update and the early return must not
        // leave an old comparison standing.
        View.OldPrice.SceneObject.Active = View.DiscountRoot.Active = false;
        if (deal.ProductIdBeforeDiscount is not { } usual || string.IsNullOrWhiteSpace(usual)) return;
        (View.OldPrice.Text, View.OldPrice.SceneObject.Active) = (store.GetLocalizedPriceOfProduct(usual), true);
        // The old price can stand without a discount slip: the slip also needs a usual product
        // that holds coins and a saving that can be worked out. The saving is a fraction, so a
        // rounded 0.5 is shown as 50.
        if (store.GetPurchaseItemInfo(usual) is { Coins: > 0 }
            && Discount.Saving(store.GetPriceOfProduct(usual), store.GetPriceOfProduct(ProductId)) is { } saving)
        {
            (View.Discount.Text, View.DiscountRoot.Active) = ($"-{Percentage.Of(100 * Round(saving))}", true);
        }
    }

    private void Buy()
    {
        ReportClick();
        // Tracked before the purchase starts, so the offer is already on record when the store
        // answers.
        participation.TrackOfferPurchase(ProductId, GameEvent);
        store.PurchaseProduct(
            ProductId, OwnOrigin,
                deal.ExtraCoinsMultiplier > 0 ? new PurchaseExtraData { ExtraCoinsMultiplier = deal.ExtraCoinsMultiplier } : null);
    }

    private void CloseIfBought(string productId, ProcessPurchaseRes res)
    {
        // The store reports purchases of other products too, and those must leave this offer open.
        if (productId == ProductId) CloseDialog();
    }
}

public sealed class SpecialOfferDialog : CoinOfferDialog
{
    public const string Path = "UI/SpecialOffers/Dialogs/BreakTheBankOfferDialog";

    private const string AnalyticsOfferName = "BreakTheBank";

    protected override void OnStarted()
    {
        // Without a usable segment the offer still opens, with a fixed product and a fixed pack to
        // compare it to.
        var deal = Segment ?? new() { ProductId = IAPProductIdList.CoinsOffer1, ProductIdBeforeDiscount = IAPProductIdList.CoinsPack3 };
        Offer(deal.ProductId, deal.ProductIdBeforeDiscount, (float)deal.ExtraCoinsMultiplier);
    }

    protected override float Round(float saving) => Discount.RoundDiscountPercentage(saving);

    protected override void ReportClick() =>
        Analytics.Event("SpecialOfferDialog_BuyClick", new() { ["offerName"] = AnalyticsOfferName, ["offerOrigin"] = OfferOrigin ?? "" });
}

/// <summary>A coin offer under a picture that the server chooses.</summary>
public sealed class WebImageOfferDialog : CoinOfferDialog
{
    public const string Path = "UI/SpecialOffers/Dialogs/WebImageOfferDialog", NewPath = Path + "New";

    private WebImageOfferData? offerData;

    public required OfferPicture Picture { get; init; }

    protected override void OnStarted()
    {
        offerData = OfferDataSerialization.FromJson<WebImageOfferData>(GameEvent.ExtraDataJSON);
        if (offerData is null || Segment is not { } segment)
        {
            CloseDialog();
            return;
        }
        // The larger multiplier wins, then is kept in range: 0.5 from the offer and 0.2 from the
        // segment give 0.5, while two negative values give 0.
        float multiplier = Math.Clamp(
            MathF.Max(offerData.ExtraCoinsMultiplier, (float)segment.ExtraCoinsMultiplier), 0, PurchaseExtrasMath.HighestMultiplier);
        // ProductIdOld serves only as a switch for the comparison; the product compared with comes
        // from the segment.
        string? usual = string.IsNullOrEmpty(offerData.ProductIdOld) ? null : segment.ProductIdBeforeDiscount;
        // On false the dialog is already closing, so no picture is fetched for it.
        if (!Offer(segment.ProductId, usual, multiplier)) return;
        View.TimerRoot.Active = offerData.ShowTimer;
        OfferLook.Dye(View.Buy, offerData.BuyButtonColor);
        Picture.Load(offerData);
    }

    protected override float Round(float saving) => Discount.RoundToValues(saving, [0.5f, 0.2f, 0.8f]);

    /// <summary>
    /// Runs only from the buy button, which is connected after offerData was found not null.
    /// </summary>
    protected override void ReportClick() => Analytics.Event("WebImageOfferData_BuyClick", new()
    {
        ["offerData.productId"] = ProductId,
        ["offerName"] = string.IsNullOrWhiteSpace(offerData!.AnalyticsOfferName) ? "?" : offerData.AnalyticsOfferName,
        ["offerOrigin"] = OfferOrigin ?? "",
    });
}
