using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace WireRecords;

/// <summary>What is left of a text for whoever types it in a hurry: no capitals, accents, dots, gaps or emoji.</summary>
public static partial class PlainLetters
{
    /// <summary>Some letters with a stroke have no accent that could be taken off, and some are strokes.</summary>
    private static readonly Dictionary<string, string> Stroked = new()
    {
        ["ı"] = "i", ["ł"] = "l", ["Ł"] = "l", ["ø"] = "o", ["Ø"] = "o", ["đ"] = "d", ["Đ"] = "d", ["ß"] = "ss", ["æ"] = "ae", ["Æ"] = "ae",
        ["ǀ"] = "l", ["ǁ"] = "ll",
    };

    /// <summary>What is no letter but passes for one, and that letter; see <see cref="Sign"/>.</summary>
    private const string Signs = "@$Ϲϲ℮€£¢¥|¦°○◦◯⚪⚬〇¡!", LettersOfSigns = "45CceelcyllOOOOOOOii";

    /// <summary>
    /// Digits, and capitals of letters that pass for a Latin one, be it only when they are small; and that letter. Those that pass for each other have
    /// one in common. A Greek N stays one, though it is a "v" when small: Anna is "Άννα". A word of several alphabets needs none of this: see
    /// <see cref="Alphabets"/>.
    /// </summary>
    private const string
        Lookalikes = "АΑ4ВΒ8СҪԀЕΕ3ԐԌՑНΗՀҺІΙӀƖL1Լ丨\u1175ՒЈՅͿΚКМΜΝПИՈՌОΟ0Օ\u110BРΡԚԶЯЅ5ՏТΤ7УΥVYՍѴҮΓԜΩѠХΧΖ",
        TheirLetters = "AAABBBCCDEEEEGGHHHHIIIIIIIIIIJJJKKMMNNNNNOOOOOPPQQRSSSTTTUUUUUUUUWWWXXZ";

    public static string Of(string text) => string.Concat(
        string.Concat(text.EnumerateRunes().Where(static rune => IsLetter(rune) || IsShapedLikeOne(rune))).Normalize(NormalizationForm.FormKD)
            .EnumerateRunes().Where(IsLetter).Select(Plain)).ToUpperInvariant();

    /// <summary>With letters for the signs that pass for some.</summary>
    public static string Spell(string text) => Sign().Replace(
        BoxedLetter().Replace(text, static box => $"{(char)('A' + ((box.Value[1] - '\uDD50') % 32))}"),
        static signs => string.Concat(signs.Value.Select(static sign => LettersOfSigns[Signs.IndexOf(sign)])));

    /// <summary>
    /// What whoever glances at a name takes it for, whatever letters it is written with, and whatever follows in brackets: "Hanna (2)" is one more
    /// Hanna. Without any letter it is itself.
    /// </summary>
    public static string AtAGlance(string word)
    {
        string? letters = Bracket().Split(Spell(word)).Select(Of).FirstOrDefault(static part => part.Length > 0);
        return letters is null ? word
            : string.Concat(letters.Select(static letter => Lookalikes.IndexOf(letter) is >= 0 and var place ? TheirLetters[place] : letter));
    }

    /// <summary>Whoever glances at the two takes them for the same.</summary>
    public static bool AreAlike(string one, string other) => one == other || AtAGlance(one) == AtAGlance(other);

    [GeneratedRegex(@"\p{Ps}")]
    private static partial Regex Bracket();

    /// <summary>Rings and exclamation marks are letters only among others: "°Anna°" is Anna.</summary>
    [GeneratedRegex(@"[@$Ϲϲ℮€£¢¥|¦]+|(?<=\p{L})[°○◦◯⚪⚬〇¡!]+(?=\p{L})")]
    private static partial Regex Sign();

    [GeneratedRegex(@"\uD83C[\uDD50-\uDD69\uDD70-\uDD89]")]
    private static partial Regex BoxedLetter();

    /// <summary>Also the vowels of India and Burma that stand beside their letter: Rama isn't Ram.</summary>
    internal static bool IsLetter(Rune rune) =>
        Rune.IsLetterOrDigit(rune) || Rune.GetUnicodeCategory(rune) is UnicodeCategory.SpacingCombiningMark;

    /// <summary>Roman numerals, and letters in rings and boxes.</summary>
    private static bool IsShapedLikeOne(Rune rune) => Rune.GetUnicodeCategory(rune) is UnicodeCategory.LetterNumber
        || rune.Value is (>= 0x249C and < 0x24EA) or (>= 0x1F110 and < 0x1F150);

    private static string Plain(Rune letter)
    {
        string itself = letter.ToString();
        return Rune.IsDigit(letter) ? $"{Rune.GetNumericValue(letter)}" : Stroked.GetValueOrDefault(itself, itself);
    }
}
