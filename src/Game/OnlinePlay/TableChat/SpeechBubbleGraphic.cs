/*
 * Paints a rounded slab and a triangular tip at half its height as one united shape, so that the
 * slab's surface runs on into the tip.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A slab of plaster with a tip at one side, towards who speaks.</summary>
public sealed class SpeechBubbleGraphic : Graphic
{
    private const float Tip = 18;

    public bool PointsRight { get; init; }

    protected override object? Likeness => PointsRight;

    protected override float Overhang => Surfaces.SlabReach;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        // The tip starts 6 inside the slab to overlap it and ends 18 outside: pointing right at
        // width 140, from 134 to 158.
        float edge = PointsRight ? size.Width - 6 : 6, end = PointsRight ? size.Width + Tip : -Tip, middle = size.Height / 2;
        using var slab = Shape.Round(SKRect.Create(size), MathF.Min(middle, Theme.PanelRadius));
        using var tip = Shape.Polygon(new(edge, middle - 15), new(end, middle), new(edge, middle + 15));
        using var bubble = slab.Op(tip, SKPathOp.Union);
        Surfaces.Slab(canvas, bubble);
    }
}
