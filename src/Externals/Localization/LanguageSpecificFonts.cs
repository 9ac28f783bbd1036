namespace Zuvo.Localization;

/// <summary>A font family and the one that takes its place; without an original it replaces all that have no pair of their own.</summary>
public sealed record FontReplacementPair(string? OriginalFont, string ReplacementFont);

/// <summary>
/// Fonts for languages that the game's own don't suit. Single letters that a font lacks need none: the text painter finds them.
/// </summary>
public sealed class LanguageSpecificFonts
{
    public IReadOnlyList<FontReplacementPair> Russian { get; init; } = [];
    public IReadOnlyList<FontReplacementPair> ChineseTraditional { get; init; } = [];
    public IReadOnlyList<FontReplacementPair> Korean { get; init; } = [];
    public IReadOnlyList<FontReplacementPair> Japanese { get; init; } = [];
    public IReadOnlyList<FontReplacementPair> French { get; init; } = [];
    public IReadOnlyList<FontReplacementPair> Turkish { get; init; } = [];
    public IReadOnlyList<FontReplacementPair> Portugese { get; init; } = [];
    public IReadOnlyList<FontReplacementPair> Greek { get; init; } = [];
    public IReadOnlyList<FontReplacementPair> Arabic { get; init; } = [];
    public IReadOnlyList<FontReplacementPair> Hebrew { get; init; } = [];

    public string? ReplacementOf(string originalFont, string locale)
    {
        var pairs = PairsOf(locale);
        return (pairs.FirstOrDefault(pair => pair.OriginalFont == originalFont)
            ?? pairs.FirstOrDefault(static pair => string.IsNullOrEmpty(pair.OriginalFont)))?.ReplacementFont;
    }

    private IReadOnlyList<FontReplacementPair> PairsOf(string locale) => locale switch
    {
        SupportedLanguages.Russian => Russian,
        SupportedLanguages.ChineseTraditional => ChineseTraditional,
        SupportedLanguages.Korean => Korean,
        SupportedLanguages.Japanese => Japanese,
        SupportedLanguages.French => French,
        SupportedLanguages.Turkish => Turkish,
        SupportedLanguages.Portuguese => Portugese,
        SupportedLanguages.Greek => Greek,
        SupportedLanguages.Arabic => Arabic,
        SupportedLanguages.Hebrew => Hebrew,
        _ => [],
    };
}
