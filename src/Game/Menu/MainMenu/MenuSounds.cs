using Externals;

namespace Game;

/// <summary>The menu's own sounds, and how they are made.</summary>
public static class MenuSounds
{
    public const string RoomUnlocked = "Sounds/RoomUnlocked";

    /// <summary>A latch, two shutters that swing against the wall, and three rising bells.</summary>
    public static AudioUnit MakeRoomUnlocked() => GameSoundRecipes.Melody("Room unlocked", 2, Loudness.Usual, static sound => sound
        .Strike(Body.Wood, 1500, level: 0.6f).Breathe(0.04f, 0.2f, 400, 1100, 0.35f, swell: 0.7f)
        .Strike(Body.Box, 180, at: 0.22f, level: 0.6f).Strike(Body.Box, 205, at: 0.28f, level: 0.5f)
        .Ring(0.36f, 0.12f, GameSoundRecipes.D5, GameSoundRecipes.A5, GameSoundRecipes.E6)
        .Room(0.12f, lasting: 0.5f));
}
