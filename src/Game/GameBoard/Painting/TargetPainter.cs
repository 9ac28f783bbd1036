using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Shows where the chosen checker may go, in the board's own units. Keep the pictures: a frame only copies them.</summary>
public static class TargetPainter
{
    /// <summary>The point itself turns to lemon.</summary>
    public static void PaintRay(SKCanvas canvas, int point)
    {
        using var ray = BoardPlan.Ray(point);
        canvas.Fill(ray, Theme.Lemon);
        using var grain = Materials.Grain.Paint(90, point * 37, 0, 0.6f);
        canvas.Fill(ray, grain, SKBlendMode.Multiply);
    }

    /// <summary>A ring marks the seat that the checker would take, its middle at (0, 0).</summary>
    public static void PaintSeat(SKCanvas canvas)
    {
        using var ring = Shape.Circle(0, 0, BoardPlan.CheckerRadius - 5);
        using var below = ring.Moved(0, 1.5f);
        canvas.Fill(ring, SKColors.White.Alpha(0.28f));
        canvas.Line(below, 4, Theme.LemonDeep.Alpha(0.8f));
        canvas.Line(ring, 4, SKColors.White);
    }
}
