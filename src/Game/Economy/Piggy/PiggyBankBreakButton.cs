/*
 * Sells the PiggyBreak1 product from a price tag. The owner may set the origin and the extra
 * multiplier beforehand. A click reads both at that moment, reports them to analytics and hands
 * them to the store with the purchase.
 */
using DataMainServer.InAppPurchase;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Buys the break of the piggy bank.</summary>
public sealed class PiggyBankBreakButton : PriceTag
{
    /// <summary>
    /// Stays 0 until SetExtraPiggyMultiplier is called, and that 0 is then what analytics and the
    /// purchase receive.
    /// </summary>
    private double extraPiggyMultiplier;

    public PiggyBankBreakButton() => ProductId = IAPProductIdList.PiggyBreak1;

    /// <summary>Stands before the price.</summary>
    public string Words { get; init; } = LocText.PIGGY_BANK_BREAK_BUTTON;

    public string AnalyticsOfferName { get; init; } = "";

    public string Origin { get; set; } = nameof(PiggyBankBreakButton);

    public void SetExtraPiggyMultiplier(double multiplier) => extraPiggyMultiplier = multiplier;

    protected override void OnStarted() => Button!.Clicked += Buy;

    protected override void Show(string price) => base.Show($"{Words} · {price}");

    private void Buy()
    {
        Analytics.Event("PiggyBankDialog_BuyClick", new()
        {
            ["offerName"] = AnalyticsOfferName, ["piggyBankOrigin"] = Origin, ["extraPiggyMultiplier"] = extraPiggyMultiplier,
        });
        Store.PurchaseProduct(ProductId, Origin, new PurchaseExtraData { ExtraPiggyMultiplier = extraPiggyMultiplier });
    }
}
