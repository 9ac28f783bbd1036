/*
 * Answers the translator's questions from the saved player preferences, the device's culture and
 * the game's resources. The choice of language lives only in the preferences, so all instances
 * share it, while each loads its own font table. Translator asks for the current locale first, and
 * resets it when that language turns out to have no texts.
 */
using System.Globalization;
using Engine;
using Externals;

namespace Zuvo.Localization;

/// <summary>The player's language: the one chosen, else the device's, else English.</summary>
public sealed class LocalizationConfiguration : ConfigurationPlug
{
    public const string Key_SelectedLocale = "locale";

    /// <summary>
    /// Null when there is no such resource; GetFontOverride then gives null as well, and
    /// LocalizedText keeps the label's original font.
    /// </summary>
    private readonly LanguageSpecificFonts? fonts = Resources.TryLoad<LanguageSpecificFonts>("LanguageSpecificFonts", out var found) ? found : null;

    /// <summary>What the player chose; null when it was nothing that is still valid.</summary>
    public static string? SelectedLocale
    {
        // The saved code comes back unchecked; Translator's constructor finds out whether it has
        // texts.
        get => ZuvoPlayerPrefs.HasKey(Key_SelectedLocale) ? ZuvoPlayerPrefs.GetString(Key_SelectedLocale, SupportedLanguages.English) : null;
        set
        {
            if (value is null) ZuvoPlayerPrefs.DeleteKey(Key_SelectedLocale);
            else ZuvoPlayerPrefs.SetString(Key_SelectedLocale, value);
        }
    }

    public string GetCurrentLocale()
    {
        // A saved "pl" wins over any device language. With nothing saved, a device in Japanese
        // gives null, as "ja" isn't among the languages offered, and English is returned.
        if ((SelectedLocale ?? SupportedLanguages.ToLanguageString(CultureInfo.CurrentUICulture)) is { } known) return known;
        EngineLog.Info($"Unknown device language. Defaulting to {SupportedLanguages.English}");
        return SupportedLanguages.English;
    }

    public void SetCurrentLocale(string locale)
    {
        // This reads and parses the language's files again. A language without texts deletes the
        // saved choice instead of keeping the earlier one, so the next GetCurrentLocale goes by
        // the device.
        bool hasTexts = Translator.HasLanguage(locale);
        EngineLog.Info(hasTexts
            ? $"Setting current locale to: {locale}"
            : $"Resetting current locale, because no translations found for: {locale}");
        SelectedLocale = hasTexts ? locale : null;
    }

    public void ResetCurrentLocale() => SelectedLocale = null;

    public string GetFallbackLocale() => SupportedLanguages.English;

    public string GetDefaultLocale() => SupportedLanguages.English;

    /// <summary>The main texts, then those of notifications, which replace the main ones of the same keys.</summary>
    public IReadOnlyList<string?> GetStringFileContentsForLocale(string locale) =>
        [ReadStrings("translations/" + locale), ReadStrings("translations/notifications/" + locale)];

    public string? GetFontOverride(string originalFont, string locale) => fonts?.ReplacementOf(originalFont, locale);

    public TextStyle GetFontOverride(string locale, TextStyle originalFont) => originalFont;

    private static string? ReadStrings(string path) => Resources.TryLoad<string>(path, out var text) ? text : null;
}
