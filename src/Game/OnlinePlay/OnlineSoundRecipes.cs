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
        Add("MatchFound", 1.4f, Loudness.Usual, static sound => Tune(sound.Breathe(0, 0.3f, 600, 2600, 0.3f), 0.1f, G4, B4, D5, G5));
        Add("MatchAccept", 0.9f, Loudness.Usual, static sound => sound.Fall(Body.Box, 180).Strike(Body.Bar, D5, at: 0.02f, level: 0.6f));
        Add("MatchStart", 1.3f, Loudness.Usual, static sound => Tune(sound.Fall(Body.Table, 160), 0.14f, D4, G4, D5));
        Add("TurnReminder", 1.3f, Loudness.Strong, static sound => Tune(sound, 0.13f, D5, G5, D5, G5));
        Add("DoubleAccepted", 1.4f, Loudness.Usual, static sound =>
            Tune(sound.Rattle(Body.Coin, 2200, 0.1f, 0.4f, knocks: 7, level: 0.4f), 0.11f, A4, D5, A5));
        Add("DoubleRejected", 1.1f, Loudness.Usual, static sound => Tune(sound.Strike(Body.Box, 150), 0.17f, A4, D4));
        Add("Phrase", 0.6f, Loudness.Soft, static sound => sound.Sing(0, 0.07f, 500, 900, 0.5f).Strike(Body.Bar, A5, at: 0.05f));
        Add("MatchWon", 1.8f, Loudness.Usual, static sound =>
            Tune(sound, 0.11f, G4, B4, D5, G5).Strike(Body.Bar, D6, at: 0.55f).Strike(Body.Bar, G4, at: 0.55f));
        Add("DrumRoll", 2.7f, Loudness.Soft, DrumRoll);
        Add("XpPop", 0.8f, Loudness.Soft, static sound => Tune(sound, 0.06f, E5, A5, D6));
        Add("WinPoint", 0.8f, Loudness.Usual, static sound => sound.Fall(Body.Pebble, 700).Strike(Body.Bar, G5, at: 0.01f, level: 0.6f));
        Add("LevelGlint", 0.6f, Loudness.Soft, static sound => sound.Breathe(0, 0.4f, 900, 5000, swell: 0.85f));
        Add("LevelReached", 1.8f, Loudness.Strong, static sound => Tune(sound, 0.08f, G4, D5, G5, A5, D6));
        Resources.Register(
            "Sounds/Horn", static () => new Synthesizer(3).Sing(0, 3, 233, 233).Sing(0, 3, 294, 294, 0.8f).ToClip("Horn", Loudness.Usual));
    }

    private static void Add(string name, float seconds, float loudness, Func<Synthesizer, Synthesizer> play) =>
        Resources.Register($"Sounds/{name}", () => Melody(name, seconds, loudness, sound => play(sound).Room(0.1f)));

    private static Synthesizer Tune(Synthesizer sound, float step, params float[] notes)
    {
        for (int i = 0; i < notes.Length; i++) sound.Strike(Body.Bar, notes[i], at: i * step, level: 0.7f + (0.3f * i / notes.Length));
        return sound;
    }

    /// <summary>It swells until the first coin arrives.</summary>
    private static Synthesizer DrumRoll(Synthesizer sound)
    {
        for (float at = 0.5f; at < 2.4f; at += 0.055f) sound.Strike(Body.Leather, 210, at, level: 0.2f + (at * at / 7));
        return sound;
    }
}
