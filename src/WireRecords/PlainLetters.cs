using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace WireRecords;

/// <summary>What is left of a text for whoever types it in a hurry: no capitals, accents, dots, gaps or emoji.</summary>
public static partial class PlainLetters
{
    /// <summary>Some letters with a stroke have no accent that could be taken off, and some are strokes, or two letters.</summary>
    private static readonly Dictionary<string, string> Stroked = new()
    {
        ["ı"] = "i", ["ł"] = "l", ["Ł"] = "l", ["ø"] = "o", ["Ø"] = "o", ["đ"] = "d", ["Đ"] = "d", ["ß"] = "ss", ["æ"] = "ae", ["Æ"] = "ae",
        ["ǀ"] = "l", ["ǁ"] = "ll", ["ǃ"] = "l", ["װ"] = "וו", ["ײ"] = "יי", ["ױ"] = "וי", ["ஔ"] = "ஒள",
    };

    /// <summary>
    /// What is no letter but passes for one, and that letter: for all at the end an "l". The second are letters only among others: "°Anna!°" is Anna.
    /// </summary>
    private const string
        Signs = "@$Ϲϲ℮€£¢¥₩₽₿᙭∩∪∨⍴|¦", SignsAmongLetters = "°○◦◯⚪⚬〇᭵꧆¡!∣│┃❘❙︱⏽↿〡㇑।׀৷୲౹᪨꒐꠰꡶꣎꤯꫰",
        LettersOfSigns = "45CceelcyWPBXnuvpllOOOOOOOOOii";

    /// <summary>
    /// They count as letters, and look like dots, or two of them like wings. So do most of those that Unicode calls modifiers: strokes, commas,
    /// apostrophes.
    /// </summary>
    private const string Specks = "٠۰ٴ\u119E\u11A2ᐧᐨᑊᕀʚɞ";

    /// <summary>
    /// Digits, and capitals of letters that pass for another, be it only when they are small, in some place of a word, or for their hooks and strokes.
    /// Each group begins with the letter that stands for all. A Greek N stays one, though it is a "v" when small: Anna is "Άννα". A word of several
    /// alphabets needs none of this: see <see cref="Alphabets"/>.
    /// </summary>
    private static readonly Dictionary<char, char> Lookalikes = """
        AАΑ4Ⱥ BВΒ8ɃƁƂƄხᲮ CСҪȻ DԀÐƉƊƋძᲫ EЕΕ3ԐƐɆ FƑ GԌՑǤƓ HНΗՀҺЋҢҤӇӉĦᕼ IІΙӀƖL1Լ丨ᅵՒƗȽகاⵏᛁᒪ JЈՅͿɈȷ KΚКҚҜҞҠƘĸ MМΜ NΝПИՈՌŊƝȠ
        OОΟ0ՕᄋΘӨѲƟဝዐᱛჿᲿ PРΡÞƤҎ QԚԶɊ RЯɌ SЅ5Տ TТΤ7ҬŦƬƮȾஎፐ UУΥVYՍѴҮΓҰɄƱƲƳɎⴸ WԜΩѠ XХΧҲӼӾᚷⵝ ZΖƵȤ ƏƎӘ ГҒ ЖҖ ЗҘ ЛԒӅԮ ЧҶҸӋ
        يىیٮ هہەھ ةۃ كک نں پݒ ٹڻ ٻې ڤڨ
        """.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
        .SelectMany(static group => group.Skip(1).Select(letter => (letter, group[0]))).ToDictionary();

    public static string Of(string text) => string.Concat(
        string.Concat(text.EnumerateRunes().Where(static rune => IsLetter(rune) || IsShapedLikeOne(rune))).Normalize(NormalizationForm.FormKD)
            .EnumerateRunes().Where(IsLetter).Select(Plain)).ToUpperInvariant();

