using System.Globalization;

namespace Zuvo.Localization;

/// <summary>The game's languages by their codes of two letters. Hebrew has its older one.</summary>
public static class SupportedLanguages
{
    public const string English = "en";
    public const string Polish = "pl";
    public const string Russian = "ru";
    public const string Turkish = "tr";
    public const string Japanese = "ja";
    public const string German = "de";
    public const string Spanish = "es";
    public const string French = "fr";
    public const string Italian = "it";
    public const string Korean = "ko";
    public const string Portuguese = "pt";
    public const string ChineseTraditional = "zh";
    public const string Greek = "el";
    public const string Hebrew = "iw";
    public const string Arabic = "ar";
    public const string Romanian = "ro";

    /// <summary>What players can choose from, in this order.</summary>
    public static IReadOnlyList<string> Languages { get; } =
        [English, Turkish, Russian, Polish, German, Spanish, French, Italian, Greek, Hebrew, Arabic, Romanian];

    /// <summary>Translated by ourselves.</summary>
    public static IReadOnlyList<string> ZuvoTranslatedLanguages { get; } = [English, Turkish, Russian, Polish];

    /// <summary>The code of the device's language; null when the game is not offered in it.</summary>
    public static string? ToLanguageString(CultureInfo systemLanguage)
    {
        string code = systemLanguage.TwoLetterISOLanguageName;
        if (code == "he") code = Hebrew;
        return Languages.Contains(code) ? code : null;
    }

    /// <summary>The language's name, as its speakers write it.</summary>
    public static string ToLanguageName(string code) => code switch
    {
        English => "English",
        Polish => "Polski",
        Russian => "Русский",
        Turkish => "Türkçe",
        Japanese => "日本語",
        German => "Deutsch",
        Spanish => "Español",
        French => "Français",
        Italian => "Italiano",
        Korean => "한국어",
        Portuguese => "Português",
        ChineseTraditional => "中文",
        Greek => "Ελληνικά",
        Hebrew => "עברית",
        Arabic => "العربية",
        Romanian => "Română",
        _ => "???",
    };
}
