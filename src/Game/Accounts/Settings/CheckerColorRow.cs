using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>A row of the settings with a dark and a white checker, of which the player takes one.</summary>
public sealed class CheckerColorRow
{
    private const float Height = 48, Size = 34, Step = 48;

    private readonly Toggle dark = new(), white = new();

    /// <summary>Shows whether the player has the white ones, and stores what he makes of it.</summary>
    public void Keeps(bool isWhite, Action<bool> store)
    {
        (isWhite ? white : dark).SetQuietly(true);
        white.ValueChanged += store;
    }

    public ScreenObject Build()
    {
        var group = new ToggleGroup();
        return new ScreenObject("Row")
        {
            Components = [new LayoutElement { PreferredHeight = Height }, new ReadingOrder(), group],
            Children =
            [
                new ScreenObject("Sign")
                {
                    Place = (At.Left, 0, 0, 28, 28),
                    Components = [new SignGraphic { Sign = Signs.Checkers, Ink = Theme.SeaDeep, TakesPointer = false }],
                },
                new ScreenObject("Text")
                {
                    Fill = new(42, 0, (2 * Step) + 12, 0), Components = [Writing.Line(LocText.SETTINGS_CHECKER_COLOR, Theme.Strong(17))],
                },
                Choice("Dark", dark, CheckerSkin.Aegean, group, -Step), Choice("White", white, CheckerSkin.Pearl, group, 0),
            ],
        };
    }

    private static ScreenObject Choice(string name, Toggle toggle, CheckerSkin skin, ToggleGroup group, float x)
    {
        toggle.Group = group;
        toggle.FocusMark = FocusRing.Around(Step / 2);
        toggle.Mark = new ScreenObject("Chosen")
        {
            Active = false, Fill = new(0), Components = [new Painted { Draw = PaintRing, TakesPointer = false }],
        };
        return new ScreenObject(name)
        {
            Place = (At.Right, x, 0, Step - 2, Step - 2), Components = [new Painted { Live = true }, toggle, new PlayButtonSoundOnClick()],
            Children =
            [
                new ScreenObject("Checker")
                {
                    Place = (At.Center, 0, 0, Size, Size), Components = [new CheckerGraphic { Skin = skin, TakesPointer = false }],
                },
                toggle.Mark, toggle.FocusMark,
            ],
        };
    }

    private static void PaintRing(SKCanvas canvas, SKSize size)
    {
        using var ring = Shape.Circle(size.Width / 2, size.Height / 2, (size.Width / 2) - 2);
        canvas.Line(ring, 3, Theme.Sea);
    }
}
