using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// Shows where the chosen checker may go, in hundredths of a unit. Lights are painted white and take their colour where they
/// are shown.
/// </summary>
public static class TargetPainter
{
    private const float Scale = SpaceSheet.Density / BoardPlan.Unit;

    /// <summary>A point that shines, from the rail below to its tip above.</summary>
    /// <param name="canvas">Where to paint.</param>
    /// <param name="size">Of a point's place.</param>
    /// <param name="outline">One of the <see cref="PointShapes"/>.</param>
    public static void PaintRay(SKCanvas canvas, SKSize size, string outline = PointShapes.Plain)
    {
        using var ray = Shape.Svg(outline);
        ray.Transform(SKMatrix.CreateScaleTranslation(Scale, -size.Height / BoardPlan.Reach, size.Width / 2, size.Height));
        canvas.Save();
        // The rail is higher than the field: light from a point doesn't reach it.
        canvas.ClipRect(new SKRect(-24, -24, size.Width + 24, size.Height));
        canvas.Drop(ray, 0, 8, SKColors.White.Alpha(0.55f));
        canvas.Fill(ray, SKColors.White.Alpha(0.95f));
        canvas.Line(ray, 4, SKColors.White);
        canvas.Restore();
    }

    /// <summary>A ring marks the seat that the checker would take.</summary>
    public static void PaintSeat(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2;
        using var ring = Shape.Circle(middle, middle, middle - (5 * Scale));
        using var below = ring.Moved(0, 1.5f * Scale);
        canvas.Fill(ring, SKColors.White.Alpha(0.28f));
        canvas.Line(below, 4 * Scale, Theme.LemonDeep.Alpha(0.8f));
        canvas.Line(ring, 4 * Scale, SKColors.White);
    }

    /// <summary>A lit tray: brightest along its edge.</summary>
    public static void PaintHome(SKCanvas canvas, SKSize size)
    {
        using var tray = Shape.Rectangle(SKRect.Create(size));
        canvas.Fill(tray, SKColors.White.Alpha(0.45f));
        canvas.Hollow(tray, 0, 7, SKColors.White);
    }

    /// <summary>On a checker that would be hit.</summary>
    public static void PaintHitMark(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2, arm = size.Width * 0.19f;
        using var disc = Shape.Circle(middle, middle, middle);
        canvas.Drop(disc, 4, 4, Theme.Shadow.Alpha(0.45f));
        canvas.Fill(disc, Theme.Terracotta.Tint(0.15f), Theme.Terracotta);
        canvas.Rim(disc, 3, SKColors.White.Alpha(0.85f), SKColors.White.Alpha(0.2f));
        using var cross = Shape.Build(path =>
        {
            path.MoveTo(middle - arm, middle - arm);
            path.LineTo(middle + arm, middle + arm);
            path.MoveTo(middle + arm, middle - arm);
            path.LineTo(middle - arm, middle + arm);
        });
        canvas.Line(cross, size.Width * 0.13f, SKColors.White);
    }
}
