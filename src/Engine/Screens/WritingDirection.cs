using System.Text;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Which way a text runs: as its first letter does that isn't isolated from the others.</summary>
public static partial class WritingDirection
{
    /// <summary>Such as +5, ×2, #1, $1.99, +10% and 15%. A hyphen after a letter or a digit is no sign.</summary>
    [GeneratedRegex(@"(?<![\p{L}\p{N}])[-+×#\p{Sc}][0-9]+([.,][0-9]+)*[%KM]?|[0-9]+([.,][0-9]+)*%")]
    internal static partial Regex SignedNumbers { get; }

    /// <param name="withoutLetters">What holds for a text that has none, such as a number.</param>
    public static bool IsFromRight(ReadOnlySpan<char> text, bool withoutLetters = false)
    {
        int isolates = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            if (rune.Value is >= 0x2066 and <= 0x2068) isolates++;
            else if (rune.Value == 0x2069) isolates = Math.Max(0, isolates - 1);
            if (isolates > 0) continue;
            if (IsRightToLeftLetter(rune.Value)) return true;
            if (Rune.IsLetter(rune)) return false;
        }
        return withoutLetters;
    }

    public static bool HasLettersFromRight(ReadOnlySpan<char> text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            if (IsRightToLeftLetter(rune.Value)) return true;
        }
        return false;
    }

    // Hebrew, Arabic, Syriac, Thaana, N'Ko and their neighbours; the presentation forms; the old and new scripts beyond.
    private static bool IsRightToLeftLetter(int letter) =>
        letter is (>= 0x0590 and <= 0x08FF and not (>= 0x0660 and <= 0x0669)) or 0x200F
            or (>= 0xFB1D and <= 0xFDFF) or (>= 0xFE70 and <= 0xFEFC) or (>= 0x10800 and <= 0x10FFF) or (>= 0x1E800 and <= 0x1EFFF);
}
