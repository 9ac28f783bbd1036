/*
 * Paints a picture into the rectangle of its object: stretched or fitted, with borders of fixed
 * size, or repeated. The base class keeps the painted result, so a setter that finds a new value
 * has it painted again. The picture also gives the preferred size, which is why exchanging it
 * tells the layouts as well.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>How a picture fills a rectangle of another size.</summary>
public enum ImageKind
{
    Stretched,

    /// <summary>The borders keep their size; only what lies between is stretched.</summary>
    Sliced,

    /// <summary>Repeated at its natural size, from the upper left.</summary>
    Tiled,
}

/// <summary>Shows a picture.</summary>
public sealed class Image : Graphic, ILayoutSource
{
    private Picture? picture;
    private ImageKind kind;
    private bool preservesAspect;

    public Picture? Picture
    {
        get => picture;
        set
        {
            if (picture == value) return;
            picture = value;
            if (HasOwner) Layouts.Changed(Rect);
            Repaint();
        }
    }

    public ImageKind Kind { get => kind; set => ChangeContent(ref kind, value); }

    /// <summary>The whole picture in its own shape, as large as the rectangle allows.</summary>
    public bool PreservesAspect { get => preservesAspect; set => ChangeContent(ref preservesAspect, value); }

    public Vector2 PreferredSize => picture?.Size ?? Vector2.Zero;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (picture is null) return;
        var place = SKRect.Create(size);
        switch (kind)
        {
            // Without borders there is nothing to slice, so the picture falls through to the
            // default and is stretched or fitted there.
            case ImageKind.Sliced when picture.Borders != SKRect.Empty:
                PaintSliced(canvas, picture, place);
                break;
            case ImageKind.Tiled:
                PaintTiled(canvas, picture, place);
                break;
            default:
                // Fitting centres the picture: one of 100 by 50 in a rectangle of 100 by 100
                // leaves 25 free above and below.
                picture.Paint(canvas, preservesAspect ? place.AspectFit(new SKSize(picture.Size.X, picture.Size.Y)) : place);
                break;
        }
    }

    private static void PaintSliced(SKCanvas canvas, Picture picture, SKRect place)
    {
        float scale = picture.PixelsPerUnit;
        var borders = picture.Borders;
        // The part that stretches, in image pixels: 40 units wide with borders of 10, at 2 pixels
        // per unit, it runs from 20 to 60.
        var center = new SKRectI(
            (int)MathF.Round(borders.Left * scale), (int)MathF.Round(borders.Top * scale),
            (int)MathF.Round((picture.Size.X - borders.Right) * scale), (int)MathF.Round((picture.Size.Y - borders.Bottom) * scale));
        // The nine-patch draws borders at their pixel size. Shrinking the canvas and enlarging the
        // target by the same factor brings them back to units: 20 pixels cover 10 units again.
        canvas.Scale(1 / scale);
        canvas.DrawImageNinePatch(picture.Image, center, new SKRect(0, 0, place.Width * scale, place.Height * scale), SKFilterMode.Linear);
    }

    private static void PaintTiled(SKCanvas canvas, Picture picture, SKRect place)
    {
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        // Maps image pixels to units, so 100 pixels at 2 per unit repeat every 50 units.
        var scale = SKMatrix.CreateScale(1 / picture.PixelsPerUnit, 1 / picture.PixelsPerUnit);
        using var tiles = picture.Image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, smooth, scale);
        using var paint = new SKPaint { Shader = tiles };
        canvas.DrawRect(place, paint);
    }
}
