using Board;
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Every game begins here: it seats the players and opens the table.</summary>
public sealed partial class GameLauncher
{
    private const int FIRST_CONTROLLER_ID = 10, SECOND_CONTROLLER_ID = 20;

    [Inject] private readonly MainServerConnection? mainServer = null;
    [Inject] private readonly SceneTransition sceneTransition = null!;
    [Inject] private readonly SettingsService settingsService = null!;
    [Inject] private readonly SingleplayerGameData singleplayerGameData = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly AvatarImageProvider avatarImageProvider = null!;
    [Inject] private readonly AvatarDataParser avatarDataParser = null!;
    private string? guestFace;

    /// <summary>The player always moves forward; the settings say with which colour.</summary>
    private ControllerDirection WhiteBySetting => settingsService.CheckerColor ? ControllerDirection.FORWARD : ControllerDirection.REVERSED;

    public void LaunchPlayerVsAI()
    {
        var player = userRepStorage.UserRepData ?? NewGuest();
        Launch(player, PlayerType.LOCAL, NewPlayer(LocText.AI_PLAYER_NAME), PlayerType.AI, WhiteBySetting);
    }

    /// <summary>The first game, whose every move the tutorial's script decides.</summary>
    public void LaunchTutorial()
    {
        var player = userRepStorage.UserRepData.DeepCopy() ?? NewGuest();
        player.Name = LocText.YOU_USER_NAME;
        var opponent = new UserRep { Name = FakeUserName.RandomMale(Translator.Instance.CurrentLanguage), Level = 1, AvatarData = avatarImageProvider.GetRandomMale() };
        Launch(player, PlayerType.LOCAL, opponent, PlayerType.TUTORIAL, WhiteBySetting);
    }

    /// <summary>Two who share this device.</summary>
    public void LaunchPlayerVsPlayer()
    {
        Analytics.Event("GameLauncher_PlayerVsPlayer");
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

    /// <summary>False when another game is about to open.</summary>
    /// <param name="launchSettings">Who plays what.</param>
    /// <param name="gameServer">None for games on the device.</param>
    public bool LoadGameScene(GameLaunchSettings launchSettings, GameServerConnection? gameServer = null)
    {
        mainServer?.SendPingBeforeLongLoad();
        gameServer?.SendPingBeforeLongLoad();
        bool isLoading = sceneTransition.Load("Game", scene =>
        {
            scene.BindInstance(launchSettings);
            scene.BindInstance(gameServer);
        });
        if (!isLoading) return false;
        Analytics.Event("GameLauncher_LoadGameScene", new() { ["GameType"] = launchSettings.GameType });
        return true;
    }

    private void Launch(UserRep forwardPlayer, PlayerType forwardType, UserRep backPlayer, PlayerType backType, ControllerDirection white)
    {
        var settings = new GameLaunchSettings(
            backType == PlayerType.TUTORIAL ? GameType.TUTORIAL : GameType.SINGLE_PLAYER, white,
            new PlayerConfig(FIRST_CONTROLLER_ID, ControllerDirection.FORWARD, forwardType),
            new PlayerConfig(SECOND_CONTROLLER_ID, ControllerDirection.REVERSED, backType));
        while (HairOf(backPlayer) == HairOf(forwardPlayer))
            backPlayer.AvatarData = backType == PlayerType.TUTORIAL ? avatarImageProvider.GetRandomMale() : avatarImageProvider.GetRandom();
        if (LoadGameScene(settings)) singleplayerGameData.SetUserReps(forwardPlayer, backPlayer, FIRST_CONTROLLER_ID, SECOND_CONTROLLER_ID);
    }

    /// <summary>Who has no account keeps his face from game to game.</summary>
    private UserRep NewGuest()
    {
        var guest = NewPlayer(LocText.YOU_USER_NAME);
        guest.AvatarData = guestFace ??= guest.AvatarData;
        return guest;
    }

    /// <summary>What tells two players apart at a glance: glasses don't, nor a shade of skin.</summary>
    private PortraitHair? HairOf(UserRep player) => avatarDataParser.ParseAvatar(player.AvatarData)?.FaceSprite.Hair;

    private UserRep NewPlayer(string name) => new() { Name = name, Level = 1, AvatarData = avatarImageProvider.GetRandom() };
}
