/*
 * Lays out the panel that shows the season's points in the list of popouts. Build creates the
 * display, places its labels, bar and flash in a panel, and returns the display together with the
 * object that holds the panel. The animations later write to these same fields, so each must be
 * placed exactly once.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class BattlePassPointsDisplay
{
    private readonly ThingGraphic seasonalImage = new();
    private readonly Label levelText = Writing.Line("", Theme.Round(18));
    private readonly Label progressText = Writing.Line("", Theme.Strong(15, Theme.InkSoft), At.Right);
    private readonly ProgressBar progressFill = new();
    /// <summary>
    /// Starts invisible; only a gained level fades it in and out again.
    /// </summary>
    private readonly GroupAlpha levelUpFlash = new() { Alpha = 0 };

    /// <summary>A line of <see cref="TablePopouts"/>.</summary>
    public static (Component, ScreenObject) Build()
    {
        // Texts and bar begin at 62, because the logo takes 6 to 54 and a gap of 8 follows.
        const float width = TablePopouts.Width, height = GamePointsLook.Height, start = 62;
        var panel = new ScreenObject("SeasonPoints") { Place = (At.Left, 0, 0, width, height), Components = [new Panel { Radius = height / 2 }] };
        var display = new BattlePassPointsDisplay
        {
            // The bar's own counter tells the total.
            Panel = panel.Rect, FullPointsText = new Label(), NewPointsText = Writing.Line("", Theme.Round(16, SKColors.White), At.Center),
        };
        // It hides how one level becomes the next.
        var flash = StallLook.Slip("LevelUp", StallLook.SlipWords(LocText.LEVEL_UNLOCKED, 16), Theme.Bloom)
            .Placed(At.TopLeft, start - 8, -4, 150, 26);
        flash.AddComponent(display.levelUpFlash);
        // The bar leaves 104 free on its right, where the points' text takes 80 and its margin 18.
        // The flash comes last to lie over the level's line.
        panel.With(
            new ScreenObject("Logo") { Place = (At.Left, 6, 0, 48, 48), Components = [display.seasonalImage] },
            new ScreenObject("Level") { Box = (start, 5, 150, 26), Components = [display.levelText] },
            new ScreenObject("Bar") { Box = (start, 34, width - start - 104, 12), Components = [display.progressFill] },
            new ScreenObject("Points") { Place = (At.BottomRight, -18, 5, 80, 22), Components = [display.progressText] },
            new ScreenObject("Total") { Active = false, Components = [display.FullPointsText] },
            // They rise to the end of the upper line.
            new ScreenObject("News") { Place = (At.Right, -18, -38, 64, 24), Rect = { Hub = At.Center }, Components = [display.NewPointsText] },
            flash);
        // The outer object asks for one grid step more than the panel's height, which keeps the
        // lines of the list apart.
        return (display, new ScreenObject("Points") { Components = [new LayoutElement { PreferredHeight = height + Theme.Grid }], Children = [panel] });
    }

    /// <summary>
    /// Makes a new object for each flight; Catch gives it a parent and destroys it at the end.
    /// </summary>
    private static ScreenObject FlyingPoint() =>
        new("Point") { Place = (At.Center, 0, 0, 32, 32), Components = [new ThingGraphic { Thing = SeaChart.Point }] };
}
