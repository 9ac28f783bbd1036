using Engine;
using Externals;

namespace Game;

/// <summary>
/// Rare dice play a few notes of their own as they land; legendary ones go on humming. All are in the key of the table's music.
/// </summary>
public static class DiceSounds
{
    /// <summary>Seconds from the throw to the first touch of the board.</summary>
    public const float RollDelay = 0.2f;

    private const float LoopStep = 0.3f;
    private const int LoopNotes = 16;

    private static readonly (string Name, float Pitch)[] Scale =
        [("G4", 392), ("A4", 440), ("B4", 493.9f), ("D5", 587.3f), ("E5", 659.3f), ("G5", 784), ("A5", 880), ("B5", 987.8f)];

    public static AudioClip Roll(int diceId, DieDesign design)
    {
        var voice = design.Material.Voice;
        var sound = new Synthesizer(1.3f, diceId).Breathe(0, 0.3f, 900, 4200, 0.12f);
        foreach (var (index, step) in Tune(diceId, 4).Index())
        {
            float pitch = Scale[step].Pitch, at = index * (0.07f + (diceId % 3 * 0.02f));
            sound.Strike(voice, pitch * (voice == Body.Coin || voice == Body.Pebble ? 2 : 1), at, 0.7f).Strike(Body.Bar, pitch, at, 0.5f);
        }
        return sound.Room(0.14f, lasting: 0.5f).ToClip($"Roll of dice {diceId}", Loudness.Soft);
    }

    public static AudioClip Loop(int diceId)
    {
        string notes = string.Join(' ', Tune(diceId, LoopNotes)
            .Select((step, index) => (index + diceId) % 4 == 3 ? "." : Scale[step].Name));
        return new Ensemble(LoopNotes * LoopStep).Pluck(notes, LoopStep, 0.6f, ring: 2).Pluck("G3 D3", LoopNotes * LoopStep / 2, 0.4f)
            .Hall(0.4f, 1.6f).ToClip($"Loop of dice {diceId}", Loudness.Background - 4);
    }

    /// <summary>A walk on the scale, always the same for the same dice.</summary>
    private static IEnumerable<int> Tune(int diceId, int notes)
    {
        var random = new Random(diceId);
        int step = random.Next(3);
        for (int i = 0; i < notes; i++)
        {
            yield return step;
            int stride = random.Next(1, 3);
            step += step + stride >= Scale.Length || (step >= stride && random.Next(4) == 0) ? -stride : stride;
        }
    }
}
