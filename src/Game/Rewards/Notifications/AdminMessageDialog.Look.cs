using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class AdminMessageDialog
{
    public static ScreenObject Build()
    {
        var (friendly, warning) = (Notice.Crest(Things.Letter), Notice.Crest(Things.Scroll, Theme.Terracotta));
        var text = Notice.Text();
        text.MaxLines = 14;
        var ok = new GlazedButton { Text = LocText.OK_BUTTON, Kind = ButtonKind.Lemon };
        var panel = Notice.Panel(
            "AdminMessage", 680, friendly, warning,
            Notice.Row(Notice.Title(LocText.ADMIN_MESSAGE_TITLE)), Notice.Row(text), Notice.Buttons(ok));
        panel.AddComponent(new AdminMessageDialog
        {
            CloseButton = ok, FriendlyDecoration = friendly, WarningDecoration = warning, MessageText = text,
        });
        return DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false }, panel);
    }
}
