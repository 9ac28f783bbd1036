/*
 * Fills a table's container with the two players' controllers, the game controller, the starting
 * position, the light's transform and the board's view. InstallBindings settles the launch
 * settings first, because the methods that make the controllers and the wings all work from that
 * one object. If no settings were injected, it makes default ones and binds them too. The
 * controllers are created by the container through GetPlayerControllers and GetGameController,
 * which choose a class by PlayerType and GameType.
 */
using Board;
using DataMainServer;
using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>The services of one table. Who plays there, and by what means, follows from how the game was launched.</summary>
public sealed class GameInstaller : Installer
{
    [Inject] private readonly GameSceneSetup gameSceneSetup = null!;
    [Inject] private readonly SingleplayerGameData singleplayerGameData = null!;
    /// <summary>
    /// Null when the table was not launched from elsewhere; InstallBindings then falls back on
    /// BindDefaultSettings.
    /// </summary>
    [Inject] private readonly GameLaunchSettings? gameLaunchSettings = null;

    public BoardPreset DefaultPreset { get; init; } = BoardPreset.StartingPosition;

    public required Transform ShadowPlaneLightDirTransform { get; init; }

    public override void InstallBindings()
    {
        // Must come before the bindings below: both lambdas capture this local, not the field,
        // which stays null for a table opened by itself.
        var settings = gameLaunchSettings ?? BindDefaultSettings();
        Container.Bind<ControllerBase>().ToMethodMany(container => GetPlayerControllers(settings, container));
        Container.Bind<GameController>().ToMethod(container => GetGameController(settings, container));
        Container.BindInstance(DefaultPreset);
        // Bound under an id, since a bare Transform would say nothing of which one is meant.
        Container.BindInstance(ShadowPlaneLightDirTransform).WithId("ShadowPlaneLightDirTransform");
        // Board is read here and now, so a board chosen later does not change this binding.
        // Without a choice the getter loads the default board, and throws if that is missing. The
        // four types are all served by the one template.
        Container.Bind(typeof(GameBoardView), typeof(IGameBoardPositions), typeof(BoardHomesAndBars), typeof(HighlightProperties))
            .ToTemplate(gameSceneSetup.Board.View);
        foreach (var wing in Wings.All) wing.BindTable(Container, settings);
    }

    /// <summary>For a table that was opened by itself.</summary>
    private GameLaunchSettings BindDefaultSettings()
    {
        var settings = GameLaunchSettings.DefaultSettings();
        // Bound as well as returned, so that whatever asks the container for the settings gets the
        // same object as the controllers.
        Container.BindInstance(settings);
        singleplayerGameData.SetUserReps(
            new UserRep { Level = 1, Name = LocText.YOU_USER_NAME }, new UserRep { Level = 1, Name = LocText.AI_PLAYER_NAME },
            settings.Player1.ControllerId, settings.Player2.ControllerId);
        return settings;
    }

    /// <summary>
    /// A game type not listed gives null instead of an exception, so a new GameType needs its own
    /// arm here.
    /// </summary>
    private static GameController? GetGameController(GameLaunchSettings settings, Container container) => settings.GameType switch
    {
        GameType.SINGLE_PLAYER => container.CreateComponent<SinglePlayerGameController>(),
        GameType.NETWORK => container.CreateComponent<NetworkGameController>(),
        GameType.NETWORK_SPECTATOR => container.CreateComponent<NetworkGameSpectatorController>("NetworkGameObserverController"),
        GameType.TUTORIAL => container.CreateComponent<TutorialGameController>(),
        _ => null,
    };

    /// <summary>
    /// Player1's controller comes first, Player2's second. Each call creates new components.
    /// </summary>
    public static ControllerBase[] GetPlayerControllers(GameLaunchSettings settings, Container container) =>
        [CreatePlayer(settings, settings.Player1, container), CreatePlayer(settings, settings.Player2, container)];

    /// <summary>
    /// An unlisted PlayerType throws. The seat matters to a ControllerNetwork only, and is set
    /// before SetupController runs. The colour is not part of PlayerConfig: it follows from the
    /// direction, by the settings.
    /// </summary>
    private static ControllerBase CreatePlayer(GameLaunchSettings settings, PlayerConfig config, Container container)
    {
        ControllerBase player = config.PlayerType switch
        {
            PlayerType.LOCAL => container.CreateComponent<ControllerUser>($"ControllerUser (id: {config.ControllerId})"),
            PlayerType.NETWORK => container.CreateComponent<ControllerNetwork>($"ControllerNetwork (id: {config.ControllerId})"),
            PlayerType.AI => container.CreateComponent<ControllerAIStrategies>($"ControllerAI (id: {config.ControllerId})"),
            PlayerType.RANDOM_AI => container.CreateComponent<ControllerAIRandom>($"ControllerAI Random (id: {config.ControllerId})"),
            PlayerType.TUTORIAL => container.CreateComponent<ControllerTutorial>($"ControllerTutorial (id: {config.ControllerId})"),
            _ => throw new ArgumentException("Wrong player type!"),
        };
        (player as ControllerNetwork)?.SeatId = config.SeatId;
        player.SetupController(config.ControllerId, config.Direction, settings.GetColorForDirection(config.Direction));
        return player;
    }
}
