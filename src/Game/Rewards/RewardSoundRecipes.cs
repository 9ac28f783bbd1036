/*
 * Registers factories for the sounds of earning, claiming and counting, each a chain of calls on a
 * Synthesizer. Register must run before anything looks a sound up. EarningSounds goes under its
 * own type name, the key by which it is bound to a resource, while the others go under "Sounds/"
 * and their name. Short musical cues pass through Add, which gives them one common echo; those
 * built with Varied set their own Room.
 */
using Engine;
using Externals;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>The sounds of gaining something: bells, coins, and fireworks.</summary>
internal static class RewardSoundRecipes
{
    public static void Register()
    {
        // These are built when the factory is called, not where this line stands. AudioCoinHitBar
        // is looked up by name, so it depends on the "Sounds/Coin" entry registered further down.
        Resources.Register(nameof(EarningSounds), static () => new EarningSounds(
            AudioCoinSpawn: Varied("Coins set out", 0.8f, Loudness.Usual, static sound => sound
                .Rattle(Body.Coin, 2100, 0, 0.3f, knocks: 9).Breathe(0.05f, 0.5f, 700, 2400, 0.2f).Room(0.08f), recordings: 2),
            AudioCoinHitBar: GameSounds.Named("Coin"),
            AudioChargeSpawn: Varied("Charges set out", 0.6f, Loudness.Soft, static sound => sound
                .Breathe(0, 0.4f, 900, 3600, swell: 0.3f)
                .Rattle(Body.Pebble, 2400, 0, 0.2f, knocks: 6, level: 0.4f).Room(0.08f), recordings: 2),
            AudioChargeEarned: Varied("Charge earned", 1, Loudness.Soft, static sound => sound
                .Strike(Body.Bell, D6).Strike(Body.Pebble, 2600, level: 0.3f).Room(0.06f), recordings: 2),
            AudioChargeRejected: Varied("Charge refused", 0.25f, Loudness.Soft, static sound => sound
                .Strike(Body.Leather, 240).Room(0.06f), recordings: 2)));
        Add("RewardRises", 1.6f, Loudness.Usual, static sound => sound
            .Breathe(0, 0.5f, 400, 1800, 0.4f, swell: 0.7f).Ring(0.1f, 0.2f, G5, D6));
        // Doubling a frequency raises it by an octave, so the three coins sound D7, G7 and A7,
        // each 0.09 s later and a little softer than the one before.
        Add("RewardGlitters", 1, Loudness.Soft, static sound => sound
            .Strike(Body.Coin, 2 * D6, level: 0.6f).Strike(Body.Coin, 4 * G5, at: 0.09f, level: 0.5f)
            .Strike(Body.Coin, 4 * A5, at: 0.18f, level: 0.4f));
        Add("RewardLands", 1.2f, Loudness.Usual, static sound => sound.Strike(Body.Box, 220, level: 0.6f).Strike(Body.Bell, G5));
        Add("PartCounted", 1, Loudness.Soft, static sound => sound
            .Strike(Body.Pebble, 1800, level: 0.5f).Strike(Body.Bell, D6, at: 0.06f));
        Add("Success", 1.9f, Loudness.Usual, static sound => sound.Ring(0, 0.09f, D5, B5, G5, D6));
        Add("Star1", 1.2f, Loudness.Usual, static sound => Star(sound, D5));
        Add("Star2", 1.2f, Loudness.Usual, static sound => Star(sound, G5));
        Add("Star3", 1.6f, Loudness.Strong, static sound => Star(sound, B5).Strike(Body.Bell, G5, level: 0.6f));
        Resources.Register("Sounds/Coin", static () => Varied("Coin", 0.6f, Loudness.Soft, static sound => sound
            .Fall(Body.Coin, 2350, flight: 0.05f, spring: 0.5f).Room(0.08f)));
        Resources.Register("Sounds/Coins", static () => Varied("Coins", 1.3f, Loudness.Usual, static sound =>
        {
            // Each coin falls a semitone higher, 0.075 s later and slightly louder. The first is
            // at 1900 with level 0.7, the ninth at about 3016 and 0.6 s with level 0.94, which
            // leaves 0.7 s of the 1.3 to die away.
            const int coins = 9;
            for (int i = 0; i < coins; i++)
                sound.Fall(Body.Coin, 1900 * MathF.Pow(2, i / 12f), at: 0.075f * i, level: 0.7f + (0.03f * i), flight: 0.04f, spring: 0.4f);
            return sound.Room(0.08f);
        }));
        Resources.Register("Sounds/Fireworks", static () => Varied("Fireworks", 2.6f, Loudness.Soft, static sound =>
        {
            // The bursts take their times from FireworksLook.Moments, which keeps sound and
            // picture together. The crackle follows its thud by 0.08 s. The length of 2.6 s above
            // is fixed and does not follow the moments.
            foreach (float at in FireworksLook.Moments)
                sound.Strike(Body.Leather, 150, at, 0.8f).Breathe(at, 0.5f, 900, 300, 0.5f, swell: 0.05f).Rattle(Body.Die, 1700, at + 0.08f, 0.3f, knocks: 8, level: 0.15f);
            return sound.Room(0.14f, lasting: 0.6f);
        }));
    }

    /// <summary>
    /// Has no Room of its own because Add appends one. The coin rings two octaves above the bell.
    /// </summary>
    private static Synthesizer Star(Synthesizer sound, float note) =>
        sound.Strike(Body.Bell, note).Strike(Body.Coin, 4 * note, at: 0.02f, level: 0.25f).Breathe(0, 0.3f, 1200, 3000, 0.15f);

    /// <summary>
    /// Pass the bare name: the "Sounds/" prefix and the echo are added here, so a recipe that ends
    /// in Room would get two.
    /// </summary>
    public static void Add(string name, float seconds, float loudness, Func<Synthesizer, Synthesizer> play) =>
        Resources.Register($"Sounds/{name}", () => Melody(name, seconds, loudness, sound => play(sound).Room(0.1f)));
}
