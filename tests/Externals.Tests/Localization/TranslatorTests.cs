/*
 * Tests the Translator as callers use it: looking up and filling texts, borrowing from English,
 * writing from right to left, making capitals, telling subscribers of a change and showing debug
 * modes. The constructor writes the files before Translator.Instance is first used, since that is
 * when the starting language is chosen and loaded. The instance is static, so the base class
 * restarts it around each test. Lookups log what they miss, so tests that check the log clear it
 * first.
 */
using System.Globalization;
using Zuvo.Localization;

namespace Externals.Tests;

public sealed class TranslatorTests : LocalizationTest
{
    public TranslatorTests()
    {
        Write("en", """
            "SETTINGS_TITLE" = "Settings";
            "GREETING" = "<b>Hello</b>, {0}! You have {1:0.0} coins.";
            "NAMED" = "{who} meets { who } and {who }";
            "BROKEN" = "{0} and {1";
            """);
        Write("tr", "\"SETTINGS_TITLE\" = \"bitti\";");
        Write("ar", """
            "GREETING" = ": <b>مَرحبًا</b> {0}";
            "FRIEND" = "{0} صديقك الآن";
            "TIME" = "بعد {0}:{1}";
            """);
        // A line without a key makes the loader throw, so xx has a file but cannot be loaded.
        Write("xx", "= \"no key\";");
    }

    [Fact]
    public void English_lends_the_texts_that_a_language_lacks()
    {
        Translator.Instance.SetLanguage("tr", affectConfiguration: false);
        ClearLog();
        Assert.Equal("bitti", LocText.SETTINGS_TITLE);
        Assert.Empty(Log);
        Assert.Equal("{who} meets { who } and {who }", Translator.T("NAMED"));
        // A key that no language has serves as the text itself and still gets its values, while
        // the log names it unfilled.
        Assert.Equal("MISSING Ada", Translator.T("MISSING {0}", "Ada"));
        Assert.Equal(
            [
                "No translation found for NAMED in language tr falling back to fallback language en",
                "No translation found for MISSING {0} in language tr, nor in the fallback language en",
            ],
            Log);

        List<string> keys = [];
        Translator.Instance.GetKeyList(keys);
        // The list holds the keys of the current language only, whereas HasKey also counts what
        // English can lend.
        Assert.Equal(["SETTINGS_TITLE"], keys);
        Assert.True(Translator.Instance.HasKey("NAMED"));
        Assert.False(Translator.Instance.HasKey("MISSING"));
    }

    [Fact]
    public void Placeholders_are_filled_when_there_are_values()
    {
        Assert.Equal("<b>Hello</b>, Ada! You have 2.5 coins.", Translator.T("GREETING", "Ada", 2.5));
        // Without values the text is not formatted at all, so its placeholders stay visible.
        Assert.Equal("<b>Hello</b>, {0}! You have {1:0.0} coins.", Translator.T("GREETING"));
        // L fills placeholders by name. It accepts none or one space on both sides, but not {who }
        // with a space on one side only.
        Assert.Equal("Ada meets Ada and {who }", Translator.L("NAMED", "who", "Ada"));
        ClearLog();
        // string.Format cannot read the open brace. The caller gets the raw text and the log one
        // line, instead of an exception.
        Assert.Equal("{0} and {1", Translator.T("BROKEN", "Ada"));
        Assert.Single(Log);
    }

    [Fact]
    public void Texts_from_right_to_left_keep_their_order_and_lose_their_markup()
    {
        Translator.Instance.SetLanguage("ar", affectConfiguration: false);
        // The tags go and so do the vowel marks, but the order of the letters and the unfilled {0}
        // stay.
        Assert.Equal(": مرحبا {0}", Translator.T("GREETING"));
        Assert.Equal(": مرحبا 5,000", Translator.T("GREETING", "5,000"));
        Assert.Equal("Settings", LocText.SETTINGS_TITLE);
        // The text is no key and stands for itself. Only what forms a tag is removed, even <i>
        // with a tab inside; the signs in "1 < 2" and the lone one at the end stay.
        Assert.Equal("1 < 2\n3 > 2 <", Translator.T("1 < 2\n<b>3</b> > 2<i\t> <"));
    }

