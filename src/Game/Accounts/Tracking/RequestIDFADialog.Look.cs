using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class RequestIDFADialog
{
    private readonly Label title = Notice.Title(), description = Notice.Text(), callToAction = Notice.Text();

    private readonly GlazedButton
        requestButton = new() { Kind = ButtonKind.Lemon },
        notNowButton = new() { Text = LocText.RATE_US_SKIP_BUTTON_TEXT },
        closeButton = new() { Sign = Signs.Close };

    public static ScreenObject Build()
    {
        var request = new RequestIDFADialog();
        var panel = Notice.Panel(
            "Tracking", Notice.Crest(Things.Shield), Notice.Row(request.title), Notice.Row(request.description),
            Notice.Row(request.callToAction), Notice.Buttons(request.notNowButton, request.requestButton), Notice.Close(request.closeButton));
        panel.AddComponent(request);
        return DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false }, panel);
    }
}
