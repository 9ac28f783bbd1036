/*
 * Sells a club shield through an in-app purchase. The component turns the GlazedButton on its own
 * object into a buy button with a price, using the product id from the clash's general info. The
 * dialog below explains shields and puts that component on its yellow button.
 */
using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Beside a <see cref="GlazedButton"/>: buys the club a shield.</summary>
public sealed class ClubClashShieldsPurchaseButton : Component
{
    [Inject] private readonly ClubClashGeneralFeatureInfoRepStorage general = null!;
    [Inject] private readonly PersonalizedIAPHelper purchases = null!;
    [Inject] private readonly Container container = null!;

    /// <summary>
    /// Builds a new object at each read, so callers do not share one.
    /// </summary>
    public static PersonalizedIapRewards OneShield => new() { ClubClashShields = 1 };

    protected override void OnStarted()
    {
        // Without a product id the button gets neither a price nor a click handler.
        if (general.ClubClashGeneralFeatureInfo?.ShieldIapKey is not { } productId) return;
        var button = GetComponent<GlazedButton>()!;
        var price = new PriceTag { ProductId = productId, Button = button };
        // The tag is made with new, so the container has to fill its injected fields; this is done
        // before the tag joins the object.
        container.Inject(price);
        SceneObject.AddComponent(price);
        button.Clicked += () => purchases.DeclareAndPurchase(OneShield, productId, nameof(ClubClashShieldsPurchaseButton));
    }
}

/// <summary>Says what a shield does, and sells one.</summary>
public static class ClubClashBuyShieldsDialog
{
    public const string Path = "UI/ClubClashBuyShieldsDialog";

    public static ScreenObject Build()
    {
        var (dialog, buy, more) =
            (new DialogSimple(), new GlazedButton { Kind = ButtonKind.Lemon }, new GlazedButton { Text = LocText.CLASH_RULES_TITLE });
        var panel = Notice.Panel(
            "ClubClashBuyShields",
            Notice.View(ClashPictures.Of(ClubClashInfoDialog.PageName.Shields), 220),
            Notice.Row(Notice.Title(LocText.DONT_LOSE_YOUR_RANK)),
            Notice.Row(Notice.Text($"{LocText.CLUB_CLASH_INFO_15}\n{LocText.CLUB_CLASH_INFO_16}")),
            Notice.Buttons(more, buy),
            Notice.Close(dialog));
        buy.SceneObject.Name = "BuyShield";
        // Has to go on the same object as the GlazedButton, which the component looks up beside
        // itself when it starts.
        buy.SceneObject.AddComponent(new ClubClashShieldsPurchaseButton());
        more.SceneObject.AddComponent(new ClubClashOpenInfoDialogOnPage(ClubClashInfoDialog.PageName.Shields));
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        return DialogScreen.Around(dialog, panel);
    }
}
