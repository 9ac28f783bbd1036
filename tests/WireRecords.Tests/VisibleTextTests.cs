/*
 * Checks how text written by players is cut down for display, and that records apply this to the
 * right fields. Most tests call VisibleText directly with odd input; the last sends records
 * through the JSON and the compact protocol and compares the fields afterwards.
 */
using System.Globalization;
using DataMainServer;
using DataMainServer.PrivateChat;

namespace WireRecords.Tests;

public class VisibleTextTests
{
    /// <summary>
    /// Joiners inside emoji and the marks of real scripts stay, while direction marks and blank
    /// letters go. At most one empty line stays between two others, so four breaks become two, and
    /// of the six marks heaped on Z two are left.
    /// </summary>
    [Theory]
    [InlineData("Hi  there!", "Hi  there!"), InlineData("שלום, 1 ו־2", "שלום, 1 ו־2"), InlineData("मैं", "मैं"), InlineData("tiếng Việt", "tiếng Việt")]
    [InlineData("👩🏽\u200D🚀❤️\u200D🔥 7️⃣ 🏴󠁧󠁢󠁥󠁮󠁧󠁿", "👩🏽\u200D🚀❤️\u200D🔥 7️⃣ 🏴󠁧󠁢󠁥󠁮󠁧󠁿")]
    [InlineData("one\r\n\r\ntwo\nthree\n", "one\n\ntwo\nthree")]
    [InlineData("\n\n\n\na\n \n\u3164\n\nb", "a\n\nb")]
    [InlineData("\u202Ehcir er'uoy\u2066\u200F", "hcir er'uoy")]
    [InlineData("\u3164\u2800\u200B\u00AD", "")]
    [InlineData("Z\u0310\u0489\u0334\u0310\u0489\u0334o", "Z\u0310\u0334o")]
    [InlineData("a                    b", "a        b")]
    public void Words_are_cut_to_what_a_person_would_write(string written, string read) => Assert.Equal(read, VisibleText.CutWords(written));

    [Fact]
    public void A_text_stays_short_in_letters_and_in_lines()
    {
        Assert.Equal(VisibleText.LongestWords, VisibleText.CutWords(new string('w', 1_000_000)).Length);
        // Each die takes two chars, so a cut through the middle of one would show up here as a
        // different rune.
        Assert.True(VisibleText.CutWords(string.Concat(Enumerable.Repeat("🎲", 100_000))).EnumerateRunes().All(static rune => rune.Value == 0x1F3B2));
        // Past the permitted number of lines the breaks turn into spaces, so 498 and 499 end up
        // side by side and no number at the end is lost.
        string poem = VisibleText.CutWords(string.Join('\n', Enumerable.Range(0, 500)));
        Assert.True(poem.Count(static letter => letter == '\n') < 50 && poem.EndsWith("498 499", StringComparison.Ordinal));
        Assert.Equal("two lines", VisibleText.CutName("two\nlines"));
        // Words behind a million invisible characters are not searched for; the result is simply
        // empty.
        Assert.Equal("", VisibleText.CutWords(new string('\u200B', 1_000_000) + "it once took 40 ms to get here"));
    }

    /// <summary>Korean parts of letters, joined emoji, vowels of India: a toast once ran across the whole window.</summary>
    [Theory]
    [InlineData("\u1100"), InlineData("😀\u200D"), InlineData("\u0903\u093E"), InlineData("x😀\u200D👍🏿\u200D")]
    public void A_letter_without_end_is_parted_and_loses_nothing(string part)
    {
        // The family at the end is 19 chars long, 20 with the space before it, and has to come
        // through whole although the endless letter before it is parted.
        string written = "Hi " + string.Concat(Enumerable.Repeat(part, 200)) + " 👨🏻\u200D👩🏼\u200D👧🏽\u200D👦🏿", read = VisibleText.CutWords(written);
        // The parting is done with zero-width spaces alone, so taking them out gives back what was
        // written.
        Assert.Equal(written, read.Replace("\u200B", ""));
        Assert.EndsWith(written[^20..], read);
        var letters = StringInfo.GetTextElementEnumerator(read);
        while (letters.MoveNext()) Assert.InRange(letters.GetTextElement().Length, 1, 20);
        // Cutting a second time must change nothing, so here the inserted zero-width spaces have
        // to survive, although a text of nothing but invisible characters is emptied.
        Assert.Equal(read, VisibleText.CutWords(read));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void What_players_write_is_cut_where_it_is_read_and_nothing_else_is(bool asJson)
    {
        const string odd = " a\n\n\n\n\u0001\u202Eb ";
        var user = Pass(new UserRep { Name = odd, AvatarData = odd }, asJson);
        var message = Pass(new ConversationMessage { Message = odd, SourceUserId = odd }, asJson);
        // The same odd text goes into every field: a name becomes one line, a message keeps one
        // empty line, and the avatar data and the user id come back unchanged.
        Assert.Equal(("a b", odd, "a\n\nb", odd), (user.Name, user.AvatarData, message.Message, message.SourceUserId));
    }

    /// <summary>
    /// Reads into a fresh record, so whatever it holds came through the bytes.
    /// </summary>
    private static T Pass<T>(T record, bool asJson) where T : TBase, new()
    {
        using TProtocol writer = asJson ? new TJsonProtocol() : new TCompactProtocol();
        record.Write(writer);
        byte[] bytes = writer.Written.ToArray();
        var read = new T();
        read.Read(asJson ? new TJsonProtocol(bytes) : new TCompactProtocol(bytes));
        return read;
    }
}
