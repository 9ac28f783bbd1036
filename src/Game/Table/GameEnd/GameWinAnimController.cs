using System.Numerics;
using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>The player's last checker doesn't just go home: it flies up to him, hangs there, and comes down on the others.</summary>
public sealed class GameWinAnimController : ZuvoBehaviour, CheckerMover.IAnimationPlug
{
    private const float
        UpSeconds = 0.6f, DownDelay = 1.6f, DownSeconds = 0.4f, HomeAfter = 1.9f, ImpactAfter = 2.05f, ImpactSeconds = 2,
        CameraSeconds = 0.5f, Widening = 1.76f, WidenSeconds = 1, WidenDelay = 1.5f;

    [Inject] private readonly CheckerMover checkerMover = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly IFrameRateControl frameRateControl = null!;
    [Inject] private readonly Container container = null!;
    [Inject] private readonly BoardHomesAndBars homesAndBars = null!;
    [Inject("MainCamera")] private readonly Camera mainCamera = null!;
    private double animationStartTime;

    /// <summary>Move the anchors once they are switched on.</summary>
    public required Animator CameraAnimator { get; init; }

    /// <inheritdoc cref="CameraAnimator"/>
    public required Animator CheckerAnimator { get; init; }

    /// <summary>Takes the camera along.</summary>
    public required Transform CameraAnchor { get; init; }

    /// <summary>Where the checker hangs.</summary>
    public required Transform CheckerAnchor { get; init; }

    /// <summary>The whole flight, from the table to the impact.</summary>
    public AudioUnit? WinFinalCheckerPlaced { get; init; }

    public required Template HitEffectTemplate { get; init; }

    public bool DidAnimate { get; private set; }

    public float SecondsSinceStart => (float)(World.Time.Now - animationStartTime);

    public bool TryAnimatePlaceCheckerToStack(GameChecker checker, IGameCheckerStack targetStack, out float animDuration, float animDelay, Action onDone)
    {
        animDuration = 0;
        bool isLast = gameController.GetCurrentController() is ControllerUser
        {
            Direction: ControllerDirection.FORWARD, HasBorneOffAll: true,
        };
        if (!isLast || !ReferenceEquals(targetStack, homesAndBars.ForwardHome)) return false;
        DidAnimate = true;
        animationStartTime = World.Time.Now;
        animDuration = animDelay + HomeAfter;
        Tweens.Complete(checker.Transform);
        CameraAnimator.SceneObject.Active = true;
        CheckerAnimator.SceneObject.Active = true;
        WinFinalCheckerPlaced?.Play();
        checker.View.SetLayer(CheckerLayer.RAISED);
        FlyUp(checker.Transform);
        int last = targetStack.Count - 1;
        FlyHome(checker.Transform, (targetStack.GetPosForChecker(last), targetStack.GetRotationForChecker(last)));
        MoveCamera();
        Tweens.Sequence().For(checker.Transform).Interval(animDuration).Call(() =>
        {
            checker.PostDrop();
            onDone();
        });
        RunAfter(animDelay + ImpactAfter, () => ShowImpact(checker.Transform.Position));
        frameRateControl.BurstToHighFPS(animDuration);
        return true;
    }

    protected override void OnStarted()
    {
        if (!gameController.AreAlike) checkerMover.SetAnimationPlug(this);
    }

    private void FlyUp(Transform checker)
    {
        var from = (checker.Position, checker.Rotation);
        Tweens.Value(0f, 1f, UpSeconds, share => Blend(checker, from, (CheckerAnchor.Position, CheckerAnchor.Rotation), share)).For(checker)
            .Ease(Ease.Linear)
            .OnComplete(() => checker.SetParent(CheckerAnchor));
    }

    private void FlyHome(Transform checker, (Vector3, Quaternion) target)
    {
        var table = checker.Parent;
        Tweens.Value(0f, 1f, DownSeconds, share => Blend(checker, (CheckerAnchor.Position, CheckerAnchor.Rotation), target, share))
            .For(checker)
            .Ease(Ease.InSine).Delay(DownDelay).OnStart(() => checker.SetParent(table));
    }

    private void MoveCamera()
    {
        var camera = mainCamera.Transform;
        var from = (camera.Position, camera.Rotation);
        Tweens.Value(0f, 1f, CameraSeconds, share => Blend(camera, from, (CameraAnchor.Position, CameraAnchor.Rotation), share)).For(camera)
            .Ease(Ease.Linear)
            .OnComplete(() => camera.SetParent(CameraAnchor));
        mainCamera.FieldOfViewTo(mainCamera.FieldOfView * Widening, WidenSeconds).Ease(Ease.InOutSine).Delay(WidenDelay);
    }

    private void ShowImpact(Vector3 place)
    {
        container.CreateTree(HitEffectTemplate, Transform).Transform.Position = place;
        frameRateControl.BurstToHighFPS(ImpactSeconds);
    }

    private static void Blend(Transform moved, (Vector3 Place, Quaternion Turn) from, (Vector3 Place, Quaternion Turn) to, float share)
    {
        moved.Position = Vector3.Lerp(from.Place, to.Place, share);
        moved.Rotation = Quaternion.Slerp(from.Turn, to.Turn, share);
    }
}
