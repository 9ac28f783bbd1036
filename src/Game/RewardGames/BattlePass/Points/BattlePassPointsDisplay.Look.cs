using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class BattlePassPointsDisplay
{
    private readonly ThingGraphic seasonalImage = new();
    private readonly Label levelText = Writing.Line("", Theme.Heading);
    private readonly Label progressText = Writing.Line("", Theme.Strong(15, Theme.InkSoft));
    private readonly ProgressBar progressFill = new();
    private readonly GroupAlpha levelUpFlash = new() { Alpha = 0 };

    /// <summary>A line of <see cref="TablePopouts"/>.</summary>
    public static (Component, ScreenObject) Build()
    {
        const float width = TablePopouts.Width, barWidth = width - 88 - 18;
        var panel = new ScreenObject("SeasonPoints") { Place = (At.Left, 0, 2, width, 84), Components = [new Panel()] };
        var display = new BattlePassPointsDisplay
        {
            // The bar's own counter tells the total.
            Panel = panel.Rect, FullPointsText = new Label(), NewPointsText = Writing.Line("", Theme.Round(24, SKColors.White), At.Center),
        };
        var flash = StallLook.Slip("LevelUp", StallLook.SlipWords(LocText.LEVEL_UNLOCKED, 16), Theme.Bloom)
            .Placed(At.BottomRight, 14, -12, 150, 30);
        flash.AddComponent(display.levelUpFlash);
        panel.With(
            new ScreenObject("Logo") { Place = (At.Left, 10, 0, 68, 68), Components = [display.seasonalImage] },
            new ScreenObject("Level") { Box = (88, 8, 110, 26), Components = [display.levelText] },
            new ScreenObject("Bar") { Box = (88, 38, barWidth, 14), Components = [display.progressFill] },
            new ScreenObject("Points") { Box = (88, 55, barWidth, 22), Components = [display.progressText] },
            new ScreenObject("Total") { Active = false, Components = [display.FullPointsText] },
            new ScreenObject("News")
            {
                Place = (At.Right, -8, -26, 72, 32), Rect = { Hub = At.Center }, Components = [display.NewPointsText],
            },
            flash);
        return (display, new ScreenObject("Points") { Components = [new LayoutElement { PreferredHeight = 100 }], Children = [panel] });
    }

    private static ScreenObject FlyingPoint() =>
        new("Point") { Place = (At.Center, 0, 0, 32, 32), Components = [new ThingGraphic { Thing = SeaChart.Point }] };
}
