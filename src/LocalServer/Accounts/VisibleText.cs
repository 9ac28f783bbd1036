using System.Globalization;
using System.Text;

namespace LocalServer;

/// <summary>
/// Tells whether a name can be read as it is written: without invisible letters, marks that turn the line around, or heaps of accents that reach into the
/// lines above.
/// </summary>
public static class VisibleText
{
    private const int NonJoiner = 0x200C, Joiner = 0x200D, Keycap = 0x20E3, MostMarks = 3;

    /// <summary>Fillers that count as letters, a braille cell without a dot, and a note without a head.</summary>
    private static readonly int[] Blanks = [0x034F, 0x115F, 0x1160, 0x17B4, 0x17B5, 0x2800, 0x3164, 0xFFA0, 0x1D159];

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

    private static bool IsMark(Rune rune) =>
        Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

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
