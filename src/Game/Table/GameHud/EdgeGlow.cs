using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Light of the sea along the edge of the screen.</summary>
public sealed class EdgeGlow : Graphic
{
    protected override object? Likeness => true;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var screen = Shape.Rectangle(SKRect.Create(size));
        canvas.Hollow(screen, 0, 14, Theme.Sea.Tint(0.2f));
        canvas.Line(screen, 6, Theme.Sea.Tint(0.2f));
    }
}
