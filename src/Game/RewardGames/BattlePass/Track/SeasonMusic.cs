/*
 * Composes the season's tune from two verses, square and alley, played in six turns by bands of
 * changing size.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The season is a feast on the square: three short steps and a long one.</summary>
public static class SeasonMusic
{
    public const string Path = "Music/Season";

    public static AudioClip Compose()
    {
        // A verse has eight chords for eight bars of nine steps, and the two must keep matching.
        // At 0.18 seconds a step a bar lasts 1.62 seconds, a verse 12.96 and the six turns
        // together about 78.
        Verse square = new("D | G | Em | A | D | G | A | D", """
            F#5 . F#5 . E5 F#5 A5 . . | G5 . F#5 . E5 . D5 . . | E5 . E5 . D5 E5 G5 . .   | F#5 . E5 . D5 . E5 . .
            F#5 . F#5 . E5 F#5 A5 . . | B5 . A5 . G5 . B5 . .  | A5 G5 F#5 . E5 . C#5 E5 . | D5 . A4 . D5 . - - -
            """);
        Verse alley = new("Bm | Em | F# | Bm | G | D | A | D", """
            F#5 . . . D5 E5 F#5 . . | G5 . F#5 . E5 . B4 . . | C#5 . D5 . E5 . C#5 . . | D5~ . . . . . E5 F#5 .
            G5 . . . F#5 G5 B5 . .  | A5 . G5 . F#5 . D5 . . | E5 . F#5 . G5 . E5 . .  | D5~ . . . . . - - -
            """);
        return new Band(Metre.Karsilamas, step: 0.18f)
            .Play(Players.Few, square).Play(Players.Some, square).Play(Players.Some, alley)
            .Play(Players.All, square).Play(Players.Few, alley).Play(Players.All, alley).ToClip("Season");
    }
}
