using System.Globalization;
using System.Text;

namespace WireRecords;

/// <summary>
/// What players may make others read. A name with letters that nobody sees, or that turn the line around, could pass for somebody
/// else's; everything else is cut to what a person would write. The schema marks it by "name" or "words", and so it is cut wherever
/// it is read: on its way into the server, and on its way into a game.
/// </summary>
public static class VisibleText
{
    /// <summary>In characters; nothing that is sent comes near it.</summary>
    public const int LongestName = 100, LongestWords = 2000;

    /// <summary>An emoji of four people, each with a colour of his own, has one less.</summary>
    private const int LongestLetter = 20;

    /// <summary>Nobody sees it, and a line may end there.</summary>
    private const char Gap = '\u200B';

    private const int NonJoiner = 0x200C, Joiner = 0x200D, Keycap = 0x20E3, BlackFlag = 0x1F3F4;
    private const int MostMarks = 3, MostFlagTags = 6, MostSpaces = 8, MostBreaks = 2, MostLines = 40;

    /// <summary>So much is looked at for each character that may be kept: the rest could all be invisible.</summary>
    private const int Patience = 10;

    /// <summary>Fillers that count as letters, a braille cell without a dot, and a note without a head.</summary>
    private static readonly int[] Blanks = [0x034F, 0x115F, 0x1160, 0x17B4, 0x17B5, 0x2800, 0x3164, 0xFFA0, 0x1D159];

    /// <summary>For a name that its owner chooses: he is told that it can't be had, and nothing is cut. Marks alone may draw nothing.</summary>
    public static bool Is(string text)
    {
        Rune? before = null;
        int marks = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            marks = IsMark(rune) ? marks + 1 : 0;
            if (rune == Rune.ReplacementChar || Blanks.Contains(rune.Value) || marks > MostMarks || !IsSeen(rune, before)) return false;
            before = rune;
        }
        return text.EnumerateRunes().Any(static rune => !IsMark(rune));
    }

    /// <summary>One line.</summary>
    public static string CutName(string text) => Cut(text, LongestName, mostLines: 1, mostSpaces: 1);

    /// <summary>Empty lines, wide gaps, invisible letters and towers of marks go; a person's own lines stay.</summary>
    public static string CutWords(string text) => Part(Cut(text, LongestWords, MostLines, MostSpaces));

    /// <summary>Hundreds of signs can count as one letter, which no line could break, and no preview cut.</summary>
    private static string Part(string text)
    {
        if (text.Length <= LongestLetter || Ascii.IsValid(text)) return text;
        var parted = new StringBuilder(text.Length);
        for (int at = 0; at < text.Length;)
        {
            int length = StringInfo.GetNextTextElementLength(text.AsSpan(at));
            bool isTooLong = length > LongestLetter;
            if (isTooLong) length = char.IsHighSurrogate(text[at + LongestLetter - 1]) ? LongestLetter - 1 : LongestLetter;
            parted.Append(text, at, length);
            if (isTooLong) parted.Append(Gap);
            at += length;
        }
        return parted.ToString();
    }

    private static string Cut(string text, int longest, int mostLines, int mostSpaces)
    {
        if (text.Length <= longest && IsPlain(text)) return text;
        var kept = new StringBuilder(Math.Min(text.Length, longest));
        Rune? before = null;
        int marks = 0, tags = 0, spaces = 0, breaks = 0, lines = 1, left = longest * Patience;
        foreach (var rune in text.EnumerateRunes())
        {
            if (--left < 0 || kept.Length + spaces + breaks + rune.Utf16SequenceLength > longest) break;
            if (rune.Value == '\n' && lines + breaks < mostLines)
            {
                (breaks, spaces) = (Math.Min(breaks + 1, MostBreaks), 0);
                continue;
            }
            if (Rune.IsWhiteSpace(rune) || Blanks.Contains(rune.Value))
            {
                if (rune.Value != '\r') spaces = Math.Min(spaces + 1, mostSpaces);
                continue;
            }
            tags = IsFlagTag(rune) && (tags > 0 || before?.Value == BlackFlag) ? tags + 1 : 0;
            marks = IsMark(rune) ? marks + 1 : 0;
            if (tags > MostFlagTags || marks > MostMarks || (tags == 0 && !IsSeen(rune, before))) continue;
            if (kept.Length > 0)
            {
                kept.Append('\n', breaks).Append(' ', spaces);
                lines += breaks;
            }
            (breaks, spaces) = (0, 0);
            kept.Append(rune);
            before = rune;
        }
        return kept.ToString();
    }

    /// <summary>As most texts are: they are kept as they came, and cost next to nothing.</summary>
    private static bool IsPlain(string text) =>
        !text.AsSpan().ContainsAnyExceptInRange(' ', '~') && !text.Contains("  ", StringComparison.Ordinal) && text is not ([' ', ..] or [.., ' ']);

    private static bool IsMark(Rune rune) =>
        Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    private static bool IsFlagTag(Rune rune) => rune.Value is > 0xE0020 and <= 0xE007F;

    private static bool IsSeen(Rune rune, Rune? before) => Rune.GetUnicodeCategory(rune) switch
    {
        // Some scripts need the one between two letters, and emojis the other between two pictures.
        UnicodeCategory.Format => rune.Value switch
        {
            NonJoiner => before is { Value: >= 0x0600 and < 0x1000 },
            Joiner => before is { } former && (former.Value is 0xFE0F or (>= 0x0600 and < 0x1000) || Rune.GetUnicodeCategory(former)
                is UnicodeCategory.OtherSymbol or UnicodeCategory.ModifierSymbol),
            _ => false,
        },
        UnicodeCategory.EnclosingMark => rune.Value == Keycap,
        UnicodeCategory.Control or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned or UnicodeCategory.LineSeparator
            or UnicodeCategory.ParagraphSeparator => false,
        _ => true,
    };
}
