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

    /// <summary>What is no letter but passes for one, behind that letter: mostly currencies, which are letters with a stroke.</summary>
    private static readonly Dictionary<char, char> Signs = Read("""
        a@₳ b₿฿ c¢₡₢₵Ϲϲ d₫ e€℮ f₣ g₲ k₭ l£₤₺|¦ m₥₼ n₦∩ p₱₽₧⍴ r₹ s$₴₷ t₮₸ u∪ v∨ w₩ x᙭×✕⨯ y¥
        """);

    /// <summary>These do so only among letters: "°Anna!°" is Anna.</summary>
    private static readonly Dictionary<char, char> SignsAmongLetters = Read("""
        o°○◦◯⚪⚬〇᭵꧆¤◎●◉⊙☉⭕⚫۞ i¡! l∣│┃❘❙︱⏽↿〡㇑।׀৷୲౹᪨꒐꠰꡶꣎꤯꫰ t†✝┬⊤丅
        """);

    /// <summary>
    /// They count as letters, and look like dots, or two of them like wings. So do most of those that Unicode calls modifiers: strokes, commas,
    /// apostrophes.
    /// </summary>
    private const string Specks = "٠۰ٴ\u119E\u11A2ᐧᐨᑊᕀʚɞ丶";

    /// <summary>
    /// Digits, and capitals of letters that pass for another, be it only when they are small, in some place of a word, or for their hooks and strokes.
    /// Each group begins with the letter that stands for all. A Greek N stays one, though it is a "v" when small: Anna is "Άννα"; but see
    /// <see cref="GreekByLook"/>. A word of several alphabets needs none of this: see <see cref="Alphabets"/>.
    /// </summary>
    private static readonly Dictionary<char, char> Lookalikes = Read("""
        AАΑ4Ⱥ BВΒ8ɃƁƂƄხᲮ CСҪȻ DԀÐƉƊƋძᲫ EЕΕ3ԐƐɆ FƑ GԌՑǤƓ HНΗՀҺЋҢҤӇӉĦᕼ IІΙӀƖL1Լ丨ᅵՒƗȽகاⵏᛁᒪ JЈՅͿɈȷ KΚКҚҜҞҠƘĸ MМΜ NΝПИՈՌŊƝȠ
        OОΟ0ՕᄋΘӨѲƟဝዐᱛჿᲿ PРΡÞƤҎ QԚԶɊ RЯɌ SЅ5Տ TТΤ7ҬŦƬƮȾஎፐ UУΥVYՍѴҮΓҰɄƱƲƳɎⴸ WԜΩѠ XХΧҲӼӾᚷⵝ ZΖƵȤ ƏƎӘ ГҒ ФΦ ЖҖ ЗҘ ЛԒӅԮ ЧҶҸӋ
        يىیٮ هہەھ ةۃ كک نں پݒ ٹڻ ٻې ڤڨ
        エ工 カ力 ロ口囗ᄆ ニ二 ハ八 タ夕 ト卜 リり ヘへ ムㄙ厶 ノ丿 メ乂 ヒ匕 オ才 イ亻 チ千 ヌㄡ又 ホ朩 セㆤ せㄝ くㄑ 一ㄧᅳ 日曰ㄖ
        郎郞 妹妺 市巿 抹抺 緒緖 熙煕 壽夀 寶寳 国囯 青靑 清淸 真眞 黄黃 王玊 呂吕 孟盂 庄庒 茂荗 茉苿
        """);

    /// <summary>Beside digits, or alone, they pass for one.</summary>
    private static readonly Dictionary<char, char> LettersInNumbers = Read($"0{Noughts} 1{Ones} 3{Threes} 6б 8Ȣȣ");

    private const string Noughts = "OoОоΟο", Ones = "IlІіΙι", Threes = "ЗзƷʒ";

    public static string Of(string text) => string.Concat(
        string.Concat(text.EnumerateRunes().Where(static rune => IsLetter(rune) || IsShapedLikeOne(rune))).Normalize(NormalizationForm.FormKD)
            .EnumerateRunes().Where(IsLetter).Select(Plain)).ToUpperInvariant();

    /// <summary>With letters for the signs that pass for some.</summary>
    public static string Spell(string text) => SignsInWord().Replace(
        Replace(BoxedLetters().Replace(Simple(text), static boxes => IsFlag(boxes) ? boxes.Value : Unbox(boxes)), Signs),
        static signs => Replace(signs.Value, SignsAmongLetters));

    /// <summary>Also for those that do so only where a letter is expected, as in "S U P P ○ R T".</summary>
    public static string SpellOut(string text) =>
        Replace(Replace(BoxedLetters().Replace(Exclamation().Replace(Simple(text), ""), Unbox), Signs), SignsAmongLetters);

    private static string Replace(string text, Dictionary<char, char> signs) =>
        string.Concat(text.Select(sign => signs.GetValueOrDefault(sign, sign)));

    private static string Simple(string text) => InFormula().Replace(text, static letter => letter.Value.Normalize(NormalizationForm.FormKC));

    /// <summary>It is written with two letters of its own. One alone is shown as a letter.</summary>
    private static bool IsFlag(Match boxes) => boxes.Length > 2;

    private static string Unbox(Match boxes) => string.Concat(boxes.Value.Where(char.IsLowSurrogate)
        .Select(static box => (char)('A' + (box < '\uDDE6' ? (box - '\uDD50') % 32 : box - '\uDDE6'))));

    /// <summary>
    /// What whoever glances at a name takes it for, whatever letters it is written with, and whatever follows in brackets: "Hanna (2)" is one more
    /// Hanna. Without any letter it is what can be seen of it.
    /// </summary>
    public static string AtAGlance(string name) => Glance(LettersOf(name));

    /// <summary>Also with what stands in brackets: for what the game itself never numbers.</summary>
    public static string WholeAtAGlance(string name) => Glance(LettersOf(name, name));

    /// <summary>
    /// The same as it is written: i is no l, though I is. As long as nothing of it changes, somebody bears his name as before, and looks like nobody else.
    /// </summary>
    public static string LettersOf(string name) => LettersOf(name, Bracket().Split(name));

    private static string Glance(string letters) =>
        string.Concat(letters.Select(static letter => Lookalikes.GetValueOrDefault(letter, letter)))
            .Replace("UU", "W").Replace("เเ", "แ").Replace("𠮷", "吉").Replace("𠩤", "原");

    private static string LettersOf(string name, params string[] parts)
    {
        return Array.ConvertAll(parts, static part =>
                Of(ReadDashes(Number().Replace(ReadByLook(Spell(part)), InChinese)).Replace('I', '1').Replace('l', '1')))
            .FirstOrDefault(static part => part.Length > 0) ?? Unseen().Replace(name, "");

        static string ReadByLook(string part) => RussianByLook().Replace(
            GreekByLook().Replace(part, static word => word.Value.Replace('ν', 'v').Replace('η', 'n').Replace('Γ', 'Г').Replace('Π', 'П')),
            static word => word.Value.Replace('г', 'r'));

        static string ReadDashes(string part) => WideDash().Replace(Dash().Replace(part, ""), "一");

        // There no digit passes for a letter but these two: "Team 4" isn't "Team A".
        static string InChinese(Match number) => string.Concat(Replace(number.Value, LettersInNumbers)
            .Select(static digit => "OI二三四五六七八九"[(int)char.GetNumericValue(digit)]));
    }

    /// <summary>But no quotation marks.</summary>
    [GeneratedRegex(@"[\p{Ps}-[‚„⹂〝]]")]
    private static partial Regex Bracket();

    [GeneratedRegex(@"(?<=[\p{L}\d])[^\p{L}\d\s]+(?=[\p{L}\d])")]
    private static partial Regex SignsInWord();

    /// <summary>Words whose small letters are all the same as Latin ones: "νοη" is read "von". And an initial like a Russian one.</summary>
    [GeneratedRegex(@"(?<!\p{L})(?:\p{Lu}*[νηορυγχ]+|[ΓΠ])(?![\p{L}\p{M}])")]
    private static partial Regex GreekByLook();

    /// <summary>The same: "Магс" is read "Marc".</summary>
    [GeneratedRegex(@"(?<!\p{L})\p{Lu}*[агекмопрстухіјѕԁһԛԝ]+(?![\p{L}\p{M}])")]
    private static partial Regex RussianByLook();

    [GeneratedRegex($@"(?<![\p{{L}}\d])(?=\p{{L}}*\d|.(?![\p{{L}}\d]))[\d{Noughts}{Ones}{Threes}бȢȣ]+(?![\p{{L}}\d])")]
    private static partial Regex Number();

    /// <summary>Chinese letters that are one among others, and elsewhere a dash.</summary>
    [GeneratedRegex(@"(?<![\u2E80-\u9FFF])[一丿⼀⼃ーㄧㅡ]+(?![\u2E80-\u9FFF])")]
    private static partial Regex Dash();

    /// <summary>Behind a Japanese or Chinese letter all of them pass for the sign of a long vowel, and for the letter "one".</summary>
    [GeneratedRegex(@"(?<=[\u3040-\u9FFF\uFF66-\uFF9F])[ーｰ—―─━]")]
    private static partial Regex WideDash();

    [GeneratedRegex(@"[\s\p{Mn}]+")]
    private static partial Regex Unseen();

    /// <summary>Letters and digits of formulas, and digits as clocks show them.</summary>
    [GeneratedRegex(@"\uD835[\uDC00-\uDFFF]|\uD83E[\uDFF0-\uDFF9]")]
    private static partial Regex InFormula();

    /// <summary>Behind a word: "Naz!"</summary>
    [GeneratedRegex(@"(?<=\p{L})!+(?!\p{L})")]
    private static partial Regex Exclamation();

    [GeneratedRegex(@"(?:\uD83C[\uDDE6-\uDDFF]){1,2}|\uD83C[\uDD50-\uDD69\uDD70-\uDD89]")]
    private static partial Regex BoxedLetters();

    /// <summary>
    /// Also the vowels of India and Burma that stand beside their letter: Rama isn't Ram. Of the modifiers only the Japanese sign that repeats a letter.
    /// </summary>
    internal static bool IsLetter(Rune rune) => Rune.GetUnicodeCategory(rune) switch
    {
        UnicodeCategory.SpacingCombiningMark => true,
        UnicodeCategory.ModifierLetter => rune.Value == '々',
        _ => Rune.IsLetterOrDigit(rune) && !Specks.Contains(rune.ToString(), StringComparison.Ordinal),
    };

    /// <summary>Roman numerals, small letters above or below the line, those in rings and boxes, and Chinese ones as headings of a dictionary.</summary>
    private static bool IsShapedLikeOne(Rune rune) => Rune.GetUnicodeCategory(rune) is UnicodeCategory.LetterNumber or UnicodeCategory.ModifierLetter
        || rune.Value is (>= 0x249C and < 0x24EA) or (>= 0x2E80 and < 0x2FE0) or (>= 0x3190 and < 0x31A0) or (>= 0x1F110 and < 0x1F150);

    /// <summary>Of each group all but the first, with the first.</summary>
    private static Dictionary<char, char> Read(string groups) => groups.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
        .SelectMany(static group => group.Skip(1).Select(letter => (letter, group[0]))).ToDictionary();

    private static string Plain(Rune letter)
    {
        string itself = letter.ToString();
        return Rune.IsDigit(letter) ? $"{Rune.GetNumericValue(letter)}" : Stroked.GetValueOrDefault(itself, itself);
    }
}
