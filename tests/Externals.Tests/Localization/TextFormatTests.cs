/*
 * Tests helpers that shape values for the screen or for transport: short amounts of coins,
 * questions about moments, texts from right to left, wrapping, and a plain form for control
 * characters. Separators depend on the culture, so the tests start in en-US and Dispose restores
 * the former one. Moments are compared with the Clock of LibraryTest, which stands still unless it
 * is set.
 */
using System.Globalization;

namespace Externals.Tests;

public sealed class TextFormatTests : LibraryTest
{
    private readonly CultureInfo formerCulture = CultureInfo.CurrentCulture;

    public TextFormatTests() => CultureInfo.CurrentCulture = new CultureInfo("en-US");

    public override void Dispose()
    {
        CultureInfo.CurrentCulture = formerCulture;
        base.Dispose();
    }

    /// <summary>
    /// Negative amounts and those below 10,000 are written in full. Among the thousands the first
    /// form has no decimals, so 12,999 is 12K against 12.9K. From a million on it rounds where the
    /// second cuts: 1,250,000 is 1.3M against 1.2M.
    /// </summary>
    [Theory]
    [InlineData(-50_000, "-50,000", "-50,000")]
    [InlineData(9_999, "9,999", "9,999")]
    [InlineData(10_000, "10K", "10K")]
    [InlineData(12_999, "12K", "12.9K")]
    [InlineData(999_999, "999K", "999.9K")]
    [InlineData(1_000_000, "1M", "1M")]
    [InlineData(1_250_000, "1.3M", "1.2M")]
    [InlineData(1_999_999, "2M", "1.9M")]
    [InlineData(123_456_789_000, "123456.8M", "123456.7M")]
    public void Coins_are_short(long amount, string rounded, string cut)
    {
        Assert.Equal((rounded, cut), (CoinFormats.Short(amount), CoinFormats.ShortRoundingDown(amount)));
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        // Swaps points and commas by way of a semicolon, so that the second replacement does not
        // undo the first: "1.3M" becomes "1;3M" and then "1,3M", as German writes it.
        Assert.Equal(rounded.Replace('.', ';').Replace(',', '.').Replace(';', ','), CoinFormats.Short(amount));
    }

    [Fact]
    public void Times_are_asked_in_words()
    {
        var (now, hour) = (Clock.Now, TimeSpan.FromHours(1));
        // The edges matter in these questions. The present counts as past. Exactly an hour ago is
        // no longer within the last hour, but already more than an hour ago. Exactly an hour ahead
        // is within the next hour and not yet after it.
        Assert.True(now.IsPast() && !now.IsFuture() && (now + hour).IsFuture());
        Assert.Equal((false, true), ((now - hour).OccuredWithinLast(hour), (now - hour / 2).OccuredWithinLast(hour)));
        Assert.Equal((false, true), ((now + hour).OccuredWithinLast(hour), (now + hour).WillOccurInFutureOrOccuredWithinLast(hour)));
        Assert.Equal((true, false), ((now - hour).OccuredMoreThanXAgo(hour), (now - hour / 2).OccuredMoreThanXAgo(hour)));
        Assert.Equal((false, true), ((now + hour).WillOccureAfter(hour), (now + hour * 2).WillOccureAfter(hour)));
        Assert.Equal((true, false), ((now + hour).WillOccurWithinNext(hour), now.WillOccurWithinNext(hour)));
        Assert.True(now.AlreadyOccuredOrWillOccurWithinNext(hour) && !(now + hour * 2).AlreadyOccuredOrWillOccurWithinNext(hour));
    }

    [Fact]
    public void Only_texts_from_right_to_left_are_touched()
    {
        // The last text is an Arabic letter in a presentation form, already shaped for display,
        // and does not count as text to be fixed.
        Assert.Equal([false, true, true, false], new[] { "Ann 5", "Ann א", "سلام", "\uFE91" }.Select(RtlSupportUtils.IsRtl));
        Assert.Null(RtlSupportUtils.FixIfRtl(null));
        // Vowel marks are dropped and digits kept unless the caller asks otherwise.
        Assert.Equal("سلم 5", RtlSupportUtils.FixIfRtl("سَلَم 5"));
        Assert.Equal("سَلَم ٥", RtlSupportUtils.FixIfRtl("سَلَم 5", showTashkeel: true, useHinduNumbers: true));
    }

    [Fact]
    public void Texts_are_wrapped_and_cut()
    {
        // Line breaks already in the text vanish without a space in their place.
        Assert.Equal("onetwo", "one\ntwo".SplitToLinesWithMaxLineLength(10));
        // "a bc" just fills the four characters; "longer" exceeds them and gets a line of its own,
        // uncut.
        Assert.Equal("a bc\nd\nlonger\nx", "a bc d longer x".SplitToLinesWithMaxLineLength(4));
        Assert.Equal(["ab", "cd", "ef"], "abcdef".SplitIntoSubstrings(2));
        Assert.Empty("".SplitIntoSubstrings(2));
        var uneven = Assert.Throws<ArgumentException>(() => "abcdef".SplitIntoSubstrings(4));
        Assert.StartsWith("input should have length divisible by substringLength. (6 % 4 != 0)", uneven.Message);
        Assert.Throws<ArgumentOutOfRangeException>(() => "ab".SplitIntoSubstrings(0));
    }

    /// <summary>
    /// The form begins with a JSON list of the character codes and a marker; after it, each control
    /// character is replaced by the same marker. A line break, code 10, is thus listed once and
    /// marked once.
    /// </summary>
    [Theory]
    [InlineData("a\nb", "{\"Chars\":[10]}S@A%F*E!aS@A%F*E!b")]
    [InlineData("ab", "{\"Chars\":[]}S@A%F*E!ab")]
    [InlineData("\0\u009F", "{\"Chars\":[0,159]}S@A%F*E!S@A%F*E!S@A%F*E!")]
    public void Control_characters_travel_as_plain_text(string text, string safe)
    {
        Assert.Equal(safe, text.ToSafeString());
        Assert.Equal(text, safe.FromSafeString());
    }

    [Fact]
    public void What_is_no_safe_text_is_refused()
    {
        Assert.Null(((string?)null).ToSafeString().FromSafeString());
        Assert.Contains("at least 2 parts", Assert.Throws<ArgumentException>(() => "{}".FromSafeString()).Message);
        // Here the text itself contains the marker. ToSafeString lists no code for it, so the way
        // back counts one marker too many and refuses the text.
        Assert.Equal(
            "The safe string contains 1 unsafe chars and 0 definitions of them. Those numbers should always be the same.",
            Assert.Throws<ArgumentException>(() => "S@A%F*E!".ToSafeString().FromSafeString()).Message);
    }
}
