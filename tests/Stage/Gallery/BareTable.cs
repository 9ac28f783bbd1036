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
        GameSoundResources.Register();
        GameBoardResources.Register();
        container = new Container(home: world.Root);
        container.BindInstance(world);
        container.BindInterfacesAndSelf<FrameRateControl>();
        container.Bind<GameSceneSetup>();
        container.Bind<PipColorChangeForwarder>();
        container.Bind<CheckerViewMaterialVariationStorage>();
        container.BindInstance(GameLaunchSettings.DefaultSettings());
        container.Bind<GameTileAnimationSet>();
        container.Bind<IInGameAudioPlayer>().ToResource("InGameAudioPlayer");
        container.Bind<IGameHeldCheckerControllerStack>().To<NobodyDrags>();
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

        SceneObject Add(SceneObject thing)
        {
            thing.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
            return thing;
        }
    }

    public Camera Camera { get; }

    public GameBoardView View { get; }

    public IGameBoardPositions Positions { get; }

    /// <summary>Puts checkers on a point; white ones are the local player's.</summary>
    public List<GameChecker> Put(int point, int count, CheckerColor color = CheckerColor.White)
    {
        var checkers = new List<GameChecker>();
        for (int i = 0; i < count; i++)
        {
            var checker = factory.Create(new Checker(color));
            checker.Transform.Position = Positions.GetPointPosition(point, i).WorldPos;
            checkers.Add(checker);
        }
        return checkers;
    }

    public void PutOnBar(ControllerDirection direction, int count, CheckerColor color) => PutBeside(sides.GetBar(direction), count, color);

    public void PutHome(ControllerDirection direction, int count, CheckerColor color) => PutBeside(sides.GetHome(direction), count, color);

    /// <summary>A die whose middle is here, turned as it lies or flies.</summary>
    public SceneObject PutDie(Vector3 place, Quaternion turn)
    {
        var die = container.CreateTree(Resources.Load<Template>("Views/Dice/dice_0")!);
        (die.Transform.Position, die.Transform.Rotation) = (place, turn);
        container.Create(DieLook.Shadow).Target = die.Transform;
        return die;
    }

    private void PutBeside(GameCheckerStack stack, int count, CheckerColor color)
    {
        for (int i = 0; i < count; i++) stack.PlaceChecker(factory.Create(new Checker(color)), setPosition: true);
    }

    private sealed class NobodyDrags : IGameHeldCheckerControllerStack
    {
        public void AddCheckerStack(int priority, IGameCheckerStack stack) { }

        public void RemoveCheckerStack(IGameCheckerStack stack) { }
    }
}
