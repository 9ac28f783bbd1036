using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The winner's wreath, round a circle that fills its rectangle.</summary>
public sealed class WreathGraphic : Graphic
{
    protected override object? Likeness => true;

    protected override float Overhang => Rect.Width * 0.3f;

    protected override void Paint(SKCanvas canvas, SKSize size) => Olive.Wreath(canvas, size.Width / 2, size.Height / 2, MathF.Min(size.Width, size.Height) / 2);
}
