using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A desktop can't be tilted. The pointer stands in for that: from -1 to 1 across the window, y up.</summary>
public static class Tilt
{
    private const float Still = 0.0005f;

    public static Vector2 Of(World world)
    {
        var window = new Vector2(world.Display.Size.Width, world.Display.Size.Height);
        var tilt = (2 * world.Input.PointerPosition / window) - Vector2.One;
        // A pointer outside the window tilts nothing.
        return MathF.Abs(tilt.X) <= 1 && MathF.Abs(tilt.Y) <= 1 ? tilt : Vector2.Zero;
    }

    /// <summary>Half the way from an earlier tilt to the present one; at last all of it, so that the screen comes to rest.</summary>
    public static Vector2 Follow(World world, Vector2 earlier)
    {
        var now = Of(world);
        return Vector2.Distance(earlier, now) < Still ? now : (earlier + now) / 2;
    }
}

/// <summary>Shifts its object from wherever its screen puts it, and back when it is switched off.</summary>
public abstract class TiltOffset : Component
{
    private Vector2 shownOffset;

    public float OffsetMaxMagnitude { get; set; } = 50;

    protected override void OnDisabled() => Shift(Vector2.Zero);

    protected void Shift(Vector2 offset)
    {
        if (offset != shownOffset) Transform.LocalPosition += new Vector3(offset - shownOffset, 0);
        shownOffset = offset;
    }
}

/// <summary>Shifts its object towards the pointer's side of the window.</summary>
public sealed class AccelerometerOffset : TiltOffset
{
    private Vector2 prevAccValue;

    protected override void OnEnabled() => prevAccValue = Tilt.Of(World);

    protected override void OnUpdated()
    {
        prevAccValue = Tilt.Follow(World, prevAccValue);
        Shift(prevAccValue * OffsetMaxMagnitude);
    }
}

/// <summary>Lets its object hang towards the pointer's side of the window.</summary>
public sealed class AccelerometerRotation : Component
{
    private Quaternion initialRot;
    private Vector2 prevAccValue;

    public float MaxAngle { get; set; } = 15;

    public float MinAngle { get; set; } = -15;

    protected override void OnEnabled() => (initialRot, prevAccValue) = (Transform.LocalRotation, Tilt.Of(World));

    protected override void OnUpdated()
    {
        prevAccValue = Tilt.Follow(World, prevAccValue);
        float degrees = prevAccValue.X * (prevAccValue.X < 0 ? -MinAngle : MaxAngle);
        Transform.LocalRotation = initialRot * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees));
    }

    protected override void OnDisabled() => Transform.LocalRotation = initialRot;
}

/// <summary>Its object is carried along a little when the pointer moves, and drifts back.</summary>
public sealed class GyroscopeOffset : TiltOffset
{
    private const float FadeInTime = 0.2f, Still = 0.05f;

    /// <summary>The rate of turning that stands for crossing half the window in one frame.</summary>
    private const float RateOfTilt = 60;

    private Vector2 lastTilt, prevGyroValue, currentOffset;
    private float effect;

    /// <summary>The share of the offset that is lost in a second.</summary>
    public float OffsetDampingScale { get; set; } = 0.8f;

    public float OffsetScale { get; set; } = 0.8f;

    protected override void OnEnabled() => (lastTilt, prevGyroValue, effect) = (Tilt.Of(World), default, 0);

    protected override void OnUpdated()
    {
        var (tilt, seconds) = (Tilt.Of(World), World.Time.Delta);
        effect = MathF.Min(1, effect + (seconds / FadeInTime));
        prevGyroValue = (prevGyroValue + ((tilt - lastTilt) * RateOfTilt)) / 2;
        lastTilt = tilt;
        currentOffset = (currentOffset * MathF.Max(0, 1 - (OffsetDampingScale * seconds))) + (prevGyroValue * OffsetScale);
        float length = currentOffset.Length();
        if (length > OffsetMaxMagnitude) currentOffset *= OffsetMaxMagnitude / length;
        Shift(length < Still ? Vector2.Zero : currentOffset * effect);
    }
}
