using Engine;
using Externals;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>What is heard at the wheels.</summary>
internal static class WheelSounds
{
    public const string Intro = "WheelArrives", MultiplierFadeIn = "WheelSeal", RightPanelSlideOut = "WheelCardLeaves",
        ChargeUp = "WheelWindsUp", Roll = "WheelTurns", Prize = "WheelPrize", Countdown = "WheelJackpot", Cheer = "WheelCheer",
        FadeOut = "WheelLeaves", Music = "Music/Wheel";

    /// <summary>Seconds for which a jackpot is counted up.</summary>
    public const float CountingTime = 6.5f;

    private const int UsualSlots = 12;

    private static readonly float[] Ladder = [G4, A4, B4, D5, E5, G5, A5, 2 * B4, D6];

    public static void Play(string name) => GameSounds.Named(name).Play();

    /// <summary>The long ones are made ahead of their moment.</summary>
    public static void Prepare()
    {
        foreach (string name in (string[])[Roll, Countdown]) GameSounds.Named(name);
    }

    public static void Register()
    {
        RewardSoundRecipes.Add(Intro, 1.2f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.35f, 500, 1600, 0.4f).Strike(Body.Pebble, 1100, at: 0.22f).Strike(Body.Bar, G5, at: 0.24f, level: 0.5f));
        RewardSoundRecipes.Add(MultiplierFadeIn, 0.8f, Loudness.Soft, static sound => sound
            .Strike(Body.Leather, 300).Strike(Body.Coin, 2 * D6, at: 0.05f, level: 0.5f));
        RewardSoundRecipes.Add(RightPanelSlideOut, 0.5f, Loudness.Soft, static sound => sound.Breathe(0, 0.3f, 1500, 600));
        RewardSoundRecipes.Add(FadeOut, 0.5f, Loudness.Soft, static sound => sound.Breathe(0, 0.3f, 1100, 400, swell: 0.3f));
        RewardSoundRecipes.Add(ChargeUp, 1.1f, Loudness.Soft, static sound =>
            Enumerable.Range(0, 7).Aggregate(sound, static (all, i) => all.Strike(Body.Wood, 500 + (70 * i), at: 0.11f * i)));
        RewardSoundRecipes.Add(Roll, WheelSpinner.RotationTime + 0.3f, Loudness.Soft, Ticks);
        RewardSoundRecipes.Add(Prize, 1.8f, Loudness.Usual, static sound => sound
            .Ring(0, 0.1f, D6, B5, D6, G6));
        RewardSoundRecipes.Add(Cheer, 1.5f, Loudness.Usual, static sound => sound
            .Rattle(Body.Leather, 900, 0, 1.1f, knocks: 46, level: 0.6f).Sing(0.05f, 0.3f, D6, 2 * G5, 0.2f, quaver: 0.02f));
        RewardSoundRecipes.Add(Countdown, CountingTime + 2, Loudness.Strong, Fanfare);
        Resources.Register(Music, static () => new Ensemble(8 * 8 * 0.19f)
            .Pluck("""
                G2 . D3 G3 . D3 B3 . | G2 . D3 G3 . D3 B3 . | C3 . G3 C4 . G3 E4 . | D3 . A3 D4 . A3 F#4 .
                E3 . B3 E4 . B3 G4 . | C3 . G3 C4 . G3 E4 . | D3 . A3 D4 . A3 C4 . | G2 . D3 G3 . D3 . .
                """, 0.19f, level: 0.6f, pan: -0.2f)
            .Pluck("""
                D5 . B4 D5 G5 . D5 . | B4 C5 D5 . B4 . G4 . | E5 . C5 E5 G5 . E5 . | F#5 E5 D5 . A4 . . .
                G5 . E5 G5 B5 . G5 . | E5 F#5 G5 . E5 . C5 . | D5 E5 F#5 . A5 . F#5 . | G5 . . . . . . .
                """, 0.19f, level: 0.8f, pan: 0.2f)
            .Hall(0.15f, lasting: 2).ToClip("Wheel", Loudness.Background));
    }

    /// <summary>One for each slot that passes the pointer, as the turn eases out.</summary>
    private static Synthesizer Ticks(Synthesizer sound)
    {
        const int ticks = WheelSpinner.RotationSpinCount * UsualSlots;
        for (int i = 0; i < ticks; i++)
        {
            float share = (i + 0.55f) / ticks;
            sound.Strike(Body.Pebble, 1500 - (400 * share), WheelSpinner.RotationTime * (1 - MathF.Cbrt(1 - share)), 0.5f + (0.5f * share));
        }
        return sound;
    }

    /// <summary>A run that climbs for as long as the coins are counted, and a chord when they all are.</summary>
    private static Synthesizer Fanfare(Synthesizer sound)
    {
        const int notes = 48;
        for (int i = 0; i < notes; i++)
            sound.Strike(Body.Bar, Ladder[(i / 8) + (i % 4)], CountingTime * i / notes, 0.35f + (0.4f * i / notes));
        foreach (float note in (float[])[G4, D5, G5, D6]) sound.Strike(Body.Bar, note, CountingTime);
        return sound.Rattle(Body.Coin, 2300, 0.2f, CountingTime, knocks: 110, level: 0.3f);
    }
}
