using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Shows the colour markup of log lines in a terminal, and takes it out where nobody would see colours.</summary>
internal static class ConsoleColors
{
    private const string Start = "<color=#", End = "</color>", Reset = "\e[39m";
    private static readonly bool AreUnwanted = !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("NO_COLOR"));

    public static string Render(string text, bool isRedirected)
    {
        if (!text.Contains(Start, StringComparison.Ordinal)) return text;
        bool isPlain = isRedirected || AreUnwanted;
        var result = new StringBuilder(text.Length);
        var outer = new Stack<string>();
        for (int at = 0; at < text.Length;)
        {
            var rest = text.AsSpan(at);
            if (rest.StartsWith(Start) && rest.Length > Start.Length + 6 && rest[Start.Length + 6] == '>'
                && uint.TryParse(rest.Slice(Start.Length, 6), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint rgb))
            {
                // Black stands for "nothing special", and would vanish on a dark terminal.
                outer.Push(rgb == 0 ? Reset : $"\e[38;2;{rgb >> 16};{(rgb >> 8) & 255};{rgb & 255}m");
                at += Start.Length + 7;
            }
            else if (outer.Count > 0 && rest.StartsWith(End))
            {
                outer.Pop();
                at += End.Length;
            }
            else
            {
                result.Append(text[at++]);
                continue;
            }
            if (!isPlain) result.Append(outer.TryPeek(out var color) ? color : Reset);
        }
        return result.ToString();
    }
}
