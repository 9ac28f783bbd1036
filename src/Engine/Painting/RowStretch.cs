using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws a large picture in perspective in a fraction of the time. What lies before an upright camera shrinks from row to
/// row, but not within one: a few rows at a time are only scaled, which is far cheaper than perspective, or even than a slant.
/// </summary>
internal static class RowStretch
{
    /// <summary>Less is drawn as fast in the usual way.</summary>
    private const int WorthIt = 40_000;

    /// <summary>
    /// By so many pixels the ends of a row may be off. In a slow motion nobody sees the steps; in a fast one, with many bands
    /// of few rows, they may be larger.
    /// </summary>
    private const float Tolerance = 0.2f, RoughTolerance = 0.8f;

    /// <summary>From one end of a row to the other, in pixels. Rounding errors of an upright camera alone come to more than half a pixel.</summary>
    private const float MostSlant = 2;

    private const float MostLean = 0.15f;

    /// <summary>In a band, unless they are too far off.</summary>
    private const int FewestRows = 8;

    /// <summary>False when the picture leans to a side, or is small: nothing was drawn then.</summary>
    /// <param name="canvas">Its matrix is lost.</param>
    /// <param name="image">To be drawn.</param>
    /// <param name="m">From the image's pixels to the window.</param>
    /// <param name="sampling">Of the image.</param>
    /// <param name="brush">Alpha, tint and blending.</param>
    public static bool TryDraw(SKCanvas canvas, SKImage image, in SKMatrix m, SKSamplingOptions sampling, SKPaint brush)
    {
        float width = image.Width, height = image.Height, near = Math.Min(m.Persp2, (m.Persp1 * height) + m.Persp2);
        if (width * height < WorthIt || near <= 0) return false;
        var clip = canvas.DeviceClipBounds;
        if (MathF.Abs(m.SkewY * width) > MostSlant * near || MathF.Abs(m.Persp0 * width * clip.Width) > MostSlant * near) return false;

        // How much wider the picture gets from one of its own rows to the next, in pixels at its ends, and how far it leans.
        float spread = (MathF.Abs(m.Persp1) * width * m.ScaleX / near / 2) + MathF.Abs(m.SkewX - (m.Persp1 * Middle(m, width, height)));
        float first = Row(m, 0), last = Row(m, height);
        int top = Math.Max(clip.Top, (int)MathF.Floor(Math.Min(first, last))), bottom = Math.Min(clip.Bottom, (int)MathF.Ceiling(Math.Max(first, last)));
        for (int row = top, rows; row < bottom; row += rows)
        {
            float perRow = MathF.Abs(1 / (m.ScaleY - (row * m.Persp1)));
            float tolerated = 2 / Math.Max(perRow * spread, 0.001f);
            rows = Math.Clamp((int)MathF.Max(Tolerance * tolerated, MathF.Min(RoughTolerance * tolerated, FewestRows)), 1, bottom - row);
            canvas.Save();
            canvas.ResetMatrix();
            canvas.ClipRect(new SKRect(clip.Left, row, clip.Right, row + rows));
            canvas.SetMatrix(Flat(m, width / 2, Source(m, row + (rows / 2f))));
            canvas.DrawImage(image, 0, 0, sampling, brush);
            canvas.Restore();
        }
        return true;
    }

    /// <summary>
    /// For what has no sharp edge: scales it as a whole, as its middle is seen. That takes a fifth of the time of perspective.
    /// False when it leans too much; nothing was drawn then.
    /// </summary>
    public static bool TryDrawSoft(SKCanvas canvas, SKImage image, in SKMatrix m, SKSamplingOptions sampling, SKPaint brush)
    {
        if (MathF.Abs(m.SkewX) > MostLean * MathF.Abs(m.ScaleY) || MathF.Abs(m.SkewY) > MostLean * MathF.Abs(m.ScaleX)) return false;
        canvas.SetMatrix(Flat(m, image.Width / 2f, image.Height / 2f));
        canvas.DrawImage(image, 0, 0, sampling, brush);
        return true;
    }

    private static float Middle(in SKMatrix m, float width, float height) =>
        ((m.ScaleX * width / 2) + (m.SkewX * height / 2) + m.TransX) / ((m.Persp1 * height / 2) + m.Persp2);

    private static float Row(in SKMatrix m, float y) => ((m.ScaleY * y) + m.TransY) / ((m.Persp1 * y) + m.Persp2);

    private static float Source(in SKMatrix m, float row) => (m.TransY - (row * m.Persp2)) / ((row * m.Persp1) - m.ScaleY);

    /// <summary>What the mapping does to the row through this point, for all its neighbours.</summary>
    private static SKMatrix Flat(in SKMatrix m, float x, float y)
    {
        float w = (m.Persp1 * y) + m.Persp2, px = ((m.ScaleX * x) + (m.SkewX * y) + m.TransX) / w, py = Row(m, y);
        float across = m.ScaleX / w, down = (m.ScaleY - (py * m.Persp1)) / w;
        return SKMatrix.CreateScaleTranslation(across, down, px - (across * x), py - (down * y));
    }
}
