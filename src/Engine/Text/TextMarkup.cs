using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>A part of a text that has a style of its own; places count as in the string.</summary>
public readonly record struct TextSpan(int Start, int Length, TextStyle Style, string? Link = null)
{
    public int End => Start + Length;
}

/// <summary>
/// Reads texts such as <c>Won &lt;color=#FFCC2F&gt;500&lt;/color&gt; coins</c>. It knows color, size, b, i and link; all else
/// that stands between such brackets stays as it is written.
/// </summary>
public static class TextMarkup
{
    private const int BoldWeight = 800;

    /// <summary>Makes a foreign text harmless inside one with markup: a player's name is shown as it is written.</summary>
    public static string Escape(string text) => text.Replace("<", "<<");

    /// <summary>Takes the markup out of a text and says which parts it concerned.</summary>
    public static string Parse(string source, TextStyle style, List<TextSpan> spans)
    {
        var text = new StringBuilder(source.Length);
        var open = new List<(string Tag, TextStyle Style, string? Link)>();
        int spanStart = 0;
        string? link = null;

        for (int at = 0; at < source.Length; at++)
        {
            if (source[at] != '<')
            {
                text.Append(source[at]);
                continue;
            }
            if (at + 1 < source.Length && source[at + 1] == '<')
            {
                text.Append('<');
                at++;
                continue;
            }
            int end = source.IndexOf('>', at);
            if (end < 0 || !Apply(source.AsSpan(at + 1, end - at - 1)))
            {
                text.Append('<');
                continue;
            }
            at = end;
        }
        CloseSpan();
        return text.ToString();

        bool Apply(ReadOnlySpan<char> tag)
        {
            if (tag.StartsWith("/"))
            {
                int opened = open.Count - 1;
                while (opened >= 0 && !tag[1..].Equals(open[opened].Tag, StringComparison.OrdinalIgnoreCase)) opened--;
                if (opened < 0) return false;
                CloseSpan();
                (_, style, link) = open[opened];
                open.RemoveRange(opened, open.Count - opened);
                return true;
            }
            int equals = tag.IndexOf('=');
            string name = (equals < 0 ? tag : tag[..equals]).ToString().ToLowerInvariant();
            string value = equals < 0 ? "" : tag[(equals + 1)..].Trim('"').ToString();
            if (!TryStyle(name, value, out var next)) return false;
            CloseSpan();
            open.Add((name, style, link));
            style = next;
            if (name == "link") link = value;
            return true;
        }

        bool TryStyle(string name, string value, out TextStyle next)
        {
            next = style;
            switch (name)
            {
                case "b":
                    next = style with { Weight = BoldWeight };
                    return true;
                case "i":
                    next = style with { Italic = true };
                    return true;
                case "link" when value.Length > 0:
                    return true;
                case "color" when HtmlColor.TryParse(value, out var color):
                    next = style with { Color = color };
                    return true;
                case "size" when float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float size) && size is > 0 and < 1000:
                    next = style with { Size = size };
                    return true;
                default:
                    return false;
            }
        }

        void CloseSpan()
        {
            if (text.Length > spanStart) spans.Add(new TextSpan(spanStart, text.Length - spanStart, style, link));
            spanStart = text.Length;
        }
    }
}
