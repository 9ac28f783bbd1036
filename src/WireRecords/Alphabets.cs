using System.Text;

namespace WireRecords;

/// <summary>Which letters make a word together. Whoever may mix alphabets writes any name so that it reads like another's.</summary>
public static class Alphabets
{
    /// <summary>Whether each word of the name keeps to one.</summary>
    public static bool AreApart(string name)
    {
        int? inWord = null;
        foreach (var rune in name.Normalize(NormalizationForm.FormKC).ToUpperInvariant().EnumerateRunes())
        {
            if (Rune.IsWhiteSpace(rune) || Rune.IsPunctuation(rune) || Rune.IsSymbol(rune)) inWord = null;
            if (!PlainLetters.IsLetter(rune) || AlphabetOf(rune.Value) is not { } alphabet) continue;
            if (inWord is not null && inWord != alphabet) return false;
            inWord = alphabet;
        }
        return true;
    }

    /// <summary>One of its letters, or another number of its own. Null for what may stand in any word.</summary>
    private static int? AlphabetOf(int capital) => capital switch
    {
        // The digits that all know. Others are round or straight as letters are, and stand among those of their own writing.
        < 'A' => null,
        // Apostrophes that count as letters; and those of China, Japan and Korea, which are too wide to pass for others: "Kenさん".
        (>= 0x2B0 and < 0x370) or (>= 0x1100 and < 0x1200) or (>= 0x2E80 and < 0xA4D0) or (>= 0xAC00 and < 0xD800) or >= 0x20000 => null,
        // Phonetic, Cherokee, Coptic, Lisu and antique letters have the shapes of Latin capitals, so no two of them make a word.
        (>= 0x250 and < 0x2B0) or (>= 0x13A0 and < 0x1400) or (>= 0x1D00 and < 0x1E00) or (>= 0x2C60 and < 0x2D00)
            or (>= 0xA4D0 and < 0xA500) or (>= 0xA720 and < 0xA800) or (>= 0xAB30 and < 0xAB70) or (>= 0x10000 and < 0x11000) => capital,
        < 0x250 or (>= 0x1E00 and < 0x1F00) => 'Z',
        < 0x400 or (>= 0x1F00 and < 0x2000) => 'Ω',
        < 0x530 => 'Я',
        < 0x590 => 'Ա',
        < 0x900 => 'ا',
        // From India to Laos each has 128 places.
        < 0xF00 => capital >> 7,
        _ => 'ა',
    };
}
