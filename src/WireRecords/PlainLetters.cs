using System.Text;
using System.Text.RegularExpressions;

namespace WireRecords;

/// <summary>What is left of a text for whoever types it in a hurry: no capitals, accents, dots, gaps or emoji.</summary>
public static partial class PlainLetters
{
    /// <summary>Some letters with a stroke have no accent that could be taken off, and some are strokes.</summary>
    private static readonly Dictionary<char, string> Stroked = new()
    {
        ['ı'] = "i", ['ł'] = "l", ['Ł'] = "l", ['ø'] = "o", ['Ø'] = "o", ['đ'] = "d", ['Đ'] = "d", ['ß'] = "ss", ['æ'] = "ae", ['Æ'] = "ae",
        ['ǀ'] = "l", ['ǁ'] = "ll",
    };

    /// <summary>
    /// Digits, and capitals of letters that pass for a Latin one, be it only when they are small; and that letter. Those that pass for each other have
    /// one in common. A Greek N stays one, though it is a "v" when small: Anna is "Άννα". A word of several alphabets needs none of this: see
    /// <see cref="Alphabets"/>.
    /// </summary>
    private const string
        Lookalikes = "АΑ4ВΒ8СҪԀЕΕ3ԐԌՑНΗՀҺІΙӀL1Լ丨\u1175ՒЈՅͿΚКМΜΝПИՈՌОΟ0Օ\u110BРΡԚԶЯЅ5ՏТΤ7УΥVYՍѴҮΓԜΩѠХΧΖ",
        TheirLetters = "AAABBBCCDEEEEGGHHHHIIIIIIIIIJJJKKMMNNNNNOOOOOPPQQRSSSTTTUUUUUUUUWWWXXZ";

    public static string Of(string text) => string.Concat(
        Letters(Letters(text).Normalize(NormalizationForm.FormKD)).Select(static letter => Stroked.GetValueOrDefault(letter) ?? $"{letter}"))
        .ToUpperInvariant();

    /// <summary>
    /// What whoever glances at a name takes it for, whatever letters it is written with, and whatever follows in brackets: "Hanna (2)" is one more
    /// Hanna. Without any letter it is itself.
    /// </summary>
    public static string AtAGlance(string word)
    {
        string? letters = Bracket().Split(word.Replace('@', '4').Replace('$', '5').Replace('Ϲ', 'C').Replace('ϲ', 'c'))
            .Select(Of).FirstOrDefault(static part => part.Length > 0);
        return letters is null ? word
            : string.Concat(letters.Select(static letter => Lookalikes.IndexOf(letter) is >= 0 and var place ? TheirLetters[place] : letter));
    }

    /// <summary>Whoever glances at the two takes them for the same.</summary>
    public static bool AreAlike(string one, string other) => one == other || AtAGlance(one) == AtAGlance(other);

    [GeneratedRegex(@"\p{Ps}")]
    private static partial Regex Bracket();

    private static string Letters(string text) => string.Concat(text.EnumerateRunes().Where(Rune.IsLetterOrDigit));
}
