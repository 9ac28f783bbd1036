using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// Sunlight along the edge of the screen. A white line inside keeps it apart from whatever lies there. Instead of growing pale it
/// withdraws to the edge: over a dark screen, a pale yellow is khaki.
/// </summary>
public sealed class EdgeGlow : Graphic
{
    private const float Width = 14, Line = 3;

    protected override bool IsCached => false;

    protected override void Paint(SKCanvas canvas, SKSize size) => Paint(canvas, size, share: 1);

    protected override void Paint(SKCanvas canvas, SKSize size, SKPaint brush) => Paint(canvas, size, brush.Color.Alpha / 255f);

    private static void Paint(SKCanvas canvas, SKSize size, float share)
    {
        using var screen = Shape.Rectangle(SKRect.Create(size));
        using var inner = Shape.Rectangle(SKRect.Create(size).Grow(-Width * share));
        canvas.Line(screen, 2 * Width * share, Theme.Lemon);
        canvas.Line(inner, Line * share, SKColors.White);
    }
}
