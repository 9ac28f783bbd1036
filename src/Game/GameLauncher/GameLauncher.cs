/*
 * Turns a choice of opponents into a loaded game scene. The methods for each kind of game pick two
 * players, their types and the direction of white, and pass them to Launch, which stores the
 * players in SingleplayerGameData and describes the seats in a GameLaunchSettings. LoadGameScene
 * then binds those settings to the scene; it is public, so ready-made settings can go straight
 * there.
 */
using Board;
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Every game begins here: it seats the players and opens the table.</summary>
public sealed class GameLauncher
{
    /// <summary>
    /// These link each stored player to a PlayerConfig, so they must differ from each other and be
    /// the same in both places.
    /// </summary>
    private const int FIRST_CONTROLLER_ID = 10, SECOND_CONTROLLER_ID = 20;

    [Inject] private readonly SceneLoader sceneLoader = null!;
    [Inject] private readonly SettingsService settingsService = null!;
    [Inject] private readonly SingleplayerGameData singleplayerGameData = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly AvatarImageProvider avatarImageProvider = null!;

    /// <summary>The player always moves forward; the settings say with which colour.</summary>
    private ControllerDirection WhiteBySetting => settingsService.CheckerColor ? ControllerDirection.FORWARD : ControllerDirection.REVERSED;

    /// <summary>
    /// Falls back to a new player when no user data is stored. With the colour setting true, white
    /// is FORWARD and the user has it; with false, white is REVERSED and goes to the computer.
    /// </summary>
    public void LaunchPlayerVsAI() => Launch(
        userRepStorage.UserRepData ?? NewPlayer(LocText.YOU_USER_NAME), PlayerType.LOCAL,
        NewPlayer(LocText.AI_PLAYER_NAME), PlayerType.AI, WhiteBySetting);

    /// <summary>Two who share this device.</summary>
    public void LaunchPlayerVsPlayer()
    {
        Analytics.Event("GameLauncher_PlayerVsPlayer");
        // The colour setting is not asked: player 1 moves forward and has white.
        Launch(
            NewPlayer(Translator.T(LocKey.NUMBERED_PLAYER_NAME, 1)), PlayerType.LOCAL,
            NewPlayer(Translator.T(LocKey.NUMBERED_PLAYER_NAME, 2)), PlayerType.LOCAL, ControllerDirection.FORWARD);
    }

    /// <summary>The computer against itself.</summary>
    /// <param name="randomAI">Both play any legal move.</param>
    public void LaunchAIVsAI(bool randomAI)
    {
        var type = randomAI ? PlayerType.RANDOM_AI : PlayerType.AI;
        Launch(NewPlayer("AI 1"), type, NewPlayer("AI 2"), type, ControllerDirection.FORWARD);
    }

    public void LoadGameScene(GameLaunchSettings launchSettings)
    {
        Analytics.Event("GameLauncher_LoadGameScene", new() { ["GameType"] = launchSettings.GameType });
        sceneLoader.Load("Game", scene => scene.BindInstance(launchSettings));
    }

    private void Launch(UserRep forwardPlayer, PlayerType forwardType, UserRep backPlayer, PlayerType backType, ControllerDirection white)
    {
        // Stored before the scene is loaded, so that the players are there when it looks them up
        // by id.
        singleplayerGameData.SetUserReps(forwardPlayer, backPlayer, FIRST_CONTROLLER_ID, SECOND_CONTROLLER_ID);
        LoadGameScene(new GameLaunchSettings(
            GameType.SINGLE_PLAYER, white,
            new PlayerConfig(FIRST_CONTROLLER_ID, ControllerDirection.FORWARD, forwardType),
            new PlayerConfig(SECOND_CONTROLLER_ID, ControllerDirection.REVERSED, backType)));
    }

    /// <summary>
    /// Each call makes a new object with its own random picture, and stores it nowhere.
    /// </summary>
    private UserRep NewPlayer(string name) => new() { Name = name, Level = 1, AvatarData = avatarImageProvider.GetRandom() };
}
