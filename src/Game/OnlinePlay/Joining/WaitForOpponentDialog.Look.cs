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
        var opponent = SocialLook.HeroUser();
        var stake = new Price { Thing = Things.Coin, Style = Theme.Round(26), IsCentred = true };
        var dialog = new WaitForOpponentDialog { Opponent = opponent, Stake = stake, LeaveButtonContainer = wayOut, LeaveButton = leave };
        var panel = TableDialogLook.Panel("Waiting", dialog,
        [
            TableDialogLook.Waiting(SocialLook.Face(opponent, At.Center, 0, 0, 92)),
            new ScreenObject("Name") { Components = [opponent.UsernameText!, new LayoutElement { PreferredHeight = 32 }] },
            new ScreenObject("Stake") { Components = [stake, new LayoutElement { PreferredHeight = 36 }] },
            Notice.Row(Notice.Title(LocText.WAITING_FOR_OPPONENT_TITLE)), wayOut,
        ]);
        panel.AddComponent(opponent);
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
