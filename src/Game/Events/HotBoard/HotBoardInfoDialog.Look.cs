using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class HotBoardInfoDialog
{
    private const float HeadHeight = 24;

    public static ScreenObject Build()
    {
        const int Rungs = HotBoard.WinsToGetMaxRewards;
        var theme = EventTheme.HotBoard;
        var rungs = Enumerable.Range(0, Rungs).Select(static row => HotBoardInfoDialogItem.Build(wins: Rungs - row)).ToList();
        foreach (var (row, rung) in rungs.Index())
            rung.Rect.Stretch(0, HeadHeight + (row * HotBoardInfoDialogItem.Height), 0, (Rungs - 1 - row) * HotBoardInfoDialogItem.Height);
        var dialog = new HotBoardInfoDialog
        {
            Items = rungs.ConvertAll(static rung => rung.GetComponent<HotBoardInfoDialogItem>()!),
            Loading = new(), BetAmountText = EventLook.Number(), CurrentWinsText = EventLook.Number(),
            PlayButton = new GlazedButton { Text = LocText.PLAY_BUTTON, Kind = ButtonKind.Lemon },
        };
        var screen = EventLook.Dialog(
            theme, (980, 156), new GameEventTimer { GameEventId = theme.Kind }, Notice.Text(LocText.HOT_BOARD_INFO_1), dialog,
            Notice.Room("Ladder", HeadHeight + (Rungs * HotBoardInfoDialogItem.Height)).With(
            [
                Head(LocText.WINS, 0, 84, At.Center), Head(LocText.BONUS, HotBoardInfoDialogItem.CoinsAt, 200, At.Left),
                Head(LocText.RECENT_WINNERS, HotBoardInfoDialogItem.FeedAt, 220, At.Left), .. rungs,
            ]),
            EventLook.Footer(
                [
                    EventLook.Fact(EventEmblems.Flame, LocText.HOT_BOARD_WINS_IN_A_ROW, dialog.CurrentWinsText, theme.Tone),
                    EventLook.Fact(Things.Coin, LocText.EVENT_UNIVERSAL_PLAY_BET, dialog.BetAmountText, Theme.Lemon),
                ],
                new ScreenObject("Play") { Components = [dialog.PlayButton] }),
            EventLook.Veil(dialog.Loading));
        dialog.SceneObject.AddComponent(new CloseWhenEventEnds(theme.Kind));
        return screen;
    }

    private static ScreenObject Head(string text, float x, float width, System.Numerics.Vector2 alignment) =>
        new("Head") { Box = (x, 0, width, HeadHeight - 2), Components = [Writing.Line(text, Theme.Plain(15), alignment)] };
}
