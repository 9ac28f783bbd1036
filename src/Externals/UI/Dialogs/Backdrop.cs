using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// Lies between a dialog and the screen below, which is seen through it out of focus and in the shade. The screen below is
/// blurred once, when the dialog opens.
/// </summary>
public sealed class Backdrop : Graphic
{
    private const int Coarseness = 4;
    private static readonly SKColor Near = SKColor.Parse("#97A3B4"), Far = SKColor.Parse("#4A5A72");
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear), Soft = new(SKCubicResampler.Mitchell);
    private SKImage? below;
    private SKRectI area;

    protected override bool IsCached => false;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        below?.Dispose();
        below = null;
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        int restore = canvas.Save();
        canvas.ResetMatrix();
        if (below is null || canvas.DeviceClipBounds != area)
        {
            below?.Dispose();
            below = Blurred(canvas);
            area = canvas.DeviceClipBounds;
        }
        if (below is not null) canvas.DrawImage(below, SKRect.Create(area.Left, area.Top, area.Width, area.Height), Soft);
        canvas.RestoreToCount(restore);
    }

    /// <summary>A quarter of its size is enough for a picture out of focus, and costs a sixteenth.</summary>
    private static SKImage? Blurred(SKCanvas canvas)
    {
        if (canvas.Surface is not { } surface) return null;
        using var sharp = surface.Snapshot();
        var info = new SKImageInfo(sharp.Width / Coarseness, sharp.Height / Coarseness);
        using var small = canvas.Context is { } card ? SKSurface.Create(card, true, info) : SKSurface.Create(info);
        using var blur = SKImageFilter.CreateBlur(1f, 1f, SKShaderTileMode.Clamp);
        using var brush = new SKPaint { ImageFilter = blur };
        var whole = SKRect.Create(info.Width, info.Height);
        small.Canvas.DrawImage(sharp, whole, Smooth, brush);
        using var shape = Shape.Rectangle(whole);
        using var water = ShapeLayers.Radial(whole.MidX, whole.MidY * 0.92f, whole.Width * 0.61f, Near, Far);
        small.Canvas.Fill(shape, water, SKBlendMode.Multiply);
        small.Canvas.Fill(shape, Theme.Shadow.Alpha(0.16f));
        return small.Snapshot();
    }
}
