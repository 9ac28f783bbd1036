/*
 * Registers the table's sounds as factories under string paths, so that players and effects can
 * load them by name. Each factory is a lambda that composes strikes, falls and breaths on a
 * synthesizer and ends in clips; nothing is composed until Resources calls it. Register is the
 * entry: it adds the audio player with its own set of sounds, then the groups for checkers, board
 * and turns, and last hands over to DiceThrowSounds and TerraceSounds. The paths are the contract
 * with the loading code, so renaming one here means renaming it there too. No state is kept in
 * this class.
 */
using Engine;
using Externals;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>The sounds of a game by path, and how each is made: wood on wood, and a few bars of rosewood.</summary>
internal static class TableSounds
{
    /// <summary>
    /// Called from TableWing.Register. It keeps no flag of its own, so a second call would register
    /// the same paths again.
    /// </summary>
    public static void Register()
    {
        // The path has to match the one that TableWing.Bind and TableBinder.Bind give to
        // ToResource. The player gets its whole set in the constructor, so the recipes of
        // MakeInGameSounds are called together when the player is made.
        Resources.Register("InGameAudioPlayer", static () => new InGameAudioPlayer(MakeInGameSounds()));
        RegisterCheckers();
        RegisterBoard();
        RegisterTurns();
        DiceThrowSounds.Register();
        TerraceSounds.Register();
    }

