/*
 * Ties the paths of the tutorial's aids, dialogs and tune to factories, and holds the depths and
 * the board position that the lesson needs. TutorialWing calls Register, which hands Resources the
 * factories rather than finished objects. The wing then binds its services to the same path
 * constants, so a path has to be registered before such a service is made.
 */
using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>What the scripts use, and the tutorial's aids by path. Each aid has a screen of its own, above all dialogs.</summary>
public static partial class TutorialResources
{
    public const string
        Hand = "UI/Tutorial/TutorialHand", Circle = "UI/Tutorial/TutorialCircleHighlight", Arrow = "UI/Tutorial/TutorialArrow",
        Hostess = "UI/Tutorial/Hostess", AreaFade = "UI/Tutorial/TutorialBackgroundAreaFade", SkipButton = "UI/Tutorial/TutorialSkipButton",
        FastForward = "UI/Tutorial/TutorialFastForwardUI", ProgressBar = "UI/Tutorial/TutorialProgressBar", Marks = "UI/Tutorial/TutorialMarks";

    /// <summary>The scene that only starts the first game.</summary>
    public const string SceneName = "Tutorial";

    /// <summary>
    /// Listed from back to front: covers lie under the skip button, then come the hostess, the hand
    /// and the questions. An aid placed between two others needs a number between theirs, such as
    /// 1160 to stand over the hostess but under the hand.
    /// </summary>
    public const float CoverDepth = 1100, SkipDepth = 1120, HostessDepth = 1150, HandDepth = 1200, QuestionDepth = 1300;

    /// <summary>
    /// The clip is loaded only when the template builds its object, so Register must have run by
    /// then to make "Music/Tutorial" known.
    /// </summary>
    public static readonly Template tutorialMusicDJ = new Template<MusicPlayerDJ>(static () => new SceneObject("TutorialMusic")
    {
        Components = [new MusicPlayerDJ { MusicDJ = new() { Musics = [Resources.Load<AudioClip>("Music/Tutorial")!] } }],
    });

    public static void Register()
    {
        RegisterAid<TutorialHandController>(Hand, HandDepth);
        RegisterAid<TutorialArrowController>(Arrow, HandDepth);
        RegisterAid<HostessUI>(Hostess, HostessDepth);
        RegisterAid<CircleHighlight>(Circle, CoverDepth);
        RegisterAid<TutorialBackgroundAreaFade>(AreaFade, CoverDepth);
        Resources.Register(SkipButton, static () => new Template<TutorialSkipButton>(TutorialSkipButton.Build));
        Resources.Register(FastForward, static () => new Template<TutorialFastForwardUI>(TutorialTableLook.FastForward));
        Resources.Register(ProgressBar, static () => new Template<TutorialProgressBar>(TutorialProgressBar.Build));
        Resources.Register(Marks, static () => new Template<TutorialScanlinesEffect>(TutorialTableLook.Build));
        Resources.Register(TutorialExitDialog.Path, static () => new Template<DialogSimple>(TutorialExitDialog.Build));
        Resources.Register(TutorialOfferDialog.Path, static () => new Template<DialogSimple>(TutorialOfferDialog.Build));
        Resources.Register("Music/Tutorial", Tune);
    }

    /// <summary>Where the first game jumps to: two rolls from the player's win, while the opponent has one checker still on its way.</summary>
    public static BoardPreset BearingOffPreset(bool playsWhite)
    {
        // Both sides must add up to 15 checkers: the player has 1 + 2 + 2 + 1 = 6 on the board and
        // 9 at home, the opponent 1 + 3 + 3 + 2 + 2 + 2 + 2 = 15 on the board.
        SetupElement[] player = [new(5, 1), new(4, 2), new(3, 2), new(2, 1)];
        SetupElement[] opponent = [new(6, 1), new(5, 3), new(4, 3), new(3, 2), new(2, 2), new(1, 2), new(0, 2)];
        return playsWhite
            ? new() { WhiteBoardCheckers = player, WhiteHomeCheckers = 9, BlackBoardCheckers = opponent }
            : new() { BlackBoardCheckers = player, BlackHomeCheckers = 9, WhiteBoardCheckers = opponent };
    }

    /// <summary>
    /// Gives the aid a canvas of its own at the given depth. The new() constraint lets one factory
    /// serve any component that needs no further building.
    /// </summary>
    private static void RegisterAid<T>(string path, float depth) where T : Component, new() => Resources.Register(
        path, () => new Template<T>(() => new ScreenObject(typeof(T).Name) { Components = [new ScreenCanvas { Depth = depth }, new T()] }));
}
