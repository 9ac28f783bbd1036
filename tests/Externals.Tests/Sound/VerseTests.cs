/*
 * Builds verses from a chord line and a tune line, then checks the parsed notes, the chord
 * sounding at a step and the second voice. Bad input must fail in the constructor.
 */
namespace Externals.Tests;

public sealed class VerseTests
{
    [Fact]
    public void A_verse_is_read_as_players_write_it()
    {
        var verse = new Verse("D | Gm A", "D5 . E5/F#5 . | - G5~ . .\n");
        Assert.Equal((4, 2), (verse.Steps, verse.BarCount));
        // D5 is key 62, so C5 is 60. In E5/F#5 the higher note leads; the rest leaves step 4
        // empty.
        Assert.Equal([new(0, 2, 62, null, false), new(2, 2, 66, 64, false), new(5, 3, 67, null, true)], verse.Tune);
        Assert.Equal([[2, 6, 9], [7, 10, 2], [9, 1, 4]], new[] { 3, 5, 6 }.Select(step => verse.ChordAt(step).Keys));
    }

    [Theory]
    [InlineData("D5 . E5 F#5", new[] { 57, 61, 62 })] // a fourth where the tune rests on its chord's root, else thirds of the mode
    [InlineData("A5 . G5 Eb5", new[] { 66, 63, 60 })] // past a mode's wide step
    public void The_second_voice_goes_below_in_thirds(string tune, int[] below)
    {
        var verse = new Verse("D | Gm", $"{tune} | C5 . . C#5");
        Assert.Equal(below, verse.Tune.Take(3).Select(verse.Below));
    }

    [Theory]
    [InlineData("D | G", "D5 . . . | G5 . .")]
    [InlineData("D", "D5 . . . | G5 . . .")]
    [InlineData("H", "D5 . . .")]
    [InlineData("D", "D5 . X5 .")]
    public void A_bar_that_is_written_wrong_is_told(string chords, string tune) =>
        Assert.Throws<FormatException>(() => new Verse(chords, tune));
}
