/*
 * Tests how TranslationLoader turns the contents of .strings files into keys and texts, given
 * either the contents themselves or a locale whose files it looks up. Odd lines are skipped or
 * read as well as they can be, but a line with an equals sign and no key or text fails the whole
 * language.
 */
using Zuvo.Localization;

namespace Externals.Tests;

public sealed class TranslationLoaderTests : LocalizationTest
{
    [Theory]
    [InlineData("\"A\"   =  \"one\" ;;\r\n\"B\"=\"two\"", "A:one|B:two")]
    [InlineData("\"A\" = \"1 = 1\";", "A:1 = 1")]
    [InlineData("""  "A" = "up\ndown and \"out\"";""", "A:up\ndown and \\\"out\\\"")]
    [InlineData("stray\n\n; ;\n\"A\" = \"one\";\n\"A\" = \"last\";", "A:last")]
    [InlineData("KEY = text", "E:ex")]
    [InlineData("\"A\" = \"one\"; /* \"B\" = \"two\";\n\"C\" = \"three\"; */ \n\"D\" = \"four\";", "A:one|D:four")]
    [InlineData("/*/\"A\" = \"one\";\n\"B\" = \"t*/wo\"; /* to the end\n\"C\" = \"three\";", "A:one|B:two")]
    [InlineData("/* nothing */", "")]
    public void Odd_lines_are_read_leniently(string file, string expected) =>
        Assert.Equal(expected, string.Join('|', new TranslationLoader([file]).Select(text => $"{text.Key}:{text.Value}")));

    [Theory]
    [InlineData("\"A\" = \"one\";\n= \"two\";")]
    [InlineData("\"A\" = \"one\";\n\"B\" = ;")]
    public void A_line_without_a_key_or_text_is_named_and_fails_the_language(string file)
    {
        var fault = Assert.Throws<FormatException>(() => new TranslationLoader([file]));
        Assert.Contains("Line 2", fault.Message);
    }

    [Fact]
    public void Notifications_come_after_the_main_texts()
    {
        Write("ro", "\"A\" = \"main\";\n\"B\" = \"main\";");
        // The file of notifications is read second, so its B replaces the main one, unless only a
        // single file is loaded.
        Write("ro", "\"B\" = \"notification\";", "translations/notifications/");
        Assert.Equal(["main", "notification"], new TranslationLoader("ro").Translations.Values);
        Assert.Equal(["main", "main"], new TranslationLoader("ro", loadOnlySingleFile: true).Translations.Values);
        // One null for each of the two files that pl lacks. Loading it then gives no texts and no
        // complaint.
        Assert.Equal([null, null], new LocalizationConfiguration().GetStringFileContentsForLocale("pl"));
        Assert.Empty(new TranslationLoader("pl").Translations);
        Assert.Empty(Log);
    }
}
