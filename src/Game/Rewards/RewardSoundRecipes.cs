using Engine;
using Externals;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>The sounds of gaining something, in the key and on the instruments of the table.</summary>
internal static class RewardSoundRecipes
{
    public static void Register()
    {
        Resources.Register(nameof(EarningSounds), static () => new EarningSounds(
            AudioCoinSpawn: Varied("Coins set out", 0.8f, Loudness.Usual, static sound => sound
                .Rattle(Body.Coin, 2100, 0, 0.3f, knocks: 9).Breathe(0.05f, 0.5f, 700, 2400, 0.2f).Room(0.08f), recordings: 2),
            AudioCoinHitBar: GameSounds.Named("Coin"),
            AudioChargeSpawn: Varied("Charges set out", 0.6f, Loudness.Soft, static sound => sound
                .Breathe(0, 0.4f, 900, 3600, swell: 0.3f)
                .Rattle(Body.Pebble, 2400, 0, 0.2f, knocks: 6, level: 0.4f).Room(0.08f), recordings: 2),
            AudioChargeEarned: Varied("Charge earned", 0.4f, Loudness.Soft, static sound => sound
                .Strike(Body.Bar, D6).Strike(Body.Pebble, 2600, level: 0.3f).Room(0.06f), recordings: 2),
            AudioChargeRejected: Varied("Charge refused", 0.25f, Loudness.Soft, static sound => sound
                .Strike(Body.Leather, 240).Room(0.06f), recordings: 2)));
        Add("RewardRises", 1.1f, Loudness.Usual, static sound => sound
            .Breathe(0, 0.5f, 400, 1800, 0.4f, swell: 0.7f).Strike(Body.Bar, G4, at: 0.1f, level: 0.6f).Strike(Body.Bar, D5, at: 0.3f));
        Add("RewardGlitters", 1, Loudness.Soft, static sound => sound
            .Strike(Body.Coin, 2 * D6, level: 0.6f).Strike(Body.Coin, 4 * G5, at: 0.09f, level: 0.5f)
            .Strike(Body.Coin, 4 * A5, at: 0.18f, level: 0.4f));
        Add("RewardLands", 0.9f, Loudness.Usual, static sound => sound.Strike(Body.Box, 220, level: 0.6f).Strike(Body.Bar, G5));
        Add("PartCounted", 0.7f, Loudness.Soft, static sound => sound
            .Strike(Body.Pebble, 1800, level: 0.5f).Strike(Body.Bar, D6, at: 0.06f));
        Add("Success", 1.8f, Loudness.Usual, static sound => sound
            .Strike(Body.Bar, D4, level: 0.7f).Strike(Body.Bar, G4, at: 0.07f, level: 0.8f).Strike(Body.Bar, B4, at: 0.14f));
        Add("Star1", 1, Loudness.Usual, static sound => Star(sound, D5));
        Add("Star2", 1, Loudness.Usual, static sound => Star(sound, G5));
        Add("Star3", 1.4f, Loudness.Strong, static sound => Star(sound, 2 * B4).Strike(Body.Bar, G4, level: 0.6f));
    }

    private static Synthesizer Star(Synthesizer sound, float note) =>
        sound.Strike(Body.Bar, note).Strike(Body.Coin, 4 * note, at: 0.02f, level: 0.25f).Breathe(0, 0.3f, 1200, 3000, 0.15f);

    public static void Add(string name, float seconds, float loudness, Func<Synthesizer, Synthesizer> play) =>
        Resources.Register($"Sounds/{name}", () => Melody(name, seconds, loudness, sound => play(sound).Room(0.1f)));
}
