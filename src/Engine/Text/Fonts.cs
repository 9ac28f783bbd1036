using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>Finds the font for a style, and for letters that this font lacks.</summary>
internal sealed class Fonts : FontMapper, ICharacterMatcher
{
    private const string EmojiFamily = "Noto Color Emoji";
    private static readonly Dictionary<(string Family, int Weight, bool Italic), SKTypeface> Faces = [];
    private static readonly Dictionary<(int Letter, int Weight), SKTypeface?> Others = [];
    private static readonly SKTypeface? Emoji = SKFontManager.Default.MatchFamily(EmojiFamily);

    public static Fonts Instance { get; } = new();

    public static SKTypeface Face(string family, int weight, bool italic)
    {
        if (Faces.TryGetValue((family, weight, italic), out var known)) return known;
        var face = SKTypeface.FromFamilyName(family, weight, (int)SKFontStyleWidth.Normal, italic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright);
        if (face.FamilyName != family) EngineLog.Warning($"The font \"{family}\" is not installed; \"{face.FamilyName}\" takes its place.");
        return Faces[(family, weight, italic)] = face;
    }

    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => Face(style.FontFamily, style.FontWeight, style.FontItalic);

    public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character)
    {
        if (Others.TryGetValue((character, weight), out var known)) return known;
        // Many fonts have emoji as mere outlines; the coloured ones are meant.
        var face = Emoji is not null && character > 0x2000 && new SKFont(Emoji).ContainsGlyph(character)
            ? Emoji
            : SKFontManager.Default.MatchCharacter(familyName, weight, width, slant, bcp47, character);
        return Others[(character, weight)] = face;
    }
}
