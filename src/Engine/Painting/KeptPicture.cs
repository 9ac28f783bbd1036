using SkiaSharp;

namespace Engine;

/// <summary>
/// A rich thing is painted once, as it stands on the window, and then only copied. At rest it lies on whole pixels and is
/// as sharp as if painted in place; while it grows or turns, the last picture is stretched, and painted anew when it rests.
/// </summary>
public sealed class KeptPicture(Action<SKCanvas> paint) : IDisposable
{
    private const float LargestSide = 8192;
    private static readonly SKSamplingOptions Copied = new(SKFilterMode.Nearest);
    private static readonly SKSamplingOptions Stretched = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private static readonly SKSamplingOptions Shifted = new(SKFilterMode.Linear);

    private SKImage? image;
    private SKMatrix painted, last;
    private SKRect area;
    private SKPointI corner;

    /// <summary>Copies the picture; it is painted first when there is none that fits.</summary>
    /// <param name="context">The frame.</param>
    /// <param name="toPixels">From the thing's own units to pixels.</param>
    /// <param name="reach">All that is painted, in its own units.</param>
    /// <param name="brush">Alpha, tint and blending of the copy.</param>
    public void Draw(PaintContext context, in SKMatrix toPixels, in SKRect reach, SKPaint brush)
    {
        bool rests = SameShape(toPixels, last);
        bool moved = toPixels.TransX != last.TransX || toPixels.TransY != last.TransY;
        last = toPixels;
        if (image is null || area != reach) Paint(IsSmall(toPixels, context) ? context.Natural : toPixels, reach);
        else if (!SameShape(toPixels, painted))
        {
            // What was painted in perspective can't be stretched into another one.
            if (rests) Paint(toPixels, reach);
            else if (IsBent(painted)) Paint(context.Natural, reach);
            else if (IsStretched(toPixels)) Paint(IsBent(toPixels) ? context.Natural : toPixels, reach);
        }
        if (image is null) return;

        var canvas = context.Canvas;
        if (SameShape(toPixels, painted))
        {
            float x = corner.X + toPixels.TransX - painted.TransX, y = corner.Y + toPixels.TransY - painted.TransY;
            bool slides = moved && (x != MathF.Round(x) || y != MathF.Round(y));
            canvas.ResetMatrix();
            if (slides)
            {
                context.MarkRough();
                canvas.DrawImage(image, x, y, Shifted, brush);
            }
            else
            {
                canvas.DrawImage(image, MathF.Round(x), MathF.Round(y), Copied, brush);
            }
            return;
        }
        context.MarkRough();
        if (!painted.TryInvert(out var back)) return;
        canvas.SetMatrix(toPixels.PreConcat(back));
        canvas.DrawImage(image, corner.X, corner.Y, Stretched, brush);
    }

    /// <summary>The thing changed: paint it anew when it is next shown.</summary>
    public void Dispose()
    {
        image?.Dispose();
        image = null;
    }

    private void Paint(in SKMatrix toPixels, in SKRect reach)
    {
        Dispose();
        painted = toPixels;
        if (painted is { Persp0: 0, Persp1: 0 }) painted.TransX = painted.TransY = 0;
        area = reach;
        var place = painted.MapRect(reach);
        corner = new SKPointI((int)MathF.Floor(place.Left), (int)MathF.Floor(place.Top));
        int width = (int)MathF.Ceiling(place.Right) - corner.X, height = (int)MathF.Ceiling(place.Bottom) - corner.Y;
        if (width <= 0 || height <= 0 || width > LargestSide || height > LargestSide) return;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Translate(-corner.X, -corner.Y);
        canvas.Concat(painted);
        paint(canvas);
        image = surface.Snapshot();
    }

    /// <summary>What pops up from nothing starts with a picture of its natural size, not with a few pixels that grow.</summary>
    private static bool IsSmall(in SKMatrix toPixels, PaintContext context) => Spread(toPixels) < 0.5f * Spread(context.Natural);

    private bool IsStretched(in SKMatrix toPixels) => Spread(toPixels) > 2 * Spread(painted);

    /// <summary>Pixels for one square unit.</summary>
    private static float Spread(in SKMatrix m) => MathF.Abs((m.ScaleX * m.ScaleY) - (m.SkewX * m.SkewY));

    private static bool IsBent(in SKMatrix m) => m.Persp0 != 0 || m.Persp1 != 0;

    private static bool SameShape(in SKMatrix a, in SKMatrix b) =>
        a.ScaleX == b.ScaleX && a.ScaleY == b.ScaleY && a.SkewX == b.SkewX && a.SkewY == b.SkewY
        && a.Persp0 == b.Persp0 && a.Persp1 == b.Persp1 && a.Persp2 == b.Persp2
        && ((a.Persp0 == 0 && a.Persp1 == 0) || (a.TransX == b.TransX && a.TransY == b.TransY));
}
