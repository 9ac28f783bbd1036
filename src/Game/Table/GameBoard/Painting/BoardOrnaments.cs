/*
 * Paints the decoration of a board: bands that run along the frame, ornaments and emblems for the
 * field, and stars. Band painters lay a bed or a wire, let Repeat spread one figure evenly over
 * the length, and draw the result in the skin's trim. Ornament painters draw about (0, 0), so the
 * caller must have moved the canvas there first. The Fill and Line extensions decide how trim
 * looks, as pearl or in shades of its two colours, and BoardPainter uses them too.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Paints a band along the frame: 10 high about y = 0, from x = 0 to its length.</summary>
public delegate void BandPainter(SKCanvas canvas, BoardSkin skin, float length, float seed);

/// <summary>Paints an ornament into the field, about (0, 0).</summary>
public delegate void OrnamentPainter(SKCanvas canvas, BoardSkin skin);

/// <summary>The ornaments among which boards choose.</summary>
public static class BoardOrnaments
{
    private static readonly SKColor Dark = SKColor.Parse("#3A1F10");

    /// <summary>
    /// Each outline is SVG path data centred on x = 0, followed by the distance between copies and,
    /// for stroked figures, the line width. Where figure and distance are equally wide, as with
    /// Waves from -7 to 7 at 14, the copies meet. The dots are arcs that end 0.1 beside their
    /// start, because an SVG arc whose ends coincide draws nothing. In Sparks the dot is centred on
    /// x = 9, half of 18, and so falls midway between two stars.
    /// </summary>
    public static readonly BandPainter
        Rope = Running("M-3 3L3 -3", 6.5f, 3.2f),
        Beads = Running("M-3 0a3 3 0 1 1 0 .1Z", 10),
        Waves = Running("M-7 1.5Q-3.5 -5 0 0T7 1.5", 14, 1.8f),
        Vine = Running("M-8 0Q-6 -5 0 -3.6Q-2 1 -8 0ZM0 0Q2 5 8 3.6Q6 -1 0 0Z", 16),
        Teeth = Running("M-5 3.8L0 -3.8L5 3.8Z", 10),
        Sparks = Running("M0 -4.6L1.3 -1.3L4.6 0L1.3 1.3L0 4.6L-1.3 1.3L-4.6 0L-1.3 -1.3ZM8 0a1 1 0 1 1 0 .1Z", 18),
        Tesserae = Running("M-4 -4H0V0H-4ZM0 0H4V4H0Z", 8),
        Scallops = Running("M-5.5 -3A5.5 6 0 0 0 5.5 -3", 11, 1.6f),
        Hearts = Running("M0 4C-8 -1 -3 -6 0 -2C3 -6 8 -1 0 4Z", 14);

    /// <summary>Lozenges in a dark bed between two fine lines.</summary>
    public static void Lozenges(SKCanvas canvas, BoardSkin skin, float length, float seed)
    {
        PaintBed(canvas, skin, length);
        // Each lozenge is 11.2 wide and the copies are at least 15 apart, so 3.8 or more of the
        // bed shows between them.
        using var lozenges = Repeat(length, 15, static (path, x) => path.AddPoly([new(x - 5.6f, 0), new(x, -3.6f), new(x + 5.6f, 0), new(x, 3.6f)], true));
        skin.Trim.Fill(canvas, lozenges, seed);
    }

    /// <summary>A key that runs on and on.</summary>
    public static void Meander(SKCanvas canvas, BoardSkin skin, float length, float seed)
    {
        PaintBed(canvas, skin, length);
        // One cell runs from x - 6.5 to x + 6.5 and both its ends lie at y = 3, so neighbouring
        // cells join into one key. The second MoveTo branches off at the foot of the upright and
        // carries the line on to the next cell.
        using var key = Repeat(length, 13, static (path, x) =>
        {
            path.MoveTo(x - 6.5f, 3);
            path.LineTo(x - 4, 3);
            path.LineTo(x - 4, -3);
            path.LineTo(x + 3.5f, -3);
            path.LineTo(x + 3.5f, 0.6f);
            path.LineTo(x - 0.4f, 0.6f);
            path.MoveTo(x - 4, 3);
            path.LineTo(x + 6.5f, 3);
        });
        using var pen = ShapeLayers.Pen(1.4f, skin.Trim.Light);
        // Repeat may set the cells slightly more than 13 apart. Square caps lengthen each end by
        // half the pen, 0.7, and so close gaps of up to 1.4; butt caps would leave the key broken.
        pen.StrokeCap = SKStrokeCap.Square;
        pen.StrokeJoin = SKStrokeJoin.Miter;
        canvas.DrawPath(key, pen);
    }

    /// <summary>Arrows that hurry along.</summary>
    public static void Chevrons(SKCanvas canvas, BoardSkin skin, float length, float seed)
    {
        PaintBed(canvas, skin, length);
        using var arrows = Repeat(length, 12, static (path, x) =>
            path.AddPoly([new(x - 4, -3.4f), new(x, -3.4f), new(x + 3.6f, 0), new(x, 3.4f), new(x - 4, 3.4f), new(x - 0.4f, 0)], true));
        skin.Trim.Fill(canvas, arrows, seed);
    }

    /// <summary>One wire let into the wood, with a small diamond now and then.</summary>
    public static void Wire(SKCanvas canvas, BoardSkin skin, float length, float seed)
    {
        using var wire = Shape.Build(path =>
        {
            path.MoveTo(0, 0);
            path.LineTo(length, 0);
        });
        skin.Trim.Line(canvas, wire, 1.6f);
        // A length of 600 gives ten diamonds, at 30, 90 and so on to 570. They come after the wire
        // so that they cover it.
        using var diamonds = Repeat(length, 60, static (path, x) => path.AddPoly([new(x - 6, 0), new(x, -3.8f), new(x + 6, 0), new(x, 3.8f)], true));
        canvas.Drop(diamonds, 0.8f, 0.8f, Dark.Alpha(0.7f));
        skin.Trim.Fill(canvas, diamonds, seed);
    }

    /// <summary>The compass rose: the rays of the board in small.</summary>
    public static void Rose(SKCanvas canvas, BoardSkin skin)
    {
        const float radius = 33;
        using var ring = Shape.Circle(0, 0, radius * 0.66f);
        canvas.Line(ring, 1.5f, skin.Trim.Dark.Alpha(0.55f));
        // Of sixteen directions 22.5 degrees apart, the four with i % 4 == 0 get rays of 33, the
        // odd ones rays of about 20.5, and the diagonals stay empty.
        for (int i = 0; i < 16; i++)
        {
            // Air beside the long rays.
            if (i % 4 == 2) continue;
            float length = i % 4 == 0 ? radius : radius * 0.62f;
            // Each ray is drawn pointing up and turned by the canvas; without Save and Restore the
            // turns would add up from ray to ray.
            canvas.Save();
            canvas.RotateDegrees(i * 22.5f);
            using var lit = Shape.Polygon(new(0, 0), new(-radius * 0.13f, -radius * 0.32f), new(0, -length));
            using var shade = Shape.Polygon(new(0, 0), new(radius * 0.13f, -radius * 0.32f), new(0, -length));
            canvas.Fill(lit, skin.Trim.Light);
            canvas.Fill(shade, skin.Trim.Dark.Alpha(0.8f));
            canvas.Restore();
        }
    }

    /// <summary>Lines pressed into felt or leather.</summary>
    public static void Tooling(SKCanvas canvas, BoardSkin skin)
    {
        using var lines = Shape.Build(static path =>
        {
            // The two passes mirror the same figures: a small lozenge from 24 to 42, a line from
            // 26 to 142, and an end lozenge from 142 to 154.
            for (int side = -1; side <= 1; side += 2)
            {
                path.MoveTo(side * 26, 0);
                path.LineTo(side * 142, 0);
                path.AddPoly([new(side * 142, 0), new(side * 148, -4), new(side * 154, 0), new(side * 148, 4)], true);
                path.AddPoly([new(side * 24, 0), new(side * 33, -6), new(side * 42, 0), new(side * 33, 6)], true);
            }
            path.AddPoly([new(-24, 0), new(0, -15), new(24, 0), new(0, 15)], true);
            path.AddPoly([new(-13, 0), new(0, -8), new(13, 0), new(0, 8)], true);
        });
        // The dark copy lies 1.2 lower and is drawn first, so it shows as an edge beneath the
        // light lines and makes them look pressed in.
        using var below = lines.Moved(0, 1.2f);
        canvas.Line(below, 1.6f, SKColors.Black.Alpha(0.30f));
        canvas.Line(lines, 1.4f, skin.Trim.Light.Alpha(0.42f));
    }

    /// <summary>The star of the house between two rings, in glaze.</summary>
    public static void Sun(SKCanvas canvas, BoardSkin skin)
    {
        using var outer = Shape.Circle(0, 0, 34);
        using var inner = Shape.Circle(0, 0, 29);
        using var star = Shape.Star(0, 0, 25, 10, 12);
        canvas.Line(outer, 2.6f, skin.Bed.Alpha(0.88f));
        canvas.Line(inner, 1.2f, skin.Bed.Alpha(0.88f));
        canvas.Fill(star, skin.Bed.Alpha(0.88f));
        // Drawn last, since it must lie on top of the star's middle.
        using var eye = Shape.Circle(0, 0, 5);
        canvas.Fill(eye, skin.Trim.Light);
    }

    /// <summary>A flash of lightning in a ring.</summary>
    public static void Bolt(SKCanvas canvas, BoardSkin skin)
    {
        using var ring = Shape.Circle(0, 0, 29);
        canvas.Line(ring, 2.2f, skin.Bed.Alpha(0.55f));
        using var bolt = Shape.Polygon(new(5, -23), new(-13, 4), new(-2, 4), new(-6, 23), new(13, -6), new(2, -6));
        canvas.Drop(bolt, 1, 1, skin.Bed.Alpha(0.4f));
        canvas.Fill(bolt, SKColors.White, skin.Trim.Light);
        canvas.Line(bolt, 1, skin.Bed.Alpha(0.6f));
    }

    /// <summary>A picture let into the field, edged like the points.</summary>
    public static void Emblem(SKCanvas canvas, BoardSkin skin, Thing emblem, float x)
    {
        const float size = 78;
        if (skin.IsSplendid)
        {
            using var rays = Shape.Star(x, 0, 88, 42, 16);
            using var glow = ShapeLayers.Radial(x, 0, 88, skin.Trim.Light, skin.Trim.Light.Alpha(0.6f), skin.Trim.Light.Alpha(0));
            canvas.Fill(rays, glow);
        }
        // Faded into the ground, so that nobody takes it for a piece.
        using (var faded = new SKPaint { Color = SKColors.White.Alpha(0.72f) }) canvas.SaveLayer(Shape.Box(x, 0, 0, 0).Grow(size), faded);
        // Shape and picture are both painted at full strength into the layer opened above, and
        // Restore fades them as one. Fading each by itself would let the shape show through the
        // picture.
        emblem.PaintShape(canvas, x, 0, size, skin.Trim.Light, 2);
        emblem.Paint(canvas, x, 0, size, shadow: false);
        canvas.Restore();
    }

    /// <summary>The star of the house.</summary>
    public static void Star(SKCanvas canvas, BoardSkin skin, float x, float y, float radius)
    {
        using var star = Shape.Star(x, y, radius, radius / 2);
        canvas.Drop(star, 1, 0.8f, Dark.Alpha(0.6f));
        // The place serves as seed, so pearl stars in different corners of a frame get different
        // values.
        skin.Trim.Fill(canvas, star, x + y);
    }

    /// <summary>
    /// Only pearl uses the seed, to vary the arguments of its paint from piece to piece; other trim
    /// looks the same for any seed.
    /// </summary>
    public static void Fill(this Trim trim, SKCanvas canvas, SKPath shape, float seed)
    {
        if (!trim.IsPearl)
        {
            canvas.Fill(shape, trim.Light, trim.Light.Mix(trim.Dark, 0.75f));
            return;
        }
        using var pearl = Materials.Pearl.Paint(0, seed * 31, seed * 17);
        canvas.Fill(shape, pearl);
    }

    /// <summary>
    /// Pearl is one stroke with a shader. Other trim takes three: a dark copy set off to the lower
    /// right, the body in a mixed colour, and a thinner highlight. At width 4 the highlight is 1.8
    /// wide and lies 0.8 higher, reaching from -1.7 to 0.1, well inside the body's -2 to 2.
    /// </summary>
    public static void Line(this Trim trim, SKCanvas canvas, SKPath shape, float width)
    {
        if (trim.IsPearl)
        {
            using var pearl = Materials.Pearl.Paint();
            using var pen = ShapeLayers.Pen(width, SKColors.White);
            pen.Shader = pearl;
            canvas.DrawPath(shape, pen);
            return;
        }
        using var below = shape.Moved(0.4f, 0.9f);
        canvas.Line(below, width, Dark.Alpha(0.45f));
        canvas.Line(shape, width, trim.Dark.Mix(trim.Light, 0.35f));
        using var above = shape.Moved(0, -width * 0.2f);
        canvas.Line(above, width * 0.45f, trim.Light);
    }

    /// <summary>A band of one small figure, again and again.</summary>
    /// <param name="line">The width of its line; 0 fills it.</param>
    private static BandPainter Running(string outline, float distance, float line = 0) => (canvas, skin, length, seed) =>
    {
        PaintBed(canvas, skin, length);
        using var figure = Shape.Svg(outline);
        // Repeat builds the whole row before it returns, so the figure is needed only until then.
        // The row is one path and is stroked or filled in a single call.
        using var row = Repeat(length, distance, (path, x) => path.AddPath(figure, x, 0));
        if (line > 0) canvas.Line(row, line, skin.Trim.Light);
        else skin.Trim.Fill(canvas, row, seed);
    };

    private static void PaintBed(SKCanvas canvas, BoardSkin skin, float length)
    {
        // The bed is 10 high about y = 0, so figures should stay between -5 and 5 to lie within
        // it.
        using var bed = Shape.Round(Shape.Box(0, -5, length, 10), 2);
        canvas.Fill(bed, skin.Bed);
        canvas.Line(bed, 1, skin.Trim.IsPearl ? SKColor.Parse("#F2D9A6") : skin.Trim.Light.Mix(skin.Trim.Dark, 0.4f));
    }

    /// <summary>
    /// Fits as many copies as have room and widens the step to use up the rest. Length 100 at
    /// distance 15 gives 6 copies, a step of 16.67, and centres from 8.33 to 91.67, so half a step
    /// stays free at either end. A length below the distance gives no copies and an empty path; the
    /// float division by zero does not throw.
    /// </summary>
    private static SKPath Repeat(float length, float distance, Action<SKPathBuilder, float> draw) => Shape.Build(path =>
    {
        int count = (int)(length / distance);
        float step = length / count;
        for (int i = 0; i < count; i++) draw(path, step * (i + 0.5f));
    });
}
