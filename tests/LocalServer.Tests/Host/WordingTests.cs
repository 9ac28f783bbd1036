/*
 * Checks that the server has its own text in each listed language, on web pages, in keyed messages
 * and in the phrase book. A test server is made per test case and disposed after it, and pages are
 * fetched from it and decoded as UTF-8.
 */
using System.Text;

namespace LocalServer.Tests;

public sealed class WordingTests : IDisposable
{
    private readonly TestServer server = new();

    public static TheoryData<string> Translated => ["tr", "ru", "pl", "de", "es", "fr", "it", "el", "iw", "ar", "ro"];

    public void Dispose() => server.Dispose();

    [Theory, MemberData(nameof(Translated))]
    public void Pages_messages_and_the_phrase_book_have_words_of_their_own(string language)
    {
        var wording = server.Get<Wording>();
        foreach (string page in (string[])["/", "/questions", "/news", "/privacy", "/terms", "/rules"])
        {
            string html = Page($"{page}?lang={language}");
            Assert.Contains($"dir=\"{(language is "iw" or "ar" ? "rtl" : "ltr")}\"", html);
            // Paragraphs are compared as whole lines, so a single line left as on the page without
            // a language fails the case.
            Assert.Empty(Paragraphs(html).Intersect(Paragraphs(Page(page))));
        }
        foreach (string key in (string[])["MAIL_LOGIN_TEXT", "MAINSERVER_PUSHNOTIFICATION_FRIEND_REQUEST"])
            Assert.NotEqual(wording.Of("en", key, "Ann"), wording.Of(language, key, "Ann"));

        var book = server.Get<PhraseBook>();
        string? asked = book.Translate("How are you?", language);
        Assert.NotEqual("How are you?", asked);
        // The way back must give the exact phrase, which a merely different answer would not.
        Assert.Equal("How are you?", book.Translate(asked!, "en"));

        static IEnumerable<string> Paragraphs(string html) => html.Split('\n').Where(static line => line.Contains("<p>"));
    }

    /// <summary>
    /// The code holds a path step too, and must still give the same page as no language at all.
    /// </summary>
    [Fact]
    public void English_stands_behind_an_unknown_language() => Assert.Equal(Page("/terms"), Page("/terms?lang=../tlh"));

    private string Page(string address) => Encoding.UTF8.GetString(server.Web(address).Body);
}
