namespace WireRecords.Tests;

public class PlainLettersTests
{
    /// <summary>Cyrillic, Greek, Armenian, Chinese and Korean letters, some from formulas, and what passes for a namesake's number.</summary>
    [Theory]
    [InlineData("Joe", "\u0408\u043E\u0435"), InlineData("Coco", "\u03F9\u03BF\u03F2\u03BF"), InlineData("hugo", "\u0570\u057D\u0581\u0585")]
    [InlineData("Marc", "Магс"), InlineData("Eva", "\u0415\u0475\u0430")]
    [InlineData("Sophie", "\u0405\u043E\u0440\u04BB\u0456\u0435"), InlineData("Yoko", "\u03B3\u03BF\u03BA\u03BF")]
    [InlineData("William", "Wi\u4E28\u4E28iam"), InlineData("William", "Wi\uFFDC\uFFDCiam"), InlineData("Hanna", "𝖧𝖺nna")]
    [InlineData("Hanna", "Hanna (2)"), InlineData("Hanna", "Hanna [II] (z)"), InlineData("Hanna", "(Hanna) ②")]
    // Roman numerals, and letters in rings and boxes.
    [InlineData("Daniel Miller", "\u216Eanie\u217C Mi\u217C\u217Cer"), InlineData("Hanna", "Ⓗⓐⓝⓝⓐ™"), InlineData("Bob", "🄱🅾🅱")]
    // Digits of Tamil, Burmese, Arabic and Adlam; signs that are no letters, and what only adorns a name.
    [InlineData("Support", "Supp\u0BE6rt"), InlineData("Oleg", "\u1040leg"), InlineData("Iris", "Ir\u0661s"), InlineData("Otto", "\U0001E950tt\U0001E950")]
    [InlineData("Helene", "H\u212El\u212En\u212E"), InlineData("Bob", "B○b"), InlineData("Booth", "B°°th"), InlineData("Anna", "°Anna!°")]
    // Modifiers that look like dots, commas and apostrophes, or stretch an Arabic word; letters of two keyboards; a dot that is a nought.
    [InlineData("Patrick O’Brien", "Patrick OʼBrien"), InlineData("Anna Weber", "Annaˈ Weberˌ"), InlineData("Anna", "Annaㆍ"),
     InlineData("Anna", "Anna一 丶"), InlineData("محمد علي", "محـمد علي٠")]
    [InlineData("سمير كريم", "سمیر کریم"), InlineData("فاطمة الزهراء", "فاطمۃ الزہراء"), InlineData("แม่", "เเม่"), InlineData("க௧", "௧க")]
    // Two letters for one, hooks and strokes, signs that are strokes, and an emoji with an unseen sign behind it.
    [InlineData("The William", "The VVilliam"), InlineData("Hannah Peters", "Ħaƞnaħ Þeŧers"), InlineData("Михаил", "Миҳаил"),
     InlineData("William", "Wi\u0964\u05C0iam")]
    [InlineData("Nina", "∩i∩a"), InlineData("Willi", "Wi││i"), InlineData("Max", "Ma᙭"), InlineData("Max", "Ma×"), InlineData("Anna O. Li", "Anna \u101D. Li"),
     InlineData("Anna I. Li", "Anna ا. Li"), InlineData("🦁", "🦁\uFE0F"), InlineData("🦁🎲", "🦁 🎲")]
    // Japanese letters beside Chinese ones, with every sort of dash; letters of flags, and flags; currencies and a cross.
    [InlineData("エリカ", "工り力"), InlineData("カナ ロペス", "力ナ 口ぺス"), InlineData("ハニータロト", "八二一夕口卜"), InlineData("ヘベ", "へべ"),
     InlineData("タロー", "タロ—"), InlineData("タロー", "ﾀﾛｰ"), InlineData("王一", "王ー"), InlineData("李大", "李⼤"), InlineData("中天", "中㆝"), InlineData("リサ", "リサ丶"),
     InlineData("キム 太郎", "キㄙ 太郞"), InlineData("吉田 茉莉", "𠮷田 苿莉"), InlineData("原田 茂", "𠩤田 荗"), InlineData("王 孟", "玊 盂"),
     InlineData("Anna", "Anna ー⼀ㅡ")]
    [InlineData("Tom B", "Tom 🇧"), InlineData("Tom", "Tom 🇧🇪"), InlineData("Lena ₭. Fuchs", "₤€₦₳ K. Fu₵hs"), InlineData("Matteo", "Mat†eo"),
     InlineData("Anna", "†Anna†")]
    // Letters in a number, and digits from formulas; a quotation mark for a comma.
    [InlineData("Marko 93", "Marko 9З"), InlineData("Anna 1986", "Anna l98б"), InlineData("Max 6", "Max б"), InlineData("Guest 7041", "Guest 7O4l"),
     InlineData("max_2000", "max_2OOO"), InlineData("Guest 7041", "Guest 𝟩○🯴1"), InlineData("Weber, Anna", "Weber‚ Anna")]
    [InlineData("Anna von Berg", "Anna νοη Berg"), InlineData("Ion Popescu", "Ιοη Popescu"), InlineData("Ivo", "Ινο"), InlineData("Tony", "Τοηγ"),
     InlineData("ΑΝΝΑ", "Άννα"), InlineData("ΝΙΚΗ", "Νίκη"), InlineData("Иван П. Г. Ф.", "Иван Π. Γ. Φ.")]
    public void A_word_is_read_as_the_one_that_it_looks_like(string word, string disguised) =>
        Assert.Equal(PlainLetters.AtAGlance(word), PlainLetters.AtAGlance(disguised));

