using Engine;
using Externals;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>The sounds of the search, the cube, the chat and the end of an online game.</summary>
internal static class OnlineSoundRecipes
{
    public static void Register()
    {
        Add("StripStep", 0.2f, Loudness.Soft, static sound => sound.Strike(Body.Wood, 1500));
        Add("MatchFound", 1.4f, Loudness.Usual, static sound => sound.Breathe(0, 0.3f, 600, 2600, 0.3f).Call(0.12f, D5, A5, D5, A5));
        Add("MatchAccept", 0.9f, Loudness.Usual, static sound => sound.Fall(Body.Box, 180).Strike(Body.Bar, D5, at: 0.02f, level: 0.6f));
        Add("MatchStart", 1.3f, Loudness.Usual, static sound => sound.Fall(Body.Table, 160).Call(0.14f, D4, G4, D5));
        Add("TurnReminder", 1.3f, Loudness.Strong, static sound => sound.Call(0.13f, D5, G5, D5, G5));
        Add("DoubleAccepted", 1.4f, Loudness.Usual, static sound =>
            sound.Rattle(Body.Coin, 2200, 0.1f, 0.4f, knocks: 7, level: 0.4f).Call(0.11f, A4, D5, A5));
        Add("DoubleRejected", 1.1f, Loudness.Usual, static sound => sound.Strike(Body.Box, 150).Call(0.17f, A4, D4));
        Add("Phrase", 1, Loudness.Soft, static sound => sound.Sing(0, 0.07f, 500, 900, 0.5f).Strike(Body.Bar, A5, at: 0.05f));
        Add("MatchWon", 2.7f, Loudness.Strong, static sound => sound.Triumph());
        Add("DrumRoll", 2.7f, Loudness.Soft, DrumRoll);
        Add("XpPop", 1.2f, Loudness.Soft, static sound => sound.Ring(0, 0.06f, E5, A5));
        Add("WinPoint", 1.2f, Loudness.Usual, static sound => sound.Fall(Body.Pebble, 700).Pluck(FSharp5, at: 0.01f, lasting: 1.1f));
        Add("LevelGlint", 0.6f, Loudness.Soft, static sound => sound.Breathe(0, 0.4f, 900, 5000, swell: 0.85f));
        Add("LevelReached", 2.2f, Loudness.Strong, static sound => sound.Ring(0, 0.08f, G5, D6, A5, E6, G6).Strike(Body.Bell, G5, at: 0.32f, level: 0.7f));
        Resources.Register("Sounds/Horn", Horn);
    }

    /// <summary>Two reeds that never take a breath: a whole number of swings fits into its second.</summary>
    private static AudioClip Horn()
    {
        const int frequency = 48_000, low = 233, high = 294, overtones = 7;
        return AudioClip.Make("Horn", frequency, channels: 1, frequency, static () =>
        {
            var samples = new float[frequency];
            for (int i = 0; i < frequency; i++)
            {
                float time = i / (float)frequency;
                for (int height = 1; height <= overtones; height++)
                    samples[i] += (MathF.Sin(MathF.Tau * low * height * time) + (0.8f * MathF.Sin(MathF.Tau * high * height * time))) / height;
            }
            Loudness.Set(samples, channels: 1, frequency, Loudness.Usual);
            return samples;
        });
    }

    private static void Add(string name, float seconds, float loudness, Func<Synthesizer, Synthesizer> play) =>
        Resources.Register($"Sounds/{name}", () => Melody(name, seconds, loudness, sound => play(sound).Room(0.1f)));

    /// <summary>It swells until the first coin arrives.</summary>
    private static Synthesizer DrumRoll(Synthesizer sound)
    {
        for (float at = 0.5f; at < 2.4f; at += 0.055f) sound.Strike(Body.Leather, 210, at, level: 0.2f + (at * at / 7));
        return sound;
    }
}
