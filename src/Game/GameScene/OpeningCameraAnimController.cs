using System.Numerics;
using Engine;

namespace Game;

/// <summary>Brings the camera over the table, from a little farther away.</summary>
public sealed class OpeningCameraAnimController : Component, IOpeningAnimationController
{
    private const float Distance = 9, Seconds = 1.4f;

    [Inject("MainCamera")] private readonly Camera mainCamera = null!;

    public void Play()
    {
        var camera = mainCamera.Transform;
        var place = camera.Position;
        camera.Position = place - (camera.Forward * Distance);
        camera.MoveTo(place, Seconds).Ease(Ease.OutCubic);
    }
}

/// <summary>The same for two who share the device: each sees the table from his side before it turns to the first.</summary>
public sealed class PvPOpeningCameraAnimController : Component, IOpeningAnimationController
{
    private const float Seconds = 0.5f, DelayOfMove = 0.8f;

    [Inject("MainCamera")] private readonly Camera mainCamera = null!;

    public void Play()
    {
        var camera = mainCamera.Transform;
        var (place, turn) = (camera.Position, camera.Rotation);
        var other = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        (camera.Position, camera.Rotation) = (Vector3.Transform(place, other), other * turn);
        camera.TurnWorldTo(turn, Seconds).Ease(Ease.InOutSine);
        camera.MoveTo(place, Seconds).Ease(Ease.InOutSine).Delay(DelayOfMove);
    }
}
