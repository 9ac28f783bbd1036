using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Engine;

/// <summary>An emoji, and the place that it takes from the foot of its letter on, where letters have size 1.</summary>
internal sealed record EmojiPicture(SKImage Image, SKRect Place);

/// <summary>
/// The pictures that lie in a font of emoji. Not every system paints such letters, but each can paint a picture, and so flags look the
/// same on all.
/// </summary>
internal sealed partial class EmojiPictures
{
    private const int Scale = 1 << 14;
    private const string Library = "libHarfBuzzSharp";

    private readonly ConcurrentDictionary<ushort, EmojiPicture?> pictures = [];
    private readonly HarfBuzzSharp.Font font;

    private EmojiPictures(Face face)
    {
        font = new HarfBuzzSharp.Font(face);
        font.SetScale(Scale, Scale);
    }

    /// <summary>Null when the font describes its emoji in another way, which is the system's to paint.</summary>
    public static EmojiPictures? Open(SKTypeface typeface)
    {
        using var blob = typeface.OpenStream(out int index).ToHarfBuzzBlob();
        using var face = new Face(blob, index);
        return face.HasColorPng ? new EmojiPictures(face) : null;
    }

    /// <summary>Null for letters that show nothing.</summary>
    public EmojiPicture? Find(ushort letter) => pictures.GetOrAdd(letter, Read);

    private EmojiPicture? Read(ushort letter)
    {
        nint blob = ReferencePng(font.Handle, letter);
        try
        {
            nint start = GetData(blob, out uint length);
            if (length == 0 || !font.TryGetGlyphExtents(letter, out var box)) return null;
            using var copy = SKData.CreateCopy(start, length);
            return SKImage.FromEncodedData(copy) is { } image
                ? new EmojiPicture(image, SKRect.Create(box.XBearing / (float)Scale, -box.YBearing / (float)Scale, box.Width / (float)Scale, -box.Height / (float)Scale))
                : null;
        }
        finally
        {
            Release(blob);
        }
    }

    [LibraryImport(Library, EntryPoint = "hb_ot_color_glyph_reference_png")]
    private static partial nint ReferencePng(nint font, uint letter);

    [LibraryImport(Library, EntryPoint = "hb_blob_get_data")]
    private static partial nint GetData(nint blob, out uint length);

    [LibraryImport(Library, EntryPoint = "hb_blob_destroy")]
    private static partial void Release(nint blob);
}
