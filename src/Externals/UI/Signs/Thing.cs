using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// The picture of a thing, on a sheet of 64 × 64: flat colours without outlines, and the noon edge, a crisp line from top
/// to bottom that parts the sunlit left from the shaded right.
/// </summary>
public sealed class Thing(Action<ThingPen> draw)
{
    private const float Sheet = 64;
    private readonly Lazy<SKPicture> picture = new(() => Record(draw));

    /// <summary>Paints it with its middle at x, y.</summary>
    public void Paint(SKCanvas canvas, float x, float y, float size, bool shadow = true)
    {
        canvas.Save();
        canvas.Translate(x - (size / 2), y - (size / 2));
        canvas.Scale(size / Sheet);
        if (shadow)
        {
            using var drop = SKImageFilter.CreateDropShadow(1, 4, 2.5f, 2.5f, Theme.Shadow.Alpha(0.45f));
            using var paint = new SKPaint { ImageFilter = drop };
            canvas.SaveLayer(paint);
            canvas.DrawPicture(picture.Value);
            canvas.Restore();
        }
        else
        {
            canvas.DrawPicture(picture.Value);
        }
        canvas.Restore();
    }

    private static SKPicture Record(Action<ThingPen> draw)
    {
        using var recorder = new SKPictureRecorder();
        draw(new ThingPen(recorder.BeginRecording(SKRect.Create(Sheet, Sheet))));
        return recorder.EndRecording();
    }
}

/// <summary>Draws the parts of a <see cref="Thing"/>, given as path data of an SVG file.</summary>
public readonly struct ThingPen(SKCanvas canvas)
{
    /// <summary>A part with a noon edge.</summary>
    public void Part(string outline, SKColor color, float edge = 32)
    {
        using var part = Shape.Svg(outline);
        canvas.Fill(part, color);
        canvas.Save();
        canvas.ClipRect(new SKRect(edge, -8, 72, 72), SKClipOperation.Intersect, antialias: true);
        canvas.Fill(part, color.Shade());
        canvas.Restore();
    }

    /// <summary>A part in one colour: small, or lit from all sides.</summary>
    public void Flat(string outline, SKColor color)
    {
        using var part = Shape.Svg(outline);
        canvas.Fill(part, color);
    }

    public void Line(string outline, float width, SKColor color)
    {
        using var part = Shape.Svg(outline);
        canvas.Line(part, width, color);
    }

    /// <summary>The star of the house.</summary>
    public void Star(float x, float y, float outer, float inner, SKColor color)
    {
        using var star = Shape.Star(x, y, outer, inner);
        Part(star.ToSvgPathData(), color, x);
    }
}
