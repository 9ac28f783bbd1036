using Engine;

namespace Zuvo.Localization;

/// <summary>What the translator asks the game: which language is wanted, and what it looks like.</summary>
public interface ConfigurationPlug
{
    string GetCurrentLocale();

    void SetCurrentLocale(string locale);

    /// <summary>Forgets the player's choice.</summary>
    void ResetCurrentLocale();

    /// <summary>The language that lends its texts where another lacks some.</summary>
    string GetFallbackLocale();

    /// <summary>The language that takes the place of one that can't be read.</summary>
    string GetDefaultLocale();

    /// <summary>The texts of the language's files; null stands for a file that doesn't exist.</summary>
    IReadOnlyList<string?> GetStringFileContentsForLocale(string locale);

    /// <summary>The font family to use in place of another; null to keep it.</summary>
    string? GetFontOverride(string originalFont, string locale);

    /// <summary>The style to use in place of another.</summary>
    TextStyle GetFontOverride(string locale, TextStyle originalFont);
}
