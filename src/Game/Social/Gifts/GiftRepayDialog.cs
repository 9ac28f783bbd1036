using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>After a gift: would the player like to send one back?</summary>
public sealed class GiftRepayDialog : Component
{
    public const string Path = "UI/GiftRepayDialog";

    [Inject] private readonly DialogManager dialogManager = null!;
    private readonly UserView userView = SocialLook.HeroUser(30);
    private readonly GlazedButton sendButton = new() { Text = LocText.SEND_GIFT_TEXT, Sign = Signs.Heart, Kind = ButtonKind.Lemon };
    private UserRep sender = new();

    public static IDialog Open(DialogManager dialogs, UserRep sender)
    {
        var dialog = dialogs.CreateDialog(Path);
        dialog.SceneObject.GetComponentInChildren<GiftRepayDialog>()!.Set(sender);
        return dialog;
    }

    public static ScreenObject Build()
    {
        var (dialog, prompt) = (new DialogSimple(), new GiftRepayDialog());
        var later = new GlazedButton { Text = LocText.MAYBE_LATER_BUTTON };
        later.Clicked += dialog.UI_Quit;
        var screen = SocialLook.Prompt(
            "GiftRepay", dialog, prompt, prompt.userView, Theme.Bloom,
            Notice.Row(Notice.Text($"{LocText.GIFT_REPAY_DIALOG_TITLE} {LocText.GIFT_REPAY_DIALOG_TOOLTIP}")),
            Notice.Buttons(later, prompt.sendButton));
        screen.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        return screen;
    }

    public void Set(UserRep user) => userView.Show(sender = user);

    protected override void OnStarted()
    {
        Analytics.Event("GiftRepayDialog_Showed");
        sendButton.Clicked += () =>
        {
            if (MonkeyTester.MonkeyTesterActive) return;
            Analytics.Event("GiftRepayDialog_RepayClicked");
            SendGiftDialog.Open(dialogManager, sender);
        };
    }
}
