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

    /// <summary>
    /// The sheet, what juts out of it, and the shadow. Without this bound each small thing in a scene would blur the whole scene's area.
    /// </summary>
    private static readonly SKRect Shadowed = SKRect.Create(Sheet, Sheet).Grow(20);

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
            canvas.SaveLayer(Shadowed, paint);
            canvas.DrawPicture(picture.Value);
            canvas.Restore();
        }
        else
        {
            canvas.DrawPicture(picture.Value);
        }
        canvas.Restore();
    }

    /// <summary>A thing drawn in flat colours, which gets the noon edge as a whole, down the middle of its sheet.</summary>
    public static Thing Sunlit(Action<ThingPen> draw) => new(pen => pen.Sunlit(draw));

    /// <summary>Paints only its shape, in one colour and wider all round by a margin: under the thing itself, that is its rim.</summary>
    public void PaintShape(SKCanvas canvas, float x, float y, float size, SKColor color, float margin = 0)
    {
        using var flat = SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn);
        using var paint = new SKPaint { ColorFilter = flat };
        canvas.SaveLayer(Shape.Box(x, y, 0, 0).Grow((size * 0.56f) + margin), paint);
        int copies = margin > 0 ? 12 : 1;
        for (int i = 0; i < copies; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / copies);
            Paint(canvas, x + (cos * margin), y + (sin * margin), size, shadow: false);
        }
        canvas.Restore();
    }

    /// <summary>For what shows pictures of any kind. It has no shadow.</summary>
    public Picture ToPicture() => new(Record(draw), new(Sheet, Sheet));

    private static SKPicture Record(Action<ThingPen> draw)
    {
        using var recorder = new SKPictureRecorder();
        draw(new ThingPen(recorder.BeginRecording(SKRect.Create(Sheet, Sheet))));
        return recorder.EndRecording();
    }
}
