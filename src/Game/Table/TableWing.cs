/*
 * Brings the table into the game through the overrides of Wing: resources by path, scenes by name,
 * and bindings for three containers. Bind fills the project's container, BindScene that of a
 * scene, and BindTable that of one game. The parts meet through strings and types: Bind resolves
 * the audio player from the path that TableSounds registers, for example. Only BindTable looks at
 * the launch settings, to choose the opening animation and to decide who supplies the dice and the
 * doubling.
 */
using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>The table: boards, checkers, dice, and a game from its opening to its end.</summary>
public sealed class TableWing : Wing
{
    /// <summary>
    /// One view template for all boards; AddBoard varies only the name and the material of the
    /// wood.
    /// </summary>
    private static readonly Template<GameBoardView> Board = new(BoardViewLook.Build);

    /// <summary>
    /// Only factories and builders are handed over here, so the order of these calls matters
    /// little. What matters is that they have run before something loads one of the paths.
    /// </summary>
    public override void Register()
    {
        TableSounds.Register();
        Dialog("UI/GameEndSingleplayerDialog", GameEndSingleplayerLook.Build);
        Dialog(CheckerMovementTipDialog.Path, CheckerMovementTipDialog.Build);
        // Registers Views/Boards/BoardA. The skin is passed as a lambda, so BoardSkins is not read
        // until that preset is made.
        AddBoard("BoardA", static () => BoardSkins.Terrace);
        AddBoard("BoardB", static () => BoardSkins.Grove);
        AddBoard("BoardC", static () => BoardSkins.Lagoon);
        AddBoard("BoardF", static () => BoardSkins.Villa);
        AddBoard("BoardH", static () => BoardSkins.Palace);
        AddBoard("BoardHypergammon", static () => BoardSkins.Amphora);
        AddBoard("BoardBlitz", static () => BoardSkins.Storm);
        AddBoard("BoardView_102", static () => BoardSkins.RoyalBox);
        Resources.Register("Views/Dice/dice_0", static () => new Template<SpaceBox>(DieLook.Build));
        Resources.Register("Views/Checkers/DefaultChecker", static () => new CheckerViewPreset
        {
            View = new(CheckerViewLook.Build), WhiteMaterial = CheckerSkin.Pearl, BlackMaterial = CheckerSkin.Aegean,
        });
    }

    public override void RegisterScenes(SceneLoader scenes)
    {
        scenes.Register("Game", GameSceneLook.Build);
        // The name comes from GameReconnect itself, so whoever opens the scene by that constant
        // cannot drift from this registration.
        scenes.Register(GameReconnect.SceneName, GameReconnect.BuildScene);
    }

    /// <summary>
    /// TableBinder.Bind holds the same list. Use one of them for a container, since both together
    /// would bind each type twice.
    /// </summary>
    public override void Bind(Container project)
    {
        project.Bind<GameTileAnimationSet>();
        project.Bind<SingleplayerGameData>();
        project.Bind<BoardResourceMap>();
        project.Bind<GameSceneSetup>().Eager();
        project.Bind<GameLauncher>();
        project.Bind<UserWinCountTracker>().Eager();
        project.Bind<TextureCache>();
        project.Bind<DiceViewProvider>().Eager();
        project.Bind<PipColorChangeForwarder>();
        // Code may ask for the player by its class or by either interface; all three lead to the
        // resource that TableSounds registers.
        project.Bind(typeof(InGameAudioPlayer), typeof(IInGameAudioPlayer), typeof(IDialog.IAudioPlayer))
            .ToResource("InGameAudioPlayer").Eager();
        project.BindInterfacesAndSelf<ActiveDiceResetter>();
    }

    public override void BindScene(Container scene)
    {
        scene.Bind<BoardLoader>();
        scene.Bind<BoardMiniatureLoader>();
    }