    [Fact]
    public void Names_in_texts_from_right_to_left_leave_them_their_direction()
    {
        // The Unicode right-to-left mark, and the characters that open and close a stretch with a
        // direction of its own.
        const string FromRight = "\u200F", Start = "\u2068", End = "\u2069";
        Translator.Instance.SetLanguage("ar", affectConfiguration: false);
        // The name is enclosed so that its Latin letters and full stop are laid out by themselves,
        // and the mark in front gives the sentence its direction. Digits need neither, as the next
        // line shows.
        Assert.Equal($"{FromRight}{Start}Ada L.{End} صديقك الآن", Translator.T("FRIEND", "Ada L."));
        Assert.Equal("بعد 07:05", Translator.T("TIME", "07", "05"));
    }

    [Fact]
    public void Screens_are_read_from_the_right_where_their_texts_are()
    {
        var direction = new ReadingDirection(World);
        direction.Initialize();
        Assert.False(World.Input.ReadsFromRight);
        Translator.Instance.SetLanguage("ar", affectConfiguration: false);
        Assert.True(World.Input.ReadsFromRight);
        // All its texts are lent by English.
        Translator.Instance.SetLanguage("iw", affectConfiguration: false);
        Assert.False(World.Input.ReadsFromRight);
        // Once disposed, it no longer follows the translator, so Arabic leaves the screens read
        // from the left.
        direction.Dispose();
        Translator.Instance.SetLanguage("ar", affectConfiguration: false);
        Assert.False(World.Input.ReadsFromRight);
    }

    [Fact]
    public void Subscribers_are_told_at_once_and_after_every_change()
    {
        List<string> seen = [];
        void Listen() => seen.Add(Translator.LocalizedToUpper(LocText.SETTINGS_TITLE));

        // Subscribing calls the listener at once, which gives the first entry, SETTINGS.
        Translator.Instance.OnLanguageChanged += Listen;
        // The fault in that first call reaches whoever subscribes. It must not keep the later
        // changes from the other subscribers.
        Assert.Throws<InvalidOperationException>(() => Translator.Instance.OnLanguageChanged += () => throw new InvalidOperationException("faulty"));
        List<string> second = [];
        Translator.Instance.OnLanguageChanged += () => second.Add(Translator.Instance.CurrentLanguage);
        Translator.Instance.SetLanguage("tr", affectConfiguration: true);
        Translator.Instance.OnLanguageChanged -= Listen;
        Translator.Instance.SetLanguage("en", affectConfiguration: false);

        // Turkish has a capital of its own for i, from the first call on.
        Assert.Equal(["SETTINGS", "BİTTİ"], seen);
        Assert.Equal(["en", "tr", "en"], second);
        // The later switch to English did not touch the configuration, so Turkish remains the
        // stored choice.
        Assert.Equal("tr", LocalizationConfiguration.SelectedLocale);
    }

    [Fact]
    public void A_language_that_cannot_be_read_leaves_the_default_one()
    {
        Translator.Instance.SetLanguage("tr", affectConfiguration: true);
        // Subscribing itself raises this to 0, so the 1 expected below means a single notice for
        // the failed change.
        int changes = -1;
        Translator.Instance.OnLanguageChanged += () => changes++;
        ClearLog();
        Translator.Instance.SetLanguage("xx", affectConfiguration: true);
        Assert.Equal(("en", "Settings", 1), (Translator.Instance.CurrentLanguage, LocText.SETTINGS_TITLE, changes));
        // The failed xx must not replace the stored choice, although the call was allowed to
        // change the configuration.
        Assert.Equal("tr", LocalizationConfiguration.SelectedLocale);
        Assert.Equal("Defaulting back to en", Log.Last());

        Write("en", "= broken");
        // With its file broken, English still has to answer with the text it had before.
        Translator.Instance.SetLanguage("en", affectConfiguration: false);
        Assert.Equal("Settings", LocText.SETTINGS_TITLE);
    }

