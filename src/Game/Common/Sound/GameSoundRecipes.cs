using Externals;

namespace Game;

/// <summary>
/// What the sounds of all wings have in common. What is heard again and again has several recordings, as if it were done anew
/// each time. Who hears a few notes knows with closed eyes what they are about: bars of rosewood call the player, a lute
/// plays when he wins, and bells ring when he is given something.
/// </summary>
internal static class GameSoundRecipes
{
    // The notes of the melodies, in swings a second.
    public const float D4 = 293.7f, G4 = 392, A4 = 440, B4 = 493.9f, D5 = 587.3f, E5 = 659.3f, FSharp5 = 740, G5 = 784, A5 = 880, B5 = 987.8f, D6 = 1174.7f,
        E6 = 1318.5f, G6 = 1568;

    public static AudioUnit Varied(
        string name, float seconds, float loudness, Func<Synthesizer, Synthesizer> play, int recordings = 4, float pitch = 0.05f) =>
        new()
        {
            Units =
            [
                .. Enumerable.Range(1, recordings).Select(seed => new AudioUnit.Clip(play(new Synthesizer(seconds, seed)).ToClip(name, loudness))
                {
                    PitchMin = 1 - pitch, PitchMax = 1 + pitch,
                }),
            ],
            VolumeMin = 0.8f,
        };

    /// <summary>Players differ in touch, and never in tune.</summary>
    public static AudioUnit Melody(string name, float seconds, float loudness, Func<Synthesizer, Synthesizer> play) =>
        Varied(name, seconds, loudness, play, recordings: 2, pitch: 0);

    /// <summary>Somebody or something calls the player: a few notes on rosewood, the last of which stays.</summary>
    public static Synthesizer Call(this Synthesizer sound, float step, params float[] notes) => sound.Strike(Body.Bar, 0, step, notes);

    /// <summary>The player is given something: bells.</summary>
    public static Synthesizer Ring(this Synthesizer sound, float at, float step, params float[] notes) => sound.Strike(Body.Bell, at, step, notes);

    /// <summary>The player has won: a lute plays how the dance on the terrace begins, and ends on its highest note.</summary>
    /// <param name="sound">Needs two seconds and a half from then on.</param>
    /// <param name="at">When, in seconds.</param>
    /// <param name="isGreat">A second lute joins in, and they go on to the top.</param>
    public static Synthesizer Triumph(this Synthesizer sound, float at = 0, bool isGreat = false)
    {
        const float step = 0.105f;
        sound.Pluck(D4, at, 1.2f, 0.7f)
            .Pluck(A4, at, 0.4f).Pluck(D5, at + (3 * step), 0.4f).Pluck(E5, at + (6 * step), 0.25f, 0.8f).Pluck(FSharp5, at + (8 * step), 1.5f);
        if (!isGreat) return sound.Pluck(D4, at + (8 * step), 1.5f, 0.7f).Pluck(A4, at + (8 * step), 1.5f, 0.5f);
        return sound.Pluck(FSharp5 / 2, at, 0.4f, 0.6f).Pluck(A4, at + (3 * step), 0.4f, 0.6f).Pluck(D5, at + (8 * step), 0.5f, 0.6f)
            .Pluck(G5, at + (11 * step), 0.3f, 0.8f).Pluck(E5, at + (11 * step), 0.3f, 0.5f)
            .Pluck(A5, at + (13 * step), 1.4f).Pluck(FSharp5, at + (13 * step), 1.4f, 0.6f).Pluck(D4, at + (13 * step), 1.4f, 0.8f);
    }

    private static Synthesizer Strike(this Synthesizer sound, Body body, float at, float step, float[] notes)
    {
        foreach (var (index, note) in notes.Index()) sound.Strike(body, note, at + (index * step), index == notes.Length - 1 ? 1 : 0.72f);
        return sound;
    }
}
