using System.Text.RegularExpressions;
using SkiaSharp;

namespace Externals;

/// <summary>
/// Colours ids, dates, numbers and the like in the log lines of debug builds, so that the eye finds equal ones. What was
/// recognised is first replaced by tags made of letters, which the later patterns can't take for something of their own.
/// </summary>
public static partial class TextColorUtils
{
    public const string ColorTag = "<color=#";

    private const string TagStart = "logtag_";
    private const string TagEnd = "_logtagend";
    private const string Letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    private const int MaxColoredTags = 21;
    private const int GuidColoredChars = 4;

    private static readonly (string Prefix, Regex Pattern)[] Patterns =
    [
        ("guid", GuidPattern()),
        ("json", JsonPattern()),
        ("date", DatePattern()),
        ("tspan", TimeSpanPattern()),
        ("fpath", FilePathPattern()),
        ("url", UrlPattern()),
        ("num", NumberPattern()),
    ];

    // Lines come from any thread.
    [ThreadStatic] private static int counter;
    [ThreadStatic] private static Dictionary<string, string>? mapping;

    public static string ColorLog(string message)
    {
        ResetForTest();
        foreach (var (prefix, pattern) in Patterns)
        {
            message = pattern.Replace(message, match =>
            {
                var code = prefix + ReplaceIntToString(counter++);
                mapping![code] = match.Value;
                return TagStart + code + TagEnd;
            });
        }
        return ReplaceTagsWithHtmlColors(message);
    }

    /// <summary>Colours the beginning of a text, by default in a colour that equal texts share.</summary>
    public static string FormatWithColorFirstChars(string text, int count, SKColor? color = null) =>
        text.Length < count ? text : Color(text[..count], color ?? GetColorFromHash(text)) + text[count..];

    public static SKColor GetColorFromHash(string text) => GetRandomColor(text.GetHashCode());

    public static SKColor GetRandomColor(int hash) => SKColor.FromHsv(new Random(hash).NextSingle() * 360, 67, 82);

    public static void ResetForTest()
    {
        counter = 0;
        (mapping ??= []).Clear();
    }

    /// <summary>The number in letters: 0 is "a", 51 is "Z", 52 is "ba".</summary>
    public static string ReplaceIntToString(int number)
    {
        var text = "";
        do
        {
            text = Letters[number % Letters.Length] + text;
            number /= Letters.Length;
        }
        while (number > 0);
        return text;
    }

    public static int ReplaceStringToInt(string code)
    {
        var number = 0;
        foreach (var letter in code)
        {
            var digit = Letters.IndexOf(letter);
            if (digit < 0) throw new ArgumentException("Input string should only contain letters.", nameof(code));
            number = (number * Letters.Length) + digit;
        }
        return number;
    }

    internal static string Color(string text, SKColor color) =>
        $"{ColorTag}{color.Red:X2}{color.Green:X2}{color.Blue:X2}>{text}</color>";

    private static string ReplaceTagsWithHtmlColors(string message)
    {
        var colored = 0;
        for (var start = 0; (start = message.IndexOf(TagStart, start, StringComparison.Ordinal)) >= 0; start++)
        {
            var codeStart = start + TagStart.Length;
            var end = message.IndexOf(TagEnd, codeStart, StringComparison.Ordinal);
            if (end < 0) break;
            var code = message[codeStart..end];
            if (!mapping!.TryGetValue(code, out var text)) continue;
            if (colored++ < MaxColoredTags)
                text = FormatWithColorFirstChars(text, code.StartsWith("guid") ? GuidColoredChars : text.Length);
            // A restored text may hold tags itself; the search goes on within it.
            message = message[..start] + text + message[(end + TagEnd.Length)..];
        }
        return message;
    }

    [GeneratedRegex(@"\b[0-9A-Fa-f]{8}-?[0-9A-Fa-f]{4}-?[0-9A-Fa-f]{4}-?[0-9A-Fa-f]{4}-?[0-9A-Fa-f]{12}\b")]
    private static partial Regex GuidPattern();

    // Atomic, or a brace that is never closed would take exponential time.
    [GeneratedRegex(@"\{(?>[^{}]+|(?<open>\{)|(?<close-open>\}))*(?(open)(?!))\}")]
    private static partial Regex JsonPattern();

    [GeneratedRegex(@"\b\d{1,2}\/\d{1,2}\/\d{2,4}(?:\s+\d{1,2}:\d{2}(?::\d{2})?(?:\.\d+)?(?:\s*(?:AM|PM))?)?\b")]
    private static partial Regex DatePattern();

    [GeneratedRegex(@"\b(?:\d+:)?\d{1,2}:\d{2}:\d{2}\.\d{7}\b")]
    private static partial Regex TimeSpanPattern();

    [GeneratedRegex(@"\b[a-z]:\\(?:[^\\/:*?""<>|\r\n]+\\)*[^\\/:*?""<>|\r\n]+\b", RegexOptions.IgnoreCase)]
    private static partial Regex FilePathPattern();

    [GeneratedRegex(@"\w+://[\w@][\w.:@]+/?[\w.?=%&\-/$,@]*")]
    private static partial Regex UrlPattern();

    [GeneratedRegex(@"[({<]?(\d+(?:\.\d+)*)[)}>]?")]
    private static partial Regex NumberPattern();
}
