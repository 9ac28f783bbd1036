/*
 * Makes the piggy adverts for the menu panel, each with a priority, a test that asks the menu's
 * services, and a builder for the card. The builder wraps the card's button in one of the two
 * small components below. On a click, these open the piggy dialog of the moment or queue the
 * premium one.
 */
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The piggies' pages in the menu's advert panel. A premium offer leaves no room for the secret prize.</summary>
public static class PiggyPages
{
    /// <summary>
    /// The test compares with the one offered tier, so among pages for different tiers only the
    /// matching one passes.
    /// </summary>
    public static AdvertPanel.PriorityPage Premium(PremiumPiggyTier tier) => new(
        AdvertPanel.Prioryty.VERY_HIGH,
        menu => menu.Resolve<PremiumPiggyManager>().OfferedTier == tier,
        () => AdvertCard.Page(
            $"{tier.OfferName}Page", tier.Piggy, tier.Tone, Translator.T(tier.TitleKey), LocText.PIGGY_BANK_OPEN_IT_BUTTON,
            static card => new OpenPremiumPiggyButton(card)));

    public static AdvertPanel.PriorityPage SecretPrize() => new(
        AdvertPanel.Prioryty.VERY_HIGH,
        static menu => menu.Resolve<PremiumPiggyManager>().PremiumPiggyOffer is null
            && menu.Resolve<GameEventsManager>().IsEventActive(GameEventId.PIGGY_SECRET_PRIZE),
        static () => AdvertCard.Page(
            "SecretPiggyPage", Piggies.Secret, Theme.Aegean, LocText.WIN_MYSTERIOUS_PRIZE, LocText.PIGGY_BANK_BREAK_BUTTON,
            static card => new OpenPiggyDialogButton(card)));
}

public sealed class OpenPiggyDialogButton(Button button) : ZuvoBehaviour
{
    [Inject] private readonly PiggyBankDialogName dialogName = null!;
    [Inject] private readonly DialogManager dialogs = null!;

    /// <summary>
    /// The dialog is chosen at the click, not when the page is built, and this component's Name
    /// goes along as the origin.
    /// </summary>
    protected override void OnStarted() => button.Clicked += () => dialogName.Open(dialogs, Name);
}

/// <summary>It does nothing once the offer has ended.</summary>
public sealed class OpenPremiumPiggyButton(Button button) : ZuvoBehaviour
{
    [Inject] private readonly PremiumPiggyMainMenuButton holder = null!;

    protected override void OnStarted() => button.Clicked += holder.QueueDialog;
}
