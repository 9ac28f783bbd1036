using System.Text;

namespace WireRecords;

/// <summary>Which letters make a word together. Whoever may mix alphabets writes any name so that it reads like another's.</summary>
public static class Alphabets
{
    /// <summary>Whether each word of the name keeps to one, and none has a letter like the Cherokee "Ꮇ" in "Anna Ꮇ. Weber".</summary>
    public static bool AreApart(string name)
    {
        HashSet<int> alphabets = [];
        int? inWord = null;
        bool hasDouble = false;
        foreach (var rune in name.Normalize(NormalizationForm.FormKC).ToUpperInvariant().EnumerateRunes())
        {
            if (IsPartOfLetter(rune.Value)) return false;
            bool isLetter = PlainLetters.IsLetter(rune) || IsAntique(rune);
            if (!isLetter && (Rune.IsWhiteSpace(rune) || Rune.IsPunctuation(rune) || Rune.IsSymbol(rune))) inWord = null;
            if (!isLetter || AlphabetOf(rune.Value) is not { } alphabet) continue;
            if (inWord is not null && inWord != alphabet) return false;
            inWord = alphabet;
            alphabets.Add(alphabet);
            hasDouble |= IsDouble(rune.Value);
        }
        return !hasDouble || alphabets.Count == 1;
    }

    /// <summary>By these dictionaries order Chinese letters, and many look like a whole one.</summary>
    private static bool IsPartOfLetter(int sign) => sign is (>= 0x2E80 and < 0x2F00) or (>= 0x31C0 and < 0x31F0);

    /// <summary>Also numbers and signs, many of which are mere strokes; but no notes.</summary>
    private static bool IsAntique(Rune rune) => rune.Value is >= 0x10000 and < 0x1F000 and not (>= 0x1D000 and < 0x1D200);

    /// <summary>
    /// Phonetic, Cherokee, Coptic, Lisu, antique and some rare letters have the shapes of Latin capitals. So no two of them make a word, and none stands
    /// beside others.
    /// </summary>
    private static bool IsDouble(int capital) => capital is (>= 0x250 and < 0x2B0) or (>= 0x13A0 and < 0x1400) or (>= 0x15B0 and < 0x1680)
        or (>= 0x1D00 and < 0x1E00) or (>= 0x2C60 and < 0x2D00) or (>= 0xA4D0 and < 0xA500) or (>= 0xA720 and < 0xA800) or (>= 0xAB30 and < 0xAB70)
        or (>= 0x10100 and < 0x10600) or (>= 0x10800 and < 0x11000) or (>= 0x11880 and < 0x11900) or (>= 0x16A00 and < 0x17000);

    /// <summary>One of its letters, or another number of its own. Null for what may stand in any word.</summary>
    private static int? AlphabetOf(int capital) => capital switch
    {
        // The digits that all know. Others are round or straight as letters are, and stand among those of their own writing.
        < 'A' => null,
        _ when IsDouble(capital) => capital,
        // Those of China, Japan and Korea, which are too wide to pass for others: "Kenさん".
        (>= 0x1100 and < 0x1200) or (>= 0x2E80 and < 0xA000) or (>= 0xAC00 and < 0xD800) or >= 0x20000 => null,
        < 0x250 or (>= 0x1E00 and < 0x1F00) => 'Z',
        < 0x400 or (>= 0x1F00 and < 0x2000) => 'Ω',
        < 0x530 => 'Я',
        < 0x590 => 'Ա',
        < 0x900 => 'ا',
        // From India to Laos each has 128 places.
        < 0xF00 => capital & ~0x7F,
        // Ethiopia, Canada; Yi, Vai and Bamum. Others have 256 places at most.
        (>= 0x1200 and < 0x13A0) or (>= 0x2D80 and < 0x2DE0) or (>= 0xAB00 and < 0xAB30) => 'ሀ',
        >= 0x1400 and < 0x16A0 => 'ᐁ',
        >= 0xA000 and < 0xA700 => 'ꀀ',
        _ => capital & ~0xFF,
    };
}
