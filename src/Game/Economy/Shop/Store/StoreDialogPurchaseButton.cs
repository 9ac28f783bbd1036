using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A pack of coins in the store, and how much more it gives for the money than the smallest.</summary>
public sealed class StoreDialogPurchaseButton : PurchaseButton
{
    [Inject] private readonly DialogManager dialogManager = null!;
    private long coins;

    /// <summary>The amount is followed by the word.</summary>
    public bool AddChipsText { get; init; }

    public Label? DiscountText { get; init; }

    /// <summary>What is hidden when there is no discount.</summary>
    public SceneObject? DiscountRoot { get; init; }

    /// <summary>Gives all below a dialog their origin and their discounts.</summary>
    public static void SetUp(SceneObject dialog, IAPStore store, string? origin)
    {
        var smallest = store.AllPurchaseInfos.Where(static info => IAPProductIdPrefixes.IsCoinPack(info.ItemId))
            .OrderByDescending(static info => info.Coins).LastOrDefault();
        foreach (var button in dialog.GetComponentsInChildren<PurchaseButton>(includeInactive: true))
        {
            button.Origin = $"{origin}/{dialog.Name}";
            (button as StoreDialogPurchaseButton)?.SetDiscountInfo(
                smallest is null ? 0 : store.GetPriceOfProduct(smallest.ItemId!), smallest?.Coins ?? 0);
        }
    }

    public void SetChipsAmount(long amount)
    {
        coins = amount;
        CoinsText?.Text = AddChipsText ? Translator.T(LocKey.PRODUCT_COINS_X, GameUtil.FormatChips(amount)) : GameUtil.FormatChips(amount);
    }

    public void SetDiscountInfo(decimal lowestPrice, long lowestChipsAmount)
    {
        if (DiscountText is null) return;
        SetChipsAmount(Store.GetPurchaseItemInfo(ProductId)?.Coins ?? coins);
        float percentage = Discount.RoundDiscountPercentage(
            Discount.CalculateDiscount(lowestPrice, lowestChipsAmount, Store.GetPriceOfProduct(ProductId), coins));
        DiscountText.Text = $"+{Percentage.Of(percentage * 100)}";
        (DiscountRoot ?? DiscountText.SceneObject).Active = percentage > 0;
    }

    /// <summary>One pack holds a die, which is chosen first.</summary>
    protected override void Buy()
    {
        if (ProductId != IAPProductIdList.StarterPackLevelBoost2) base.Buy();
        else dialogManager.CreateDialog<DicePurchaseSelectionDialog>(DicePurchaseSelectionDialog.Path)!.Set(ProductId, Origin);
    }

    protected override void ShowContents(long coins, int charges) => SetChipsAmount(coins);
}

/// <summary>Buys a bundle at the price of a personalised tier.</summary>
public sealed class StoreOfferPurchaseButton : PurchaseButton
{
    [Inject] private readonly PersonalizedIAPHelper personalized = null!;

    public required PersonalizedStoreOffer Offer
    {
        get;
        init => (field, ProductId) = (value, value.ProductId);
    }

    protected override void Buy() => personalized.DeclareAndPurchase(Offer.AsPersonalizedIapRewards(), ProductId, Origin);

    protected override void ShowContents(long coins, int charges) => base.ShowContents(Offer.Coins, Offer.Charges);
}
