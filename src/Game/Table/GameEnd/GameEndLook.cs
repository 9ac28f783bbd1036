using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What happens on the table when a game is decided.</summary>
public static class GameEndLook
{
    /// <summary>The last checker comes down on the others, and the fireworks begin and end.</summary>
    private const float Impact = 2, FireworksEnd = 7;

    private static readonly SKColor[] FireworkColors = [Theme.Lemon, Theme.Bloom, SKColors.White, Theme.Sea.Tint(0.2f), Theme.Terracotta];

    private static readonly Template Firework = new Template<Transform>(static () =>
    {
        int first = SharedRandom.Range(0, FireworkColors.Length);
        return new Burst("Firework")
        {
            Color = ColorAt(first), SecondColor = ColorAt(first + 1), ThirdColor = ColorAt(first + 2), Ring = 0, Petals = 90, Sparks = 30,
            Scale = 0.62f,
        }.Build();

        static SKColor ColorAt(int i) => FireworkColors[i % FireworkColors.Length];
    });

    public static SceneObject Build()
    {
        var shade = new Painted { TakesPointer = false, Draw = static (canvas, _) => canvas.Clear(Theme.Shadow) };
        var fireworks = new SceneObject("Fireworks") { Active = false, Components = [new FireworksSpawner { Firework = Firework, IntervalTime = 0.32f }] };
        var (checkerFlight, checkerAnimator, checkerAnchor) = CheckerFlight();
        var (cameraFlight, cameraAnimator, cameraAnchor) = CameraFlight(checkerFlight, fireworks);
        return new SceneObject("GameEnd")
        {
            Components =
            [
                new GameLoseAnimController { FadeOutImage = shade, LoseSound = GameSounds.Named("GameLost") },
                new GameWinAnimController
                {
                    CameraAnimator = cameraAnimator, CameraAnchor = cameraAnchor, CheckerAnimator = checkerAnimator, CheckerAnchor = checkerAnchor,
                    WinFinalCheckerPlaced = GameSounds.Named("LastCheckerHome"), HitEffectTemplate = TableBursts.LastCheckerHome,
                },
            ],
            Children =
            [
                cameraFlight,
                new ScreenObject("Dimming")
                {
                    Components = [new ScreenCanvas { Depth = GameViewLook.CameraDepth + 1 }],
                    Children = [new ScreenObject("Shade") { Fill = new(0), Components = [shade] }],
                },
            ],
        };
    }

    /// <summary>
    /// The camera leans towards the home. When the checker falls, it comes closer while it sees wider: the table keeps its size
    /// and gains depth. The impact shakes it.
    /// </summary>
    private static (SceneObject Flight, Animator Animator, Transform Anchor) CameraFlight(SceneObject checkerFlight, SceneObject fireworks)
    {
        var (start, level) = GameViewLook.ViewOf(GameViewLook.Aim, GameViewLook.Distance, GameViewLook.Lean);
        var (near, leaning) = GameViewLook.ViewOf(new(0.9f, 0, -0.6f), 0.985f * GameViewLook.Distance, 13);
        var (end, deep) = GameViewLook.ViewOf(new(0, 0, -0.4f), 0.6f * GameViewLook.Distance, 18);
        var anchor = new SceneObject("CameraAnchor") { Children = [checkerFlight, fireworks] };
        var flight = new SceneObject("CameraFlight") { Active = false, Transform = { LocalPosition = start, LocalRotation = level }, Children = [anchor] };
        var moved = flight.Transform;
        var animator = new Animator
        {
            States =
            [
                new("Win")
                {
                    Play = line => line
                        .Append(moved.MoveLocalTo(near, 1.5f).Ease(Ease.InOutSine)).Join(moved.TurnTo(leaning, 1.5f).Ease(Ease.InOutSine))
                        .Append(moved.MoveLocalTo(end, 1).Ease(Ease.InOutSine)).Join(moved.TurnTo(deep, 1).Ease(Ease.InOutSine))
                        .Insert(Impact, anchor.Transform.PunchPosition(new(0, -0.16f, 0.3f), 0.5f, swings: 12, elasticity: 0.7f))
                        .CallAt(Impact, () => fireworks.Active = true)
                        .CallAt(FireworksEnd, () => fireworks.GetComponent<FireworksSpawner>()!.StopSpawning()),
                },
            ],
        };
        flight.AddComponent(animator);
        return (flight, animator, anchor.Transform);
    }

    /// <summary>Before the player's eyes the checker turns over once.</summary>
    private static (SceneObject Flight, Animator Animator, Transform Anchor) CheckerFlight()
    {
        var anchor = new SceneObject("CheckerAnchor");
        var animator = new Animator
        {
            States = [new("Win") { Play = line => line.Interval(0.35f).Append(anchor.Transform.SpinTo(new(360, 0, 0), 1.2f).Ease(Ease.InOutCubic)) }],
        };
        var flight = new SceneObject("CheckerFlight")
        {
            // Its upper side looks at the player.
            Active = false, Transform = { LocalPosition = new(0, 0.1f, 8.5f), LocalEulerAngles = new(-90, 0, 0) },
            Components = [animator], Children = [anchor],
        };
        return (flight, animator, anchor.Transform);
    }
}
