using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A slab of plaster with a tip in the middle of one side, towards who speaks or what it speaks of.</summary>
public sealed class SpeechBubbleGraphic : Graphic
{
    private const float TipLength = 18, HalfTip = 15, Rooted = 6;

    /// <summary>The middle of a side, as in <see cref="At"/>.</summary>
    public Vector2 Tip { get; set => Change(ref field, value); } = At.Left;

    /// <summary>So far right of the middle the tip lies, on a slab that had to move aside.</summary>
    public float TipShift { get; set => ChangeContent(ref field, value); }

    protected override object? Likeness => (Tip, TipShift);

    protected override float Overhang => Surfaces.SlabReach;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        SKPoint side = new((size.Width * Tip.X) + TipShift, size.Height * (1 - Tip.Y)), outwards = new((2 * Tip.X) - 1, 1 - (2 * Tip.Y));
        using var slab = Shape.Round(SKRect.Create(size), MathF.Min(size.Height / 2, Theme.PanelRadius));
        using var tip = Shape.Polygon(From(-Rooted, -HalfTip), From(TipLength, 0), From(-Rooted, HalfTip));
        using var bubble = slab.Op(tip, SKPathOp.Union);
        Surfaces.Slab(canvas, bubble);

        SKPoint From(float along, float across) =>
            new(side.X + (outwards.X * along) + (outwards.Y * across), side.Y + (outwards.Y * along) + (outwards.X * across));
    }
}
