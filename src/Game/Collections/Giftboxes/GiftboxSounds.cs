using Engine;
using Externals;
using static Game.GameSoundRecipes;
using static Game.RewardSoundRecipes;

namespace Game;

/// <summary>What giftboxes and collected fragments sound like, and the tune behind the opening.</summary>
public static class GiftboxSounds
{
    public const string Music = "Music/Giftbox";

    public static void Register()
    {
        Resources.Register(Music, Tune);
        Add("GiftboxAppears", 1.4f, Loudness.Usual, static sound => sound
            .Breathe(0.25f, 0.35f, 2200, 500, 0.3f, swell: 0.9f).Fall(Body.Box, 130, at: 0.6f, flight: 0.09f, spring: 0.35f)
            .Rattle(Body.Coin, 2100, 0.62f, 0.22f, knocks: 6, level: 0.25f));
        Add("GiftboxOpens", 2.1f, Loudness.Usual, static sound => sound
            .Strike(Body.Wood, 900, level: 0.6f).Breathe(0.05f, 0.7f, 500, 3400, 0.3f, swell: 0.6f)
            .Ring(0.12f, 0.11f, G5, A5, E6, D6).Strike(Body.Coin, 4 * G5, 0.5f, 0.25f));
        Add("GiftboxLeaves", 0.8f, Loudness.Soft, static sound => sound.Strike(Body.Box, 190).Breathe(0.1f, 0.35f, 600, 2400, 0.4f));
        Add("CardFlies", 0.9f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.6f, 700, 2800, 0.7f, swell: 0.45f).Strike(Body.Leather, 520, at: 0.66f, level: 0.5f));
        Add("FragmentAppears", 0.25f, Loudness.Soft, static sound => sound.Strike(Body.Pebble, 1500));
        Add("FragmentConverts", 0.5f, Loudness.Soft,
            static sound => sound.Breathe(0, 0.25f, 1500, 4200).Strike(Body.Coin, 2 * D6, 0.1f, 0.3f));
        foreach (var (slot, note) in ((float[])[G4, B4, D5, G5]).Index())
        {
            Add($"FragmentEarned{slot}", 1, Loudness.Usual, sound => sound
                .Strike(Body.Wood, 1100, level: 0.4f).Strike(Body.Bell, 2 * note).Strike(Body.Coin, 4 * note, 0.02f, 0.15f));
        }
        Add("ItemUnlocked", 2.4f, Loudness.Strong, static sound => sound
            .Ring(0, 0.13f, D5, A5, G5, D6, G6).Strike(Body.Bell, G5, 0.53f, 0.7f).Strike(Body.Bell, B5, 0.54f, 0.5f)
            .Rattle(Body.Coin, 4200, 0.45f, 0.6f, knocks: 9, level: 0.15f));
    }

    /// <summary>On tiptoe: it never quite comes home.</summary>
    private static AudioClip Tune()
    {
        const float step = 0.24f;
        return new Ensemble(8 * 8 * step)
            .Pluck("""
                G2 . D3 . B3 . D3 . | G2 . E3 . C4 . E3 . | G2 . D3 . B3 . D3 . | A2 . E3 . C#4 . E3 .
                C3 . G3 . E4 . G3 . | B2 . G3 . D4 . G3 . | A2 . E3 . C4 . E3 . | D3 . A3 . C4 . F#4 .
                """, step, level: 0.6f, pan: -0.2f)
            .Pluck("""
                . . D5 G5 . B5 . . | . . E5 G5 . C6 . . | B5 . A5 G5 . D5 . . | . . E5 A5 . . . .
                . . G5 E5 . G5 . . | . . G5 D5 . B4 . . | C5 . E5 . A5 . G5 . | F#5 . . . A5 . . .
                """, step, level: 0.6f, pan: 0.2f)
            .Hall(0.18f, lasting: 2).ToClip("Giftbox", Loudness.Background);
    }
}
