/*
 * Gives Resources a function for each of three paths: two pieces of music from GameMusic, and an
 * InGameAudioPlayer filled with the short sounds. Most of those sounds are recipes passed to Once
 * or Varied: the helper makes a Synthesizer of the wanted length, the recipe adds strikes, breaths
 * and room to it, and the helper turns the result into a clip with the wanted peak. "Won" and
 * "Lost" skip the helpers and are handed over as bare clips. Register has to run before these
 * paths are asked for.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The sounds of the game by path, and how each is made: wood on wood, a breath of air, a few bars of rosewood.</summary>
public static class GameSoundResources
{
    // The notes of the melodies, in swings a second.
    private const float D4 = 293.7f, G4 = 392, A4 = 440, B4 = 493.9f, D5 = 587.3f, E5 = 659.3f, G5 = 784;

    /// <summary>
    /// Never goes back to false, so the paths are registered once in the life of the program.
    /// </summary>
    private static bool isRegistered;

    /// <summary>
    /// May be called more than once: later calls return before they touch Resources.
    /// </summary>
    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Resources.Register("Music/Menu", GameMusic.Menu);
        Resources.Register("Music/Table", GameMusic.Table);
        // The clips are made inside this function, so each run of it synthesizes the whole set
        // anew, four clips for a Varied sound and one for any other. Where notes follow one
        // another, their "at" sets them apart: "Game starts" has D4 at the beginning, G4 at 0.13
        // and B4 at 0.26. The last two strikes of "Won" share 0.6 and sound together, an octave
        // apart (784 and 392).
        Resources.Register("InGameAudioPlayer", static () => new InGameAudioPlayer(new InGameSounds
        {
            CheckerPicked = Varied("Checker picked", 0.16f, 0.22f, static sound => sound
                .Strike(Body.Wood, 1180, level: 0.5f).Breathe(0, 0.05f, 900, 1600, 0.12f, swell: 0.3f).Room(0.15f)),
            CheckerPlaced = Varied("Checker placed", 0.26f, 0.42f, static sound => sound
                .Strike(Body.Wood, 860).Strike(Body.Board, 205, level: 0.75f).Room(0.2f)),
            CheckerHit = Varied("Checker hit", 0.34f, 0.48f, static sound => sound
                .Strike(Body.Wood, 1040).Strike(Body.Wood, 790, at: 0.038f, level: 0.8f)
                .Strike(Body.Board, 170, at: 0.04f).Room(0.22f)),
            UndoSuccess = Once("Undo", 0.36f, 0.24f, static sound => sound
                .Breathe(0, 0.17f, 1200, 500, 0.8f, swell: 0.7f).Strike(Body.Wood, 930, at: 0.15f, level: 0.8f).Room(0.2f)),
            TurnPlayer = Once("Your turn", 0.9f, 0.28f, static sound => sound
                .Strike(Body.Bar, G4, level: 0.7f).Strike(Body.Bar, D5, at: 0.11f).Room(0.25f)),
            TurnAI = Once("Their turn", 0.7f, 0.16f, static sound => sound
                .Strike(Body.Bar, D4).Strike(Body.Wood, 880, level: 0.3f).Room(0.25f)),
            DialogFadeIn = Once("Dialog comes", 0.36f, 0.22f, static sound => sound
                .Breathe(0, 0.26f, 380, 1200).Breathe(0.02f, 0.2f, 1100, 2600, 0.35f)
                .Strike(Body.Board, 180, at: 0.14f, level: 0.25f).Room(0.15f)),
            DialogFadeOut = Once("Dialog goes", 0.3f, 0.16f, static sound => sound
                .Breathe(0, 0.24f, 1100, 360, swell: 0.3f).Breathe(0, 0.18f, 2400, 900, 0.3f, swell: 0.3f).Room(0.12f)),
            ActionDenied = Once("Not allowed", 0.34f, 0.3f, static sound => sound
                .Strike(Body.Board, 150).Strike(Body.Board, 132, at: 0.1f, level: 0.8f).Room(0.15f)),
            StartGame = Once("Game starts", 1.3f, 0.32f, static sound => sound
                .Strike(Body.Bar, D4, level: 0.7f).Strike(Body.Bar, G4, at: 0.13f, level: 0.8f).Strike(Body.Bar, B4, at: 0.26f).Room(0.3f)),
            OpponentStartGame = Once("They start", 1.1f, 0.26f, static sound => sound
                .Strike(Body.Bar, G4, level: 0.8f).Strike(Body.Bar, D4, at: 0.15f).Room(0.3f)),
            TileWinByPlayer = new Synthesizer(2)
                .Strike(Body.Bar, G4, level: 0.7f).Strike(Body.Bar, B4, at: 0.12f, level: 0.75f).Strike(Body.Bar, D5, at: 0.24f, level: 0.85f)
                .Strike(Body.Bar, E5, at: 0.42f, level: 0.7f).Strike(Body.Bar, G5, at: 0.6f).Strike(Body.Bar, G4, at: 0.6f, level: 0.6f)
                .Room(0.35f).ToClip("Won", 0.42f),
            TileWinByOpponent = new Synthesizer(1.7f)
                .Strike(Body.Bar, B4, level: 0.8f).Strike(Body.Bar, A4, at: 0.2f, level: 0.75f).Strike(Body.Bar, D4, at: 0.42f).Room(0.35f)
                .ToClip("Lost", 0.3f),
        }));
    }

    /// <summary>
    /// One clip, with no seed and no range for pitch or volume, unlike Varied, which runs its
    /// recipe with the seeds 1 to 4. ToClip is called on what the recipe returns, so a recipe has
    /// to hand back the Synthesizer that holds its sound.
    /// </summary>
    private static AudioUnit Once(string name, float seconds, float peak, Func<Synthesizer, Synthesizer> play) => new()
    {
        Units = [new(play(new Synthesizer(seconds)).ToClip(name, peak))],
    };

    /// <summary>For what is heard again and again: never twice quite the same.</summary>
    private static AudioUnit Varied(string name, float seconds, float peak, Func<Synthesizer, Synthesizer> play) => new()
    {
        Units =
        [
            .. Enumerable.Range(1, 4).Select(seed =>
                new AudioUnit.Clip(play(new Synthesizer(seconds, seed)).ToClip(name, peak)) { PitchMin = 0.95f, PitchMax = 1.05f }),
        ],
        VolumeMin = 0.8f,
    };
}
