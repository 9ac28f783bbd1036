using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>The view from the terrace: sky, islands, sea. Painted once, and seen in parts through windows and in cards.</summary>
public static class SeaView
{
    private const float Width = 1280, Height = 340, Horizon = 150, Sharpness = 1.5f;

    private static readonly SKColor
        Zenith = SKColor.Parse("#57B7E8"), Haze = SKColor.Parse("#DDF3F4"),
        FarIsland = SKColor.Parse("#9CCBE0"), Island = SKColor.Parse("#8CBFDA"), NearIsland = SKColor.Parse("#6FA9C9"),
        HullLow = SKColor.Parse("#BFD4DC");

    // Blending two levels as well would hold up each dialog that shows the sea.
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    /// <summary>The whole view. Until it is ready, there is only sky.</summary>
    public static readonly PreparedPicture Picture = new(Width, Height, Sharpness, [Materials.Sea], PaintWhole);

    /// <summary>Paints the part of the view that begins at an x, with the horizon at a height of the frame.</summary>
    public static void Paint(SKCanvas canvas, SKRect frame, float from, float horizon, float zoom = 1)
    {
        canvas.Save();
        canvas.ClipRect(frame);
        canvas.Clear(Zenith);
        // The sky goes on above the picture, but the sea must reach the foot of a tall frame.
        zoom = MathF.Max(zoom, (frame.Height - horizon) / (Height - Horizon));
        float left = frame.Left - (from * zoom), top = frame.Top + horizon - (Horizon * zoom);
        if (Picture.Image is { } view) canvas.DrawImage(view, Shape.Box(left, top, Width * zoom, Height * zoom), Smooth);
        canvas.Restore();
    }

    /// <summary>A sailing boat; x, y is the middle of its waterline.</summary>
    public static void PaintBoat(SKCanvas canvas, float x, float y, float size, SKColor sail)
    {
        using var glow = Shape.Round(Shape.Box(x - (size * 0.45f), y + (size * 0.04f), size * 0.9f, size * 0.16f), size * 0.08f);
        canvas.Drop(glow, 0, size * 0.05f, SKColors.White.Alpha(0.7f));
        using var main = Shape.Svg("M2 -92 C34 -66 46 -36 44 -14 L2 -14 Z");
        using var jib = Shape.Svg("M-4 -84 C-20 -62 -36 -36 -42 -14 L-4 -14 Z");
        using var hull = Shape.Svg("M-50 -9 L54 -9 C48 6 38 12 26 12 L-26 12 C-38 12 -46 4 -50 -9 Z");
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size / 100);
        canvas.Fill(main, sail.Shade(0.18f));
        canvas.Fill(jib, sail);
        canvas.Fill(hull, SKColors.White, HullLow);
        canvas.Restore();
    }

    private static void PaintWhole(SKCanvas canvas)
    {
        using (var sky = Shape.Rectangle(Shape.Box(0, 0, Width, Horizon + 2))) canvas.Fill(sky, Zenith, Haze);
        using (var waves = Materials.Sea.Paint(0, 0, Horizon, 1.27f))
        using (var water = Shape.Rectangle(Shape.Box(0, Horizon, Width, Height - Horizon))) canvas.Fill(water, waves);

        PaintIsland(canvas, 40, 380, 34, FarIsland, 3);
        PaintIsland(canvas, 520, 460, 46, Island, 5);
        PaintIsland(canvas, 980, 330, 30, FarIsland, 8);
        PaintIsland(canvas, 210, 190, 26, NearIsland, 11);
        PaintIsland(canvas, 800, 230, 32, NearIsland, 14);
        foreach (var (x, size) in new[] { (262f, 5f), (272, 6), (283, 5), (868, 6), (880, 7), (893, 5), (903, 6) })
        {
            using var wall = Shape.Rectangle(Shape.Box(x, Horizon - 1 - size, size * 1.3f, size));
            canvas.Fill(wall, SKColors.White);
        }
        PaintBoat(canvas, 150, 182, 22, SKColors.White);
        PaintBoat(canvas, 640, 178, 22, SKColors.White);
        PaintBoat(canvas, 1010, 196, 34, Theme.Lemon);
    }

    private static void PaintIsland(SKCanvas canvas, float x, float width, float height, SKColor color, int seed)
    {
        using var ridge = Shape.Build(path =>
        {
            path.MoveTo(x, Horizon);
            for (float t = 0.02f; t < 1; t += 0.02f)
            {
                float hill = MathF.Pow(MathF.Sin(t * MathF.PI), 0.8f) * (0.35f + (0.95f * Noise.Cloud(seed + (t * 5), seed)));
                path.LineTo(x + (width * t), Horizon - (height * hill));
            }
            path.LineTo(x + width, Horizon);
            path.Close();
        });
        canvas.Fill(ridge, color, color.Mix(Haze, 0.45f));
    }
}
