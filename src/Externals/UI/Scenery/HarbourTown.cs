/*
 * Draws a town on a hill in coordinates whose y is 0 at the horizon and negative above it. Paint
 * works from back to front, from the hill through the landmarks and streets to the quay and
 * lighthouse, so that nearer things cover the feet of those behind. One seeded Random runs through
 * all the plots: the same draws give the same town, and a draw added or moved changes the houses
 * after it. Buildings are drawn around their own foot on a moved canvas, and Lit splits a shape
 * into a sunlit left and a shaded right.
 */
using Engine;
using SkiaSharp;
using static System.FormattableString;

namespace Externals;

/// <summary>The white town that climbs the hill behind the <see cref="Harbour"/>, with its quay and its lighthouse.</summary>
internal static class HarbourTown
{
    /// <summary>
    /// Must stay above Doors: static fields are set in the order of the text, and Doors copies
    /// Blue.
    /// </summary>
    private static readonly SKColor
        Hill = SKColor.Parse("#C9B47C"), Scrub = SKColor.Parse("#8FAE6B"), Cypress = SKColor.Parse("#3F7A52"),
        ShadedWall = SKColor.Parse("#CFE0EA"), Stone = SKColor.Parse("#EADCBE"), Blue = SKColor.Parse("#2463B0");

    private static readonly SKColor[] Walls =
        [SKColors.White, SKColors.White, SKColor.Parse("#FFF1D2"), SKColors.White, SKColor.Parse("#FBDCCB")];
    private static readonly SKColor[] Doors = [Blue, Theme.Sea, Blue, Theme.Terracotta];

    /// <summary>From the top of the hill down to the quay: how far above the water, from where to where, and how large.</summary>
    private static readonly (float Up, float From, float To, float Size)[] Streets =
        [(136, 930, 1120, 0.72f), (104, 840, 1270, 0.8f), (70, 770, 1390, 0.88f), (34, 715, 1480, 0.96f), (-6, 670, 1580, 1.06f)];

    public static void Paint(SKCanvas canvas, float horizon)
    {
        canvas.Save();
        canvas.Translate(0, horizon);
        using (var hill = Shape.Svg("M590 8 C700 -30 800 -150 960 -182 C1060 -200 1130 -176 1220 -168 C1380 -150 1540 -50 1720 8 Z"))
        {
            canvas.Fill(hill, Scrub, Hill);
            // Repeats the hill's outline from x 1220 on, so the two must change together.
            using var lee = Shape.Svg("M1040 -189 C1100 -187 1160 -173 1220 -168 C1380 -150 1540 -50 1720 8 L1180 8 Z");
            canvas.Fill(lee, Theme.Shadow.Alpha(0.14f));
        }
        PaintMill(canvas, 1196, -160);
        PaintChurch(canvas, 1010, -160);
        var luck = new Random(7);
        foreach (var (up, from, to, size) in Streets)
        {
            // A plot begins before the street's end but may run past it. Each takes at least (46 +
            // 3) * 0.72 = 35.28, so the loop ends.
            for (float x = from; x < to;) x += PaintPlot(canvas, x, -up + luck.Next(-5, 3), size, luck);
        }
        // Covers the foot of the lowest street, whose walls end between y 15.84 and 22.84 (ground
        // 1 to 8, plus 14 * 1.06), within the quay's 6 to 26.
        PaintQuay(canvas);
        PaintLighthouse(canvas, 566, 8);
        canvas.Restore();
    }

    /// <summary>A house, and now and then a tree beside it. Answers how much of the street they take.</summary>
    private static float PaintPlot(SKCanvas canvas, float x, float ground, float size, Random luck)
    {
        int width = luck.Next(46, 72), height = luck.Next(36, 54);
        var (wall, door) = (Walls[luck.Next(Walls.Length)], Doors[luck.Next(Doors.Length)]);
        int roof = luck.Next(6), garden = luck.Next(6);
        canvas.Save();
        canvas.Translate(x, ground);
        canvas.Scale(size);
        // Roofs come before the wall, which hides their base one unit below its top; values 2 to 5
        // leave the house flat. Invariant keeps the minus signs readable as path data in every
        // culture.
        if (roof == 0)
            Lit(canvas, Invariant($"M-3 {1 - height} L{width / 2} {-height - 15} L{width + 3} {1 - height} Z"),
                width / 2, Theme.Terracotta);
        if (roof == 1) Lit(canvas, Invariant($"M8 {1 - height} A17 17 0 0 1 42 {1 - height} Z"), 25, Blue);
        using (var house = Shape.Round(new SKRect(0, -height, width, 14), 3))
        {
            canvas.Drop(house, 0, 3, Theme.Shadow.Alpha(0.28f), 4);
            Lit(canvas, house, width * 0.7f, wall, wall.Mix(ShadedWall, 0.85f));
        }
        using (var entrance = Shape.Arch(Shape.Box(8, -21, 11, 21), 0)) canvas.Fill(entrance, door);
        // One window on each side of the shade's edge. At the least width, 46, the edge is at 32.2
        // and the left window starts at 19.2, just clear of the door, which ends at 19.
        foreach (var (left, top) in new[] { ((width * 0.7f) - 13, 10 - height), ((width * 0.7f) + 4, 12 - height) })
        {
            using var window = Shape.Round(Shape.Box(left, top, 7, 10), 1.5f);
            canvas.Fill(window, door);
        }
        if (garden == 0) Lit(canvas, $"M{width + 8} -62 c9 20 11 48 6 68 h-12 c-5 -20 -3 -48 6 -68 Z", width + 8, Cypress);
        if (garden == 1) PaintBlossoms(canvas, width, -height * 0.55f, luck);
        canvas.Restore();
        // Scaled back to the street's units: width 60 with a tree at size 0.8 takes 76 * 0.8 =
        // 60.8.
        return (width + (garden <= 1 ? 16 : 3)) * size;
    }

