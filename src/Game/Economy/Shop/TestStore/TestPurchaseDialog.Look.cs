using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class TestPurchaseDialog
{
    public const string BuyButtonName = "ConfirmPurchase";

    public static ScreenObject Build()
    {
        var picture = new ThingGraphic { Thing = Things.Stall };
        Label product = Notice.Title(), price = new() { Style = Theme.Round(40) with { Color = Theme.SeaDeep }, Alignment = At.Center };
        GlazedButton buy = new() { Text = LocText.BUY_BUTTON, Kind = ButtonKind.Lemon }, cancel = new() { Text = LocText.CANCEL_BUTTON };
        GlazedButton fail = new() { Text = LocText.TEST_PURCHASE_FAIL }, hold = new() { Text = LocText.TEST_PURCHASE_LEAVE_PENDING };
        var staging = Notice.Buttons(44, fail, hold);
        var panel = Notice.Panel(
            "TestPurchase",
            480,
            Notice.Crest(picture),
            Notice.Row(product),
            Notice.Row(price),
            Notice.Row(Notice.Text(LocText.TEST_PURCHASE_TEXT)),
            Notice.Buttons(cancel, buy),
            staging);
        buy.SceneObject.Name = BuyButtonName;
        panel.AddComponent(new TestPurchaseDialog
        {
            Picture = picture,
            ProductText = product,
            PriceText = price,
            StagingChoices = staging,
            Choices =
            [
                (buy, TestPurchaseChoice.Buy), (cancel, TestPurchaseChoice.Cancel),
                (fail, TestPurchaseChoice.Fail), (hold, TestPurchaseChoice.LeavePending),
            ],
        });
        return DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false }, panel);
    }
}
