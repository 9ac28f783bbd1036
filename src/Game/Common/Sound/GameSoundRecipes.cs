using Engine;
using Externals;

namespace Game;

/// <summary>
/// The sounds of the game by path, and how each is made: wood on wood, bone in a leather cup, a few bars of rosewood. What
/// is heard again and again has several recordings, as if it were done anew each time.
/// </summary>
internal static class GameSoundRecipes
{
    // The notes of the melodies, in swings a second.
    public const float D4 = 293.7f, G4 = 392, A4 = 440, B4 = 493.9f, D5 = 587.3f, E5 = 659.3f, G5 = 784, A5 = 880, D6 = 1174.7f;

    public static void Register()
    {
        Resources.Register("Music/Menu", GameMusic.Menu);
        Resources.Register("Music/Table", GameMusic.Table);
        Resources.Register("Sounds/Terrace", GameMusic.Terrace);
        Resources.Register("InGameAudioPlayer", static () => new InGameAudioPlayer(MakeInGameSounds()));
        RegisterCheckers();
        RegisterDice();
        RegisterTable();
        RegisterTurns();
    }

    private static InGameSounds MakeInGameSounds() => new()
    {
        CheckerPicked = Varied("Checker picked", 0.2f, Loudness.Soft, static sound => sound
            .Strike(Body.Wood, 1150, level: 0.6f).Breathe(0, 0.06f, 1300, 2600, 0.1f, swell: 0.4f).Room(0.1f)),
        CheckerPlaced = Varied("Checker placed", 0.4f, Loudness.Usual, static sound => sound
            .Fall(Body.Table, 185).Room(0.12f)),
        CheckerHit = Varied("Checker hit", 0.45f, Loudness.Strong, static sound => sound
            .Strike(Body.Wood, 1240).Fall(Body.Table, 172, at: 0.028f).Fall(Body.Table, 220, at: 0.1f, level: 0.4f, flight: 0.03f).Room(0.14f)),
        UndoSuccess = Varied("Undo", 0.45f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.17f, 1500, 600, 0.35f, swell: 0.7f).Fall(Body.Table, 200, at: 0.15f, level: 0.8f).Room(0.1f)),
        TurnPlayer = Melody("Your turn", 1, Loudness.Usual, static sound => sound
            .Strike(Body.Bar, G4, level: 0.7f).Strike(Body.Bar, D5, at: 0.11f).Room(0.08f)),
        TurnAI = Melody("Their turn", 0.8f, Loudness.Soft, static sound => sound.Strike(Body.Bar, D4).Room(0.08f)),
        DialogFadeIn = Varied("Dialog comes", 0.4f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.26f, 380, 1200).Breathe(0.02f, 0.2f, 1100, 2600, 0.35f).Strike(Body.Box, 170, at: 0.16f, level: 0.25f).Room(0.1f)),
        DialogFadeOut = Varied("Dialog goes", 0.35f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.24f, 1100, 360, swell: 0.3f).Breathe(0, 0.18f, 2400, 900, 0.3f, swell: 0.3f).Room(0.1f)),
        ActionDenied = Varied("Not allowed", 0.4f, Loudness.Usual, static sound => sound
            .Strike(Body.Box, 190).Strike(Body.Box, 160, at: 0.11f, level: 0.8f).Room(0.1f)),
        StartGame = Melody("Game starts", 1.4f, Loudness.Usual, static sound => sound
            .Strike(Body.Bar, D4, level: 0.7f).Strike(Body.Bar, G4, at: 0.13f, level: 0.8f).Strike(Body.Bar, B4, at: 0.26f).Room(0.1f)),
        OpponentStartGame = Melody("They start", 1.2f, Loudness.Usual, static sound => sound
            .Strike(Body.Bar, G4, level: 0.8f).Strike(Body.Bar, D4, at: 0.15f).Room(0.1f)),
        TileWinByPlayer = new Synthesizer(2.2f)
            .Strike(Body.Bar, G4, level: 0.7f).Strike(Body.Bar, B4, at: 0.12f, level: 0.75f).Strike(Body.Bar, D5, at: 0.24f, level: 0.85f)
            .Strike(Body.Bar, E5, at: 0.42f, level: 0.7f).Strike(Body.Bar, G5, at: 0.6f).Strike(Body.Bar, G4, at: 0.6f, level: 0.6f)
            .Room(0.12f, lasting: 0.6f).ToClip("Won", Loudness.Strong),
        TileWinByOpponent = new Synthesizer(1.9f)
            .Strike(Body.Bar, B4, level: 0.8f).Strike(Body.Bar, A4, at: 0.2f, level: 0.75f).Strike(Body.Bar, D4, at: 0.42f)
            .Room(0.12f, lasting: 0.6f).ToClip("Lost", Loudness.Usual),
    };

    private static void RegisterCheckers()
    {
        // Added to the hit itself: whom it pleases.
        Resources.Register("Sounds/HitByPlayer", static () => Melody("Hit by the player", 0.9f, Loudness.Soft, static sound => sound
            .Strike(Body.Bar, D5, level: 0.7f).Strike(Body.Bar, A5, at: 0.07f).Room(0.08f)));
        Resources.Register("Sounds/HitByOpponent", static () => Melody("Hit by the opponent", 0.9f, Loudness.Soft, static sound => sound
            .Strike(Body.Bar, A4, level: 0.7f).Strike(Body.Bar, D4, at: 0.09f).Room(0.08f)));
        // Played higher with each checker.
        Resources.Register("Sounds/BearOff", static () => new Synthesizer(0.8f)
            .Fall(Body.Table, 230, level: 0.5f).Strike(Body.Bar, G4, at: 0.01f).Room(0.06f).ToClip("Borne off", Loudness.Usual));
        Resources.Register("Sounds/BearOffByOpponent", static () => new Synthesizer(0.5f)
            .Fall(Body.Table, 200).Strike(Body.Box, 290, at: 0.01f, level: 0.4f).Room(0.12f).ToClip("Borne off by the opponent", Loudness.Soft));
        // It flies up to the player, hangs there, and comes down on the others.
        Resources.Register("Sounds/LastCheckerHome", static () => Varied("Last checker home", 3.4f, Loudness.Strong, static sound => sound
            .Breathe(0, 0.6f, 300, 1700, 0.5f, swell: 0.6f).Strike(Body.Bar, G4, at: 0.6f, level: 0.14f).Breathe(1.6f, 0.42f, 1500, 260, 0.6f, swell: 0.9f)
            .Fall(Body.Table, 150, at: 2).Strike(Body.Box, 110, at: 2).Strike(Body.Bar, G4, at: 2.01f, level: 0.4f).Room(0.1f, lasting: 0.7f), pitch: 0));
        Resources.Register("Sounds/GameLost", static () => Melody("Game lost", 2.4f, Loudness.Usual, static sound => sound
            .Breathe(0, 1.6f, 700, 180, 0.5f, swell: 0.3f).Strike(Body.Bar, B4, at: 0.05f, level: 0.6f).Strike(Body.Bar, A4, at: 0.34f, level: 0.55f)
            .Strike(Body.Bar, D4, at: 0.7f, level: 0.8f).Room(0.12f, lasting: 0.7f)));
    }

    private static void RegisterDice()
    {
        Resources.Register("Sounds/DiceShaken", static () =>
        {
            const int shakes = 8;
            const float swing = 0.14f;
            var sound = new Synthesizer(shakes * swing);
            for (int i = 0; i < shakes; i++)
            {
                float at = i * swing;
                sound.Rattle(Body.Leather, 420, at, 0.045f, knocks: 3).Rattle(Body.Die, 900, at, 0.07f, knocks: 5, level: 0.5f);
            }
            return sound.ToClip("Dice shaken", Loudness.Soft);
        });
        foreach (var kind in DieThrowKind.All)
        {
            for (int dice = 1; dice <= 2; dice++)
            {
                int count = dice;
                Resources.Register($"Sounds/{kind.Name}{count}", () => Throw(kind, count));
            }
        }
        Resources.Register("Sounds/DiceThrownAgain", static () => Varied("Dice thrown again", 0.7f, Loudness.Soft, static sound => sound
            .Rattle(Body.Die, 560, 0, 0.16f, knocks: 5, level: 0.6f).Rattle(Body.Leather, 420, 0.2f, 0.2f, knocks: 6)
            .Rattle(Body.Die, 900, 0.2f, 0.22f, knocks: 7, level: 0.4f).Room(0.1f)));
        Resources.Register("Sounds/Doubles", static () => Melody("Doubles", 1.2f, Loudness.Usual, static sound => sound
            .Strike(Body.Bar, D5, level: 0.8f).Strike(Body.Bar, D5, at: 0.1f, level: 0.6f).Strike(Body.Bar, A5, at: 0.2f).Room(0.1f)));
        Resources.Register("Sounds/DoubleSix", static () => Melody("Double six", 1.6f, Loudness.Strong, static sound => sound
            .Strike(Body.Bar, D5, level: 0.7f).Strike(Body.Bar, G5, at: 0.09f, level: 0.75f).Strike(Body.Bar, A5, at: 0.18f, level: 0.85f)
            .Strike(Body.Bar, D6, at: 0.3f).Strike(Body.Bar, D5, at: 0.3f, level: 0.7f).Room(0.12f, lasting: 0.5f)));
        Resources.Register("Sounds/DoublesOfOpponent", static () => Melody("Doubles of the opponent", 1, Loudness.Soft, static sound => sound
            .Strike(Body.Bar, G4, level: 0.8f).Strike(Body.Bar, G4, at: 0.1f, level: 0.7f).Room(0.08f)));
        // Of the list beside the board. It is heard with each of those three, and so has no tune.
        Resources.Register("Sounds/TwoMoreDice", static () => Varied("Two more dice", 0.6f, Loudness.Soft, static sound => sound
            .Strike(Body.Die, 720, level: 0.8f).Strike(Body.Die, 810, at: 0.09f).Room(0.08f)));
    }

    /// <summary>Dice are heard when they touch the board, each time more softly.</summary>
    private static AudioUnit Throw(DieThrowKind kind, int dice) => Varied(kind.Name, kind.Seconds + 0.4f, Loudness.Usual, sound =>
    {
        for (int die = 0; die < dice; die++)
        {
            float level = 1 - (0.1f * die);
            foreach (float touch in kind.Touches)
            {
                sound.Strike(Body.Die, 560 + (80 * die), DieThrowKind.Late * die + touch, level);
                level *= 0.72f;
            }
        }
        return sound.Room(0.1f);
    }, recordings: 4);

    private static void RegisterTable()
    {
        Resources.Register("Sounds/BoardOpens", static () => Varied("Board opens", 1.3f, Loudness.Usual, static sound => sound
            .Strike(Body.Wood, 1500).Strike(Body.Wood, 1250, at: 0.05f, level: 0.6f).Breathe(0.08f, 0.5f, 300, 900, 0.5f, swell: 0.7f)
            .Fall(Body.Box, 140, at: 0.56f, level: 0.6f, flight: 0.05f, spring: 0.4f).Fall(Body.Table, 160, at: 0.56f, level: 0.8f)
            .Room(0.15f, lasting: 0.5f)));
        Resources.Register("Sounds/DoublingOffered", static () => Varied("Doubling offered", 1.4f, Loudness.Usual, static sound => sound
            .Fall(Body.Table, 140, level: 1.6f, flight: 0.03f).Strike(Body.Box, 170, level: 0.8f)
            .Strike(Body.Bar, D4, at: 0.16f, level: 0.45f).Strike(Body.Bar, A4, at: 0.34f, level: 0.55f).Room(0.08f)));
        // One round is a second, and never ends by itself.
        Resources.Register("Sounds/Clock", static () => new Synthesizer(1)
            .Fall(Body.Wood, 1900, level: 0.9f, flight: 0.009f, spring: 0.6f).Strike(Body.Box, 420, at: 0.002f, level: 0.3f)
            .Fall(Body.Wood, 1600, at: 0.5f, level: 0.8f, flight: 0.008f, spring: 0.6f).Strike(Body.Box, 380, at: 0.502f, level: 0.3f)
            .Room(0.08f).ToClip("Clock", Loudness.Usual));
        Resources.Register("Sounds/Coin", static () => Varied("Coin", 0.6f, Loudness.Soft, static sound => sound
            .Fall(Body.Coin, 2350, flight: 0.05f, spring: 0.5f).Room(0.08f)));
        Resources.Register("Sounds/Coins", static () => Varied("Coins", 1.3f, Loudness.Usual, static sound =>
        {
            const int coins = 9;
            for (int i = 0; i < coins; i++)
                sound.Fall(Body.Coin, 1900 * MathF.Pow(2, i / 12f), at: 0.075f * i, level: 0.7f + (0.03f * i), flight: 0.04f, spring: 0.4f);
            return sound.Room(0.08f);
        }));
    }

    private static void RegisterTurns()
    {
        // The turn passes: away from the player with one low note, back with two that rise.
        Resources.Register("Sounds/TurnDone", static () => Melody("Turn done", 0.8f, Loudness.Soft, static sound => sound
            .Strike(Body.Bar, D4).Room(0.08f)));
        Resources.Register("Sounds/OpponentTurnDone", static () => Melody("The opponent's turn done", 1, Loudness.Soft, static sound => sound
            .Strike(Body.Bar, G4, level: 0.7f).Strike(Body.Bar, D5, at: 0.11f).Room(0.08f)));
        Resources.Register("Sounds/Blocked", static () => Melody("Blocked", 0.9f, Loudness.Usual, static sound => sound
            .Strike(Body.Box, 190).Strike(Body.Bar, A4, level: 0.6f).Strike(Body.Bar, D4, at: 0.16f).Room(0.08f)));
        Resources.Register("Sounds/OpponentBlocked", static () => Melody("The opponent blocked", 0.9f, Loudness.Usual, static sound => sound
            .Strike(Body.Box, 210, level: 0.7f).Strike(Body.Bar, G4, level: 0.7f).Strike(Body.Bar, B4, at: 0.12f).Room(0.08f)));
        Resources.Register("Sounds/GammonWon", static () => Melody("Gammon won", 2, Loudness.Strong, static sound => sound
            .Strike(Body.Bar, G4, level: 0.7f).Strike(Body.Bar, D5, at: 0.1f, level: 0.8f).Strike(Body.Bar, G5, at: 0.2f, level: 0.9f)
            .Strike(Body.Bar, B4, at: 0.42f, level: 0.7f).Strike(Body.Bar, D6, at: 0.42f).Room(0.12f, lasting: 0.6f)));
        Resources.Register("Sounds/Fireworks", static () => Varied("Fireworks", 2.6f, Loudness.Soft, static sound =>
        {
            foreach (float at in FireworksLook.Moments)
                sound.Strike(Body.Leather, 150, at, 0.8f).Breathe(at, 0.5f, 900, 300, 0.5f, swell: 0.05f).Rattle(Body.Die, 1700, at + 0.08f, 0.3f, knocks: 8, level: 0.15f);
            return sound.Room(0.14f, lasting: 0.6f);
        }));
    }

    public static AudioUnit Varied(
        string name, float seconds, float loudness, Func<Synthesizer, Synthesizer> play, int recordings = 4, float pitch = 0.05f) =>
        new()
        {
            Units =
            [
                .. Enumerable.Range(1, recordings).Select(seed => new AudioUnit.Clip(play(new Synthesizer(seconds, seed)).ToClip(name, loudness))
                {
                    PitchMin = 1 - pitch, PitchMax = 1 + pitch,
                }),
            ],
            VolumeMin = 0.8f,
        };

    /// <summary>Players differ in touch, and never in tune.</summary>
    public static AudioUnit Melody(string name, float seconds, float loudness, Func<Synthesizer, Synthesizer> play) =>
        Varied(name, seconds, loudness, play, recordings: 2, pitch: 0);
}
