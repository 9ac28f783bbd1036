using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The usual pill of a <see cref="GamePointsDisplay"/>: the event's emblem, its name and the total. As wide as its place.</summary>
public sealed class GamePointsLook
{
    public const float Height = 56;

    /// <summary>At the end of the pill, for what is new.</summary>
    public const float NewsWidth = 84;

    public GamePointsLook(Thing emblem, string name)
    {
        var panel = new ScreenObject(name)
        {
            Rect = { AnchorMin = At.Left, AnchorMax = At.Right, SizeDelta = new(0, Height) },
            Components = [new Panel { Radius = Height / 2 }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Emblem") { Place = (At.Left, 8, 0, 42, 42), Components = [new ThingGraphic { Thing = emblem }] },
                new ScreenObject("Name") { Fill = new(60, 6, NewsWidth, 30), Components = [Writing.Line(name, Theme.Plain(15))] },
                new ScreenObject("Total") { Fill = new(60, 24, NewsWidth, 5), Components = [FullPointsText] },
                // They rise from the foot of the pill.
                new ScreenObject("News") { Place = (At.Right, -14, -50, 64, 32), Rect = { Hub = At.Center }, Components = [NewPointsText] },
            ],
        };
        (Panel, Root) = (panel.Rect, new ScreenObject("Points") { Fill = new(0), Children = [panel] });
    }

    /// <summary>Goes below the display's own object.</summary>
    public ScreenObject Root { get; }

    public RectTransform Panel { get; }

    public Label FullPointsText { get; } = Writing.Line("", Theme.Round(21));

    public Label NewPointsText { get; } = Writing.Line("", Theme.Round(20, SKColors.White), At.Center);
}
