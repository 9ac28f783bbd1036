using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A slab of white plaster: the ground of everything that belongs together.</summary>
public sealed class Panel : Graphic
{
    private float radius = Theme.PanelRadius;
    private bool isHighlighted;

    public float Radius { get => radius; set => ChangeContent(ref radius, value); }

    /// <summary>Its owner has to act: the panel gets an edge of sea.</summary>
    public bool IsHighlighted { get => isHighlighted; set => ChangeContent(ref isHighlighted, value); }

    protected override object? Likeness => (radius, isHighlighted);

    protected override float Overhang => Surfaces.SlabReach;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var area = SKRect.Create(size);
        float corner = MathF.Min(radius, size.Height / 2);
        if (isHighlighted)
        {
            Surfaces.ActiveSlab(canvas, area, corner);
            return;
        }
        using var slab = Shape.Round(area, corner);
        Surfaces.Slab(canvas, slab, hidden: area.Grow(-0.3f * corner - 1));
    }
}
