using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Stands round the control on which the keyboard works at present.</summary>
public sealed class FocusRing : Graphic
{
    private const float Width = 3, Gap = 2;

    /// <summary>Of the control's corners; half its height when not given.</summary>
    public float? Radius { get; init; }

    protected override object? Likeness => Radius ?? -1;

    protected override float Overhang => 8;

    /// <summary>A ring for a control, to be given to it as its focus mark.</summary>
    /// <param name="radius">Of the control's corners; half its height when not given.</param>
    /// <param name="below">How far the control reaches below its rectangle.</param>
    public static ScreenObject Around(float? radius = null, float below = 0) => new("Focus")
    {
        Fill = new(0, 0, 0, -below),
        Active = false,
        Components = [new FocusRing { Radius = radius, TakesPointer = false }],
    };

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        const float distance = Gap + (Width / 2);
        using var ring = Shape.Round(SKRect.Create(size).Grow(distance), (Radius ?? ButtonFace.RadiusOf(size)) + distance);
        // The rim shows it on a ground of its own colour.
        canvas.Line(ring, Width + 2, Theme.Plaster);
        canvas.Line(ring, Width, Theme.Sea);
    }
}
