/*
 * Draws the week's track in two layers: PaintChart paints the fixed chart, and Paint the dots and
 * the boat, which depend on FillAmount and Harbours. Shares of the course become points through
 * PlaceAt, which is public so that others can put things on the same curve. All of them measure
 * along the path, so the dots, the boat and the harbours agree.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using static System.FormattableString;

namespace Game;

/// <summary>The week's progress as a course on a chart: drawn out as far as the boat has come, and dotted ahead of it.</summary>
public sealed class QuestCourse : Graphic, IFillable
{
    public const float Width = 484, Height = 380;

    private const string Course = "M52 312 C130 286 230 330 330 312 C450 290 440 196 330 200 C260 203 220 222 150 206 C60 186 70 96 180 92 "
        + "C270 89 320 104 404 76";

    /// <summary>
    /// Values outside 0 to 1 are clamped, so the boat's share never runs past either end of the
    /// course.
    /// </summary>
    public float FillAmount { get; set => ChangeContent(ref field, Math.Clamp(value, 0, 1)); }

    /// <summary>Where the rewards stand, as shares of the course.</summary>
    public IReadOnlyList<float> Harbours { get; set => ChangeContent(ref field, value); } = [];

    /// <param name="share">Of the whole course, from 0 to 1.</param>
    public static Vector2 PlaceAt(float share)
    {
        using var course = Shape.Svg(Course);
        using var measure = new SKPathMeasure(course);
        // The share is of the length along the curve, not of the width: 0.5 is the point with as
        // much course behind as ahead, wherever the bends put it.
        var place = measure.GetPosition(measure.Length * share);
        return new(place.X, place.Y);
    }

    /// <summary>What lies under the course.</summary>
    public static void PaintChart(SKCanvas canvas, SKSize size)
    {
        using var chart = Shape.Round(SKRect.Create(size), 16);
        // The islands reach beyond the chart, as at -20 and 510, and the clip cuts them off at its
        // rounded edge. The rim is drawn after Restore, so that the clip does not cut it.
        canvas.Save();
        canvas.ClipPath(chart, antialias: true);
        canvas.Fill(chart, Theme.Sea.Tint(0.5f), Theme.Sea.Tint(0.18f));
        // One counter serves both directions. At a width of 484 it runs 40, 108 and so on to 448,
        // and a level line at 448 falls below a height of 380 and is clipped. Invariant keeps a
        // decimal comma out of the path.
        for (int line = 40; line < size.Width; line += 68)
            canvas.Stroke(Invariant($"M{line} 0 V{size.Height} M0 {line} H{size.Width}"), 1, SKColors.White.Alpha(0.22f));
        Island(canvas, "M-20 250 C10 236 40 262 30 296 C24 320 56 338 92 346 C130 354 130 400 100 410 H-20 Z");
        Island(canvas, "M372 -20 C352 10 340 40 372 58 C396 72 398 124 440 128 C470 130 490 150 510 140 V-20 Z");
        Island(canvas, "M36 46 C46 28 90 30 108 42 C128 56 102 74 76 70 C54 68 28 64 36 46 Z");
        Emblems.Lighthouse.Paint(canvas, 458, 34, 56);
        Emblems.Windmill.Paint(canvas, 26, 346, 46);
        Emblems.Palm.Paint(canvas, 78, 36, 42);
        Emblems.Dolphin.Paint(canvas, 150, 262, 40, shadow: false);
        foreach (var (x, y) in new[] { (26, 110), (34, 206), (290, 250), (330, 138), (446, 186), (410, 346), (176, 356), (290, 358) })
            canvas.Stroke(Invariant($"M{x} {y} q5 -6 10 0 t10 0 t10 0"), 2, SKColors.White.Alpha(0.6f));
        PaintRose(canvas, 236, 150);
        canvas.Restore();
        canvas.Hollow(chart, 2, 3, Theme.Shadow.Alpha(0.35f));
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var course = Shape.Svg(Course);
        using var measure = new SKPathMeasure(course);
        // A dot every 14 units of length. The one at 0 counts as sailed even when FillAmount is 0.
        for (float along = 0; along < measure.Length; along += 14)
        {
            var place = measure.GetPosition(along);
            bool isSailed = along <= measure.Length * FillAmount;
            using var dot = Shape.Circle(place.X, place.Y, isSailed ? 4.5f : 3);
            canvas.Fill(dot, isSailed ? Theme.Terracotta : SKColors.White);
        }
        // The clearance is 78 units turned into a share, as OffHarbours compares shares: on a
        // course 1300 long it would be 0.06.
        var boat = PlaceAt(OffHarbours(FillAmount, clearance: 78 / measure.Length));
        // Painted last, so that the boat covers the dots, and 16 higher than its point on the
        // course.
        Things.Boat.Paint(canvas, boat.X, boat.Y - 16, 56);
    }

    /// <summary>A reward would hide the boat: it lies before a harbour until that is reached, and then behind it.</summary>
    private float OffHarbours(float share, float clearance)
    {
        // The first harbour that is near enough decides. With a clearance of 0.06 and a harbour at
        // 0.5, a share of 0.48 moves to 0.44, and 0.5 to 0.56. A harbour at 1 has no course behind
        // it, so there the boat stays at 0.94 even when it has arrived.
        foreach (float harbour in Harbours.Where(harbour => MathF.Abs(harbour - share) < clearance))
            return share < harbour || harbour >= 1 ? harbour - clearance : harbour + clearance;
        return share;
    }

    /// <summary>
    /// The order matters: the broad pale stroke goes under the land and shows only as a rim around
    /// it, and the coast line covers the seam.
    /// </summary>
    private static void Island(SKCanvas canvas, string coast)
    {
        canvas.Stroke(coast, 22, SKColors.White.Alpha(0.25f));
        canvas.Land(coast, Paints.Lime.Mix(Paints.Sand, 0.45f));
        canvas.Stroke(coast, 7, Paints.Cream);
    }

    private static void PaintRose(SKCanvas canvas, float x, float y)
    {
        using var ring = Shape.Circle(x, y, 22);
        using var rose = Shape.Star(x, y, 34, 7, rays: 4);
        canvas.Line(ring, 1.5f, SKColors.White.Alpha(0.55f));
        canvas.Fill(rose, SKColors.White.Alpha(0.6f));
    }
}
