using SkiaSharp;

namespace Engine;

/// <summary>The shadow of a thing, lying flat in space. It is blurred once; for what is lifted, scale and fade it.</summary>
public sealed class SoftShadow : SpaceSheet
{
    private float radius = 0.5f, softness = 0.1f;
    private SKColor shade = SKColors.Black;

    /// <summary>Of the corners, in units of space; half the size makes it round.</summary>
    public float Radius { get => radius; set => Set(ref radius, value); }

    /// <summary>How far the edge spreads, in units of space.</summary>
    public float Softness { get => softness; set => Set(ref softness, value); }

    public SKColor Shade { get => shade; set => Set(ref shade, value); }

    protected override float Overhang => softness * Density;

    protected override bool IsSoft => true;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Math.Max(0.1f, softness * Density / 2.5f));
        using var paint = new SKPaint { IsAntialias = true, Color = shade, MaskFilter = blur };
        canvas.DrawRoundRect(0, 0, size.Width, size.Height, radius * Density, radius * Density, paint);
    }

    private void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        Repaint();
    }
}
