using DataMainServer.AuthFeatures;
using DataMainServer.InAppPurchase;
using Engine;

namespace Game;

/// <summary>A pack of charges at the price of a personalised tier. The first that a player buys so is doubled.</summary>
public sealed class DiceChargesPurchasePanelPersonalized : PurchaseButton
{
    [Inject] private readonly PersonalizedIAPHelper personalized = null!;
    private bool initialOfferAvailable;

    /// <summary>The plain pack of the same price, whose charges it holds.</summary>
    public required string PackId { get; init; }

    /// <summary>Tells the usual amount, struck through, while the offer holds.</summary>
    public required Label UsualChargesText { get; init; }

    public required SceneObject[] OfferMarks { get; init; }

    private int ChargesBase => Store.GetPurchaseItemInfo(PackId)?.DiceCharges ?? 0;

    public int GetCharges() => ChargesBase * (initialOfferAvailable ? 2 : 1);

    public void SetInitialChargesOffer(bool offerAvailable)
    {
        initialOfferAvailable = offerAvailable;
        Show(Store.GetLocalizedPriceOfProduct(ProductId));
    }

    protected override void Buy() => personalized.DeclareAndPurchase(
        new PersonalizedIapRewards { Charges = GetCharges(), MarkChargesInitialOfferUsed = initialOfferAvailable }, ProductId, Origin);

    protected override void Show(string price)
    {
        bool isKnown = ChargesBase > 0;
        base.Show(isKnown ? price : "?");
        ChargesText?.Text = isKnown ? GameUtil.FormatChips(GetCharges()) : "?";
        UsualChargesText.Text = isKnown ? GameUtil.FormatChips(ChargesBase) : "?";
        foreach (var mark in OfferMarks) mark.Active = initialOfferAvailable;
    }
}

/// <summary>Shows the doubled first purchase of charges only while the server says that it hasn't been made.</summary>
public sealed class InitialChargesOfferElements : Component
{
    [Inject] private readonly FeatureAuthStateRepStorage<InitialChargesOffer> offer = null!;

    public required SceneObject[] ObjectsToActivate { get; init; }

    public required DiceChargesPurchasePanelPersonalized[] PurchaseButtons { get; init; }

    public void SetChargesInitialOfferThings()
    {
        bool isOpen = offer.Data is { OfferPurchased: false };
        foreach (var part in ObjectsToActivate) part.Active = isOpen;
        foreach (var panel in PurchaseButtons) panel.SetInitialChargesOffer(isOpen);
    }

    protected override void OnStarted()
    {
        offer.OnChanged += SetChargesInitialOfferThings;
        SetChargesInitialOfferThings();
    }

    protected override void OnDestroyed() => offer.OnChanged -= SetChargesInitialOfferThings;
}

/// <summary>The offer ends with the purchase, not only with the next sign-in.</summary>
public sealed class InstantMarkInitialChargesOfferUsed(IAPStore store, FeatureAuthStateRepStorage<InitialChargesOffer> offer)
    : IInitializable, IDisposable
{
    public void Initialize() => store.OnPurchaseSuccess += Mark;

    public void Dispose() => store.OnPurchaseSuccess -= Mark;

    private void Mark(string productId, ProcessPurchaseRes res)
    {
        if (res.PersonalizedIapRewards is { MarkChargesInitialOfferUsed: true })
            offer.Set(new InitialChargesOffer { OfferPurchased = true });
    }
}
