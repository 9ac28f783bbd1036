using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class WaitForOpponentDialog
{
    public static ScreenObject Build()
    {
        var all = new GroupAlpha();
        var leave = new GlazedButton { Text = LocText.LEAVE_BUTTON, Sign = Signs.Exit };
        var wayOut = new ScreenObject("WayOut")
        {
            Components = [new ColumnLayout { Spacing = 12, ExpandWidth = true }],
            Children = [Notice.Row(Notice.Text(LocText.LEAVE_GAME_INFO)), Notice.Buttons(leave)],
        };
        var panel = TableDialogLook.Panel("Waiting", new WaitForOpponentDialog { LeaveButtonContainer = wayOut, LeaveButton = leave },
        [
            TableDialogLook.Waiting(Things.Hourglass), Notice.Row(Notice.Title(LocText.WAITING_FOR_OPPONENT_TITLE)), wayOut,
        ]);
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
