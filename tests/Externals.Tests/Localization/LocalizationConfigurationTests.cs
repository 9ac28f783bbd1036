/*
 * Tests which language LocalizationConfiguration settles on, from a stored choice or else from the
 * device, and the names and replacement fonts that belong to languages. The base class starts each
 * test with an English device and no translation files, so a test sets the device or writes a file
 * before it asks.
 */
using Zuvo.Localization;

namespace Externals.Tests;

public sealed class LocalizationConfigurationTests : LocalizationTest
{
    [Theory]
    [InlineData("de-AT", "de")]
    [InlineData("he-IL", "iw")]
    [InlineData("pt-BR", "en")]
    [InlineData("ja-JP", "en")]
    [InlineData("", "en")]
    public void Without_a_choice_the_device_decides(string device, string expected)
    {
        Device(device);
        ClearLog();
        Assert.Equal(expected, new LocalizationConfiguration().GetCurrentLocale());
        // None of the cases is an English device, so an expected en means the fallback, which must
        // be logged.
        Assert.Equal(expected == "en" ? ["Unknown device language. Defaulting to en"] : [], Log);
    }

    [Fact]
    public void Only_languages_with_texts_are_remembered()
    {
        var configuration = new LocalizationConfiguration();
        // A file of notifications alone is enough for ro to count as a language with texts. el has
        // no file, so choosing it removes the stored ro as well.
        Write("ro", "\"A\" = \"b\";", "translations/notifications/");
        configuration.SetCurrentLocale("ro");
        Assert.Equal("ro", configuration.GetCurrentLocale());
        configuration.SetCurrentLocale("el");
        Assert.False(ZuvoPlayerPrefs.HasKey("locale"));
        Assert.Equal(["Setting current locale to: ro", "Resetting current locale, because no translations found for: el"], Log);
    }

    [Fact]
    public void Every_offered_language_has_a_name()
    {
        Assert.DoesNotContain("???", SupportedLanguages.Languages.Select(SupportedLanguages.ToLanguageName));
        Assert.Equal("???", SupportedLanguages.ToLanguageName("xx"));
    }

    [Fact]
    public void A_font_is_replaced_by_its_own_pair_or_by_that_for_all()
    {
        // A pair whose first name is null serves the fonts without a pair of their own: Thin
        // becomes Any in Russian, but gets null in Greek, which has no such pair.
        var fonts = new LanguageSpecificFonts { Russian = [new("Round", "Kruglyj"), new(null, "Any")], Greek = [new("Round", "Omikron")] };
        Assert.Equal(("Kruglyj", "Any"), (fonts.ReplacementOf("Round", "ru"), fonts.ReplacementOf("Thin", "ru")));
        Assert.Equal(("Omikron", null), (fonts.ReplacementOf("Round", "el"), fonts.ReplacementOf("Thin", "el")));
        Assert.Null(fonts.ReplacementOf("Round", "en"));
    }
}
