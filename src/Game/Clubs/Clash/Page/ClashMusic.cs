/*
 * Composes one looped-together tune from three verses, each a row of eight chords over eight bars
 * of six melody steps, which the band plays in turn and turns into a clip.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The clubs' boats race each other: a sailors' dance in six-eight.</summary>
public static class ClashMusic
{
    public const string Path = "Music/ClubClash";

    public static AudioClip Compose()
    {
        // Its last chord, B, pulls back to Em, so the verse can follow itself.
        Verse chase = new("Em | Em | D | D | C | G | Am | B", """
            E5 . E5 G5 F#5 E5 | B4 . . . B4 C5  | D5 . D5 F#5 E5 D5 | A4 . . . A4 B4
            C5 . E5 G5 . E5   | D5 . B4 G4 . B4 | A4 B4 C5 E5 . C5  | B4 . . . - -
            """);
        Verse wind = new("G | D | Em | Bm | C | G | B | Em", """
            B4 . D5 G5 . D5   | F#5 . E5 D5 . E5 | G5 . E5 B5 . G5    | F#5~ . . . . .
            G5 F#5 E5 G5 . E5 | D5 . B4 D5 . G5  | F#5 . D#5 B4 . D#5 | E5~ . . . - -
            """);
        // F chords between the Em ones set it apart from the other two verses.
        Verse calm = new("Em | F | Em | Em | F | Dm | F | Em", """
            E5 . . G5 . F5 | F5 . . A5 . G5 | G5 . F5 E5 . . | B4 . . . . .
            A4 . . C5 . F5 | F5 . . E5 . D5 | C5 . . D5 . F5 | E5 . . . - -
            """);
        // Nine verses in all, so 9 × 8 = 72 bars; a new verse must keep chords and bars equal in
        // number.
        return new Band(Metre.Jig, step: 0.19f)
            .Play(Players.Some, chase).Play(Players.All, chase).Play(Players.Some, wind).Play(Players.Some, chase)
            .Play(Players.Few, calm).Play(Players.Some, calm)
            .Play(Players.All, chase).Play(Players.All, wind).Play(Players.Some, wind).ToClip("Club clash");
    }
}
