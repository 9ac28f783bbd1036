/*
 * Registers a recipe for each rating sound under its path and plays the sounds by that path.
 * Register must run before Play, which uses what it loads without a null check.
 */
using Engine;
using Externals;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>The sounds of the rating, and how they are made.</summary>
public static class RateUsSounds
{
    public const string Greeting = "Sounds/Rating/Greeting", Lit = "Sounds/Rating/Lit", PutOut = "Sounds/Rating/PutOut",
        Happy = "Sounds/Rating/Happy", Sad = "Sounds/Rating/Sad";

    public static void Register()
    {
        Resources.Register(Greeting, static () => Melody("Greeting", 1, Loudness.Soft, static sound => sound
            .Strike(Body.Bar, G4, level: 0.7f).Strike(Body.Bar, E5, at: 0.14f).Room(0.08f)));
        // A single note, because the star shifts it by pitch to make its own step of the scale.
        Resources.Register(Lit, static () => Melody("Star lit", 0.8f, Loudness.Usual, static sound => sound
            .Strike(Body.Bar, A5).Room(0.1f)));
        Resources.Register(PutOut, static () => Melody("Star put out", 0.4f, Loudness.Soft, static sound => sound
            .Strike(Body.Box, 260).Room(0.08f)));
        // Rises from D5 to D6, whereas Sad falls from A4 to D4.
        Resources.Register(Happy, static () => Melody("Glad", 1.4f, Loudness.Usual, static sound => sound
            .Strike(Body.Bar, D5, level: 0.7f).Strike(Body.Bar, G5, at: 0.1f, level: 0.8f).Strike(Body.Bar, D6, at: 0.22f).Room(0.12f)));
        Resources.Register(Sad, static () => Melody("Sorry", 1.4f, Loudness.Soft, static sound => sound
            .Strike(Body.Bar, A4, level: 0.8f).Strike(Body.Bar, G4, at: 0.22f, level: 0.7f).Strike(Body.Bar, D4, at: 0.5f).Room(0.12f)));
    }

    /// <summary>
    /// A pitch left out is passed on as null, not as 1.
    /// </summary>
    public static void Play(string path, float? pitch = null) => Resources.Load<AudioUnit>(path)!.Play(pitch: pitch);
}
