/*
 * Builds the background clips from notes written as text and from synthetic noises of the terrace.
 * Each method makes a new Ensemble of a fixed length in seconds, adds its layers one after another
 * and turns the sum into a clip with its own loudness. Nothing is kept between calls, so each call
 * does the whole work again and a caller that needs a clip twice should hold on to it.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The music: a lyre on the terrace, and the sea below. Each piece goes round for ever.</summary>
public static class GameMusic
{
    /// <summary>In the menu: walking pace, friendly, never in a hurry. It has a tune, a second thought, and time to breathe.</summary>
    public static AudioClip Menu()
    {
        // Seconds for one sign of the text; a bar of eight signs lasts 3.2 seconds.
        const float step = 0.4f;
        // One note or dot for each step, where a dot plucks nothing new; the strokes between bars
        // take no time. There are 32 bars of eight signs, four to a row. A sign too many or too
        // few shifts all that follows against the melody.
        const string lyre = """
            D3 . A3  D4 . F#4 A4 . | D3  . A3  E4 . F#4 .   . | G2 . D3 B3 . D4  G4 . | G2 . D3 A3 . B3 .  .
            E3 . B3  E4 . G4  .  . | E3  . B3  .  . G4  F#4 . | A2 . E3 A3 . D4  .  . | A2 . E3 .  . C#4 E4 .
            D3 . A3  D4 . F#4 .  . | C#3 . A3  .  . E4  .   . | B2 . F#3 B3 . D4 F#4 . | B2 . F#3 . . A3 .  .
            G2 . D3  G3 . B3  D4 . | A2  . E3  .  . C#4 .   . | D3 . A3 D4 . F#4 .  . | D3 . .  .  . .  .  .
            B2 . F#3 .  . D4  F#4 . | F#2 . C#3 .  . A3  C#4 . | G2 . D3 .  . B3  D4 . | D3 . A3 .  . F#4 . .
            B2 . F#3 .  . D4  .  . | F#2 . C#3 .  . A3  E4  . | G2 . D3 .  . B3  G4 . | A2 . E3 .  . .  .  .
            D3 . .   .  . A3  .  . | .   . F#4 .  . .   .   . | G2 . .  .  . D3  .  . | .  . B3 .  . .  .  .
            E3 . B3  .  . G4  .  . | A2  . E3  .  . C#4 .   . | D3 . A3 D4 . F#4 A4 . | D3 . A3 .  . .  .  .
            """;
        // Has the same 32 bars as the lyre and runs beside it from the first step. The lyre begins
        // alone for a bar and a half, and in the seventh row the melody has a single note, the D5
        // of bar 27.
        const string melody = """
            .   . . . .  .   .  . | .   . . . A4 .  D5 . | E5  . . D5 .   . B4 . | D5 . .  . .  . .  .
            .   . . . B4 .   D5 . | E5  . . F#5 . . E5 . | D5  . . .  E5  . .  . | C#5 . . . A4 . .  .
            .   . . . A4 .   D5 . | E5  . . . F#5 . E5 . | D5  . . .  F#5 . .  . | .  . E5 . D5 . B4 .
            B4  . . . D5 .   .  . | C#5 . . . E5 .  .  . | D5  . . .  .   . .  . | .  . .  . .  . .  .
            F#5 . . . D5 .   .  . | A5  . . . F#5 . E5 . | .   . D5 . .   . .  . | .  . .  . A4 . .  .
            F#5 . . . D5 .   .  . | A5  . . . B5 .  A5 . | G5  . . .  D5  . .  . | E5 . .  . .  . .  .
            .   . . . .  .   .  . | .   . . . .  .  .  . | .   . . .  D5  . .  . | .  . .  . .  . .  .
            .   . . . B4 .   .  . | C#5 . . . E5 .  .  . | D5  . . .  .   . .  . | .  . .  . .  . .  .
            """;
        // 32 bars of 8 steps at 0.4 seconds make 102.4 seconds, so the length has to change with
        // the number of bars. The lyre and the louder melody are set a little apart by opposite
        // pans.
        return new Ensemble(32 * 8 * step)
            .Pluck(lyre, step, level: 0.6f, pan: -0.2f, ring: 4)
            .Pluck(melody, step, level: 0.8f, pan: 0.2f, ring: 3.5f)
            .Hall(0.13f, lasting: 2)
            .Sea(waves: 13, level: 0.2f)
            .ToClip("Menu", Loudness.Background);
    }

    /// <summary>At the table: the sea, and now and then a few notes that don't disturb a thought.</summary>
    public static AudioClip Table()
    {
        // Slower than the menu: a bar lasts 4 seconds.
        const float step = 0.5f;
        // Empty bars are written out with all eight dots, because they are what keeps the later
        // notes in their places.
        const string lyre = """
            E3 . B3 . E4 . .  . | .  . .  . .  . . . | G3 . D4  . G4 . .  . | .  . .  . A4 . .  .
            .  . .  . .  . .  . | A2 . E3 . A3 . C4 . | .  . .   . .  . .  . | .  . E4 . .  . .  .
            C3 . G3 . E4 . .  . | .  . D4 . .  . . . | .  . .   . .  . .  . | G3 . D4 . B4 . .  .
            .  . .  . .  . A4 . | .  . .  . .  . . . | A2 . E3  . C4 . E4 . | .  . .  . .  . .  .
            B2 . F#3 . D4 . . . | .  . .  . .  . . . | .  . B4  . A4 . .  . | G4 . .  . .  . .  .
            .  . .  . .  . .  . | E3 . B3 . G4 . . . | .  . .   . .  . F#4 . | .  . .  . .  . .  .
            C3 . G3 . D4 . E4 . | .  . .  . .  . . . | .  . .   . .  . .  . | A2 . E3 . B3 . C4 .
            .  . .  . .  . .  . | .  . E4 . D4 . . . | B2 . F#3 . A3 . .  . | .  . .  . .  . .  .
            """;
        // Lasts 32 * 8 * 0.5 = 128 seconds. The notes ring for 7 where those of the menu have 4
        // and 3.5, which carries them into the long rests.
        return new Ensemble(32 * 8 * step)
            .Pluck(lyre, step, level: 0.6f, ring: 7)
            .Hall(0.15f, lasting: 3)
            .Sea(waves: 17, level: 0.35f)
            .ToClip("Table", Loudness.Background - 3);
    }

    /// <summary>The terrace without music: what is heard when nobody speaks.</summary>
    public static AudioClip Terrace() => new Ensemble(46)
        .Sea(waves: 6, level: 0.5f)
        .Cicadas(songs: 5, level: 0.05f)
        .ToClip("Terrace", Loudness.Background - 5);
}
