using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class WaitForAdDialog
{
    public static ScreenObject Build()
    {
        var cancel = new GlazedButton { Text = LocText.CANCEL_BUTTON };
        var dialog = DialogScreen.Around(
            new DialogSimple { ClickOutsideToClose = false },
            Notice.Panel(
                "WaitForAd", 440,
                Notice.Crest(Things.Hourglass),
                Notice.Row(Notice.Text(LocText.REWARDED_AD_LOADING)),
                Notice.Room("Waiting", 44, new ScreenObject("Spinner") { Place = (At.Center, 0, 0, 40, 40), Components = [new Spinner()] }),
                Notice.Buttons(cancel)));
        dialog.AddComponent(new WaitForAdDialog { CancelButton = cancel });
        return dialog;
    }
}
