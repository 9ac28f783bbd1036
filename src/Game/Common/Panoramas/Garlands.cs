using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// What is hung across a window of the terrace, as the <see cref="Garden"/> grows into it; x, y is its upper left corner.
/// </summary>
internal static class Garlands
{
    public static void PaintPennants(SKCanvas canvas, float x, float y)
    {
        SKColor[] colors = [Theme.Terracotta, SKColors.White, Theme.Lemon, Theme.Aegean, Theme.Bloom];
        using var place = canvas.At(x, y);
        canvas.Stroke("M20 36 Q120 76 220 36", 1.2f, Theme.Ink.Alpha(0.6f));
        for (int i = 1; i < 10; i++)
        {
            float t = i / 10f;
            using var knot = canvas.At(20 + (200 * t), 36 + (80 * t * (1 - t)));
            canvas.RotateDegrees(22 * (1 - (2 * t)));
            canvas.Lit("M-8 0 H8 L0 19 Z", colors[i % colors.Length]);
        }
    }

    public static void PaintLanterns(SKCanvas canvas, float x, float y)
    {
        foreach (var (across, down) in new[] { (62f, 58f), (164, 48) })
        {
            using var hook = canvas.At(x + across, y + down);
            canvas.Glow(0, 4, 30, Theme.Lemon.Alpha(0.6f));
            canvas.Stroke("M0 -60 V-10", 1, Theme.LemonDeep);
            canvas.Lit("M-7 -4 H7 L9 6 L5 14 H-5 L-9 6 Z", Theme.Lemon.Tint(0.55f), 3);
            canvas.Lit("M-8 -3 Q0 -18 8 -3 Z M-6 13 H6 L0 20 Z", Theme.LemonDeep);
        }
    }
}
