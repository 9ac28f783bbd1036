/*
 * Loads the English texts with the loader that the program uses and checks them as a whole:
 * complete, fillable, and distinct where players must tell things apart. Resources keeps what it
 * has read in static state, so it is forgotten before loading and again after each test.
 */
using System.Reflection;
using Zuvo.Localization;

namespace Externals.Tests;

/// <summary>The game's own English texts.</summary>
public sealed class EnglishTextTests : IDisposable
{
    private readonly IReadOnlyDictionary<string, string> texts;

    public EnglishTextTests()
    {
        Resources.Forget();
        texts = new TranslationLoader("en").Translations;
    }

    public void Dispose() => Resources.Forget();

    [Fact]
    public void Every_key_has_a_text_whose_placeholders_can_be_filled()
    {
        // The comparison heeds order too, so the constants of LocKey must stand in the order in
        // which the loader yields the keys.
        var keys = typeof(LocKey).GetFields(BindingFlags.Public | BindingFlags.Static).Select(key => (string)key.GetRawConstantValue()!);
        Assert.Equal(keys, texts.Keys);
        foreach (var (key, text) in texts)
        {
            Assert.False(string.IsNullOrWhiteSpace(text), key);
            // Three values serve placeholders up to {2}; a text that asks for {3} makes
            // string.Format throw and is reported with its key.
            var fault = Record.Exception(() => string.Format(Plurals.Choose(text, [1, 2, 3], SupportedLanguages.English), 1, 2, 3));
            Assert.True(fault is null, $"{key}: {text}");
        }
    }

    [Fact]
    public void Notifications_have_a_title_and_a_text()
    {
        foreach (string title in texts.Keys.Where(key => key.Contains("PUSHNOTIFICATION") && key.Contains("TITLE")))
            Assert.True(texts.ContainsKey(title.Replace("TITLE", "BODY")) || texts.ContainsKey(title.Replace("TITLE", "TEXT")), title);
    }

    [Theory]
    [InlineData("DICE_NAME_")]
    [InlineData("BOARD_NAME_")]
    [InlineData("AVATAR_FRAME_NAME_")]
    public void Players_can_tell_their_things_apart(string prefix)
    {
        var names = texts.Where(text => text.Key.StartsWith(prefix)).Select(text => text.Value).ToArray();
        // A prefix that matches no key would otherwise pass unnoticed, since nothing has no
        // duplicates.
        Assert.NotEmpty(names);
        Assert.Distinct(names, StringComparer.OrdinalIgnoreCase);
    }
}
