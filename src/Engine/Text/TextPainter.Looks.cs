using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using SkiaSharp;

namespace Engine;

// What letters look like, whatever signs they are.
public sealed partial class TextPainter
{
    private static readonly ConcurrentDictionary<(SKTypeface Face, ushort Glyph), string> Looks = [];

    /// <summary>
    /// A short key, the same for all texts whose letters are drawn alike, as "von" and the Greek "νοη" are. Gaps don't count.
    /// While no font is found for some letter, the text is like no other.
    /// </summary>
    public string Look => KeyOf<char>(LacksLetters ? Shown : string.Concat(
        lines.SelectMany(static line => line.Kit.Runs).OrderBy(static run => run.XCoord)
            .SelectMany(static run => run.Glyphs.ToArray().Select(glyph => Looks.GetOrAdd((run.Typeface, glyph), LookOf)))));

    private static string LookOf((SKTypeface Face, ushort Glyph) letter)
    {
        using var font = new SKFont(letter.Face, 100) { Hinting = SKFontHinting.None };
        using var outline = font.GetGlyphPath(letter.Glyph);
        // An emoji is a picture of its own.
        if (outline is null) return $"{letter.Glyph} ";
        return outline.IsEmpty ? "" : KeyOf<SKPoint>(outline.Points);
    }

    private static string KeyOf<T>(ReadOnlySpan<T> parts) where T : struct =>
        Convert.ToHexStringLower(SHA256.HashData(MemoryMarshal.AsBytes(parts)), 0, 8);
}
