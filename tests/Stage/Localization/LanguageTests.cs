/*
 * Checks translations from three sides: the running game, single painted texts, and the bare
 * tables of words. The tests of the game walk through its screens and gather labels that do not
 * fit or that belong to another language; the rest put numbers, names and spaces into sentences
 * and compare the outcome. ForeignTexts and several tests lean on TextsOf, which is loaded once
 * and only read. Speak changes the language of the one shared Translator, so a test sets its
 * language before it asks for a text.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class LanguageTests
{
    /// <summary>
    /// Names of the objects on the main screen that are tapped in turn. Each has to open something
    /// with new labels, and Escape has to lead back from it.
    /// </summary>
    private static readonly string[] Entrances =
    [
        "SettingsButton", "FriendsTile", "TournamentTile", "Leaderboards", "ClubsTile", "QuestsTile", OpenCollectionsButton.TileId, "Shop",
    ];

    /// <summary>
    /// All texts of each language as a set. A label is foreign if the current set lacks it and
    /// another has it; names and numbers that no language knows therefore pass.
    /// </summary>
    private static readonly Dictionary<string, HashSet<string>> TextsOf = SupportedLanguages.Languages.ToDictionary(
        static language => language, static language => new TranslationLoader(language).Translations.Values.ToHashSet());

    [Fact]
    public void A_first_start_on_a_Greek_system_is_Greek()
    {
        // The culture outlives the test, so it is kept here and put back in the finally block,
        // even when a check fails.
        var former = CultureInfo.CurrentUICulture;
        // Has to be set before the stage starts, because the game is told to go by the system's
        // language.
        CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("el-GR");
        try
        {
            using var stage = OnlineStage.FirstStart(language: Stage.SystemsLanguage, isNewcomer: true);
            // The expected title is read straight from the Greek table, so it does not depend on
            // the language the game has chosen.
            string welcome = new TranslationLoader(SupportedLanguages.Greek).Translations[LocKey.GDPR_DIALOG_TITLE];
            stage.RunUntil(() => stage.See(welcome) is not null, "welcome");
            stage.Settle();
            Assert.Empty(ForeignTexts(stage));
            stage.Tap(LocText.OK_BUTTON);
            stage.RunUntilSignedIn();
            Assert.Equal(SupportedLanguages.Greek, stage.Account.Language);
            Assert.Empty(stage.Errors);
        }
        finally
        {
            CultureInfo.CurrentUICulture = former;
        }
    }

    /// <summary>In one run of the game, so that whatever has kept a text of an earlier language shows it.</summary>
    [Fact]
    public void The_settings_switch_the_main_screens_to_each_language_and_all_their_texts_fit()
    {
        using var stage = new OnlineStage(level: 20, coins: 128_450);
        List<string> faults = [];
        foreach (string language in SupportedLanguages.Languages.Reverse())
        {
            // The settings show the present language by its own name. That button is tapped to
            // reach the others, so its name is needed before the switch.
            string former = Translator.Instance.CurrentLanguage;
            stage.Tap("SettingsButton", LanguageSelectButton.NameOf(former), LanguageSelectButton.NameOf(language));
            stage.RunUntilMenu();
            // The choice must reach both the local setting and the player's account.
            Assert.Equal((language, language), (LocalizationConfiguration.SelectedLocale, stage.Account.Language));
            Read();
            foreach (string entrance in Entrances)
            {
                // Copied at once, since a lazy query would run only after the tap and find no
                // difference.
                var menu = TextFit.LabelsOf(stage.World).ToList();
                stage.Tap(entrance);
                Assert.True(TextFit.LabelsOf(stage.World).Except(menu).Any(), $"{entrance} leads nowhere");
                Read();
                // Returns to the main screen, where the next entrance can be tapped.
                stage.Press(Key.Escape);
                stage.Settle();
            }

            // Gathers faults instead of failing at the first, so one run reports on all languages.
            // The same label can be read several times, hence the Distinct in the message.
            void Read() => faults.AddRange(TextFit.MisfitsOf(stage.World).Concat(ForeignTexts(stage)).Select(fault => $"{language}\t{fault}"));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void The_texts_of_a_table_online_fit_in_each_language() => Assert.All(SupportedLanguages.Languages, static language =>
    {
        using var stage = new OnlineStage(level: 20, coins: 50_000, language: language);
        OnlineGame.Begin(stage, TestGames.AboutToWin()).RunUntilRunning();
        Assert.Empty(TextFit.MisfitsOf(stage.World));
        // Escape opens the menu over the table, and its texts are measured as well.
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.NotNull(stage.See(LocText.RESUME_BUTTON));
        Assert.Empty(TextFit.MisfitsOf(stage.World));
    });

    /// <summary>As wide as on the shelves of a profile, which are the narrowest.</summary>
    [Fact]
    public void The_name_of_every_item_fits_beneath_its_picture()
    {
        string[] kinds = ["DICE_NAME_", "BOARD_NAME_", "AVATAR_FRAME_NAME_", "EMOTE_NAME_"];
        var name = Writing.Lines(2, "", Theme.Plain(15), At.Top);
        using var stage = BareScreen.With(new ScreenObject("Name") { Place = (At.Center, 0, 0, 114, 40), Components = [name] });
        // The query is lazy: Fits runs only while Assert.Empty walks through it, with the stage
        // still open. A text counts if its key begins with one of the kinds.
        var misfits =
            from language in SupportedLanguages.Languages
            from text in new TranslationLoader(language).Translations
            where kinds.Any($"{text.Key}".StartsWith) && !Fits(text.Value)
            select $"{language} {text.Value}";
        Assert.Empty(misfits);

        bool Fits(string text)
        {
            // One label serves for all names, so a frame has to pass before its measures belong to
            // the new text.
            name.Text = text;
            stage.Frames(1);
            return !name.IsCut && !name.TearsWords;
        }
    }

    [Fact]
    public void Every_letter_of_every_language_has_a_shape()
    {
        // Goes by runes and not by chars, so that a letter made of two chars is not torn apart.
        // Line breaks are left out, as they have no shape to look for.
        var letters = SupportedLanguages.Languages
            .SelectMany(static language => TextsOf[language].Append(SupportedLanguages.ToLanguageName(language)))
            .SelectMany(static text => text.EnumerateRunes()).Distinct().Where(static letter => letter.Value != '\n')
            .Select(static letter => $"{letter}").Union(["׳", "״", "ș", "ț", "\u00A0", "\u202F"]).ToList();

        Assert.All([Theme.Title, Theme.Heading, Theme.Name], style => Assert.DoesNotContain(letters, letter => Lacks(letter, style)));
        // A counter-check: this code point is unassigned, so if it were not reported as lacking,
        // the check above would prove nothing.
        Assert.True(Lacks("\u0378", Theme.Title));

        // The letter stands between two others, so a combining mark has something to sit on and a
        // space is not at the end.
        static bool Lacks(string letter, TextStyle style) => new TextPainter { Text = $"a{letter}a", Style = style }.LacksLetters;
    }

    [Fact]
    public void A_sentence_runs_as_its_language_does_whoever_is_named_first() => Assert.All(SupportedLanguages.Languages, static language =>
    {
        Stage.Speak(language);
        bool fromRight = Translator.Instance.ReadsFromRight;
        var sentences = new TranslationLoader(language).Translations.Where(static text => text.Value.Contains("{0}"));
        // A Hebrew, an Arabic and a Latin name, so that each language meets at least one that runs
        // against it. The name fills up to four places, as some sentences have more than one.
        foreach (string name in (string[])["דנה", "عمر", "Ada L."])
        {
            Assert.All(sentences, text => AssertDirection(Translator.T(text.Key, name, name, name, name)));
            AssertDirection(Reading.Quote(name, "שלום, Ada!"));
        }

        void AssertDirection(string sentence) => Assert.Equal(fromRight, WritingDirection.IsFromRight(sentence, withoutLetters: fromRight));
    });

    /// <summary>
    /// The numbers sit where the rules turn. In Russian 21 goes with 1, but 11 does not, and 112
    /// does not go with 2; in Polish 21 takes the form of 12. Romanian puts in "de" at 20 and 142
    /// but not at 101, and French treats 0 like 1.
    /// </summary>
    [Theory]
    [InlineData("en", "1 pip", "2 pips")]
    [InlineData("fr", "0 pip", "1 pip", "2 pips")]
    [InlineData("tr", "1 adım", "142 adım")]
    [InlineData("ru", "1 пипс", "2 пипса", "5 пипсов", "11 пипсов", "21 пипс", "112 пипсов", "143 пипса")]
    [InlineData("pl", "1 oczko", "3 oczka", "12 oczek", "21 oczek", "142 oczka")]
    [InlineData("ro", "1 pas", "0 pași", "19 pași", "20 de pași", "101 pași", "142 de pași")]
    [InlineData("ar", "1 خطوة", "7 خطوات", "11 خطوة", "103 خطوات")]
    public void A_noun_follows_its_number(string language, params string[] counts)
    {
        Stage.Speak(language);
        Assert.All(counts, static count =>
        {
            // Only the part before the first space is the number; the rest, which may itself hold
            // spaces as in "20 de pași", must come from the translation.
            string number = count.Split(' ')[0];
            // The direction mark that may lead the translation is cut off, because the expected
            // texts are written without it.
            Assert.Equal(count, $"{number} {Translator.T(LocKey.PIPS_LABEL, int.Parse(number)).TrimStart('\u200F')}");
        });
    }

    /// <summary>
    /// The sign may stand in front, as in Turkish, or behind a space that must not break, as in
    /// German and French.
    /// </summary>
    [Theory]
    [InlineData("en", "20%"), InlineData("tr", "%20"), InlineData("de", "20\u00A0%"), InlineData("fr", "20\u00A0%"), InlineData("it", "20%")]
    public void Percentages_are_written_as_the_language_does(string language, string text)
    {
        Stage.Speak(language);
        Assert.Equal(text, Percentage.Of(20));
    }

    /// <summary>
    /// Finds places such as {0|pip|pips}, where the group holds "pip|pips" and so counts two forms.
    /// Blank forms are not counted, so {0|pip|} would come to one.
    /// </summary>
    [Fact]
    public void No_text_lacks_a_form_of_its_nouns() => Assert.All(SupportedLanguages.Languages, static language => Assert.All(
        TextsOf[language].SelectMany(static text => Regex.Matches(text, @"\{\d+\|([^{}]*)\}")),
        forms => Assert.Equal(Plurals.CountOf(language), forms.Groups[1].Value.Split('|').Count(static form => form.Trim().Length > 0))));

    [Theory]
    [InlineData("Mise de 25 000", false)]
    [InlineData("Mise de 25\u00A0000", true)]
    [InlineData("Mise de 25\u202F000", true)]
    [InlineData("Choisis «\u00A0Jouer", true)]
    public void A_line_does_not_end_at_a_space_that_must_not_break(string text, bool staysTogether)
    {
        var painter = new TextPainter { Text = text, Style = Theme.Body };
        // Five less than the text needs on one line, which forces a second.
        painter.MaxWidth = painter.Size.X - 5;
        int space = text.LastIndexOfAny([' ', '\u00A0', '\u202F']);
        // In "Mise de 25 000" the last space is at 10, so the carets at 9 and 12 are compared.
        // With a plain space the zeros drop to the next line; with a hard one "25" goes down with
        // them. The caret right after the space is avoided, as it could belong to either line.
        Assert.Equal((2, staysTogether), (painter.LineCount, painter.CaretAt(space - 1).Top == painter.CaretAt(space + 2).Top));
    }

    [Fact]
    public void What_is_shown_follows_a_change_of_language()
    {
        using var stage = new Stage(Start);
        stage.RunUntil(() => stage.See("Coming soon") is not null, "note");
        Assert.False(stage.World.Input.ReadsFromRight);

        Stage.Speak("ar");
        stage.Settle();
        Assert.All(["طاولة الزهر", "قريبا", "مغادرة"], text => Assert.NotNull(stage.See(text)));
        Assert.True(stage.World.Input.ReadsFromRight);

        Stage.Speak("ru");
        stage.Settle();
        Assert.All(["Нарды", "Скоро", "Выйти"], text => Assert.NotNull(stage.See(text)));
        Assert.False(stage.World.Input.ReadsFromRight);
        // Once all is settled, further time must not cause any painting.
        int painted = stage.PaintCount;
        stage.Settle();
        Assert.Equal(painted, stage.PaintCount);
        Assert.Empty(stage.Errors);
    }

    /// <summary>What is shown although only other languages have it. A club may be called like anything.</summary>
    private static IEnumerable<string> ForeignTexts(Stage stage) =>
        from label in TextFit.LabelsOf(stage.World)
        where label.Name != "ClubName"
        where !TextsOf[Translator.Instance.CurrentLanguage].Contains(label.Text) && TextsOf.Values.Any(texts => texts.Contains(label.Text))
        select $"foreign\t{label.Name}\t{label.Text}";

    /// <summary>
    /// Starts just enough for the test: a container with the world and the reading direction, and
    /// one label for each key. The services start before the screen joins the world, so they are
    /// ready when the labels appear.
    /// </summary>
    private static void Start(World world)
    {
        var services = new Container(home: world.Root);
        services.BindInstance(world);
        services.BindInterfacesAndSelf<ReadingDirection>();
        services.Start();
        string[] keys = [LocKey.BACKGAMMON_MIRVENS_HEADER, LocKey.COMING_SOON, LocKey.LEAVE_BUTTON];
        new ScreenObject("Screen")
        {
            Components = [new ScreenCanvas()],
            Children =
            [
                .. keys.Select((key, row) => new ScreenObject(key)
                {
                    Box = (0, 100 * row, 600, 60), Components = [new Label(), new LocalizedText { TranslationKey = key }],
                }),
            ],
        }.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
    }
}
