using System.Numerics;
using Board;

namespace Game.Tests;

/// <summary>
/// A table with real rules, players, checkers and a hand, but no dice and no picture. Each test sets up a position, every side's
/// points numbered as that side sees them, and the dice of the first turn. "Me" has the white checkers and moves FORWARD.
/// </summary>
public abstract class TestTable : LibraryTest
{
    private readonly OffscreenView view;
    private SceneLoader? scenes;

    static TestTable()
    {
        Wings.Register();
    }

    protected TestTable() => view = new OffscreenView(World, 1000, 1000);

    private protected TestGame Game => (TestGame)Get<GameController>();
    protected GameBoard Points => Get<GameBoard>();
    protected BoardHomesAndBars Sides => Get<BoardHomesAndBars>();
    protected ControllerUser Me => (ControllerUser)Game.Controllers[0];
    protected ControllerBase Opponent => Game.Controllers[1];

    public override void Dispose()
    {
        ZuvoInput.TEST_Disable();
        view.Dispose();
        base.Dispose();
    }

    protected T Get<T>() => scenes!.Current!.Container.Resolve<T>();

    protected static BoardPreset Position(
        (int Point, int Count)[] mine, (int Point, int Count)[]? theirs = null, int myBar = 0, int myHome = 0, int theirBar = 0, int theirHome = 0) =>
        new()
        {
            WhiteBoardCheckers = [.. mine.Select(stack => new SetupElement(stack.Point, stack.Count))],
            BlackBoardCheckers = [.. (theirs ?? []).Select(stack => new SetupElement(stack.Point, stack.Count))],
            WhiteBarCheckers = myBar, WhiteHomeCheckers = myHome, BlackBarCheckers = theirBar, BlackHomeCheckers = theirHome,
        };

    /// <summary>Opens the game; the starter plays these dice.</summary>
    protected void Open(
        BoardPreset position, int[] roll, PlayerType opponent = PlayerType.LOCAL, bool opponentStarts = false, bool autoMoves = false, bool isNew = true,
        Action? before = null)
    {
        var project = new Container(home: World.KeptRoot);
        project.BindInstance(World);
        scenes = new SceneLoader(World, project);
        scenes.Register("Table", () =>
        [
            new SceneObject("Installer") { Components = [new TableInstaller(this, opponent)] },
            new SceneObject("Camera") { Tag = Camera.MainTag, Transform = { LocalPosition = new(0, 30, 0), LocalEulerAngles = new(90, 0, 0) }, Components = [new Camera { FieldOfView = 30 }] },
            new SceneObject("Hand") { Components = [new CheckerMover(), new GameHeldCheckerController { MovePlane = new(Vector3.UnitY, 0) }] },
        ]);
        scenes.Load("Table");
        Frames(3, 0.01);
        Assert.True(scenes.Current != null, string.Join('\n', Log));
        Me.AutoMoves = autoMoves;
        before?.Invoke();
        Game.Open(position, roll, opponentStarts ? 1 : 0, isNew);
        Frames(2, 0.01);
    }

    /// <summary>For tables that need further services, or other settings.</summary>
    protected virtual GameLaunchSettings Prepare(Container table, GameLaunchSettings settings) => settings;

    /// <summary>Taps the top checker of one of my points, or with -1 the one on the bar of whose turn it is.</summary>
    protected void Tap(int myPoint)
    {
        Press(myPoint);
        Release();
    }

    /// <param name="myPoint">Or -1 for the bar.</param>
    /// <param name="toMyPoint">Or -1 for the home.</param>
    protected void Drag(int myPoint, int toMyPoint)
    {
        Press(myPoint);
        MoveTo(toMyPoint);
        Release();
    }

    protected void Press(int myPoint)
    {
        PointAt(myPoint < 0 ? Sides.GetBar(Game.GetCurrentController().Direction).GetPosForChecker(0) : PlaceOn(myPoint));
        ZuvoInput.TEST_SimulateMouseButtonDown();
        Frames(1, 0.05);
    }

    protected void MoveTo(int myPoint)
    {
        PointAt(myPoint < 0 ? Sides.GetHome(Game.GetCurrentController().Direction).Transform.Position : PlaceOn(myPoint));
        Frames(4, 0.05);
    }

    protected void Release()
    {
        ZuvoInput.TEST_SimulateMouseButtonUp();
        Frames(1, 0.05);
    }

    /// <summary>Waits until every checker lies still.</summary>
    protected void Settle() => Frames(20, 0.05);