    private static void PaintBlossoms(SKCanvas canvas, float x, float y, Random luck)
    {
        for (int i = 0; i < 16; i++)
        {
            using var blossom = Shape.Circle(x + luck.Next(-12, 13), y + luck.Next(-16, 20), luck.Next(4, 7));
            canvas.Fill(blossom, i < 5 ? Cypress : i % 2 == 0 ? Theme.Bloom : Theme.Bloom.Tint(0.3f));
        }
    }

    private static void PaintChurch(SKCanvas canvas, float x, float ground)
    {
        canvas.Save();
        canvas.Translate(x, ground);
        Lit(canvas, "M-30 -52 A30 32 0 0 1 30 -52 Z", 0, Blue);
        Lit(canvas, "M-34 -53 H34 V-34 H48 V20 H-48 V-34 H-34 Z", 18, SKColors.White, ShadedWall);
        Lit(canvas, "M-84 20 V-58 A15 15 0 0 1 -54 -58 V20 Z", -62, SKColors.White, ShadedWall);
        using var openings = Shape.Svg(
            "M-75 -42 v-12 a5 5 0 0 1 10 0 v12 Z M-22 -34 v-8 a4 4 0 0 1 8 0 v8 Z M-2 -34 v-8 a4 4 0 0 1 8 0 v8 Z");
        canvas.Fill(openings, Blue);
        // Starts at the top of the dome: -52 - 32 = -84.
        using var staff = Shape.Svg("M0 -84 V-106");
        canvas.Line(staff, 2, SKColors.White);
        Lit(canvas, "M1 -107 L22 -101 L1 -95 Z", 30, Theme.Terracotta);
        canvas.Restore();
    }

    private static void PaintMill(SKCanvas canvas, float x, float ground)
    {
        canvas.Save();
        canvas.Translate(x, ground);
        Lit(canvas, "M-20 10 L-17 -46 H17 L20 10 Z", 4, SKColors.White, ShadedWall);
        Lit(canvas, "M-21 -45 L0 -68 L21 -45 Z", 4, Hill.Shade(0.3f));
        // Puts the origin on the hub, about which the turns below add up: 45 degrees for the first
        // sail, 360 for the last.
        canvas.Translate(-8, -46);
        using var spar = Shape.Svg("M0 0 V-40");
        using var sail = Shape.Svg("M0 -40 L0 -14 L15 -34 Z");
        for (int i = 0; i < 8; i++)
        {
            canvas.RotateDegrees(45);
            canvas.Fill(sail, SKColors.White);
            canvas.Line(spar, 1.4f, Hill.Shade(0.6f));
        }
        canvas.Restore();
    }

    private static void PaintQuay(SKCanvas canvas)
    {
        using var quay = Shape.Round(new SKRect(528, 6, 1740, 26), 5);
        canvas.Drop(quay, 9, 4, Theme.Shadow.Alpha(0.35f));
        canvas.Fill(quay, Stone, Stone.Tint(-0.22f));
        using var edge = Shape.Round(new SKRect(524, 4, 1744, 11), 3.5f);
        canvas.Fill(edge, Stone.Tint(0.55f));
        for (float x = 560; x < 1730; x += 44)
        {
            using var joint = Shape.Rectangle(Shape.Box(x, 12, 1.5f, 13));
            canvas.Fill(joint, Theme.Shadow.Alpha(0.16f));
        }
    }

    private static void PaintLighthouse(SKCanvas canvas, float x, float ground)
    {
        canvas.Save();
        canvas.Translate(x, ground);
        Lit(canvas, "M-19 -3 L-12 -84 H12 L19 -3 Z", 2, SKColors.White, ShadedWall);
        // Follows the tower's taper: at y -37 half its width is 19 - 7 * 34 / 81, about 16.
        Lit(canvas, "M-16 -37 L-15 -55 H15 L16 -37 Z", 2, Theme.Terracotta);
        Lit(canvas, "M-9 -88 V-104 H9 V-88 Z", 2, Theme.Lemon);
        Lit(canvas, "M-17 -83 V-89 H17 V-83 Z M-13 -103 L0 -117 L13 -103 Z", 2, Blue);
        using var door = Shape.Arch(Shape.Box(-8, -21, 10, 18), 0);
        canvas.Fill(door, Blue);
        canvas.Restore();
    }

    /// <summary>
    /// Disposes the path it makes; the overload below leaves that to its caller.
    /// </summary>
    private static void Lit(SKCanvas canvas, string outline, float edge, SKColor sunlit, SKColor? shaded = null)
    {
        using var shape = Shape.Svg(outline);
        Lit(canvas, shape, edge, sunlit, shaded ?? sunlit.Shade());
    }

    /// <summary>With the noon edge.</summary>
    private static void Lit(SKCanvas canvas, SKPath shape, float edge, SKColor sunlit, SKColor shaded)
    {
        canvas.Fill(shape, sunlit);
        canvas.Save();
        canvas.ClipRect(shape.Bounds.Grow(1) with { Left = edge }, SKClipOperation.Intersect, antialias: true);
        // The clip lets the shade fall only right of the edge, an x in the shape's own
        // coordinates. An edge at or past the right bound leaves the shape wholly sunlit, as with
        // the church's flag: edge 30, bound 22.
        if (edge < shape.Bounds.Right) canvas.Fill(shape, shaded);
        canvas.Restore();
    }
}
