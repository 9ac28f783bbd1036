using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Gives the held checker its feel: it stays under the pointer and tilts with the hand's movement, like on a spring.</summary>
public sealed class GameHeldTilePositionController : Component
{
    private const float JitterInInches = 0.15f, JitterSeconds = 0.15f, FreeTilt = 20;

    [Inject("MainCamera")] private readonly Camera mainCamera = null!;
    [Inject] private readonly Lazy<GameHeldCheckerController> heldTileController = null!;
    [Inject] private readonly DebugConsoleProjectOptions? developer = null;
    private Vector3 angularVelocity, currEulerRot;
    private Vector2 lastMousePos;
    private double startMoveTime;

    /// <summary>The share of the tilt's speed that is left after a second.</summary>
    public float VelocityDamping { get; init; } = 0.1f;

    /// <summary>How much the hand's movement pushes.</summary>
    public float VelocityMult { get; init; } = 0.4f;

    /// <summary>Pulls back what tilts too far.</summary>
    public float LimitForce { get; init; } = 40;

    /// <summary>Pulls back to lying flat.</summary>
    public float ZeroForce { get; init; } = 20;

    /// <summary>From the pointer to the held checker, on the screen.</summary>
    public Vector2 TileHoldOffsetInCM { get; init; }

    /// <summary>From the pointer to where the checker would be dropped.</summary>
    public Vector2 TileDropOffsetInCM { get; init; }

    private static Vector2 Pointer => new(ZuvoInput.mousePosition.X, ZuvoInput.mousePosition.Y);

    public void CheckerPickedUp(CheckerBeingHeld tileBeingHeld)
    {
        // One that was caught in the air is tilted. Seen as nearly a whole turn, a little tilt backwards would set it spinning.
        var tilt = tileBeingHeld.Checker.Transform.LocalEulerAngles;
        currEulerRot = new(MathF.IEEERemainder(tilt.X, 360), MathF.IEEERemainder(tilt.Y, 360), MathF.IEEERemainder(tilt.Z, 360));
        lastMousePos = Pointer;
        angularVelocity = Vector3.Zero;
        startMoveTime = World.Time.Now + JitterSeconds;
    }

    public void UpdateHeldCheckerPosition(CheckerBeingHeld tileBeingHeld)
    {
        var pointer = Pointer;
        bool isStill = World.Time.Now < startMoveTime && Vector2.Distance(pointer, lastMousePos) < ScreenUtils.InchesToPixels(JitterInInches);
        // A trembling hand doesn't tear the checker away.
        if (isStill && developer is not { GrabCheckersInstantly: true }) return;

        var checker = tileBeingHeld.Checker.Transform;
        float seconds = World.Time.Delta;
        if (TryMeetMovePlane(RayThrough(pointer, TileHoldOffsetInCM), out var place))
            checker.Position = developer is { MoveCheckersWithNoLerp: false } ? Vector3.Lerp(checker.Position, place, Math.Min(seconds * 20, 1)) : place;
        Tilt(pointer - lastMousePos, seconds);
        checker.LocalEulerAngles = currEulerRot;
        angularVelocity -= currEulerRot * ZeroForce * seconds;
        lastMousePos = pointer;
    }

    /// <summary>The line of sight on which a checker is looked for.</summary>
    public Ray GetCheckerPickRay(Vector2 screenPos)
    {
        var ray = mainCamera.ScreenPointToRay(screenPos);
        if (TryMeetMovePlane(ray, out var place)) return Ray.Towards(mainCamera.Transform.Position, place);
        LogUtil.LogWarning("Tile pick ray doesn't intersect with tile pick plane. Should never happen, except for AR.");
        return ray;
    }

    /// <summary>Where the held checker would be dropped now.</summary>
    public Vector3 GetHeldCheckerDropPosition()
    {
        var ray = RayThrough(Pointer, TileDropOffsetInCM);
        return TryMeetMovePlane(ray, out var place) ? place : ray.Origin;
    }

    protected override void OnCreated() => LogUtil.Log($"Screen DPI: {ScreenUtils.GetDPI()}");

    private Ray RayThrough(Vector2 pointer, Vector2 offset) => mainCamera.ScreenPointToRay(pointer + ScreenUtils.CentimetersToPixels(offset));

    private bool TryMeetMovePlane(Ray ray, out Vector3 place)
    {
        bool meets = heldTileController.Value.MovePlane.TryHit(ray, out float distance);
        place = ray.At(distance);
        return meets;
    }

    private void Tilt(Vector2 moved, float seconds)
    {
        var push = moved / World.Display.Size.Width * 2000 * VelocityMult;
        angularVelocity += new Vector3(push.Y, 0, -push.X);
        angularVelocity *= MathF.Pow(VelocityDamping, seconds);
        currEulerRot += angularVelocity * seconds;
        angularVelocity.X += Limit(currEulerRot.X) * LimitForce * seconds;
        angularVelocity.Z += Limit(currEulerRot.Z) * LimitForce * seconds;
    }

    private static float Limit(float tilt) => Math.Abs(tilt) > FreeTilt ? FreeTilt - tilt : 0;
}
