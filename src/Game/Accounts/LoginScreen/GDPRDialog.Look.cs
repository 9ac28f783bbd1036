/*
 * Builds the consent dialog, handing its three buttons both to the panel that shows them and to
 * the component that listens to them.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class GDPRDialog
{
    public static ScreenObject Build()
    {
        var privacy = new GlazedButton { Text = LocText.GDPR_DIALOG_LINK_PRIVACY_POLICY };
        var terms = new GlazedButton { Text = LocText.GDPR_DIALOG_LINK_TERMS_OF_SERVICE };
        var ok = new GlazedButton { Text = LocText.OK_BUTTON, Kind = ButtonKind.Lemon };
        var panel = Notice.Panel(
            "Consent", 620,
            Notice.Crest(Things.House),
            Notice.Row(Notice.Title(LocText.GDPR_DIALOG_TITLE)),
            Notice.Row(Notice.Text(LocText.GDPR_DIALOG_TEXT)),
            Notice.Buttons(46, terms, privacy),
            Notice.Buttons(ok));
        panel.AddComponent(new GDPRDialog { PrivacyPolicyButton = privacy, TermsOfServiceButton = terms, OkButton = ok });
        // A click outside and the automatic close on Escape are both switched off, since the
        // screen behind goes on only after the OK button has run its callback.
        return DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false }, panel);
    }
}
