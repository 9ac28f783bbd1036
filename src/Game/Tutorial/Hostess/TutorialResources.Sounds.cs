/*
 * Defines the hostess's short exclamations and the background tune of the lesson. The exclamations
 * are static fields built through HostessVoice.Clip when the class is initialized, and Wow spares
 * the five similar ones from repeating their shape. The tune is written as text and rendered by an
 * Ensemble.
 */
using Engine;
using Externals;
using static Game.HostessVoice;

namespace Game;

public static partial class TutorialResources
{
    /// <summary>
    /// Each syllable gives a vowel, its first and last pitch in Hz, and its seconds. "hey" rises
    /// from 330 to 400, then falls from 390 to 300, and lasts 0.43 seconds with both gaps.
    /// </summary>
    public static readonly AudioClip
        clip_hey = Clip("hey", new(E, 330, 400, 0.16f), new(I, 390, 300, 0.2f)),
        clip_great1 = Clip("great 1", new(E, 300, 420, 0.22f), new(I, 400, 330, 0.12f)),
        clip_great2 = Clip("great 2", new(E, 340, 450, 0.18f), new(I, 430, 300, 0.16f)),
        clip_ok1 = Clip("ok 1", new(O, 290, 280, 0.12f), new(E, 330, 370, 0.2f)),
        clip_ok2 = Clip("ok 2", new(O, 340, 330, 0.12f), new(E, 290, 250, 0.22f)),
        clip_ok3 = Clip("ok 3", new(O, 270, 270, 0.1f), new(E, 360, 300, 0.24f)),
        clip_ok4 = Clip("ok 4", new(O, 310, 300, 0.14f), new(E, 350, 410, 0.16f)),
        clip_ok5 = Clip("ok 5", new(O, 280, 260, 0.11f), new(E, 300, 320, 0.18f)),
        clip_aha1 = Clip("aha 1", new(A, 260, 260, 0.1f), new(A, 380, 310, 0.24f)),
        clip_aha2 = Clip("aha 2", new(A, 280, 270, 0.11f), new(A, 330, 400, 0.2f)),
        clip_aha3 = Clip("aha 3", new(A, 300, 290, 0.09f), new(A, 410, 290, 0.27f)),
        clip_aha4 = Clip("aha 4", new(A, 250, 250, 0.12f), new(A, 340, 330, 0.18f)),
        clip_alright1 = Clip("alright 1", new(O, 280, 270, 0.15f), new(A, 370, 390, 0.16f), new(I, 370, 300, 0.1f)),
        clip_alright2 = Clip("alright 2", new(O, 300, 290, 0.13f), new(A, 350, 420, 0.18f), new(I, 420, 380, 0.1f)),
        clip_alright3 = Clip("alright 3", new(O, 330, 310, 0.16f), new(A, 300, 280, 0.15f), new(I, 270, 250, 0.1f)),
        clip_awesome1 = Clip("awesome", new(O, 350, 440, 0.24f), new(A, 330, 300, 0.1f), new(M, 290, 270, 0.12f)),
        clip_hih1 = Clip("giggle", new(I, 480, 450, 0.09f), new(I, 450, 420, 0.09f), new(I, 420, 380, 0.1f)),
        clip_hmhm1 = Clip("hum 1", new(M, 250, 250, 0.13f), new(M, 300, 350, 0.2f)),
        clip_hmhm2 = Clip("hum 2", new(M, 300, 290, 0.14f), new(M, 260, 240, 0.22f)),
        clip_hmhm3 = Clip("hum 3", new(M, 270, 260, 0.11f), new(M, 370, 320, 0.22f)),
        clip_wow1 = Wow(1, 290, 430), clip_wow2 = Wow(2, 320, 480), clip_wow3 = Wow(3, 270, 390), clip_wow4 = Wow(4, 340, 440), clip_wow5 = Wow(5, 300, 500);

    /// <summary>
    /// Wow(1, 290, 430) goes from 290 to 319, from 333.5 to 430, and back from 430 to 290. The
    /// number only enters the name, and as these names are equally long, the five share one noise
    /// seed.
    /// </summary>
    private static AudioClip Wow(int number, float low, float high) =>
        Clip($"wow {number}", new(U, low, low * 1.1f, 0.08f), new(A, low * 1.15f, high, 0.22f), new(U, high, low, 0.16f));

    /// <summary>A few slow chords: the lesson is what one listens to.</summary>
    private static AudioClip Tune()
    {
        const float step = 0.5f;
        const string lyre = """
            G2 . D3 . B3 . D4 . | . . G4 . . . . . | C3 . G3 . E4 . . . | . . D4 . . . . .
            E3 . B3 . G4 . . .  | . . E4 . . . . . | D3 . A3 . F#4 . . . | . . A4 . . . . .
            G2 . D3 . B3 . D4 . | . . B4 . A4 . . . | C3 . G3 . E4 . G4 . | D3 . A3 . D4 . . .
            """;
        // The length must match the text above: 12 bars of 8 steps at half a second make 48
        // seconds. Another bar there needs a higher count here.
        return new Ensemble(12 * 8 * step).Pluck(lyre, step, level: 0.6f, ring: 4).Hall(0.15f, lasting: 2).Sea(waves: 6, level: 0.3f)
            .ToClip("Lesson", Loudness.Background);
    }
}
