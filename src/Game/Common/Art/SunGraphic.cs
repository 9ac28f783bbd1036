/*
 * Paints a star of 24 rays with a disc over it, both centred and sized by the shorter side, so the
 * sun stays round in an oblong rectangle.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The noon sun, pale, behind what is to be celebrated.</summary>
public sealed class SunGraphic : Graphic
{
    /// <summary>
    /// Constant, as nothing but the size changes the picture.
    /// </summary>
    protected override object? Likeness => true;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        float x = size.Width / 2, y = size.Height / 2, radius = MathF.Min(x, y);
        using var rays = Shape.Star(x, y, radius, radius * 0.84f, rays: 24);
        canvas.Fill(rays, Theme.Lemon.Tint(0.78f));
        using var disc = Shape.Circle(x, y, radius * 0.78f);
        canvas.Fill(disc, Theme.Lemon.Tint(0.62f), Theme.Lemon.Tint(0.42f));
    }
}
