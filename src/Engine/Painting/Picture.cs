using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Something to show: pixels, or a drawing that is sharp at any size. It knows its natural size, and the borders that
/// keep theirs when it is stretched.
/// </summary>
public sealed class Picture : IDisposable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private readonly SKPicture? drawing;
    private SKImage? image;

    public Picture(SKImage image, float pixelsPerUnit = 1, SKRect borders = default)
    {
        this.image = image;
        PixelsPerUnit = pixelsPerUnit;
        Borders = borders;
        Size = new Vector2(image.Width, image.Height) / pixelsPerUnit;
    }

    /// <summary>A drawing that covers the rectangle from the origin to this size.</summary>
    public Picture(SKPicture drawing, Vector2 size, SKRect borders = default)
    {
        this.drawing = drawing;
        Borders = borders;
        Size = size;
    }

    /// <summary>In units.</summary>
    public Vector2 Size { get; }

    /// <summary>Of <see cref="Image"/>.</summary>
    public float PixelsPerUnit { get; } = 2;

    /// <summary>In units, from each edge: the corners of a sliced picture.</summary>
    public SKRect Borders { get; }

    /// <summary>As pixels. A drawing is painted once for it, at double size.</summary>
    public SKImage Image => image ??= PictureComposer.Compose(Size, PixelsPerUnit, canvas => canvas.DrawPicture(drawing)).Image;

    /// <summary>The same picture with borders, which keep their size when it is stretched.</summary>
    public Picture WithBorders(float left, float top, float right, float bottom)
    {
        var borders = new SKRect(left, top, right, bottom);
        return drawing is null ? new Picture(Image, PixelsPerUnit, borders) : new Picture(drawing, Size, borders);
    }

    /// <summary>Paints the whole picture into a rectangle.</summary>
    public void Paint(SKCanvas canvas, SKRect place, SKPaint? paint = null)
    {
        if (drawing is null)
        {
            canvas.DrawImage(Image, place, Smooth, paint);
            return;
        }
        var fit = SKMatrix.CreateScaleTranslation(place.Width / Size.X, place.Height / Size.Y, place.Left, place.Top);
        canvas.DrawPicture(drawing, in fit, paint);
    }

    public void Dispose()
    {
        image?.Dispose();
        drawing?.Dispose();
    }
}
