using System.Text;

namespace Zuvo.Localization;

/// <summary>
/// Reads translation files: lines such as <c>"KEY" = "Text";</c> between comments in /* */. The build reads them with the
/// same code when it writes <c>LocText</c>, so this file keeps to what old compilers' libraries know.
/// </summary>
internal static class StringsFile
{
    private static readonly char[] stops = ['\n', '\r', '/', '*'];

    /// <summary>The entries in their order, each with the number of its line. Lines without '=' are no entries.</summary>
    /// <exception cref="FormatException">A key or a text without its quotes.</exception>
    public static IEnumerable<(string Key, string Text, int Line)> Read(string file)
    {
        foreach (var (content, number) in LinesOutsideComments(file))
        {
            string entry = content.Trim().TrimEnd(';');
            int equals = entry.IndexOf('=');
            if (equals < 0) continue;
            string key = Unquote(entry.Substring(0, equals), number);
            string text = Unquote(entry.Substring(equals + 1), number);
            yield return (key, text.Replace("\\n", "\n"), number);
        }
    }

    private static IEnumerable<(string Content, int Number)> LinesOutsideComments(string file)
    {
        var line = new StringBuilder();
        int number = 1;
        bool isComment = false;
        for (int at = 0; at < file.Length; at++)
        {
            int stop = file.IndexOfAny(stops, at);
            if (stop < 0) stop = file.Length;
            if (!isComment) line.Append(file, at, stop - at);
            if (stop == file.Length) break;

            at = stop;
            char letter = file[at];
            char next = at + 1 < file.Length ? file[at + 1] : '\0';
            if (letter == '\n') number++;
            if (letter == '*' && next == '/')
            {
                isComment = false;
                at++;
            }
            else if (letter == '/' && next == '*')
            {
                isComment = true;
            }
            else if (!isComment && letter is '/' or '*')
            {
                line.Append(letter);
            }
            else if (!isComment)
            {
                yield return (line.ToString(), letter == '\n' ? number - 1 : number);
                line.Clear();
            }
        }
        yield return (line.ToString(), number);
    }

    private static string Unquote(string quoted, int line)
    {
        quoted = quoted.Trim();
        if (quoted.Length < 2) throw new FormatException($"Line {line} needs a key and a text, each in quotes.");
        return quoted.Substring(1, quoted.Length - 2);
    }
}