    /// <summary>With letters for the signs that pass for some.</summary>
    public static string Spell(string text) => Sign().Replace(
        BoxedLetter().Replace(text, static box => $"{(char)('A' + ((box.Value[1] - '\uDD50') % 32))}"),
        static signs => string.Concat(signs.Value.Select(static sign =>
            (Signs + SignsAmongLetters).IndexOf(sign) is var place && place < LettersOfSigns.Length ? LettersOfSigns[place] : 'l')));

    /// <summary>
    /// What whoever glances at a name takes it for, whatever letters it is written with, and whatever follows in brackets: "Hanna (2)" is one more
    /// Hanna. Without any letter it is what can be seen of it.
    /// </summary>
    public static string AtAGlance(string name) => Glance(name, Bracket().Split(name));

    /// <summary>Also with what stands in brackets: for what the game itself never numbers.</summary>
    public static string WholeAtAGlance(string name) => Glance(name, name);

    private static string Glance(string name, params string[] parts)
    {
        string? letters = Array.ConvertAll(parts, static part => Of(Dash().Replace(Number().Replace(Spell(part), InChinese), "")))
            .FirstOrDefault(static part => part.Length > 0);
        return letters is null ? Unseen().Replace(name, "")
            : string.Concat(letters.Select(static letter => Lookalikes.GetValueOrDefault(letter, letter))).Replace("UU", "W").Replace("เเ", "แ");

        // There no digit passes for a letter but these two: "Team 4" isn't "Team A".
        static string InChinese(Match number) => string.Concat(number.Value.Select(static digit => "OI二三四五六七八九"[(int)char.GetNumericValue(digit)]));
    }

    /// <summary>Whoever glances at the two takes them for the same.</summary>
    public static bool AreAlike(string one, string other) => one == other || AtAGlance(one) == AtAGlance(other);

    [GeneratedRegex(@"\p{Ps}")]
    private static partial Regex Bracket();

    [GeneratedRegex($@"[{Signs}]+|(?<=\p{{L}})[{SignsAmongLetters}]+(?=\p{{L}})")]
    private static partial Regex Sign();

    [GeneratedRegex(@"(?<![\p{L}\d])\d+(?![\p{L}\d])")]
    private static partial Regex Number();

    /// <summary>Chinese letters that are one among others, and elsewhere a dash or a comma.</summary>
    [GeneratedRegex(@"(?<![\u2E80-\u9FFF])[一丶丿]+(?![\u2E80-\u9FFF])")]
    private static partial Regex Dash();

    [GeneratedRegex(@"[\s\p{Mn}]+")]
    private static partial Regex Unseen();

    [GeneratedRegex(@"\uD83C[\uDD50-\uDD69\uDD70-\uDD89]")]
    private static partial Regex BoxedLetter();

    /// <summary>
    /// Also the vowels of India and Burma that stand beside their letter: Rama isn't Ram. Of the modifiers only the Japanese sign that repeats a letter.
    /// </summary>
    internal static bool IsLetter(Rune rune) => Rune.GetUnicodeCategory(rune) switch
    {
        UnicodeCategory.SpacingCombiningMark => true,
        UnicodeCategory.ModifierLetter => rune.Value == '々',
        _ => Rune.IsLetterOrDigit(rune) && !Specks.Contains(rune.ToString(), StringComparison.Ordinal),
    };

    /// <summary>Roman numerals, small letters above or below the line, and those in rings and boxes.</summary>
    private static bool IsShapedLikeOne(Rune rune) => Rune.GetUnicodeCategory(rune) is UnicodeCategory.LetterNumber or UnicodeCategory.ModifierLetter
        || rune.Value is (>= 0x249C and < 0x24EA) or (>= 0x1F110 and < 0x1F150);

    private static string Plain(Rune letter)
    {
        string itself = letter.ToString();
        return Rune.IsDigit(letter) ? $"{Rune.GetNumericValue(letter)}" : Stroked.GetValueOrDefault(itself, itself);
    }
}
