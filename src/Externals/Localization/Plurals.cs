using System.Globalization;

namespace Zuvo.Localization;

/// <summary>
/// The form of a noun that goes with a number. A text writes all of them behind the number's placeholder, "{0} {0|pip|pips}", in its
/// language's order: for one thing first, for many last.
/// </summary>
public static class Plurals
{
    /// <summary>Of an amount that is shortened, such as 1.3M.</summary>
    private const long Many = 100;

    /// <summary>How many forms a text of this language writes.</summary>
    public static int CountOf(string language) => language switch
    {
        SupportedLanguages.Turkish => 1,
        SupportedLanguages.Russian or SupportedLanguages.Polish or SupportedLanguages.Romanian => 3,
        _ => 2,
    };

    /// <summary>Which of them goes with a number that is written in digits.</summary>
    public static int IndexOf(string language, long number)
    {
        long hundredth = number % 100;
        bool endsLikeFew = number % 10 is >= 2 and <= 4 && hundredth is < 12 or > 14;
        return language switch
        {
            SupportedLanguages.Turkish => 0,
            SupportedLanguages.French => number < 2 ? 0 : 1,
            SupportedLanguages.Arabic => hundredth is >= 3 and <= 10 ? 1 : 0,
            SupportedLanguages.Russian => number % 10 == 1 && hundredth != 11 ? 0 : endsLikeFew ? 1 : 2,
            SupportedLanguages.Polish => number == 1 ? 0 : endsLikeFew ? 1 : 2,
            SupportedLanguages.Romanian => number == 1 ? 0 : number == 0 || hundredth is >= 1 and < 20 ? 1 : 2,
            _ => number == 1 ? 0 : 1,
        };
    }

    /// <remarks>Without a pattern, which takes half a frame to be made ready for the first text.</remarks>
    internal static string Choose(string text, object?[] args, string language)
    {
        for (int bar = text.IndexOf('|'); bar >= 0; bar = text.IndexOf('|', bar + 1))
        {
            int start = text.LastIndexOf('{', bar), end = text.IndexOf('}', bar);
            if (start < 0 || end < 0 || !int.TryParse(text.AsSpan(start + 1, bar - start - 1), CultureInfo.InvariantCulture, out int place)) continue;
            string[] forms = text[(bar + 1)..end].Split('|');
            string form = forms[Math.Min(IndexOf(language, NumberIn(args.ElementAtOrDefault(place))), forms.Length - 1)];
            text = $"{text.AsSpan(0, start)}{form}{text.AsSpan(end + 1)}";
            bar = start + form.Length - 1;
        }
        return text;
    }

    private static long NumberIn(object? value) =>
        long.TryParse($"{value}", NumberStyles.Integer | NumberStyles.AllowThousands, CultureInfo.CurrentCulture, out long number) ? Math.Abs(number) : Many;
}
