using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Sells a better giftbox and coins, at once, in the place of the box that is on its way.</summary>
public sealed class AdventSpecialOfferDialog : Component
{
    public const string Path = "UI/GiftboxAdventSpecialOffer";

    private const string Product = IAPProductIdList.PersonalizedTier2;

    [Inject] private readonly PersonalizedIAPHelper personalizedIAPHelper = null!;
    private readonly GlazedButton button = new() { Kind = ButtonKind.Lemon };
    private string analyticsOrigin = "";

    public static ScreenObject Build()
    {
        var (dialog, offer, coins) = (new DialogSimple(), new AdventSpecialOfferDialog(), BonusLook.Sum());
        coins.Amount = GameUtil.FormatChips(KeyGameEvent.SpecialGiftboxOfferRewards.Coins);
        var panel = Notice.Panel(
            nameof(AdventSpecialOfferDialog),
            BonusLook.Hero(new ShowCase { Thing = GiftboxArt.Casket.Closed, Tone = EventTheme.Advent.Tone }),
            Notice.Row(Notice.Title(LocText.UPGRADE_THE_BOX)), Notice.Row(Notice.Text(LocText.ADVENT_UPGRADE_TEXT)),
            BonusLook.Line(46, coins), Notice.Buttons(offer.button), Notice.Close(dialog));
        panel.AddComponent(offer);
        panel.AddComponent(new PriceTag { ProductId = Product, Button = offer.button });
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        return DialogScreen.Around(dialog, panel);
    }

    public void Set(string origin) => analyticsOrigin = $"{origin}/{nameof(AdventSpecialOfferDialog)}";

    protected override void OnCreated() => button.Clicked += () =>
    {
        Analytics.Event("KeyGameEvent_GiftboxUpgradeOfferClicked");
        personalizedIAPHelper.DeclareAndPurchase(KeyGameEvent.SpecialGiftboxOfferRewards, Product, analyticsOrigin);
    };
}
