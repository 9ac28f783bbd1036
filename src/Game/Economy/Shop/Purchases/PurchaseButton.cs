/*
 * Adds buying to the price tag: a click is reported and then calls Buy, which hands product and
 * origin to the store. Subclasses can replace Buy, Show or ShowContents.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Shows what a product costs and holds, and buys it.</summary>
public class PurchaseButton : PriceTag
{
    /// <summary>It bears the price, unless there is a <see cref="PriceText"/>.</summary>
    public required Button BuyButton { get; init; }

    public Label? PriceText { get; init; }

    public Label? CoinsText { get; init; }

    public Label? ChargesText { get; init; }

    public string? Origin { get; set; }

    protected override void OnCreated()
    {
        // Falls back to the name of the actual class, so a subclass reports its own.
        if (string.IsNullOrEmpty(Origin)) Origin = GetType().Name;
        BuyButton.Clicked += () =>
        {
            Analytics.Event($"{GetType().Name}Clicked");
            Buy();
        };
        // Comes last, because it already calls Show for the first time.
        base.OnCreated();
    }

    protected virtual void Buy() => Store.PurchaseProduct(ProductId, Origin);

    protected override void Show(string price)
    {
        if (PriceText is not null) PriceText.Text = price;
        else (BuyButton as GlazedButton)?.Text = price;
        // Without an item info the texts for the contents are left alone.
        if (Store.GetPurchaseItemInfo(ProductId) is { } info) ShowContents(info.Coins, info.DiceCharges);
    }

    protected virtual void ShowContents(long coins, int charges)
    {
        CoinsText?.Text = GameUtil.FormatChips(coins);
        ChargesText?.Text = GameUtil.FormatWithCommas(charges);
    }
}
