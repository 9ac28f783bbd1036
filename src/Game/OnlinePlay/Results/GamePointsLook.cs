using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The usual panel of a <see cref="GamePointsDisplay"/>: the event's emblem, its name and the total. As wide as its place.</summary>
public sealed class GamePointsLook
{
    public const float Height = 76;

    public GamePointsLook(Thing emblem, string name)
    {
        var panel = new ScreenObject(name)
        {
            Rect = { AnchorMin = At.Left, AnchorMax = At.Right, SizeDelta = new(0, Height) }, Components = [new Panel(), new ReadingOrder()],
            Children =
            [
                new ScreenObject("Emblem") { Place = (At.Left, 14, 0, 56, 56), Components = [new ThingGraphic { Thing = emblem }] },
                new ScreenObject("Name") { Box = (80, 9, 148, 24), Components = [Writing.Line(name, Theme.Note)] },
                new ScreenObject("Total") { Box = (80, 32, 100, 36), Components = [FullPointsText] },
                // They rise from the foot of the panel.
                new ScreenObject("News") { Place = (At.Right, -14, -60, 72, 32), Rect = { Hub = At.Center }, Components = [NewPointsText] },
            ],
        };
        (Panel, Root) = (panel.Rect, new ScreenObject("Points") { Fill = new(0), Children = [panel] });
    }

    /// <summary>Goes below the display's own object.</summary>
    public ScreenObject Root { get; }

    public RectTransform Panel { get; }

    public Label FullPointsText { get; } = Writing.Line("", Theme.Round(28));

    public Label NewPointsText { get; } = Writing.Line("", Theme.Round(24, SKColors.White), At.Center);
}
