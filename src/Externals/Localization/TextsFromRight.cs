using System.Buffers;
using System.Text.RegularExpressions;
using Externals;

namespace Zuvo.Localization;

/// <summary>
/// Makes texts ready in languages read from right to left. They keep the order in which they are read; the text painter
/// turns and shapes them.
/// </summary>
internal static partial class TextsFromRight
{
    private const char Mark = '\u200F';
    private static readonly SearchValues<char> fromLeft = SearchValues.Create("{ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz");

    [GeneratedRegex("<.*?>")]
    private static partial Regex Markup { get; }

    public static bool Has(string language) => language is SupportedLanguages.Arabic or SupportedLanguages.Hebrew;

    /// <summary>Makes a text of such a language run its way.</summary>
    public static string Prepare(string text)
    {
        text = Strip(text);
        // The first word decides which way the whole text runs, and may be someone's Latin name.
        int start = RtlSupportUtils.IndexOfRtl(text);
        return start > 0 && text.AsSpan(0, start).ContainsAny(fromLeft) ? Mark + text : text;
    }

    /// <summary>Takes away markup, and the marks above and below Arabic letters.</summary>
    public static string Strip(string text) => RtlSupportUtils.FixIfRtl(Markup.Replace(text, ""));
}
