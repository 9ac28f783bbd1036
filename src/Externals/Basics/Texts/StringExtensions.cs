/*
 * Wraps, cuts, escapes and hashes strings, without any state between calls. ToSafeString and
 * FromSafeString belong together: both rely on SafeTag and on the JSON form of CharMapping, so a
 * change to either must keep the two in step. The remaining methods stand alone.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Externals;

public static partial class StringExtensions
{
    private const string SafeTag = "S@A%F*E!";

    /// <summary>Wraps a text anew at white space. A word longer than a line stands on a line of its own.</summary>
    public static string SplitToLinesWithMaxLineLength(this string text, int maxLineLength)
    {
        var line = LineBreaks().Replace(text, "");
        // The greedy group takes as many characters as fit before white space or the end, and that
        // white space becomes the line break. With a limit of 5, "ab cd ef" gives "ab cd" and
        // "ef", each followed by a break; the last break is cut off below.
        var lines = Regex.Replace(line, $@"(.{{1,{maxLineLength}}})(?:\s|$)", "$1\n");
        return lines.EndsWith('\n') ? lines[..^1] : lines;
    }

    /// <summary>
    /// Cuts a text into pieces of equal length: "abcdef" by 2 gives "ab", "cd" and "ef". An empty
    /// text gives an empty list, since its length of 0 passes the division check.
    /// </summary>
    public static List<string> SplitIntoSubstrings(this string input, int substringLength)
    {
        ArgumentNullException.ThrowIfNull(input);
        if (substringLength < 1) throw new ArgumentOutOfRangeException(nameof(substringLength), "Substring length must be positive.");
        if (input.Length % substringLength != 0)
        {
            throw new ArgumentException(
                $"input should have length divisible by substringLength. ({input.Length} % {substringLength} != 0)",
                nameof(substringLength));
        }
        return [.. input.Chunk(substringLength).Select(piece => new string(piece))];
    }

    /// <summary>
    /// Replaces control characters by tags and lists them in front, as JSON; <see cref="FromSafeString"/> brings them
    /// back.
    /// </summary>
    [return: NotNullIfNotNull(nameof(unsafeString))]
    public static string? ToSafeString(this string? unsafeString)
    {
        if (unsafeString == null) return null;
        var text = new StringBuilder();
        var mapping = new CharMapping([]);
        foreach (var character in unsafeString)
        {
            if (char.IsControl(character))
            {
                mapping.Chars.Add(character);
                text.Append(SafeTag);
            }
            else
            {
                text.Append(character);
            }
        }
        // The tag also separates the list from the text. An "a", a tab and a "b" become
        // {"Chars":[9]}, tag, "a", tag, "b".
        return JsonSerializer.Serialize(mapping) + SafeTag + text;
    }

    [return: NotNullIfNotNull(nameof(safeString))]
    public static string? FromSafeString(this string? safeString)
    {
        if (safeString == null) return null;
        var parts = safeString.Split(SafeTag);
        if (parts.Length < 2) throw new ArgumentException("A safe string must contain at least 2 parts split by SafeTag.");
        var chars = JsonSerializer.Deserialize<CharMapping>(parts[0])?.Chars ?? [];
        // One part is the JSON and one the text before the first control character, so n
        // characters make n + 2 parts: the tab example has 3 parts for 1 character.
        if (parts.Length != chars.Count + 2)
        {
            throw new ArgumentException(
                $"The safe string contains {parts.Length - 2} unsafe chars and {chars.Count} definitions of them. "
                + "Those numbers should always be the same.");
        }
        var text = new StringBuilder(parts[1]);
        for (var i = 0; i < chars.Count; i++) text.Append((char)chars[i]).Append(parts[i + 2]);
        return text.ToString();
    }

    /// <summary>The same in every run and on every device, unlike the framework's.</summary>
    public static int StableHash(this string text)
    {
        // The multiplications are meant to overflow and wrap, even in a build that checks
        // arithmetic.
        unchecked
        {
            int one = 5381, other = 5381;
            // Characters at even places go into one hash and those at odd places into the other. A
            // null character ends the text, so whatever follows it doesn't count.
            for (int i = 0; i < text.Length && text[i] != '\0'; i += 2)
            {
                one = (one * 33) ^ text[i];
                if (i + 1 == text.Length || text[i + 1] == '\0') break;
                other = (other * 33) ^ text[i + 1];
            }
            return one + (other * 1566083941);
        }
    }

    [GeneratedRegex("[\r\n\t]")]
    private static partial Regex LineBreaks();

    /// <summary>The codes of the control characters in their order. Written as JSON with this name.</summary>
    private sealed record CharMapping(List<int> Chars);
}
