using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// The niche in which an item stands: in the colour of its tier, with a gold edge for the finest, pale while it is locked.
/// </summary>
public sealed class ItemNiche : Graphic
{
    private SKColor tone = Theme.Sea;
    private bool isGilded, isPale, isChosen;

    public SKColor Tone { get => tone; set => ChangeContent(ref tone, value); }

    public bool IsGilded { get => isGilded; set => ChangeContent(ref isGilded, value); }

    public bool IsPale { get => isPale; set => ChangeContent(ref isPale, value); }

    public bool IsChosen { get => isChosen; set => ChangeContent(ref isChosen, value); }

    protected override object? Likeness => (tone, isGilded, isPale, isChosen);

    protected override float Overhang => 22;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var area = SKRect.Create(size);
        float foot = MathF.Min(14, size.Width / 8), edge = Math.Clamp(size.Width / 36, 2.5f, 5);
        if (isChosen)
        {
            using var ring = Shape.Arch(area.Grow(edge + 2), foot + edge);
            canvas.Drop(ring, 0, 5, Theme.Sea.Alpha(0.55f));
            canvas.Fill(ring, SKColors.White);
            canvas.Line(ring, edge, Theme.Sea, Theme.SeaDeep);
        }

        using var arch = Shape.Arch(area, foot);
        if (isPale) Surfaces.Well(canvas, arch, tone);
        else PaintLit(canvas, arch, size);
        if (isGilded) canvas.Rim(arch, edge, Theme.Lemon.Tint(isPale ? 0.55f : 0.2f), Theme.LemonDeep.Tint(isPale ? 0.5f : 0));
    }

    /// <summary>The light behind the item keeps a green die apart from a green wall.</summary>
    private void PaintLit(SKCanvas canvas, SKPath arch, SKSize size)
    {
        Surfaces.Niche(canvas, arch, tone.Shade(0.45f), tone);
        using var light = ShapeLayers.Radial(
            size.Width / 2, size.Height * 0.56f, size.Width * 0.55f, SKColors.White.Alpha(0.5f), SKColors.White.Alpha(0));
        canvas.Fill(arch, light);
    }
}
