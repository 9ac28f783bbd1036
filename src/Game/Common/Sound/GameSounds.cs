using Engine;
using Externals;

namespace Game;

/// <summary>Finds what <see cref="GameSoundRecipes"/> has registered.</summary>
public static class GameSounds
{
    public static AudioUnit Named(string name) => Resources.Load<AudioUnit>($"Sounds/{name}")!;
}
