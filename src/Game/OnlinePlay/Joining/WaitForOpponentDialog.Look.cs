using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class WaitForOpponentDialog
{
    public static ScreenObject Build()
    {
        var all = new GroupAlpha();
        var title = Notice.Title(LocText.WAITING_FOR_OPPONENT_TITLE);
        var ready = new GlazedButton { Text = LocText.READY_BUTTON, Kind = ButtonKind.Lemon };
        var answer = Notice.Buttons(ready);
        var leave = new GlazedButton { Text = LocText.LEAVE_BUTTON, Sign = Signs.Exit };
        var wayOut = new ScreenObject("WayOut")
        {
            Components = [new ColumnLayout { Spacing = 12, ExpandWidth = true }],
            Children = [Notice.Row(Notice.Text(LocText.LEAVE_GAME_INFO)), Notice.Buttons(leave)],
        };
        var dialog = new WaitForOpponentDialog
        {
            Title = title, ReadyButtonContainer = answer, ReadyButton = ready, LeaveButtonContainer = wayOut, LeaveButton = leave,
        };
        var panel = TableDialogLook.Panel("Waiting", dialog, [TableDialogLook.Waiting(Things.Hourglass), Notice.Row(title), answer, wayOut]);
        return new ScreenObject("WaitForOpponent")
        {
            Components =
            [
                new ScreenCanvas(), new DialogFit { Panel = panel.Rect }, all,
                new DialogSimpleFade { RootCanvasGroup = all, AutoEscapeClose = false },
            ],
            Children = [new ScreenObject("Background") { Fill = new(0), Components = [new Backdrop()] }, panel],
        };
    }
}
