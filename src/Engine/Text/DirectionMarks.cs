using System.Buffers;

namespace Engine;

/// <summary>
/// Invisible marks that steer the direction of a text come along with what players paste. Those that write everything
/// backwards, or reach over the end of a line, are silenced: neither readers nor the text layout can make sense of them.
/// </summary>
internal static class DirectionMarks
{
    private const char Silence = '\u200B';
    private static readonly SearchValues<char> Marks =
        SearchValues.Create("\u001C\u001D\u001E\u0085\u202A\u202B\u202C\u202D\u202E\u2066\u2067\u2068\u2069");

    /// <summary>The text with harmless marks only, and as long as before.</summary>
    public static string Settle(string text)
    {
        if (!text.AsSpan().ContainsAny(Marks)) return text;
        var settled = text.ToCharArray();
        var open = new Stack<int>();
        for (int i = 0; i < settled.Length; i++)
        {
            switch (settled[i])
            {
                case '\u2066' or '\u2067' or '\u2068':
                    open.Push(i);
                    break;
                case '\u2069' when open.TryPop(out _):
                    break;
                case '\n' or '\r' or '\u2029':
                    SilenceOpen();
                    break;
                case var mark when Marks.Contains(mark):
                    settled[i] = Silence;
                    break;
            }
        }
        SilenceOpen();
        return new string(settled);

        void SilenceOpen()
        {
            while (open.TryPop(out int start)) settled[start] = Silence;
        }
    }
}
