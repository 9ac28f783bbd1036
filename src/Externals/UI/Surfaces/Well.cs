using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A shallow recess in a panel with a breath of colour, for what is gained or written.</summary>
public sealed class Well : Graphic
{
    private SKColor tone = Theme.Lemon;
    private float radius = Theme.WellRadius;
    private bool isArched;

    public SKColor Tone { get => tone; set => ChangeContent(ref tone, value); }

    public float Radius { get => radius; set => ChangeContent(ref radius, value); }

    /// <summary>Has the outline of a niche: somebody stands in it.</summary>
    public bool IsArched { get => isArched; set => ChangeContent(ref isArched, value); }

    protected override object? Likeness => (tone, radius, isArched);

    protected override float Overhang => 2;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var area = SKRect.Create(size);
        using var well = isArched ? Shape.Arch(area, radius) : Shape.Round(area, MathF.Min(radius, size.Height / 2));
        Surfaces.Well(canvas, well, tone);
    }
}
