using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A shallow recess in a panel with a breath of colour, for what is gained or written.</summary>
public sealed class Well : Graphic
{
    private SKColor tone = Theme.Lemon;
    private float radius = Theme.WellRadius;

    public SKColor Tone { get => tone; set => ChangeContent(ref tone, value); }

    public float Radius { get => radius; set => ChangeContent(ref radius, value); }

    protected override object? Likeness => (tone, radius);

    protected override float Overhang => 2;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var well = Shape.Round(SKRect.Create(size), MathF.Min(radius, size.Height / 2));
        Surfaces.Well(canvas, well, tone);
    }
}
