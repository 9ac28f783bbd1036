/*
 * Assembles the report dialog in code: the buttons, the player's view, the reason chooser and the
 * component that runs them are made first, then placed in a panel and wrapped in a screen. The
 * user must still be set through SetUserToReport before a report can go out.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class ReportUserDialog
{
    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        var cancel = new GlazedButton { Text = LocText.CANCEL_BUTTON };
        cancel.Clicked += dialog.UI_Quit;
        var send = new GlazedButton { Text = LocText.REPORT_BUTTON, Kind = ButtonKind.Terracotta };
        var user = new UserView { AvatarImage = new PlayerPicture { Ring = SKColors.White }, OpensProfile = false };
        // The ChoiceBox given here is the one placed in the Reasons object below, so the component
        // reads what the player picks on screen.
        var report = new ReportUserDialog { UserView = user, Reasons = new ChoiceBox(), ReportButton = send };
        var panel = Notice.Panel(
            "Report", Notice.Crest(user.AvatarImage, Theme.Terracotta), Notice.Row(Notice.Title(LocText.REPORT_USER_TITLE)),
            Notice.Row(Notice.Text(LocText.REPORT_USER_FOOTER)),
            Notice.Room("Reason", 64, new ScreenObject("Reasons") { Place = (At.Center, 0, 0, 400, 52), Components = [report.Reasons] }),
            Notice.Buttons(cancel, send), Notice.Close(dialog));
        panel.AddComponent(user);
        panel.AddComponent(report);
        return DialogScreen.Around(dialog, panel);
    }
}