    /// <summary>What follows from the scene itself is bound by <see cref="GameInstaller"/>, before this.</summary>
    public override void BindTable(Container table, GameLaunchSettings settings)
    {
        // The bindings down to the early return hold for every kind of game. Those with
        // ToSceneComponent count on the scene to contain the component, so adding one here usually
        // means adding it to the scene's look as well.
        table.Bind<ScreenSleepKeepAwakeBehavior>().ToNewObject().Eager();
        table.Bind<GameBoard>();
        table.Bind<OpeningBoardAnimController>();
        table.Bind<DoublingCubeView>().ToSceneComponent();
        table.Bind<PipCountRefreshRequester>();
        table.BindInterfacesAndSelf<BlitzTimeStartRequest>().Eager();
        table.Bind<RecordingAudioTransition>().ToSceneComponent();
        // The choice is made once, from the settings at launch, and hidden behind the interface.
        // The scene has to hold the chosen controller: the PvP one when all players are local, the
        // ordinary one otherwise.
        table.Bind<IOpeningAnimationController>()
            .To(settings.HasOnlyLocalPlayers() ? typeof(PvPOpeningCameraAnimController) : typeof(OpeningCameraAnimController)).ToSceneComponent();
        // Bound under the interface alone, like the checker and undo bindings further down, so
        // consumers must ask for the interface and not for the class.
        table.Bind<ICheckerViewFactory>().To<CheckerViewFactory>();
        table.Bind<IGameCheckerFactory>().To<GameCheckerFactory>();
        // Both types stand for one and the same component, so the stack seen through the interface
        // is the controller's own.
        table.Bind(typeof(GameHeldCheckerController), typeof(IGameHeldCheckerControllerStack)).ToSceneComponent();
        table.BindInterfacesAndSelf<DragAndDropDetector>();
        table.Bind<CheckerMover>().ToSceneComponent();
        table.Bind<GameHeldTilePositionController>().ToNewObject();
        table.Bind<PickableCheckerIndicator>().ToNewObject().Eager();
        table.Bind<CheckerViewMaterialVariationStorage>();
        table.Bind<BearOffIncreasingPitchSound>().ToSceneComponent();
        table.Bind<DiceRollAnimator>().ToSceneComponent();
        table.Bind<DiceRoller>().ToSceneComponent();
        table.Bind<DiceRollerInitialRoll>().ToSceneComponent();
        table.Bind<HUD>().ToSceneComponent();
        table.Bind<DiceRollList>().ToSceneComponent();
        table.Bind<PauseMenuPanel>().ToSceneComponent().Eager();
        table.Bind<DiceBlockCheck>().ToSceneComponent();
        table.Bind<AutoMoveQueue>().ToNewObject();
        table.Bind<IGameUndoManager>().To<GameUndoManager>();
        table.BindInterfacesAndSelf<TimeoutManager>();
        table.BindInterfacesAndSelf<TimeoutMultiClock>();
        table.BindInterfacesAndSelf<GameWinLoseTracker>().Eager();
        table.Bind<GameAmbientSoundPlayer>().ToSceneComponent().Eager();
        table.Bind<GameLoseAnimController>().ToSceneComponent().Eager();
        table.Bind<GameWinAnimController>().ToSceneComponent().Eager();
        table.Bind<GameEndEventNotification>().ToResources(GameEndEventNotification.Folder);

        // Online, the server rolls and the opponent answers.
        if (settings.IsMultiplayer) return;
        // Reached only offline. A tutorial gets rolls from a schedule, and binding the generator's
        // own type too lets other code reach it as such. Every other offline game rolls through
        // SharedRandom.Range. Exactly one branch runs, so there is one source of rolls per game.
        if (settings.GameType == GameType.TUTORIAL) table.BindInterfacesAndSelf<DiceRollGeneratorScheduled>();
        else table.Bind<IDiceRollGenerator>().ToInstance(new DiceRollGenerator(SharedRandom.Range));
        // Holds for the tutorial as well. A binding that online games also need must go above the
        // return, or it will be missing there.
        table.Bind<IDoublingDiceManager>().To<SingleplayerDoublingDiceManager>();
    }

    /// <summary>A board that can be played on; its skin is made when it is first wanted.</summary>
    public static void AddBoard(string id, Func<BoardSkin> skin) => Resources.Register($"Views/Boards/{id}", () => new BoardViewPresetFreeform
    {
        Name = id, View = Board, MaterialsToSet = [new(skin(), BoardViewLook.Wood)],
    });
}