    /// <summary>
    /// Times given as "at" count in seconds from the start of the sound and have to stay well
    /// inside its length: the second knock of CheckerHit comes at 0.1 of 0.45, which leaves time
    /// for the echo. TurnPlayer shares its recipe with Sounds/OpponentTurnDone through YourTurn,
    /// while TurnAI spells out the same single note as Sounds/TurnDone, so those two must be
    /// changed together to stay alike. The two TileWin sounds skip the helpers and make their clip
    /// straight from a synthesizer.
    /// </summary>
    private static InGameSounds MakeInGameSounds() => new()
    {
        CheckerPicked = Varied("Checker picked", 0.28f, Loudness.Soft, static sound => sound
            .Strike(Body.Wood, 1150, level: 0.6f).Breathe(0, 0.06f, 1300, 2600, 0.1f, swell: 0.4f).Room(0.1f)),
        CheckerPlaced = Varied("Checker placed", 0.4f, Loudness.Usual, static sound => sound
            .Fall(Body.Table, 185).Room(0.12f)),
        CheckerHit = Varied("Checker hit", 0.45f, Loudness.Strong, static sound => sound
            .Strike(Body.Wood, 1240).Fall(Body.Table, 172, at: 0.028f).Fall(Body.Table, 220, at: 0.1f, level: 0.4f, flight: 0.03f).Room(0.14f)),
        UndoSuccess = Varied("Undo", 0.45f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.17f, 1500, 600, 0.35f, swell: 0.7f).Fall(Body.Table, 200, at: 0.15f, level: 0.8f).Room(0.1f)),
        TurnPlayer = YourTurn("Your turn"),
        TurnAI = Melody("Their turn", 0.9f, Loudness.Soft, static sound => sound.Strike(Body.Bar, D4).Room(0.08f)),
        DialogFadeIn = Varied("Dialog comes", 0.45f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.26f, 380, 1200).Breathe(0.02f, 0.2f, 1100, 2600, 0.35f).Strike(Body.Box, 170, at: 0.16f, level: 0.25f).Room(0.1f)),
        DialogFadeOut = Varied("Dialog goes", 0.4f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.24f, 1100, 360, swell: 0.3f).Breathe(0, 0.18f, 2400, 900, 0.3f, swell: 0.3f).Room(0.1f)),
        ActionDenied = Varied("Not allowed", 0.45f, Loudness.Usual, static sound => sound
            .Strike(Body.Box, 190).Strike(Body.Box, 160, at: 0.11f, level: 0.8f).Room(0.1f)),
        StartGame = Melody("Game starts", 1.5f, Loudness.Usual, static sound => sound.Call(0.13f, D4, G4, B4).Room(0.1f)),
        OpponentStartGame = Melody("They start", 1.4f, Loudness.Usual, static sound => sound.Call(0.15f, G4, D4).Room(0.1f)),
        TileWinByPlayer = new Synthesizer(2.6f).Triumph().Room(0.12f, lasting: 0.6f).ToClip("Won", Loudness.Strong),
        TileWinByOpponent = new Synthesizer(1.9f).Call(0.21f, B4, A4, D4).Room(0.12f, lasting: 0.6f).ToClip("Lost", Loudness.Usual),
    };

    /// <summary>Two notes that rise: they must reach somebody who looks elsewhere.</summary>
    private static AudioUnit YourTurn(string name) => Melody(name, 1.3f, Loudness.Usual, static sound => sound
        .Call(0.13f, G4, D5).Strike(Body.Bar, D5 / 2, at: 0.13f, level: 0.5f).Room(0.08f));

    /// <summary>
    /// The two HitBy sounds are loaded by CheckerHitLook, which gives them to the CheckerMover: the
    /// player's as the normal sound, the opponent's as the negative one.
    /// </summary>
    private static void RegisterCheckers()
    {
        // Added to the hit itself: whom it pleases.
        Resources.Register("Sounds/HitByPlayer", static () => Melody("Hit by the player", 1, Loudness.Soft, static sound => sound
            .Call(0.07f, D5, A5).Room(0.08f)));
        // Falls from A4 to D4, where the player's own hit rises from D5 to A5, so the direction
        // alone tells who gained.
        Resources.Register("Sounds/HitByOpponent", static () => Melody("Hit by the opponent", 1, Loudness.Soft, static sound => sound
            .Call(0.09f, A4, D4).Room(0.08f)));
        // Played higher with each checker, in even steps: a melody would be out of tune, a pile of wood isn't.
        Resources.Register("Sounds/BearOff", static () => new Synthesizer(0.5f)
            .Fall(Body.Table, 250, level: 0.7f).Strike(Body.Wood, 620, at: 0.004f, level: 0.8f).Strike(Body.Box, 330, at: 0.004f, level: 0.4f)
            .Room(0.12f).ToClip("Borne off", Loudness.Usual));
        // Softer than the player's own: Loudness.Soft against Usual, and without the strike on
        // wood.
        Resources.Register("Sounds/BearOffByOpponent", static () => new Synthesizer(0.5f)
            .Fall(Body.Table, 200).Strike(Body.Box, 290, at: 0.01f, level: 0.4f).Room(0.12f).ToClip("Borne off by the opponent", Loudness.Soft));
        // It flies up to the player, hangs there, and comes down on the others.
        Resources.Register("Sounds/LastCheckerHome", static () => Varied("Last checker home", 3.4f, Loudness.Strong, static sound => sound
            .Breathe(0, 0.6f, 300, 1700, 0.5f, swell: 0.6f).Pluck(D5, at: 0.6f, lasting: 1.2f, level: 0.3f).Breathe(1.6f, 0.42f, 1500, 260, 0.6f, swell: 0.9f)
            .Fall(Body.Table, 150, at: 2).Strike(Body.Box, 110, at: 2).Pluck(D4, at: 2.01f, lasting: 1.3f, level: 0.7f).Room(0.1f, lasting: 0.7f), pitch: 0));
        // The same three falling notes as TileWinByOpponent, but slowing down: they come at 0.05,
        // 0.34 and 0.7, so the gaps grow from 0.29 to 0.36 seconds. Moving one note changes that
        // drag.
        Resources.Register("Sounds/GameLost", static () => Melody("Game lost", 2.4f, Loudness.Usual, static sound => sound
            .Breathe(0, 1.6f, 700, 180, 0.5f, swell: 0.3f).Strike(Body.Bar, B4, at: 0.05f, level: 0.6f).Strike(Body.Bar, A4, at: 0.34f, level: 0.55f)
            .Strike(Body.Bar, D4, at: 0.7f, level: 0.8f).Room(0.12f, lasting: 0.7f)));
        // The greater form of the triumph in TileWinByPlayer, with 3.2 seconds instead of 2.6 to
        // ring out.
        Resources.Register("Sounds/GammonWon", static () => Melody("Gammon won", 3.2f, Loudness.Strong, static sound => sound
            .Triumph(isGreat: true).Room(0.12f, lasting: 0.6f)));
    }

    /// <summary>
    /// In the clock, the two beats start at 0 and at 0.5 of a clip one second long. Repeated, that
    /// gives a beat every half second across the seam as well; another length or another start for
    /// the second beat would make it limp.
    /// </summary>
    private static void RegisterBoard()
    {
        // Two quick knocks at 0 and 0.05, a breath while the board swings, then box and table
        // together at 0.56. Those last two make one thud, so their times must move together.
        Resources.Register("Sounds/BoardOpens", static () => Varied("Board opens", 1.3f, Loudness.Usual, static sound => sound
            .Strike(Body.Wood, 1500).Strike(Body.Wood, 1250, at: 0.05f, level: 0.6f).Breathe(0.08f, 0.5f, 300, 900, 0.5f, swell: 0.7f)
            .Fall(Body.Box, 140, at: 0.56f, level: 0.6f, flight: 0.05f, spring: 0.4f).Fall(Body.Table, 160, at: 0.56f, level: 0.8f)
            .Room(0.15f, lasting: 0.5f)));
        // Passes pitch: 0, as Sounds/LastCheckerHome does: these are the two Varied recipes that
        // contain named notes, here D4 and A4. The other Varied recipes are knocks and breaths and
        // leave the default.
        Resources.Register("Sounds/DoublingOffered", static () => Varied("Doubling offered", 1.4f, Loudness.Usual, static sound => sound
            .Fall(Body.Table, 140, level: 1.6f, flight: 0.03f).Strike(Body.Box, 170, level: 0.8f)
            .Strike(Body.Bar, D4, at: 0.16f, level: 0.45f).Strike(Body.Bar, A4, at: 0.34f, level: 0.55f).Room(0.08f), pitch: 0));
        // One round is a second, and never ends by itself.
        Resources.Register("Sounds/Clock", static () => new Synthesizer(1)
            .Fall(Body.Wood, 1900, level: 0.9f, flight: 0.009f, spring: 0.6f).Strike(Body.Box, 420, at: 0.002f, level: 0.3f)
            .Fall(Body.Wood, 1600, at: 0.5f, level: 0.8f, flight: 0.008f, spring: 0.6f).Strike(Body.Box, 380, at: 0.502f, level: 0.3f)
            .Room(0.08f).ToClip("Clock", Loudness.Usual));
    }

    private static void RegisterTurns()
    {
        // The turn passes: away from the player with one low note, back with two that rise.
        Resources.Register("Sounds/TurnDone", static () => Melody("Turn done", 0.9f, Loudness.Soft, static sound => sound
            .Strike(Body.Bar, D4).Room(0.08f)));
        // The opponent being done means that it is the player's turn, hence the same two rising
        // notes as TurnPlayer under another clip name.
        Resources.Register("Sounds/OpponentTurnDone", static () => YourTurn("The opponent's turn done"));
        // Wood first, then A4 down to D4 after 0.16 seconds. The opponent's version below goes up
        // instead, from G4 to B4, since his being blocked is good news.
        Resources.Register("Sounds/Blocked", static () => Melody("Blocked", 1.1f, Loudness.Usual, static sound => sound
            .Strike(Body.Box, 190).Strike(Body.Bar, A4, level: 0.6f).Strike(Body.Bar, D4, at: 0.16f).Room(0.08f)));
        Resources.Register("Sounds/OpponentBlocked", static () => Melody("The opponent blocked", 1.1f, Loudness.Usual, static sound => sound
            .Strike(Body.Box, 210, level: 0.7f).Strike(Body.Bar, G4, level: 0.7f).Strike(Body.Bar, B4, at: 0.12f).Room(0.08f)));
    }
}
