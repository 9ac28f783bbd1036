/*
 * Builds the game's board, camera and light in a container of its own, so that pictures can be
 * taken without a match or a server. The constructor binds the parts that checkers and board ask
 * for, loads the board and resolves its view. After that, callers place checkers, dice, the cube
 * and move hints through the Put, Light and Mark methods. Checkers on points go through the shared
 * GameBoard, while those on the bar or at home go straight onto the stacks of the board's sides.
 */
using System.Numerics;
using Board;
using Engine;
using Externals;
using Game;

namespace Tests.Stage.Gallery;

/// <summary>The table as players see it, without a game: checkers, dice and lights are put where a picture wants them.</summary>
public sealed class BareTable
{
    private readonly Container container;
    private readonly IGameCheckerFactory factory;
    private readonly BoardHomesAndBars sides;

    public BareTable(World world, string board = "BoardA")
    {
        // The order matters from here on. Camera and light are bound before GameSceneSetup is
        // resolved, and the board is chosen before its view types are bound, because that binding
        // takes the view from setup.Board. The fields and properties are resolved last, when
        // everything they need is known.
        Wings.Register();
        container = new Container(home: world.Root);
        container.BindInstance(world);
        container.BindInterfacesAndSelf<FrameRateControl>();
        container.BindInstance(new MainServerConnection());
        container.Bind<UserRepStorage>();
        CollectionsWing.BindCollections(container);
        container.Bind<DiceViewProvider>();
        container.Bind<GameSceneSetup>();
        container.Bind<PipColorChangeForwarder>();
        container.Bind<CheckerViewMaterialVariationStorage>();
        container.BindInstance(GameLaunchSettings.DefaultSettings());
        container.Bind<GameTileAnimationSet>();
        // Dummies stand in for sound and for the stack of held checkers, as nobody plays here.
        container.Bind<IInGameAudioPlayer>().To<InGameAudioPlayerDummy>();
        container.Bind<IGameHeldCheckerControllerStack>().To<GameHeldTileControllerStackDummy>();
        container.Bind<ICheckerViewFactory>().To<CheckerViewFactory>();
        container.Bind<IGameCheckerFactory>().To<GameCheckerFactory>();
        container.Bind<GameBoard>();
        container.Bind<CheckerMover>().ToNewObject();
        Add(GameViewLook.Floor());
        Camera = Add(GameViewLook.Camera()).GetComponent<Camera>()!;
        container.BindInstance(Camera).WithId("MainCamera");
        container.BindInstance(Add(GameViewLook.Light()).Transform).WithId("ShadowPlaneLightDirTransform");
        var setup = container.Resolve<GameSceneSetup>();
        setup.SetBoardByResourcePath("Views/Boards/" + board, resetOriginalBoardResourcePath: true);
        container.Bind(typeof(GameBoardView), typeof(IGameBoardPositions), typeof(BoardHomesAndBars), typeof(HighlightProperties)).ToTemplate(setup.Board.View);
        View = container.Resolve<GameBoardView>();
        Positions = container.Resolve<IGameBoardPositions>();
        sides = container.Resolve<BoardHomesAndBars>();
        factory = container.Resolve<IGameCheckerFactory>();

        // Inside the constructor this hides the public Add. It only hangs the thing under the
        // world's root and injects nothing, as the bindings are not complete yet.
        SceneObject Add(SceneObject thing)
        {
            thing.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
            return thing;
        }
    }

    public Camera Camera { get; }

    public GameBoardView View { get; }

    public IGameBoardPositions Positions { get; }

    public GameBoard Points => container.Resolve<GameBoard>();

    /// <summary>Adds a part of the game, with all that it asks for.</summary>
    public SceneObject Add(SceneObject part)
    {
        // Injected before it joins the tree, so the part has what it asks for by the time it is in
        // place.
        container.InjectTree(part);
        part.Transform.SetParent(container.Home!.Transform, keepWorldPlace: false);
        return part;
    }

    /// <summary>Puts checkers on a point; white ones are the local player's.</summary>
    public List<GameChecker> Put(int point, int count, CheckerColor color = CheckerColor.White)
    {
        // The list holds the new checkers in the order they were placed, and is empty for a count
        // of zero.
        var checkers = new List<GameChecker>();
        for (int i = 0; i < count; i++)
        {
            var checker = factory.Create(new Checker(color));
            container.Resolve<GameBoard>().PlaceCheckerTo(checker, point, setViewPosition: true);
            checkers.Add(checker);
        }
        return checkers;
    }

