using System.Text;

namespace Engine;

/// <summary>Which way a text runs: as its first letter does.</summary>
public static class WritingDirection
{
    public static bool IsFromRight(ReadOnlySpan<char> text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            if (IsRightToLeftLetter(rune.Value)) return true;
            if (Rune.IsLetter(rune)) return false;
        }
        return false;
    }

    // Hebrew, Arabic, Syriac, Thaana, N'Ko and their neighbours; the presentation forms; the old and new scripts beyond.
    private static bool IsRightToLeftLetter(int letter) =>
        letter is (>= 0x0590 and <= 0x08FF and not (>= 0x0660 and <= 0x0669)) or 0x200F
            or (>= 0xFB1D and <= 0xFDFF) or (>= 0xFE70 and <= 0xFEFC) or (>= 0x10800 and <= 0x10FFF) or (>= 0x1E800 and <= 0x1EFFF);
}
