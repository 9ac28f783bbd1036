using Engine;
using SkiaSharp;

namespace Game;

/// <summary>A picture that repeats without end, and slides under its rectangle as an animation drives the offsets.</summary>
public sealed class OffsetMaterial : Graphic
{
    private float offsetX, offsetY;

    public required Picture Texture { get; init; }

    /// <summary>In widths of the picture; more moves it to the left.</summary>
    public float OffsetX { get => offsetX; set => ChangeContent(ref offsetX, value); }

    /// <summary>In heights of the picture; more moves it down.</summary>
    public float OffsetY { get => offsetY; set => ChangeContent(ref offsetY, value); }

    protected override bool IsCached => false;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var image = Texture.Image;
        var place = SKMatrix.CreateScaleTranslation(
            size.Width / image.Width, size.Height / image.Height, -offsetX * size.Width, offsetY * size.Height);
        using var tiles =
            image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear), place);
        using var area = Shape.Rectangle(SKRect.Create(size));
        canvas.Fill(area, tiles);
    }
}
