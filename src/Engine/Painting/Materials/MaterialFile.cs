/*
 * Keeps each picture in a file whose name carries its version, as a SHA-256 hash followed by the
 * PNG it was taken from. Material asks Read first; on null it grows the picture and passes it to
 * Write. File and access errors end here as warnings, so a failing disk costs time but not the
 * picture.
 */
using System.Security.Cryptography;
using SkiaSharp;

namespace Engine;

/// <summary>Keeps grown materials between two starts: a checksum, then a PNG. What is damaged or outdated counts as absent.</summary>
internal static class MaterialFile
{
    /// <summary>
    /// Must match the bytes that Material.Grow lays out: red, green, blue, then an alpha of 255.
    /// </summary>
    public static SKImageInfo Format(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);

    public static SKImage? Read(string name, int version, int width, int height)
    {
        try
        {
            string path = PathOf(name, version);
            if (!File.Exists(path)) return null;
            byte[] file = File.ReadAllBytes(path);
            if (file.Length <= SHA256.HashSizeInBytes) return null;
            var content = file.AsSpan(SHA256.HashSizeInBytes);
            if (!SHA256.HashData(content).AsSpan().SequenceEqual(file.AsSpan(0, SHA256.HashSizeInBytes))) return null;
            using var encoded = SKImage.FromEncodedData(content);
            // Data that can't be decoded gives null, which equals no width and so also ends as
            // absent. The raster copy is what outlives the encoded image, disposed on return.
            return encoded?.Width == width && encoded.Height == height ? encoded.ToRasterImage(true) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The kept picture of {name} can't be read, so it is made anew: {exception.Message}");
            return null;
        }
    }

    public static void Write(string name, int version, SKImage image)
    {
        try
        {
            using var content = image.Encode(SKEncodedImageFormat.Png, 100);
            string path = PathOf(name, version);
            // Removes every version under this name, the current one included; if the write then
            // fails, the next Read finds nothing.
            foreach (string old in Directory.GetFiles(Path.GetDirectoryName(path)!, $"{name}.*.material")) File.Delete(old);
            SafeFile.Write(path, [.. SHA256.HashData(content.AsSpan()), .. content.AsSpan()]);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The picture of {name} can't be kept and will be made anew at the next start: {exception.Message}");
        }
    }

    private static string PathOf(string name, int version) => DataFolder.PathOf($"cache/{name}.{version}.material");
}
