using Engine;
using Externals;

namespace Game;

/// <summary>What is heard in the arena, at the tournament and over the quests: each piece goes round for as long as one stays.</summary>
public static class CompetitionsMusic
{
    public const string QuestsPath = "Music/Quests";

    /// <summary>Quick and proud: who dances this looks the others in the eye.</summary>
    public static AudioClip Arena()
    {
        Verse challenge = new("Dm | C | Dm | Am | Dm | C | F C | Dm", """
            D5 . D5 E5 F5 . D5 . | E5 . E5 F5 G5 . E5 . | F5 . A5 . G5 F5 E5 . | E5 . C5 . A4 . . .
            D5 . D5 E5 F5 . D5 . | E5 . E5 F5 G5 . E5 . | A5 . G5 F5 E5 . C5 . | D5 . . . - - A4 C5
            """);
        Verse crowd = new("F | C | Dm | Am | F | C | G | Dm", """
            A5 . . G5 F5 . G5 . | G5 . . E5 C5 . . . | F5 . . E5 D5 . F5 . | E5~ . . . . . . .
            A5 . . G5 F5 . A5 . | C6 . . B5 G5 . . . | B5 . G5 A5 F5 . E5 . | D5~ . . . . . - -
            """);
        Verse breath = new("Dm | Dm | Gm | A | Dm | Gm | A | Dm", """
            A4 . . . D5 . . . | F5 . . . E5 . D5 . | Bb4 . . . D5 . G5 . | F5 . . . E5 . . .
            A4 . . . D5 . . . | G5 . . . F5 . D5 . | E5 . . . C#5 . E5 . | D5 . . . . . - -
            """);
        return new Band(Metre.Hasapiko, step: 0.2f)
            .Play(Players.Some, challenge).Play(Players.All, challenge).Play(Players.Some, crowd)
            .Play(Players.Few, breath).Play(Players.Some, challenge).Play(Players.All, crowd).ToClip("Arena");
    }

    /// <summary>Towards evening, step by step up to the temple; from above one sees how far one has come.</summary>
    public static AudioClip Tournament()
    {
        Verse steps = new("G | C | Am | D | G | C | D | G", """
            G4 . . B4 . . D5 .   | E5 . . D5 . . C5 B4 | A4 . . C5 . . E5 .  | F#5 . . D5 . . . .
            G5 . . F#5 . . E5 D5 | E5 . . G5 . . E5 C5 | A4 . . C5 . . B4 A4 | G4~ . . . . . - -
            """);
        Verse view = new("Em | Bm | C | G | Em | Am | D | G", """
            B4 . . E5 . . F#5 G5 | F#5 . . D5 . . B4 .   | C5 . . E5 . . F#5 G5  | A5 . . A5/G5 . . . .
            G5 . . A5 . . B5 .   | C6 . . C6/B5 . . A5 . | F#5 . . A5 . . E5 F#5 | G5~ . . . . . - -
            """);
        return new Band(Metre.Syrtos, step: 0.21f)
            .Play(Players.Few, steps).Play(Players.Some, steps).Play(Players.Some, view)
            .Play(Players.All, steps).Play(Players.Few, view).Play(Players.All, view).ToClip("Tournament");
    }

    /// <summary>A song for the road: the logbook lies open, and the way is long enough for a detour.</summary>
    public static AudioClip Quests()
    {
        Verse road = new("C | F | G | C | Am | F | G | C", """
            G4 . C5 . E5 . D5 C5 | A4 . C5 . F5 . E5 . | D5 . . B4 G4 . A4 B4 | C5 . . E5 G5 . . .
            A5 . G5 E5 C5 . D5 . | F5 . E5 D5 A4 . C5 . | D5 . E5 D5 B4 . G4 . | C5 . . . . . - -
            """);
        Verse detour = new("Am | Em | F | C | Am | Dm | G | C", """
            E5 . . D5 C5 . A4 . | B4 . . C5 D5 . B4 . | C5 . . D5 E5 . F5 .  | G5~ . . . . . . .
            A5 . . G5 E5 . C5 . | D5 . F5 . A5 . F5 . | G5 . F5 D5 B4 . D5 . | C5~ . . . . . - -
            """);
        return new Band(Metre.Hasapiko, step: 0.24f)
            .Play(Players.Few, road).Play(Players.Some, road).Play(Players.Some, detour).Play(Players.Few, detour)
            .Play(Players.All, road).ToClip("Quests");
    }
}
