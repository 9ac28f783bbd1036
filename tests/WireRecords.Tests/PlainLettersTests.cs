namespace WireRecords.Tests;

public class PlainLettersTests
{
    /// <summary>Cyrillic, Greek, Armenian, Chinese and Korean letters, some from formulas, and what passes for a namesake's number.</summary>
    [Theory]
    [InlineData("Joe", "\u0408\u043E\u0435"), InlineData("Coco", "\u03F9\u03BF\u03F2\u03BF"), InlineData("hugo", "\u0570\u057D\u0581\u0585")]
    [InlineData("Eva", "\u0415\u0475\u0430"), InlineData("Sophie", "\u0405\u043E\u0440\u04BB\u0456\u0435"), InlineData("Yoko", "\u03B3\u03BF\u03BA\u03BF")]
    [InlineData("William", "Wi\u4E28\u4E28iam"), InlineData("William", "Wi\uFFDC\uFFDCiam"), InlineData("Hanna", "𝖧𝖺nna")]
    [InlineData("Hanna", "Hanna (2)"), InlineData("Hanna", "Hanna [II] (z)"), InlineData("Hanna", "(Hanna) ②")]
    public void A_word_is_read_as_the_one_that_it_looks_like(string word, string disguised) =>
        Assert.Equal(PlainLetters.AtAGlance(word), PlainLetters.AtAGlance(disguised));
}
