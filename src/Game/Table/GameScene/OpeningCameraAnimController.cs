using Engine;
using Externals;

namespace Game;

/// <summary>Hands the camera to an animation that ends over the table.</summary>
public sealed class OpeningCameraAnimController : ZuvoBehaviour, IOpeningAnimationController
{
    [Inject("MainCamera")] private readonly Camera mainCamera = null!;
    [Inject] private readonly GameBoardView boardView = null!;

    /// <summary>Is moved, and the camera with it.</summary>
    public required Transform CameraContainer { get; init; }

    /// <summary>Moves the container once it is switched on.</summary>
    public required SceneObject AnimationSceneObject { get; init; }

    public void Play()
    {
        var camera = mainCamera.Transform;
        camera.SetParent(CameraContainer);
        camera.LocalPosition = default;
        camera.LocalEulerAngles = default;
        AnimationSceneObject.Active = true;
    }

    protected override void OnStarted()
    {
        // The game sets the table in the scene's second frame, or when there is a board: nobody shall see it flash up before.
        mainCamera.Enabled = false;
        RunNextFrame(() => boardView.WhenSeen(() => RunNextFrame(() => mainCamera.Enabled = true)));
    }
}

/// <summary>Two share the device: the camera turns over the table, from the one to the other.</summary>
public sealed class PvPOpeningCameraAnimController : Component, IOpeningAnimationController
{
    private const float DelayOfMove = 0.8f;

    [Inject("MainCamera")] private readonly Camera mainCamera = null!;

    public required Transform CameraSourcePosition { get; init; }

    public required Transform CameraTargetPosition { get; init; }

    /// <summary>In seconds.</summary>
    public float TransitionDuration { get; init; } = 0.5f;

    public void Play()
    {
        var camera = mainCamera.Transform;
        (camera.Position, camera.Rotation) = (CameraSourcePosition.Position, CameraSourcePosition.Rotation);
        camera.TurnWorldTo(CameraTargetPosition.Rotation, TransitionDuration).Ease(Ease.InOutSine);
        camera.MoveTo(CameraTargetPosition.Position, TransitionDuration).Ease(Ease.InOutSine).Delay(DelayOfMove);
    }
}
