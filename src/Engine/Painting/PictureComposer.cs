using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Makes pictures in memory: composed, resized, read from files and turned into such.</summary>
public static class PictureComposer
{
    /// <summary>A larger side than this is refused: such a file is made to exhaust the memory.</summary>
    private const int LargestSide = 16384;
    private const long MostPixels = 64L << 20;

    internal static readonly string[] Endings = [".png", ".jpg", ".jpeg", ".webp"];

    /// <summary>Paints a picture of its own.</summary>
    public static Picture Compose(Vector2 size, float pixelsPerUnit, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(
            Math.Max(1, (int)MathF.Ceiling(size.X * pixelsPerUnit)), Math.Max(1, (int)MathF.Ceiling(size.Y * pixelsPerUnit))));
        surface.Canvas.Scale(pixelsPerUnit);
        paint(surface.Canvas);
        return new Picture(surface.Snapshot(), pixelsPerUnit);
    }

    /// <summary>In another size, in pixels.</summary>
    /// <param name="picture">What to resize.</param>
    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="smooth">False takes the nearest pixel, which keeps hard edges.</param>
    public static Picture Resize(Picture picture, int width, int height, bool smooth = true)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        var quality = smooth ? new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear) : new SKSamplingOptions(SKFilterMode.Nearest);
        surface.Canvas.DrawImage(picture.Image, SKRect.Create(width, height), quality);
        return new Picture(surface.Snapshot(), picture.PixelsPerUnit);
    }

    /// <summary>The picture itself, or a smaller one in its stead: it is disposed of then.</summary>
    /// <param name="picture">Which may be far larger than any screen.</param>
    /// <param name="longestSide">In pixels.</param>
    public static Picture Reduce(Picture picture, int longestSide)
    {
        var (width, height) = (picture.Image.Width, picture.Image.Height);
        float scale = (float)longestSide / Math.Max(width, height);
        if (scale >= 1) return picture;
        using (picture) return Resize(picture, Math.Max(1, (int)(width * scale)), Math.Max(1, (int)(height * scale)));
    }

    public static byte[] ToPng(Picture picture)
    {
        using var data = picture.Image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Without transparency: what shines through becomes white.</summary>
    /// <param name="picture">What to encode.</param>
    /// <param name="quality">0 to 100.</param>
    public static byte[] ToJpeg(Picture picture, int quality = 90)
    {
        using var surface = SKSurface.Create(new SKImageInfo(picture.Image.Width, picture.Image.Height));
        surface.Canvas.Clear(SKColors.White);
        surface.Canvas.DrawImage(picture.Image, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest));
        using var flat = surface.Snapshot();
        using var data = flat.Encode(SKEncodedImageFormat.Jpeg, quality);
        return data.ToArray();
    }

    /// <summary>Reads the content of a PNG, JPEG or WebP file, turned as the camera held it.</summary>
    /// <exception cref="InvalidDataException">It is something else, damaged, or far too large.</exception>
    public static Picture Read(byte[] content, float pixelsPerUnit = 1, long mostPixels = MostPixels)
    {
        using var data = SKData.CreateCopy(content);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("this is no picture, or a damaged one");
        if (codec.EncodedFormat is not (SKEncodedImageFormat.Png or SKEncodedImageFormat.Jpeg or SKEncodedImageFormat.Webp))
            throw new InvalidDataException("it is neither PNG nor JPEG nor WebP");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        if (info.Width > LargestSide || info.Height > LargestSide || (long)info.Width * info.Height > mostPixels)
            throw new InvalidDataException($"a picture of {info.Width} by {info.Height} pixels is too large");
        using var pixels = new SKBitmap(info);
        if (codec.GetPixels(info, pixels.GetPixels()) is not SKCodecResult.Success)
            throw new InvalidDataException("the picture is damaged");
        pixels.SetImmutable();
        return new Picture(Upright(pixels, codec.EncodedOrigin), pixelsPerUnit);
    }

    internal static Picture ReadFile(string path) => Read(File.ReadAllBytes(path));

    private static SKImage Upright(SKBitmap pixels, SKEncodedOrigin origin)
    {
        if (origin == SKEncodedOrigin.TopLeft) return SKImage.FromBitmap(pixels);
        float w = pixels.Width, h = pixels.Height;
        var turn = origin switch
        {
            SKEncodedOrigin.TopRight => new SKMatrix(-1, 0, w, 0, 1, 0, 0, 0, 1),
            SKEncodedOrigin.BottomRight => new SKMatrix(-1, 0, w, 0, -1, h, 0, 0, 1),
            SKEncodedOrigin.BottomLeft => new SKMatrix(1, 0, 0, 0, -1, h, 0, 0, 1),
            SKEncodedOrigin.LeftTop => new SKMatrix(0, 1, 0, 1, 0, 0, 0, 0, 1),
            SKEncodedOrigin.RightTop => new SKMatrix(0, -1, h, 1, 0, 0, 0, 0, 1),
            SKEncodedOrigin.RightBottom => new SKMatrix(0, -1, h, -1, 0, w, 0, 0, 1),
            _ => new SKMatrix(0, 1, 0, -1, 0, w, 0, 0, 1),
        };
        bool isOnSide = origin >= SKEncodedOrigin.LeftTop;
        using var surface = SKSurface.Create(new SKImageInfo((int)(isOnSide ? h : w), (int)(isOnSide ? w : h)));
        surface.Canvas.SetMatrix(turn);
        surface.Canvas.DrawBitmap(pixels, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest));
        return surface.Snapshot();
    }
}
