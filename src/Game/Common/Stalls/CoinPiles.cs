/*
 * Builds a pile by repeating one drawing, Lying, shifted by Aside and Up according to each coin's
 * index. Paint puts it on a canvas and stamps the upper coins from images that Strike makes and
 * Struck keeps; Pile adds the same stack to a ThingPen.
 */
using System.Collections.Concurrent;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Coins that lie on one another, never quite straight.</summary>
public static class CoinPiles
{
    private static readonly Thing Lying = Thing.Sunlit(static pen => pen
        .Oval(32, 36, 28, 10, Theme.LemonDeep).Box(4, 28, 56, 8, Theme.LemonDeep, corner: 0)
        .Oval(32, 28, 28, 10, Theme.Lemon).Oval(32, 28, 20, 6.5f, Theme.Lemon.Shade(0.14f))
        .Oval(32, 28.6f, 18.5f, 5.4f, Theme.Lemon.Tint(0.3f)));

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    /// <summary>By their width in pixels. A dialog with its piles would open late if each coin were painted anew.</summary>
    private static readonly ConcurrentDictionary<int, SKImage> Struck = [];

    public static void Paint(SKCanvas canvas, float x, float floor, float width, int coins)
    {
        // The loop starts at the second coin, so without this check an empty pile would still show
        // its lowest one.
        if (coins == 0) return;
        Lying.Paint(canvas, x + Aside(0, width), floor - Up(0, width), width);
        // The key is the width on the device, not in the canvas's units: 56 at a scale of 1.5 asks
        // for an image of 84 pixels.
        var coin = Struck.GetOrAdd((int)MathF.Ceiling(width * canvas.TotalMatrix.ScaleX), Strike);
        for (int i = 1; i < coins; i++)
        {
            float left = x + Aside(i, width) - (width / 2), top = floor - Up(i, width) - (width / 2);
            canvas.DrawImage(coin, Shape.Box(left, top, width, width), Smooth);
        }
    }

    public static ThingPen Pile(this ThingPen pen, float x, float floor, float width, int coins)
    {
        for (int i = 0; i < coins; i++) pen.Put(Lying, x + Aside(i, width), floor - Up(i, width), width);
        return pen;
    }

    private static SKImage Strike(int pixels)
    {
        using var surface = SKSurface.Create(new SKImageInfo(pixels, pixels));
        Lying.Paint(surface.Canvas, pixels / 2f, pixels / 2f, pixels, shadow: false);
        return surface.Snapshot();
    }

    /// <summary>
    /// At most 4% of the width to either side, and the same for the same index, so that a pile
    /// doesn't jitter when it is painted again.
    /// </summary>
    private static float Aside(int index, float width) => MathF.Sin(index * 2.1f) * width * 0.04f;

    /// <summary>
    /// At a width of 56 the centres lie 12.32, 21.84 and 31.36 above the floor, 9.52 apart.
    /// </summary>
    private static float Up(int index, float width) => width * (0.22f + (index * 0.17f));
}
