using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Draws the parts of a <see cref="Thing"/>, one over the other. Outlines are given as path data of an SVG file.</summary>
/// <param name="isShaded">All that it draws lies on the side away from the sun.</param>
public readonly struct ThingPen(SKCanvas canvas, bool isShaded = false)
{
    private const float Middle = 32;

    /// <summary>A part with a noon edge.</summary>
    public ThingPen Part(string outline, SKColor color, float edge = Middle)
    {
        using var part = Shape.Svg(outline);
        canvas.Fill(part, color);
        canvas.Save();
        canvas.ClipRect(new SKRect(edge, -8, 72, 72), SKClipOperation.Intersect, antialias: true);
        canvas.Fill(part, color.Shade());
        canvas.Restore();
        return this;
    }

    /// <summary>A part in one colour: small, or lit from all sides.</summary>
    public ThingPen Flat(string outline, SKColor color) => Fill(Shape.Svg(outline), color);

    public ThingPen Line(string outline, float width, SKColor color) => Stroke(Shape.Svg(outline), width, color);

    public ThingPen Disc(float x, float y, float radius, SKColor color) => Fill(Shape.Circle(x, y, radius), color);

    public ThingPen Ring(float x, float y, float radius, float width, SKColor color) => Stroke(Shape.Circle(x, y, radius), width, color);

    /// <summary>By its middle and its two radii.</summary>
    public ThingPen Oval(float x, float y, float across, float up, SKColor color) =>
        Fill(Shape.Oval(new SKRect(x - across, y - up, x + across, y + up)), color);

    public ThingPen Box(float left, float top, float width, float height, SKColor color, float corner = 2) =>
        Fill(Shape.Round(Shape.Box(left, top, width, height), corner), color);

    /// <summary>Dots of one size, as pairs of x and y.</summary>
    public ThingPen Dots(float radius, SKColor color, params ReadOnlySpan<float> places)
    {
        for (int i = 0; i + 1 < places.Length; i += 2) Disc(places[i], places[i + 1], radius, color);
        return this;
    }

    /// <summary>A flat star with one ray up.</summary>
    public ThingPen Rays(float x, float y, float outer, float inner, int rays, SKColor color) =>
        Fill(Shape.Star(x, y, outer, inner, rays), color);

    /// <summary>The star of the house.</summary>
    public ThingPen Star(float x, float y, float outer, float inner, SKColor color)
    {
        using var star = Shape.Star(x, y, outer, inner);
        return Part(star.ToSvgPathData(), color, x);
    }

    /// <summary>Another thing, with its middle at x, y.</summary>
    public ThingPen Put(Thing thing, float x, float y, float size)
    {
        thing.Paint(canvas, x, y, size, shadow: false);
        return this;
    }

    /// <summary>Something and its mirror image.</summary>
    public ThingPen Both(Action<ThingPen> half)
    {
        half(this);
        return Through(SKMatrix.CreateScale(-1, 1, Middle, Middle), half);
    }

    /// <summary>Something so many times round a point.</summary>
    public ThingPen Around(int times, Action<ThingPen> part, float x = Middle, float y = Middle)
    {
        for (int i = 0; i < times; i++) Through(SKMatrix.CreateRotationDegrees(360f * i / times, x, y), part);
        return this;
    }

    /// <summary>Clockwise about the middle of the sheet.</summary>
    public ThingPen Turned(float degrees, Action<ThingPen> part) => Through(SKMatrix.CreateRotationDegrees(degrees, Middle, Middle), part);

    /// <summary>A whole sheet in small, with its middle at x, y.</summary>
    public ThingPen Small(float x, float y, float scale, Action<ThingPen> part) =>
        Through(SKMatrix.CreateScaleTranslation(scale, scale, x - (Middle * scale), y - (Middle * scale)), part);

    /// <summary>Draws twice: in the sun, and right of the middle in shade.</summary>
    internal void Sunlit(Action<ThingPen> draw)
    {
        draw(this);
        canvas.Save();
        canvas.ClipRect(new SKRect(Middle, -8, 72, 72), SKClipOperation.Intersect, antialias: false);
        draw(new ThingPen(canvas, isShaded: true));
        canvas.Restore();
    }

    private ThingPen Through(in SKMatrix place, Action<ThingPen> part)
    {
        canvas.Save();
        canvas.Concat(in place);
        part(this);
        canvas.Restore();
        return this;
    }

    private ThingPen Fill(SKPath shape, SKColor color)
    {
        using (shape) canvas.Fill(shape, Lit(color));
        return this;
    }

    private ThingPen Stroke(SKPath shape, float width, SKColor color)
    {
        using (shape) canvas.Line(shape, width, Lit(color));
        return this;
    }

    private SKColor Lit(SKColor color) => isShaded ? color.Shade(0.15f) : color;
}
