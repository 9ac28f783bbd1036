using Externals;

namespace Game;

/// <summary>The menu's own sounds, and how they are made.</summary>
public static class MenuSounds
{
    public const string RoomUnlocked = "Sounds/RoomUnlocked";

    private const float D5 = 587.3f, A5 = 880, D6 = 1174.7f;

    /// <summary>A latch, two shutters that swing against the wall, and three rising notes.</summary>
    public static AudioUnit MakeRoomUnlocked() => GameSoundRecipes.Melody("Room unlocked", 1.8f, Loudness.Usual, static sound => sound
        .Strike(Body.Wood, 1500, level: 0.6f).Breathe(0.04f, 0.2f, 400, 1100, 0.35f, swell: 0.7f)
        .Strike(Body.Box, 180, at: 0.22f, level: 0.6f).Strike(Body.Box, 205, at: 0.28f, level: 0.5f)
        .Strike(Body.Bar, D5, at: 0.36f, level: 0.7f).Strike(Body.Bar, A5, at: 0.47f, level: 0.8f).Strike(Body.Bar, D6, at: 0.6f)
        .Room(0.12f, lasting: 0.5f));
}