    [Fact]
    public void A_stored_language_without_texts_is_forgotten()
    {
        // Nothing has used the translator yet, so the lookup below starts it. It finds no texts
        // for the stored ja, drops that choice and goes by the device, which is Turkish.
        LocalizationConfiguration.SelectedLocale = "ja";
        Device("tr-TR");
        Assert.Equal("bitti", LocText.SETTINGS_TITLE);
        Assert.Null(LocalizationConfiguration.SelectedLocale);
        Assert.Contains("No translations found for the current locale (ja) Resetting it", Log);
    }

    [Fact]
    public void A_device_whose_language_has_no_texts_starts_in_English()
    {
        Device("de-DE");
        Assert.Equal("en", Translator.Instance.CurrentLanguage);
        // With English as the language itself, and not as a lender to German, a lookup has no gap
        // to log.
        ClearLog();
        Assert.Equal("Settings", LocText.SETTINGS_TITLE);
        Assert.Empty(Log);
    }

    [Theory]
    [InlineData("en-US", "12/30/2026"), InlineData("en-GB", "30/12/2026"), InlineData("de-DE", "30/12/2026")]
    public void English_dates_are_written_as_an_English_system_writes_them(string system, string date)
    {
        Device(system);
        // An English system keeps its own order, month first for en-US and day first for en-GB. On
        // a German system, English dates are written with the day first.
        Assert.Equal(date, new DateTime(2026, 12, 30).ToString("d", LanguageFormats.For(CultureInfo.GetCultureInfo("en"))));
    }

    [Fact]
    public void Greek_capitals_bear_no_accents()
    {
        Write("el", "\"SETTINGS_TITLE\" = \"Ρυθμίσεις λέσχης, Café\";");
        Translator.Instance.SetLanguage("el", affectConfiguration: false);
        // Only Greek letters lose their accents; the É of the French word keeps its own.
        Assert.Equal("ΡΥΘΜΙΣΕΙΣ ΛΕΣΧΗΣ, CAFÉ", Translator.LocalizedToUpper(LocText.SETTINGS_TITLE));
    }

    [Fact]
    public void Capitals_of_nothing_are_nothing()
    {
        // Null comes back as null, and the exception goes to the log instead of the caller.
        Assert.Null(Translator.LocalizedToUpper(null));
        Assert.StartsWith("ArgumentNullException", Assert.Single(Log));
    }

    [Fact]
    public void Debug_modes_show_long_texts_and_missing_keys()
    {
        // The base class sets the build that players get, so the debug build has to be switched on
        // here.
        BuildFlags.IsDebugBuild = true;
        var texts = new List<string>();
        Translator.Instance.OnLanguageChanged += () => texts.Add(LocText.SETTINGS_TITLE);
        // Each change of mode tells the subscribers, which adds one entry to the plain one from
        // subscribing. The first two modes repeat the text to two and three times its length, the
        // last shows # in its place.
        Translator.Instance.DebugMode = TranslatorDebugMode.STRING_LENGTH_2_0X;
        Translator.Instance.DebugMode = TranslatorDebugMode.STRING_LENGTH_3_0X;
        Translator.Instance.DebugMode = TranslatorDebugMode.REPLACE_TRANSLATED_TEXTS;
        Assert.Equal(["Settings", "Settings Settings", "Settings Settings Settings", "#"], texts);

        Restart();
        // In a debug build a missing key is announced as such, while players would see the key
        // itself.
        Assert.Equal("MISSING IN EN.STRINGS: NEW", Translator.T("NEW"));
        // With 9 stored as the mode, the text must still come out plain after a restart.
        ZuvoPlayerPrefs.SetInt("TranslatorDebugMode", 9);
        Restart();
        Assert.Equal("Settings", LocText.SETTINGS_TITLE);
    }
}
