namespace Zuvo.Localization;

/// <summary>A line of a file, without its comments.</summary>
internal readonly record struct TextLine(string Content, int Number);

/// <summary>
/// Reads translation files: lines such as <c>"KEY" = "Text";</c> between comments in /* */. The build finds the lines with
/// the same code when it writes <c>LocText</c>, so this file keeps to what old compilers' libraries know.
/// </summary>
internal static class StringsFile
{
    private static readonly char[] stops = ['\n', '\r', '/', '*'];

    public static IEnumerable<TextLine> LinesOutsideComments(string file)
    {
        // What a comment left of the line. Most lines are of one piece.
        string before = "";
        int start = 0, number = 1;
        bool isComment = false;
        for (int at = file.IndexOfAny(stops); at >= 0; at = file.IndexOfAny(stops, at))
        {
            char letter = file[at++];
            char next = at < file.Length ? file[at] : '\0';
            if (letter == '\n') number++;
            if ((letter, next) is ('/', '*') or ('*', '/'))
            {
                if (!isComment) before += file.Substring(start, at - 1 - start);
                isComment = letter == '/';
                // The star that begins a comment may also end it.
                if (!isComment) start = ++at;
            }
            else if (!isComment && letter is '\n' or '\r')
            {
                yield return new TextLine(before + file.Substring(start, at - 1 - start), letter == '\n' ? number - 1 : number);
                before = "";
                start = at;
            }
        }
        yield return new TextLine(isComment ? before : before + file.Substring(start), number);
    }

    /// <summary>False for a line without '=', which is no entry.</summary>
    /// <exception cref="FormatException">A key or a text without its quotes.</exception>
    public static bool TryRead(TextLine line, out string key, out string text)
    {
        (key, text) = ("", "");
        string entry = line.Content;
        int equals = entry.IndexOf('=');
        if (equals < 0) return false;
        int end = entry.Length;
        while (char.IsWhiteSpace(entry[end - 1])) end--;
        while (entry[end - 1] == ';') end--;
        key = Unquote(line, 0, equals);
        text = Unquote(line, equals + 1, end).Replace("\\n", "\n");
        return true;
    }

    private static string Unquote(TextLine line, int start, int end)
    {
        while (start < end && char.IsWhiteSpace(line.Content[start])) start++;
        while (start < end && char.IsWhiteSpace(line.Content[end - 1])) end--;
        if (end - start < 2) throw new FormatException($"Line {line.Number} needs a key and a text, each in quotes.");
        return line.Content.Substring(start + 1, end - start - 2);
    }
}
