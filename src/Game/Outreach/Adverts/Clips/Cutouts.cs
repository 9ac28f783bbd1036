using SkiaSharp;

namespace Game;

/// <summary>
/// The pieces of a film, kept at exactly the size at which they are seen. Without a graphics card, copying pixel for pixel is many
/// times as fast as scaling.
/// </summary>
internal static class Cutouts
{
    private const long MostPixels = 24_000_000;

    private static readonly Dictionary<(object Key, float Scale), SKImage> Kept = [];
    private static long pixels;

    /// <param name="canvas">Moved and scaled, but not turned.</param>
    /// <param name="key">Equal for what looks the same.</param>
    /// <param name="bounds">All that it paints on.</param>
    /// <param name="paint">Called only for a new size.</param>
    public static void Cutout(this SKCanvas canvas, object key, SKRect bounds, Action<SKCanvas> paint)
    {
        var matrix = canvas.TotalMatrix;
        float scale = MathF.Ceiling(matrix.ScaleX * 128) / 128;
        if (scale <= 0) return;
        if (!Kept.TryGetValue((key, scale), out var image))
        {
            if (pixels > MostPixels) Forget();
            using var sheet = SKSurface.Create(new SKImageInfo((int)(bounds.Width * scale) + 2, (int)(bounds.Height * scale) + 2));
            sheet.Canvas.Scale(scale);
            sheet.Canvas.Translate(-bounds.Left, -bounds.Top);
            paint(sheet.Canvas);
            Kept[(key, scale)] = image = sheet.Snapshot();
            pixels += image.Width * image.Height;
        }
        var middle = matrix.MapPoint(bounds.MidX, bounds.MidY);
        canvas.Save();
        canvas.ResetMatrix();
        var (left, top) = (middle.X - (bounds.Width * scale / 2), middle.Y - (bounds.Height * scale / 2));
        canvas.DrawImage(image, MathF.Round(left), MathF.Round(top), SKSamplingOptions.Default);
        canvas.Restore();
    }

    public static void Forget()
    {
        foreach (var image in Kept.Values) image.Dispose();
        Kept.Clear();
        pixels = 0;
    }
}
