/*
 * Composes the menu's three pieces of music in code. Register files a builder method for each
 * under its path. A builder writes its verses as text, one row of chords and one tune, and passes
 * them to a Band in playing order; Finish adds the closing chord and ToClip turns the whole into a
 * clip. Metre, marks per bar and number of chords have to agree within a piece, so an edit to one
 * usually touches the others.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>What the musicians on the terrace play while nobody plays backgammon: three dances, one after the other.</summary>
public static class MenuMusic
{
    /// <summary>
    /// The methods are handed over without being called here. The paths come from TerraceMusic and
    /// have to be the ones the player of the music asks for.
    /// </summary>
    public static void Register()
    {
        Resources.Register(TerraceMusic.Noon, Noon);
        Resources.Register(TerraceMusic.Harbour, Harbour);
        Resources.Register(TerraceMusic.Lanterns, Lanterns);
    }

    /// <summary>A slow syrtos in the white light. Its second half turns to the old mode with the low second, and finds back over a flute.</summary>
    private static AudioClip Noon()
    {
        // The first text has one chord entry per bar, the second the tune, with eight marks to a
        // bar here. A bar ends at the upright stroke or at the end of the line, so two lines of
        // four bars match the eight chords. A slash puts two notes into one mark.
        Verse walk = new("D | D | G | D | Em | A | C | D", """
            A4 . . D5 . . E5 .  | F#5 . . . . . E5 F#5 | G5 . . G5/F#5 . . E5 . | F#5 . . D5 . . . .
            B4 . . E5 . . F#5 . | G5 . . E5 . . C#5 .  | D5 . . E5 . . C5 .     | D5 . . . . . - -
            """);
        Verse lift = new("D | G | A | D | G | D | A | D", """
            A5 . . A5 . . G5 F#5 | G5 . . B5 . . A5 G5  | E5 . . A5 . . G5 E5     | F#5~ . . . . . . .
            G5 . . G5 . . F#5 E5 | F#5 . . A5 . . F#5 . | E5 . . F#5/E5 . . C#5 . | D5~ . . . . . - -
            """);
        // The turn of mode lies in both texts: the tune takes Eb in place of E but keeps F#, and
        // the chords bring in Gm and Cm.
        Verse shade = new("D | D | Gm | D | Gm | D | Cm | D", """
            D5 . . Eb5 . . F#5 . | G5 . . F#5 . . Eb5 . | D5 . . G5 . . A5 Bb5 | A5~ . . . . . . .
            Bb5 . . A5 . . G5 .  | A5 . . F#5 . . Eb5 . | Eb5 . . D5 . . C5 .  | D5~ . . . . . - -
            """);
        // In the chord row D5 is a chord, by common naming one without a third; in the tune below
        // it is a note. This verse has six bars and is given to Wander, not to Play.
        Verse alone = new("D5 | D5 | Gm | D5 | Gm | D5", """
            - - A5 . . Bb5/A5 . . | . . G5 . F#5 . Eb5 .  | D5 . . . Eb5/D5 . . -
            - - D5 Eb5 F#5 . G5 . | A5 . . . G5 F#5 Eb5 . | F#5/Eb5 . D5 . . . . -
            """);
        // The seventh bar holds two chords, C and A, against a single bar of tune. They share one
        // entry, so the count of eight still holds.
        Verse home = new("D | D | G | D | G | D | C A | D", """
            A4 . . D5 . . E5 . | F#5 . . . . . E5 F#5 | G5 . . F#5 . . E5 .  | F#5 . . A5 . . . .
            B5 . . A5 . . G5 . | A5 . . F#5 . . D5 .  | E5 . . G5 . . E5 C#5 | D5 . . . . . . .
            """);
        // Two bars of eight dashes and no note: the chord and the rhythm open the piece before any
        // tune sets in.
        Verse gait = new("D5 | D5", "- - - - - - - - | - - - - - - - -");
        // The order of the calls is the form of the piece, 72 written bars before the close: 2 of
        // opening, 40 up to the second shade, 6 alone and 24 to come home. Only the last verse
        // slows down, so a verse added behind it would follow a finished ending.
        return new Band(Metre.Syrtos, step: 0.215f)
            .Play(Players.Some, gait).Play(Players.Few, walk).Play(Players.Some, walk).Play(Players.Some, lift)
            .Play(Players.Few, shade).Play(Players.All, shade).Wander(alone)
            .Play(Players.Some, walk).Play(Players.All, lift).Play(Players.All, home, slowing: 0.35f)
            .Finish("D", seconds: 6).ToClip("Noon");
    }

    /// <summary>A kalamatianos for people who wait for a boat: sad in its first line, and dancing all the same.</summary>
    private static AudioClip Harbour()
    {
        // A kalamatianos has seven beats, so each bar here has seven marks, the held and silent
        // ones counted in.
        Verse wait = new("Am | Am | G | G | Dm | Dm | E | Am", """
            E5 . . C5 . D5 . | E5 . . A5 . . .  | G5 . . F5 . E5 . | D5 . . . . - -
            F5 . . D5 . E5 . | F5 . . G5 . F5 . | E5 . . D5 . B4 . | A4 . . . . - -
            """);
        Verse sail = new("C | C | F | C | G | Am | Em | Am", """
            G5 . . E5 . G5 .  | C6 . . B5 . A5 G5 | A5 . . G5 . F5 .   | E5~ . . . . . .
            D5 . . F5 . E5 D5 | E5 . . C5 . A4 .  | B4 . . D5 . C5 B4  | A4~ . . . . - -
            """);
        // Bb and C# stand side by side over A major, which sets this verse apart from the plain A
        // minor of the first.
        Verse deep = new("A | A | Dm | A | Dm | Gm | A | A", """
            A4 . . Bb4 . C#5 . | D5 . . C#5 . Bb4 . | D5 . . F5 . E5 D5   | E5~ . . . . . .
            F5 . . E5 . D5 .   | G5 . . F5 . D5 .   | D5 . . C#5 . Bb4 .  | A4~ . . . . - -
            """);
        Verse alone = new("A5 | A5 | Dm | A5 | Gm | A5", """
            - - E5 . . F5/E5 . | . . D5 . C#5 . .   | D5 . C#5 Bb4 . A4 .
            . . . - E5 F5 G5   | A5 . . . G5 F5 E5  | F5/E5 . . . . . -
            """);
        // Here 86 written bars precede the close: 48 up to the second deep, 6 alone, and 32 for
        // the return. The first verse also ends the piece, so a change to it is heard four times.
        return new Band(Metre.Kalamatianos, step: 0.2f)
            .Play(Players.Few, wait).Play(Players.Some, wait).Play(Players.Some, sail).Play(Players.All, wait)
            .Play(Players.Few, deep).Play(Players.All, deep).Wander(alone)
            .Play(Players.Few, wait).Play(Players.Some, sail).Play(Players.All, sail).Play(Players.All, wait, slowing: 0.35f)
            .Finish("Am", seconds: 6).ToClip("Harbour");
    }

    /// <summary>A slow hasapiko late in the evening, arm in arm. It climbs twice, the second time higher, and bows.</summary>
    private static AudioClip Lanterns()
    {
        // Eight marks to a bar again. The third bar carries two chords, Gm and C, in one entry.
        Verse arms = new("Dm | Dm | Gm C | A | F | Gm | A | Dm", """
            D5 . . E5 F5 . E5 D5 | A5 . . . . . G5 F5  | G5 . . F5 E5 . D5 .  | E5~ . . . . . . .
            F5 . . G5 A5 . G5 F5 | Bb5 . . . . . A5 G5 | A5 . G5 F5 E5 . C#5 . | D5~ . . . . . - -
            """);
        Verse lanterns = new("F | C | Gm | F | Gm | Dm | A | Dm", """
            C5 . F5 . A5 . G5 F5  | E5 . . F5 G5 . . . | Bb5 . . A5 G5 . F5 .      | A5~ . . . . . . .
            G5 . . A5 Bb5 . A5 G5 | F5 . . G5 A5 . F5 . | E5 . F5/E5 . C#5 . A4 .  | D5~ . . . . . - -
            """);
        Verse alone = new("D5 | Gm | D5 | D5", """
            - - A5 . . Bb5 A5 .  | . G5 F#5 . Eb5 . . .
            D5 . . Eb5 F#5 . G5 . | F#5/Eb5 . . . D5 . . -
            """);
        // With 44 written bars it has the fewest of the three, but also the longest step, 0.34
        // against 0.2 and 0.215.
        return new Band(Metre.Hasapiko, step: 0.34f)
            .Play(Players.Few, arms).Play(Players.Some, lanterns).Wander(alone)
            .Play(Players.Some, arms).Play(Players.All, lanterns).Play(Players.All, arms, slowing: 0.4f)
            .Finish("Dm", seconds: 7).ToClip("Lanterns");
    }
}
