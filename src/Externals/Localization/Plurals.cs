using System.Globalization;
using System.Text.RegularExpressions;

namespace Zuvo.Localization;

/// <summary>
/// The form of a noun that goes with a number. A text writes all of them behind the number's placeholder, "{0} {0|pip|pips}", in its
/// language's order: for one thing first, for many last.
/// </summary>
public static partial class Plurals
{
    /// <summary>Of an amount that is shortened, such as 1.3M.</summary>
    private const long Many = 100;

    [GeneratedRegex(@"\{(\d+)\|([^{}]*)\}")]
    public static partial Regex Forms { get; }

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

    internal static string Choose(string text, object?[] args, string language) => !text.Contains('|') ? text : Forms.Replace(text, found =>
    {
        string[] forms = found.Groups[2].Value.Split('|');
        int place = int.Parse(found.Groups[1].Value, CultureInfo.InvariantCulture);
        return forms[Math.Min(IndexOf(language, NumberIn(args.ElementAtOrDefault(place))), forms.Length - 1)];
    });

    private static long NumberIn(object? value) =>
        long.TryParse($"{value}", NumberStyles.Integer | NumberStyles.AllowThousands, CultureInfo.CurrentCulture, out long number) ? Math.Abs(number) : Many;
}
