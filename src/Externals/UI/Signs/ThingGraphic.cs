using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>One of the <see cref="Things"/>, as large as fits into its rectangle.</summary>
public sealed class ThingGraphic : Graphic
{
    private Thing thing = Things.Coin;
    private bool hasShadow = true;

    public Thing Thing { get => thing; set => ChangeContent(ref thing, value); }

    /// <summary>False for a thing among letters.</summary>
    public bool HasShadow { get => hasShadow; set => ChangeContent(ref hasShadow, value); }

    protected override object? Likeness => (thing, hasShadow);

    protected override float Overhang => 12;

    protected override void Paint(SKCanvas canvas, SKSize size) =>
        thing.Paint(canvas, size.Width / 2, size.Height / 2, MathF.Min(size.Width, size.Height), hasShadow);
}