    /// <summary>Lan, an old friend, once could have become a second Ian, and made the first one "Ian (2)".</summary>
    [Theory]
    [InlineData("anna", "Anna 🎄", true), InlineData("José", "Jose (Madrid)", true), InlineData("🦁", "🎲", false)]
    [InlineData("Marla", "Maria", false), InlineData("Lan", "lan", false), InlineData("Lan", "|an", false), InlineData("Elia", "ElIa", false)]
    public void Who_comes_to_look_like_others_has_a_new_name(string before, string after, bool isSame) =>
        Assert.Equal(isSame, PlainLetters.LettersOf(before) == PlainLetters.LettersOf(after));

    [Fact]
    public void People_with_names_of_their_own_are_never_taken_for_each_other()
    {
        string[] names =
        [
            "محمد", "محمود", "أحمد", "حامد", "حمد", "علي", "عالية", "فاطمة", "سارة", "سمير", "سمر", "پرویز", "پروین",
            "राम", "रमा", "रीमा", "रोमा", "राहुल", "राहिल", "सीता", "सती", "अनिल", "अनिला", "गीता", "गोता", "मोहन", "मोहिनी",
            "สมชาย", "สมชัย", "สมศรี", "มานี", "มานะ", "มาลี", "มาลัย", "น้ำฝน", "อรทัย",
            "မောင်မောင်", "မင်းမင်း", "မေ", "မာ", "အောင်", "အေး", "စု", "စော", "ဝေ", "ဝါ",
            "ரவி", "ராவ்", "ரேவா", "ராமன்", "ரமணி", "கமல்", "கோமல்", "கமலா", "மாலா", "மாலி",
            "Άννα", "Ελένη", "Γιώργος", "Γιάννης", "Νίκος", "Νίκη", "Μαρία", "Μάριος", "Σοφία", "Ηλίας",
            "Анна", "Инна", "Нина", "Яна", "Зоя", "Юлия", "Лилия", "Павел", "Иван", "Вера", "Лев", "Лена", "Олег", "Оля", "Поля",
            "דנה", "דינה", "דן", "דני", "שרה", "שירה", "נועה", "נח", "יעל", "אורי", "אורה",
            "王小明", "王大明", "王明", "李娜", "李响", "陈晨", "陈琳", "张伟", "张薇", "二〇一", "二一",
            "Team 4", "Team A", "Team 8", "Team B", "Team 10", "Team 4A", "Team 44", "Team 3B", "Team 38",
            "佐々木", "王一", "王", "Anna 一郎", "Anna 郎", "佐木", "🦁", "🎲", "พี่นก", "Ƙadir", "🇩🇪", "🇹🇷",
            "エリカ", "エリ", "エリー", "カナ", "ハナ", "ナナ", "ニナ", "リカ", "タロー", "ジロー", "一郎", "二郎", "八郎", "ユーコ", "ユコ", "りえ", "りか", "王一一",
            "Hanna", "Ian", "Jan", "Ivan", "Eva", "Zoë", "Joe", "Noah", "Nora", "Mario", "Maria",
        ];
        Assert.All(names, static name => Assert.True(Alphabets.AreApart(name), name));
        Assert.Empty(names.GroupBy(PlainLetters.AtAGlance).Where(static alike => alike.Count() > 1).Select(static alike => string.Join(" = ", alike)));
    }
}