    /// <summary>All checkers where a game begins. The white ones come back.</summary>
    public List<GameChecker> PutStart()
    {
        var white = new List<GameChecker>();
        // The preset gives each point as its owner counts it. Converting the same number once
        // forward and once reversed sets up both sides as mirror images, so the black checkers
        // need no list of their own.
        foreach (var (point, count) in BoardPreset.StartingPosition.WhiteBoardCheckers)
        {
            white.AddRange(Put(GameBoardRules.ToRealPointIndex(point, ControllerDirection.FORWARD), count));
            Put(GameBoardRules.ToRealPointIndex(point, ControllerDirection.REVERSED), count, CheckerColor.Black);
        }
        return white;
    }

    /// <summary>
    /// The direction chooses the side of the table and the color only the checkers, so the caller
    /// has to make the two match.
    /// </summary>
    public void PutOnBar(ControllerDirection direction, int count, CheckerColor color) => PutBeside(sides.GetBar(direction), count, color);

    public void PutHome(ControllerDirection direction, int count, CheckerColor color) => PutBeside(sides.GetHome(direction), count, color);

    /// <summary>A die whose middle is here, turned as it flies.</summary>
    public SceneObject PutDie(Vector3 place, Quaternion turn)
    {
        var die = container.CreateTree(Resources.Load<Template>("Views/Dice/dice_0")!);
        (die.Transform.Position, die.Transform.Rotation) = (place, turn);
        // The shadow is a separate object that is given the die as its target, so it needs no
        // place of its own here.
        container.Create(DieLook.Shadow).Target = die.Transform;
        return die;
    }

    /// <summary>A die that shows this value, and lies askew by so many degrees.</summary>
    public SceneObject PutDie(Vector3 place, int value, float degrees) =>
        PutDie(place, Angles.FromEuler(0, degrees, 0) * Angles.FromEuler(DieLook.Rotations.GetRotation(value)));

    public void PutCube()
    {
        // Bound before the cube's view is injected below, so that the manager is there if the view
        // asks for it.
        container.Bind<IDoublingDiceManager>().To<SingleplayerDoublingDiceManager>();
        var cube = DoublingCubeLook.Build();
        // Its tips need a running game.
        cube.GetComponent<DoubleTipDisplayer>()!.Enabled = false;
        container.Inject(cube.GetComponent<DoublingCubeView>()!);
        cube.Transform.SetParent(View.Transform.Parent, keepWorldPlace: false);
    }

    /// <summary>Shows that a checker may come here, onto so many others of its own; null where it would hit.</summary>
    public void Light(int point, int? lying, bool isHovered = false, bool isIllegal = false)
    {
        // Points below 12 lie on the upper side, where the outer end is the far edge in Z; for the
        // others it is the near one. A box with its middle at Z 3 and a depth of 4 gives 5 above
        // and 1 below. The number of checkers lying there serves as the index of the next seat, so
        // 2 gives the place after two checkers. Null leaves out the seat.
        var light = Create(MoveHintsLook.Point).GetComponent<DropPointHighlight>()!;
        var box = Positions.GetPointBounds(point);
        bool isUpper = point < 12;
        var outerEnd = box.Center + new Vector3(0, 0, isUpper ? box.Size.Z / 2 : -box.Size.Z / 2);
        Vector3? seat = lying is { } count ? Positions.GetPointPosition(point, count).WorldPos : null;
        light.Show(outerEnd, isUpper ? DropPointDirection.DOWN : DropPointDirection.UP, isIllegal, seat);
        if (isHovered) light.StartHoverHighlight();
    }

    public void LightHome(ControllerDirection direction) =>
        Create(MoveHintsLook.Home).GetComponent<HomeDropPointHighlight>()!.Show(container.Resolve<HighlightProperties>().GetHomeBounds(direction), isIllegal: false);

    public void Mark(GameChecker checker) => Create(MoveHintsLook.Mark).GetComponent<CheckerHitMarker>()!.Show(checker);

    /// <summary>
    /// The hint enters the tree switched off, beside the board's view and under the same parent.
    /// Callers then call Show on its component.
    /// </summary>
    private SceneObject Create(Func<SceneObject> build)
    {
        var hint = build();
        hint.Active = false;
        hint.Transform.SetParent(View.Transform.Parent, keepWorldPlace: false);
        return hint;
    }

    /// <summary>
    /// Goes past GameBoard and fills the stack itself, with each new checker moved to its place in
    /// it.
    /// </summary>
    private void PutBeside(GameCheckerStack stack, int count, CheckerColor color)
    {
        for (int i = 0; i < count; i++) stack.PlaceChecker(factory.Create(new Checker(color)), setPosition: true);
    }
}
