using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>An arched recess in the wall for what is precious: a stake, a prize, a thing of the shop.</summary>
public sealed class Niche : Graphic
{
    private SKColor tone = Theme.Sea, depth = Theme.SeaDeep;

    /// <summary>The colour at its foot.</summary>
    public SKColor Tone { get => tone; set => ChangeContent(ref tone, value); }

    /// <summary>The colour under the arch.</summary>
    public SKColor Depth { get => depth; set => ChangeContent(ref depth, value); }

    protected override object? Likeness => (tone, depth);

    protected override float Overhang => 2;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var arch = Shape.Arch(SKRect.Create(size));
        Surfaces.Niche(canvas, arch, depth, tone);
    }
}
