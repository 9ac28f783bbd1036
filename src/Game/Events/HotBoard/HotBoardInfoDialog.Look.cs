/*
 * Builds the hot board's dialog: a painted volcano with a ladder of win steps, above a footer with
 * facts and the play button. Build creates the rungs and the HotBoardInfoDialog that will fill
 * them, places the rungs over the picture, and then assembles the screen around both. The layout
 * switches with the window's shape: steps side by side in a wide one, stacked in a tall one.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class HotBoardInfoDialog
{
    private const float Width = 980, SceneWidth = Width - 32, SceneHeight = 404, TallSceneHeight = 444;

    public static ScreenObject Build()
    {
        const int Rungs = HotBoard.WinsToGetMaxRewards;
        // 948 / 5 = 189.6 for a step.
        const float column = SceneWidth / Rungs;
        var theme = EventTheme.HotBoard;
        // Built from 5 wins down to 1, the order that Items promises. Placement goes by Wins, not
        // by this order.
        var rungs = Enumerable.Range(0, Rungs).Select(static row => HotBoardInfoDialogItem.Build(wins: Rungs - row, column)).ToList();
        var dialog = new HotBoardInfoDialog
        {
            Items = rungs.ConvertAll(static rung => rung.GetComponent<HotBoardInfoDialogItem>()!),
            Loading = new(), BetAmountText = EventLook.Number(), CurrentWinsText = EventLook.Number(),
            PlayButton = new GlazedButton { Text = LocText.PLAY_BUTTON },
        };
        var view = Notice.View(new Vignette { Draw = PaintVolcano, Radius = Theme.PanelRadius }, SceneHeight);
        foreach (var item in dialog.Items)
        {
            // One win stands at the start of the row, and each further win one column on: 3 wins
            // begin 2 × 189.6 = 379.2 further along.
            item.Rect.Place(At.BottomLeft, 16 - Notice.Side + (column * (item.Wins - 1)), 4, column, item.Height);
            // In a tall window the steps are a ladder.
            ((ScreenObject)item.SceneObject).InTallDialog(place => place.Place(
                At.BottomLeft, 16 - Notice.Side, 4 + (HotBoardInfoDialogItem.TallHeight * (item.Wins - 1)),
                TallSheet.Width - 32, HotBoardInfoDialogItem.TallHeight));
            item.Transform.SetParent(view.Transform, keepWorldPlace: false);
        }
        var height = view.GetComponent<LayoutElement>()!;
        // The ladder needs more height than the row, so the picture's preferred height changes
        // with the window.
        view.AddComponent(new TallDialog(isTall => height.PreferredHeight = isTall ? TallSceneHeight : SceneHeight));
        var footer = EventLook.Footer(
            [
                EventLook.Fact(EventEmblems.Flame, LocText.HOT_BOARD_WINS_IN_A_ROW, dialog.CurrentWinsText, theme.Tone),
                EventLook.Fact(Things.Coin, LocText.EVENT_UNIVERSAL_PLAY_BET, dialog.BetAmountText, Theme.Lemon),
            ],
            new ScreenObject("Play") { Components = [dialog.PlayButton] });
        var screen = EventLook.Dialog(
            theme, Width, view,
            new GameEventTimer { GameEventId = theme.Kind }, Notice.Text(LocText.HOT_BOARD_INFO_1), dialog, footer, EventLook.Veil(dialog.Loading));
        EventLook.StackWhenTall(dialog, footer);
        // Added after the screen is assembled, because the dialog has its SceneObject only once it
        // is part of the tree.
        dialog.SceneObject.AddComponent(new CloseWhenEventEnds(theme.Kind));
        return screen;
    }

    /// <summary>The evening sky, and the mountain up which the steps lead. Its top is on the side where reading ends.</summary>
    private static void PaintVolcano(SKCanvas canvas, SKSize size)
    {
        var (width, height) = (size.Width, size.Height);
        using var sky = Shape.Rectangle(SKRect.Create(size));
        canvas.Fill(sky, Theme.Terracotta.Tint(0.25f), Paints.Yellow.Tint(0.62f));
        // Mirrors about the middle what is drawn from here on: the glow at 0.86 of the width lands
        // at 0.14. It must therefore come before the sun and the mountain.
        if (Reading.IsFromRight) canvas.Scale(-1, 1, width / 2, 0);
        canvas.Sun(width * 0.3f, height * 0.36f, 26, Paints.Yellow);
        canvas.Glow(width * 0.86f, 6, 190, Paints.Yellow.Alpha(0.9f));
        foreach (var (x, y, length) in new[] { (0.12f, 0.2f, 150f), (0.4f, 0.13f, 190), (0.56f, 0.3f, 110) })
            canvas.Streak(width * x, height * y, length, SKColors.White.Alpha(0.35f));
        // The path needs decimal points, so it is formatted invariantly; a culture with decimal
        // commas would break its numbers. The slope climbs from 0.66 of the height at the left
        // edge to 0.1 at 0.76 of the width. A shallow crater then runs to 0.95, and the far side
        // falls to 0.2.
        canvas.Land(
            FormattableString.Invariant(
                $"M0 {height} V{height * 0.66f} Q{width * 0.4f} {height * 0.6f} {width * 0.76f} {height * 0.1f} q{width * 0.1f} 12 {width * 0.19f} 0 L{width} {height * 0.2f} V{height} Z"),
            Theme.Terracotta.Shade(0.12f), Paints.Wine.Tint(0.15f));
    }
}
