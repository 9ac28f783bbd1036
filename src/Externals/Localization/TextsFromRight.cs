using System.Buffers;
using System.Text;
using Externals;

namespace Zuvo.Localization;

/// <summary>
/// Makes texts ready in languages read from right to left. They keep the order in which they are read; the text painter
/// turns and shapes them.
/// </summary>
internal static class TextsFromRight
{
    private const char Mark = '\u200F';
    private static readonly SearchValues<char> fromLeft = SearchValues.Create("{ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz");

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
    public static string Strip(string text) => RtlSupportUtils.FixIfRtl(WithoutMarkup(text));

    /// <summary>From each &lt; to the next &gt; of its line. A pattern would look to the end for each of them, and another server may send thousands.</summary>
    private static string WithoutMarkup(string text)
    {
        int start = text.IndexOf('<');
        if (start < 0) return text;
        var kept = new StringBuilder(text, 0, start, text.Length);
        while (start < text.Length)
        {
            int length = text.AsSpan(start).IndexOfAny('>', '\n');
            int end = length < 0 ? text.Length : start + length + 1;
            if (length < 0 || text[end - 1] == '\n') kept.Append(text, start, end - start);
            start = text.IndexOf('<', end) is >= 0 and var next ? next : text.Length;
            kept.Append(text, end, start - end);
        }
        return kept.ToString();
    }
}
