using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Sunlight along the edge of the screen. A white line inside keeps it apart from whatever lies there.</summary>
public sealed class EdgeGlow : Graphic
{
    private const float Width = 14;

    protected override object? Likeness => true;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var screen = Shape.Rectangle(SKRect.Create(size));
        using var inner = Shape.Rectangle(SKRect.Create(size).Grow(-Width));
        canvas.Hollow(screen, 0, 36, Theme.Lemon);
        canvas.Line(screen, 2 * Width, Theme.Lemon);
        canvas.Line(inner, 3, SKColors.White);
    }
}
