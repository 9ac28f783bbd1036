using System.Numerics;
using BackgammonAI;
using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// The first dialog would come late: its code never ran, its letters were never read from disk. So the parts of one are shown
/// soon after the start, a frame each, where the first screen covers them. So would the first turn, which is thought over aside.
/// </summary>
public sealed class Rehearsal : Component
{
    private const float BelowAll = -1000;

    /// <summary>It makes its picture step by step.</summary>
    private const int FramesOfBackdrop = 4;

    private static readonly Func<ScreenObject>[] Parts =
    [
        () => Part(700, 40, Writing.Line("Ελ Ив", Theme.Name)),
        () => Part(700, 40, Writing.Line("🇬🇷", Theme.Body)),
        () => Part(160, 50, new GlazedButton { Text = "1", Sign = Signs.Done }),
        () => Part(44, 44, new PlayerPicture { Portrait = Portraits.All[0] }),
        () => Part(700, 40, Writing.Line("نا", Theme.Name)),
        () => Part(700, 56, new RankingRow { Place = 1, Moved = 1, Portrait = Portraits.All[1], Score = "1" }),
        () => Part(700, 56, new RankingRow { Place = 2, Moved = -1, Note = "1", IsOwn = true }),
        () => Part(700, 48, new Tabs { Names = ["1", "2"] }),
        () => Part(700, 500, new Panel { Radius = Theme.DialogRadius }),
        () => Part(700, 500, new DialogFrame { Title = "1", Thing = Things.Coin }),
        List,
        () => Part(900, 640, new Panel { Radius = Theme.DialogRadius }),
        () => Part(1280, 720, new Backdrop()),
        Dialog,
        EndOfGame,
        () => Part(480, 612, new Stele()),
        () => Part(188, 192, new Well { Tone = Theme.Lemon, IsArched = true }),
        () => Part(116, 116, new WreathGraphic()),
        () => Part(140, 140, new SunGraphic()),
        () => Part(1280, 720, new Petals()),
    ];

    /// <summary>Frames are longer until it is over.</summary>
    public static bool IsPlaying(World world) => world.KeptRoot.GetComponentInChildren<Rehearsal>() is not null;

    public static void Begin(World world) => new ScreenObject("Rehearsal")
    {
        Components = [new ScreenCanvas { Depth = BelowAll }, new GroupAlpha { BlocksPointer = false }, new Rehearsal()],
    }.Transform.SetParent(world.KeptRoot.Transform, keepWorldPlace: false);

    protected override void OnStarted() => StartRoutine(Play());

    private IEnumerator<Wait> Play()
    {
        // Until the first screen is there, nothing covers them.
        yield return Wait.Until(() => World.Scenes is not { IsLoading: true });
        _ = Task.Run(ThinkOverTurn);
        using var services = new Container(home: SceneObject);
        foreach (var build in Parts)
        {
            var part = build();
            services.InjectTree(part);
            part.Transform.SetParent(Transform, keepWorldPlace: false);
            part.Rect.AnchorTo(Vector2.One, Theme.Release).Ease(Ease.OutCubic);
            part.GetComponent<GroupAlpha>()?.FadeTo(1, Theme.Release);
            yield return Wait.Frames(part.GetComponent<Backdrop>() is null ? 1 : FramesOfBackdrop);
            part.Destroy();
        }
        yield return Wait.For(SeeTable());
        SceneObject.Destroy();
        // The memory of these pictures is then at hand for those of the first dialog.
        KeptPicture.ForgetUnused();
    }

    /// <summary>What the player may do with the first dice, and what the computer would.</summary>
    private static void ThinkOverTurn()
    {
        var board = new VirtualGameBoard(BoardPreset.StartingPosition, CheckerColor.White);
        var dice = new DiceRollState();
        dice.AddRolls([2, 1]);
        int[] values = dice.AsUnconsumedValueArray();
        GameBoardRules.FindLegalMoves(board, CheckerColor.White, ControllerDirection.FORWARD, values);
        new BackgammonAIBasic(SharedRandom.Range).ThinkMove(
            new AIInput(board, board, CheckerColor.White, ControllerDirection.FORWARD) { DiceRolls = values, IsAIStarting = true });
    }

    /// <summary>
    /// Looks at the table as the players' camera will: first from afar, where all is small and soon painted, then at most of the
    /// checkers, and last at all.
    /// </summary>
    private IEnumerator<Wait> SeeTable()
    {
        const float far = 10 * GameViewLook.Distance, usual = GameViewLook.Distance;
        foreach (var (distance, near) in new[] { (far, 1), (usual, usual - 0.4f), (usual, 1) })
        {
            var (place, turn) = GameViewLook.ViewOf(GameViewLook.Aim, distance, GameViewLook.Lean);
            var eye = new SceneObject("Eye")
            {
                Transform = { LocalPosition = place, LocalRotation = turn },
                Components = [new Camera { Depth = BelowAll, FieldOfView = GameViewLook.FieldOfView, Near = near }],
            };
            eye.Transform.SetParent(Transform);
            eye.Transform.MoveTo(GameViewLook.Aim, Theme.Release).Ease(Ease.InOutSine);
            eye.Transform.TurnWorldTo(Quaternion.Identity, Theme.Release).Ease(Ease.InOutSine);
            yield return Wait.Frame;
            eye.Destroy();
        }
    }

    private static ScreenObject Part(float width, float height, Component widget) =>
        new("Part") { Place = (At.Center, 0, 0, width, height), Components = [widget] };

    /// <summary>Its parts are only put together.</summary>
    private static ScreenObject EndOfGame()
    {
        GameEndSingleplayerLook.Build();
        return new("Part");
    }

    private static ScreenObject List() => new("List")
    {
        Place = (At.Center, 0, 0, 700, 300),
        Components = [new ScrollList()],
        Children =
        [
            .. Enumerable.Range(1, 8).Select(place => new ScreenObject("Row")
            {
                Components = [new RankingRow { Place = place }, new LayoutElement { PreferredHeight = Theme.RowHeight }],
            }),
        ],
    };

    private static ScreenObject Dialog() => new("Dialog")
    {
        Fill = new(0),
        Components = [new Backdrop(), new GroupAlpha { Alpha = 0.5f }],
        Children = [Part(900, 640, new DialogFrame { Title = "2", Thing = Things.Amphora })],
    };
}
