/*
 * Makes the sounds and the music of scratch cards and boxes from recipes in code. Register ties
 * each name to its recipe and has to run before a name is asked for; it hands Tune over as a
 * function and doesn't compose it there.
 */
using Engine;
using Externals;
using static Game.GameSoundRecipes;
using static Game.RewardSoundRecipes;

namespace Game;

/// <summary>Sand and clay, and the tune of the scratch cards.</summary>
public static class CardAndBoxSounds
{
    public const string Music = "Music/ScratchCard";

    public static void Register()
    {
        Resources.Register(Music, Tune);
        Resources.Register("Sounds/Scratch", static () => Varied("Sand is brushed", 0.4f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.22f, 2600, 4200, swell: 0.35f).Rattle(Body.Pebble, 3800, 0, 0.18f, knocks: 7, level: 0.12f)));
        Add("CardSlides", 0.6f, Loudness.Soft, static sound => sound.Breathe(0, 0.45f, 500, 1900, swell: 0.4f));
        Add("PotStands", 0.4f, Loudness.Soft, static sound => sound.Strike(Body.Box, 280).Strike(Body.Pebble, 840, level: 0.4f));
        Add("PotLid", 0.4f, Loudness.Soft, static sound => sound.Fall(Body.Pebble, 1250, flight: 0.04f).Strike(Body.Box, 420, level: 0.3f));
        // The breath ends at 0.55 and the knock falls at 0.6, so the pot is heard to stand after
        // it has slid.
        Add("PotsSwap", 0.9f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.55f, 380, 900, swell: 0.5f).Strike(Body.Box, 280, at: 0.6f, level: 0.4f));
    }

    /// <summary>A stroll along the beach, eyes on the sand.</summary>
    private static AudioClip Tune()
    {
        const float step = 0.27f;
        // Eight bars of eight steps at 0.27 seconds make 17.28 seconds. Both parts below fill
        // exactly 64 steps, so a change of length in one needs the same in the other and in this
        // number.
        return new Ensemble(8 * 8 * step)
            .Pluck("""
                D3 . . A3 . . D4 . | G2 . . D3 . . B3 . | D3 . . A3 . . F#4 . | A2 . . E3 . . C#4 .
                B2 . . F#3 . . D4 . | G2 . . D3 . . B3 . | E3 . . B3 . . G4 . | A2 . . E3 . . A3 .
                """, step, level: 0.6f, pan: -0.2f)
            .Pluck("""
                F#5 . A5 . F#5 E5 D5 . | B4 . D5 . . . . . | F#5 . A5 . B5 A5 F#5 . | E5 . . . . . . .
                D5 . F#5 . D5 C#5 B4 . | G5 . F#5 . D5 . . . | E5 . G5 . B5 . G5 . | A5 . . . E5 . . .
                """, step, level: 0.7f, pan: 0.2f)
            .Hall(0.15f, lasting: 2).ToClip("Scratch card", Loudness.Background);
    }
}
