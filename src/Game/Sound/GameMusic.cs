using Engine;
using Externals;

namespace Game;

/// <summary>The music: a lyre on the terrace, and the sea below. Each piece goes round for ever.</summary>
public static class GameMusic
{
    /// <summary>In the menu: walking pace, friendly, never in a hurry.</summary>
    public static AudioClip Menu()
    {
        const float step = 0.4f;
        const string lyre = """
            D3 . A3 D4 . F#4 A4 . | D3 . A3 E4 . F#4 A4 . | G2 . D3 G3 . B3  D4 . | G2 . D3 A3 . B3  D4 .
            E3 . B3 E4 . G4  B4 . | E3 . B3 E4 . F#4 G4 . | A2 . E3 A3 . D4  E4 . | A2 . E3 A3 . C#4 E4 .
            D3 . A3 D4 . F#4 A4 . | D3 . A3 E4 . F#4 D4 . | B2 . F#3 B3 . D4 F#4 . | B2 . F#3 A3 . D4 F#4 .
            G2 . D3 G3 . B3  D4 . | A2 . E3 A3 . C#4 E4 . | D3 . A3 D4 . F#4 A4 . | D3 . A3 D4 . .   .  .
            """;
        const string melody = """
            .  . .  .  .  .  .  . | .  . .  .  .  .  .  . | .  . D5 .  E5 .  .  . | D5 . B4 .  A4 .  .  .
            .  . .  .  B4 .  D5 . | E5 . .  .  .  .  .  . | D5 . E5 .  D5 .  B4 . | A4 . .  .  .  .  .  .
            .  . .  .  F#5 . E5 . | D5 . .  .  A4 .  .  . | B4 . D5 .  .  .  .  . | F#5 . E5 .  D5 . .  .
            B4 . .  .  D5 .  .  . | E5 . .  .  C#5 . .  . | D5 . .  .  .  .  .  . | .  . .  .  .  .  .  .
            """;
        return new Ensemble(16 * 8 * step)
            .Pluck(lyre, step, level: 0.7f, pan: -0.2f)
            .Pluck(melody, step, level: 0.8f, pan: 0.25f, ring: 2.4f)
            .Hall(0.28f, lasting: 2.2f)
            .Sea(waves: 6, level: 0.035f)
            .ToClip("Menu", peak: 0.2f);
    }

    /// <summary>At the table: the sea, and now and then a few notes that don't disturb a thought.</summary>
    public static AudioClip Table()
    {
        const float step = 0.5f;
        const string lyre = """
            E3 . B3 . E4 . .  . | .  . .  . .  . . . | G3 . D4 . G4 . .  . | .  . .  . A4 . . .
            A2 . E3 . A3 . C4 . | .  . .  . .  . . . | E3 . B3 . D4 . E4 . | .  . .  . .  . . .
            C3 . G3 . E4 . .  . | .  . D4 . .  . . . | G3 . D4 . B4 . .  . | .  . .  . A4 . . .
            A2 . E3 . C4 . E4 . | .  . .  . .  . . . | B2 . F#3 . B3 . D4 . | .  . .  . .  . . .
            """;
        return new Ensemble(16 * 8 * step)
            .Pluck(lyre, step, level: 0.7f, ring: 4.5f)
            .Hall(0.4f, lasting: 3)
            .Sea(waves: 8, level: 0.07f)
            .ToClip("Table", peak: 0.14f);
    }
}
