/*
 * Builds the message for an account in use on another device, with its two buttons stacked at the
 * end and the component on the panel itself.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class TakeControlPanel
{
    public static ScreenObject Build()
    {
        var takeControl = new GlazedButton { Text = LocText.TAKE_CONTROL_BUTTON, Kind = ButtonKind.Lemon };
        var newGuest = new GlazedButton { Text = LocText.TAKE_CONTROL_NEW_GUEST_BUTTON, Sign = Signs.AddPerson };
        var panel = ArrivalLook.Message(
            "TakeControl", Things.Key, LocText.TAKE_CONTROL_TITLE, LocText.TAKE_CONTROL_FOOTER, ArrivalLook.Actions(takeControl, newGuest));
        // Hidden from the start; AuthenticationUI switches it on when the sign-in state says that
        // another device has the account.
        panel.Active = false;
        panel.AddComponent(new TakeControlPanel { TakeControlButton = takeControl, CreateGuestAccountButton = newGuest });
        return panel;
    }
}
