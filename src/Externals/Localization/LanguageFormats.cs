using System.Globalization;

namespace Zuvo.Localization;

/// <summary>Numbers and dates follow the game's language. All else that a culture decides, such as what a capital i is, stays the same.</summary>
public static class LanguageFormats
{
    private const string WideGap = "\u00A0", NarrowGap = "\u202F";

    /// <summary>The system's name for one of the game's languages.</summary>
    public static string SystemCodeOf(string language) => language == SupportedLanguages.Hebrew ? "he" : language;

    /// <summary>An American reads the month first. Where the system isn't English, the date is British, as the spelling is.</summary>
    private static string EnglishDate() =>
        CultureInfo.CurrentUICulture is { TwoLetterISOLanguageName: SupportedLanguages.English, IsNeutralCulture: false } system
            ? system.DateTimeFormat.ShortDatePattern
            : "dd/MM/yyyy";

    public static CultureInfo For(CultureInfo language)
    {
        var formats = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        // Written from the right, numbers and dates would bring marks of direction along; the texts have their own.
        if (language.TextInfo.IsRightToLeft) formats.DateTimeFormat.ShortDatePattern = "dd/MM/yyyy";
        else if (language.TwoLetterISOLanguageName == SupportedLanguages.English) formats.DateTimeFormat.ShortDatePattern = EnglishDate();
        else Adopt();
        return CultureInfo.ReadOnly(formats);

        void Adopt()
        {
            var (own, theirs) = (formats.NumberFormat, language.NumberFormat);
            own.NumberGroupSeparator = own.PercentGroupSeparator = theirs.NumberGroupSeparator.Replace(NarrowGap, WideGap);
            own.NumberDecimalSeparator = own.PercentDecimalSeparator = theirs.NumberDecimalSeparator;
            formats.DateTimeFormat.ShortDatePattern = language.DateTimeFormat.ShortDatePattern;
        }
    }
}