    /// <summary>Who stands where, as I see the points: "5:2w 7:1b"; then both bars and both homes.</summary>
    protected string Table()
    {
        var points = Enumerable.Range(0, 24).Select(Real).Select(Points.GetCheckerPoint).Select((stack, point) => (stack, point))
            .Where(entry => entry.stack.Count > 0).Select(entry => $"{entry.point}:{entry.stack.Count}{(entry.stack.Peek()!.Color == CheckerColor.White ? 'w' : 'b')}");
        return $"{string.Join(' ', points)} | bar {Sides.ForwardBar.Count} {Sides.ReversedBar.Count} | home {Sides.ForwardHome.Count} {Sides.ReversedHome.Count}";
    }

    /// <summary>In degrees, from lying flat.</summary>
    protected static float LeansBy(GameChecker checker) => float.RadiansToDegrees(MathF.Acos(Math.Min(1, UpOf(checker).Y)));

    protected static Vector3 UpOf(GameChecker checker) => Vector3.Transform(Vector3.UnitY, checker.Transform.Rotation);

    protected static int Real(int myPoint) => GameBoardRules.ToRealPointIndex(myPoint, ControllerDirection.FORWARD);

    private Vector3 PlaceOn(int myPoint) => Get<IGameBoardPositions>().GetPointPosition(Real(myPoint), 0).WorldPos;

    private static void PointAt(Vector3 place)
    {
        var seen = Camera.Main!.WorldToScreen(place);
        ZuvoInput.TEST_SetMousePosition(new Vector2(seen.X, seen.Y));
    }

    private protected sealed class TestGame : GameController
    {
        public void Open(BoardPreset position, int[] roll, int starter, bool isNew)
        {
            SetupGameBoard(position);
            StartGame(isStartTurn: isNew, Controllers[starter].ControllerId, roll);
        }

        public void Win(ControllerBase controller) => OnGameWon(controller.ControllerId);

        protected override void OnStart() { }
    }

    private sealed class TableInstaller(TestTable test, PlayerType opponent) : Installer
    {
        public override void InstallBindings()
        {
            var settings = test.Prepare(Container, new GameLaunchSettings(GameType.SINGLE_PLAYER, ControllerDirection.FORWARD,
                new PlayerConfig(10, ControllerDirection.FORWARD, PlayerType.LOCAL), new PlayerConfig(20, ControllerDirection.REVERSED, opponent)));
            Container.BindInstance(settings);
            Container.Bind<ControllerBase>().ToMethodMany(container => GameInstaller.GetPlayerControllers(settings, container));
            Container.Bind<GameController>().To<TestGame>().ToNewObject();
            Container.Bind<GameBoard>();
            Container.Bind(typeof(GameBoardView), typeof(IGameBoardPositions), typeof(BoardHomesAndBars)).ToTemplate(new Template<GameBoardView>(BoardWithoutWood));
            Container.Bind<GameSceneSetup>();
            Container.Bind<PipColorChangeForwarder>();
            Container.Bind<ICheckerViewFactory>().To<CheckerViewFactoryMock>();
            Container.Bind<IGameCheckerFactory>().To<GameCheckerFactory>();
            Container.Bind<GameTileAnimationSet>();
            Container.Bind<IInGameAudioPlayer>().To<InGameAudioPlayerDummy>();
            Container.Bind<IFrameRateControl>().To<FrameRateControl>();
            Container.Bind<IDiceRollGenerator>().ToInstance(new DiceRollGenerator(SharedRandom.Range));
            Container.Bind<DiceRollAnimator>().ToInstance(null);
            Container.Bind<Camera>().ToSceneComponent().WithId("MainCamera");
            Container.Bind(typeof(GameHeldCheckerController), typeof(IGameHeldCheckerControllerStack)).ToSceneComponent();
            Container.Bind<GameHeldTilePositionController>().ToNewObject();
            Container.Bind<CheckerMover>().ToSceneComponent();
            Container.Bind<AutoMoveQueue>().ToNewObject();
            Container.Bind<IGameUndoManager>().To<GameUndoManager>();
            Container.Bind<SettingsService>();
            Container.Bind<HapticFeedbackUniversal>();
            Container.Bind<LocalStatsService>();
            Container.BindInterfacesAndSelf<GameWinLoseTracker>();
        }

        /// <summary>The wood would be painted on other threads, long after the test.</summary>
        private static SceneObject BoardWithoutWood()
        {
            var board = BoardViewLook.Build();
            board.Find(BoardViewLook.Wood)!.Active = false;
            return board;
        }
    }
}
