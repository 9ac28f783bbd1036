using System.Collections.Concurrent;
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>Heights of a font for letters of size 1; all are positive.</summary>
internal readonly record struct FontHeights(float Ascent, float Descent, float Capitals);

/// <summary>Finds the font for a style, and for letters that this font lacks. Texts may be laid out on any thread.</summary>
internal sealed class Fonts : FontMapper, ICharacterMatcher
{
    public const string EmojiFamily = "Noto Color Emoji";

    /// <summary>The writing systems whose fonts bear their name; others are found by asking the system.</summary>
    private static readonly (int First, int Last, string Family)[] Scripts =
    [
        (0x0530, 0x058F, "Noto Sans Armenian"), (0x0590, 0x05FF, "Noto Sans Hebrew"), (0x0600, 0x06FF, "Noto Sans Arabic"),
        (0x0750, 0x077F, "Noto Sans Arabic"), (0x08A0, 0x08FF, "Noto Sans Arabic"), (0x0900, 0x097F, "Noto Sans Devanagari"),
        (0x0980, 0x09FF, "Noto Sans Bengali"), (0x0A00, 0x0A7F, "Noto Sans Gurmukhi"), (0x0A80, 0x0AFF, "Noto Sans Gujarati"),
        (0x0B80, 0x0BFF, "Noto Sans Tamil"), (0x0C00, 0x0C7F, "Noto Sans Telugu"), (0x0C80, 0x0CFF, "Noto Sans Kannada"),
        (0x0D00, 0x0D7F, "Noto Sans Malayalam"), (0x0E00, 0x0E7F, "Noto Sans Thai"), (0x0E80, 0x0EFF, "Noto Sans Lao"),
        (0x1000, 0x109F, "Noto Sans Myanmar"), (0x10A0, 0x10FF, "Noto Sans Georgian"), (0x1200, 0x137F, "Noto Sans Ethiopic"),
        (0x1780, 0x17FF, "Noto Sans Khmer"), (0xFB1D, 0xFB4F, "Noto Sans Hebrew"), (0xFB50, 0xFEFF, "Noto Sans Arabic"),
        (0x0000, 0x218F, "Noto Sans"),
    ];

    private static readonly ConcurrentDictionary<(string Family, int Weight, bool Italic), SKTypeface> Faces = [];
    // Asking the system takes as long as writing a line.
    private static readonly ConcurrentDictionary<(string Family, int Weight), SKTypeface?> ScriptFaces = [];
    private static readonly ConcurrentDictionary<(int Letter, int Weight), SKTypeface?> Others = [];
    private static readonly ConcurrentDictionary<SKTypeface, FontHeights> Heights = [];
    private static readonly Lazy<SKFont?> Emoji = new(() => Face(EmojiFamily, 400, false) is { } face && IsCalled(face, EmojiFamily) ? new SKFont(face) : null);

    private static readonly Lazy<EmojiPictures?> Pictures = new(() => Emoji.Value is { } emoji ? EmojiPictures.Open(emoji.Typeface) : null);

    public static Fonts Instance { get; } = new();

    public static bool HasEmoji(int letter) => Emoji.Value?.ContainsGlyph(letter) == true;

    /// <summary>The pictures that stand for this font's letters; null for an ordinary font.</summary>
    public static EmojiPictures? PicturesOf(SKTypeface face) => face.FamilyName == EmojiFamily ? Pictures.Value : null;

    public static SKTypeface Face(string family, int weight, bool italic)
    {
        if (Faces.TryGetValue((family, weight, italic), out var known)) return known;
        var face = FontFiles.Find(family, weight)
            ?? SKTypeface.FromFamilyName(family, weight, (int)SKFontStyleWidth.Normal, italic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright);
        if (!IsCalled(face, family) && !Faces.Keys.Any(other => other.Family == family))
            EngineLog.Warning($"The font \"{family}\" is not installed; \"{face.FamilyName}\" takes its place.");
        return Faces[(family, weight, italic)] = face;
    }

    public static FontHeights HeightsOf(TextStyle style)
    {
        var face = Face(style.Family, style.Weight, style.Italic);
        if (Heights.TryGetValue(face, out var known)) return known;
        using var font = new SKFont(face, 100);
        var measured = font.Metrics;
        float capitals = measured.CapHeight > 0 ? measured.CapHeight : 70;
        return Heights[face] = new FontHeights(-measured.Ascent / 100, measured.Descent / 100, capitals / 100);
    }

    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => Face(style.FontFamily, style.FontWeight, style.FontItalic);

    public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character)
    {
        // Most have regular and bold only; semi-bold looks more like the former.
        weight = weight > 600 ? 700 : 400;
        if (!Others.TryGetValue((character, weight), out var face)) Others[(character, weight)] = face = Match(familyName, weight, character);
        return face;
    }

    private static SKTypeface? Match(string family, int weight, int letter)
    {
        // Many fonts have emoji as mere outlines; the coloured ones are meant.
        if (letter > 0x2190 && HasEmoji(letter)) return Emoji.Value!.Typeface;
        foreach (var (first, last, name) in Scripts)
        {
            if (letter < first || letter > last) continue;
            var face = ScriptFaces.GetOrAdd((name, weight), static font => FontFiles.Find(font.Family, font.Weight)
                ?? SKFontManager.Default.MatchFamily(font.Family, new SKFontStyle(font.Weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright)));
            if (face is null || !IsCalled(face, name)) continue;
            using var font = new SKFont(face);
            if (font.ContainsGlyph(letter)) return face;
        }
        return SKFontManager.Default.MatchCharacter(family, weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright, null, letter);
    }

    // A weight of a family may call itself "Manrope SemiBold".
    private static bool IsCalled(SKTypeface face, string family) => face.FamilyName.StartsWith(family, StringComparison.OrdinalIgnoreCase);
}
