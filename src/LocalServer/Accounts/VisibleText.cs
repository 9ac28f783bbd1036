using System.Globalization;
using System.Text;

namespace LocalServer;

/// <summary>What a name can be made of: with letters that nobody sees, or that turn the line around, one could pass for somebody else.</summary>
public static class VisibleText
{
    private const int NonJoiner = 0x200C, Joiner = 0x200D;

    /// <summary>Fillers that count as letters, and a braille cell without a dot.</summary>
    private static readonly int[] Blanks = [0x034F, 0x115F, 0x1160, 0x17B4, 0x17B5, 0x2800, 0x3164, 0xFFA0];

    public static bool Is(string text)
    {
        Rune? before = null;
        foreach (var rune in text.EnumerateRunes())
        {
            if (rune == Rune.ReplacementChar || Blanks.Contains(rune.Value) || !IsSeen(rune, before)) return false;
            before = rune;
        }
        return true;
    }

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
        UnicodeCategory.Control or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned or UnicodeCategory.LineSeparator
            or UnicodeCategory.ParagraphSeparator => false,
        _ => true,
    };
}
