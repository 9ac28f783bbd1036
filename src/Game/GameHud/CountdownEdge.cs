using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A line round a button that runs out with the time for it.</summary>
public sealed class CountdownEdge : Graphic
{
    private const float Width = 4, Gap = 4;

    protected override object? Likeness => true;

    protected override float Overhang => (2 * Width) + Gap;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        const float distance = Gap + (Width / 2);
        var area = SKRect.Create(size.Width, size.Height + ButtonFace.Rise).Grow(distance);
        using var edge = Shape.Round(area, ButtonFace.RadiusOf(size) + distance);
        canvas.Line(edge, Width, Theme.LemonDeep);
    }
}
