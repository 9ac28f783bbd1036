/*
 * Drives the offer cards of an event's dialog. RefreshUi reads the current terms, writes their
 * numbers and shows the matching cards, once at the start and again whenever Offers reports a
 * change. Subclasses supply Offers and may allow a second card.
 */
using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

/// <summary>Shows the offer that the server has chosen, and closes its dialog when the server tells nothing of the event.</summary>
public abstract partial class EventOffersView : Component
{
    [Inject] private readonly PersonalizedIAPHelper personalizedIAPHelper = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;

    protected abstract IEventOffers Offers { get; }

    protected virtual bool ShowsSecondOffer => false;

    public void RefreshUi()
    {
        if (Offers.Terms is not { } terms)
        {
            dialog.CloseDialog();
            return;
        }
        Write(terms);
        // An offer of None matches no card, so all of them are hidden then.
        foreach (var (offer, card) in cards) card.Active = offer == terms.First || (offer == terms.Second && ShowsSecondOffer);
    }

    protected override void OnStarted()
    {
        piggyButton.Clicked += () => dialogManager.CreateDialog(Offers.PiggyDialogPath);
        giftboxButton.Clicked += () => Buy(EventOfferTerms.TwoGiftboxes);
        // The terms are read at the click, so the pack has the latest number of charges.
        chargesButton.Clicked += () => Buy(Offers.Terms?.ChargePack);
        Offers.OnChanged += RefreshUi;
        // OnChanged tells only of later changes, so the first state is fetched by hand.
        RefreshUi();
    }

    protected override void OnDestroyed() => Offers.OnChanged -= RefreshUi;

    private void Buy(PersonalizedIapRewards? rewards) =>
        personalizedIAPHelper.DeclareAndPurchase(rewards, EventOfferTerms.Product, Offers.Origin);
}
