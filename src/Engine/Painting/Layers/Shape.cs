/*
 * Turns a few numbers into outlines for painting, in coordinates where y grows downwards. Nearly
 * all of them hand a drawing callback to Build, which owns the builder and returns the finished
 * path. The rectangle helpers at the end work on plain values, so nothing of theirs needs
 * disposing.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Outlines from which things are built; whoever asks for one disposes of it.</summary>
public static class Shape
{
    public static SKPath Rectangle(SKRect r) => Build(path => path.AddRect(r));

    public static SKPath Round(SKRect r, float radius) => Build(path => path.AddRoundRect(r, radius, radius));

    public static SKPath Circle(float x, float y, float radius) => Build(path => path.AddCircle(x, y, radius));

    public static SKPath Oval(SKRect r) => Build(path => path.AddOval(r));

    public static SKPath Polygon(params ReadOnlySpan<SKPoint> corners)
    {
        // A span can't be captured by a lambda, so this repeats the steps of Build instead of
        // calling it.
        using var path = new SKPathBuilder();
        path.AddPoly(corners, true);
        return path.Detach();
    }

    /// <summary>Degrees run clockwise from the right.</summary>
    public static SKPath Arc(float x, float y, float radius, float from, float sweep) =>
        Build(path => path.AddArc(new SKRect(x - radius, y - radius, x + radius, y + radius), from, sweep));

    /// <summary>The path data of an SVG file.</summary>
    public static SKPath Svg(string data) =>
        SKPath.ParseSvgPathData(data) ?? throw new FormatException($"This is no outline: {data}");

    /// <summary>Straight sides, a half circle on top, small radii below.</summary>
    public static SKPath Arch(SKRect r, float foot = 14) => Build(path =>
    {
        path.MoveTo(r.Left, r.Top + (r.Width / 2));
        // The oval is a square as wide as the arch, swept from its left side over the top: for (0,
        // 0, 100, 200) from (0, 50) through (50, 0) to (100, 50). The height must be at least half
        // the width plus the foot, or the sides run back upwards.
        path.ArcTo(new SKRect(r.Left, r.Top, r.Right, r.Top + r.Width), 180, 180, false);
        path.LineTo(r.Right, r.Bottom - foot);
        path.QuadTo(r.Right, r.Bottom, r.Right - foot, r.Bottom);
        path.LineTo(r.Left + foot, r.Bottom);
        path.QuadTo(r.Left, r.Bottom, r.Left, r.Bottom - foot);
        path.Close();
    });

    /// <summary>One ray points up; the others follow clockwise.</summary>
    public static SKPath Star(float x, float y, float outer, float inner, int rays = 8)
    {
        Span<SKPoint> corners = stackalloc SKPoint[rays * 2];
        for (int i = 0; i < corners.Length; i++)
        {
            // Each step turns by half a ray, and tips (even) alternate with notches (odd). With 8
            // rays that is 22.5 degrees: corner 0 lies at (x, y - outer), corner 4 at (x + outer,
            // y).
            var (sin, cos) = MathF.SinCos(MathF.PI * i / rays);
            float radius = i % 2 == 0 ? outer : inner;
            corners[i] = new SKPoint(x + (radius * sin), y - (radius * cos));
        }
        return Polygon(corners);
    }

    /// <summary>Pointed at both ends, from (0, 0) to the right.</summary>
    public static SKPath Leaf(float length, float half, bool upperHalf = false) => Build(path =>
    {
        path.MoveTo(0, 0);
        // The control points lie beyond the half width because the curve doesn't reach them:
        // midway it is 0.375 * (1.4 + 1.3), about 1.01 times half, from the axis.
        path.CubicTo(length * 0.25f, -half * 1.4f, length * 0.7f, -half * 1.3f, length, 0);
        // Without the lower curve, Close draws the straight edge back along the axis.
        if (!upperHalf) path.CubicTo(length * 0.7f, half * 1.3f, length * 0.25f, half * 1.4f, 0, 0);
        path.Close();
    });

    public static SKPath Build(Action<SKPathBuilder> draw)
    {
        using var path = new SKPathBuilder();
        draw(path);
        return path.Detach();
    }

    public static SKPath Moved(this SKPath shape, float dx, float dy) => Build(path => path.AddPath(shape, dx, dy));

    public static SKRect Box(float x, float y, float width, float height) => new(x, y, x + width, y + height);

    public static SKRect Grow(this SKRect r, float by) => SKRect.Inflate(r, by, by);

    public static SKRect Move(this SKRect r, float dx, float dy) => new(r.Left + dx, r.Top + dy, r.Right + dx, r.Bottom + dy);
}
