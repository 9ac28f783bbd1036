using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>A pack of charges, and how much more it gives for the money than the smallest.</summary>
public sealed class DiceChargesPurchasePanel : PurchaseButton
{
    private const float Near = 0.025f;

    private static readonly float[] RoundValues =
    [
        0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f, 1, 1.2f, 1.4f, 1.5f, 1.6f, 1.8f,
        2, 2.2f, 2.4f, 2.5f, 2.6f, 2.8f, 3, 3.2f, 3.4f, 3.5f, 3.6f, 3.8f, 4,
    ];

    public string AnalyticsOrigin { get; init; } = "";

    public Label? DiscountText { get; init; }

    /// <summary>What is hidden when there is no discount.</summary>
    public SceneObject? DiscountRoot { get; init; }

    protected override void Buy() => Store.PurchaseProduct(ProductId, AnalyticsOrigin + Origin);

    protected override void Show(string price)
    {
        var info = Store.GetPurchaseItemInfo(ProductId);
        ChargesText?.Text = "?";
        base.Show(info is null ? "?" : price);
        var smallest = Store.AllPurchaseInfos.Where(static pack => IAPProductIdPrefixes.IsChargesPack(pack.ItemId))
            .MinBy(static pack => pack.DiceCharges);
        float percentage = info is null || smallest is null ? 0 : Discount.RoundToValues(
            Discount.CalculateDiscount(
                Store.GetPriceOfProduct(smallest.ItemId!), smallest.DiceCharges, Store.GetPriceOfProduct(ProductId), info.DiceCharges),
            RoundValues, Near);
        DiscountText?.Text = $"+{Percentage.Of(percentage * 100)}";
        DiscountRoot?.Active = percentage > 0;
    }
}
