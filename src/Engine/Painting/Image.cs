using SkiaSharp;

namespace Engine;

/// <summary>Shows a picture.</summary>
public sealed class Image : Graphic
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private Picture? picture;
    private bool preservesAspect;

    public Picture? Picture { get => picture; set => ChangeContent(ref picture, value); }

    public bool PreservesAspect { get => preservesAspect; set => ChangeContent(ref preservesAspect, value); }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (picture is null) return;
        var place = new SKRect(0, 0, size.Width, size.Height);
        if (preservesAspect) place = place.AspectFit(new SKSize(picture.Image.Width, picture.Image.Height));
        canvas.DrawImage(picture.Image, place, Smooth);
    }
}
