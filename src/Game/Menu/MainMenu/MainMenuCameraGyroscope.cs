using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>The eye that looks through the arches: it is turned a little by a moving pointer, and comes back by itself.</summary>
public sealed class MainMenuCameraGyroscope : Component
{
    private const float MaxDegrees = 5, Still = 0.02f;

    /// <summary>The rate of turning that stands for crossing half the window in one frame.</summary>
    private const float RateOfTilt = 120;

    private Vector2 gyroRot;
    private Vector2? lastTilt;

    public float GyroRotRateMult { get; init; } = 0.1f;

    /// <summary>The share of the turn that is lost in each frame.</summary>
    public float GyroRotLerpZeroT { get; init; } = 0.08f;

    protected override void OnUpdated()
    {
        var tilt = Tilt.Of(World);
        var rate = (tilt - (lastTilt ?? tilt)) * RateOfTilt;
        lastTilt = tilt;
        if (rate == Vector2.Zero && gyroRot == Vector2.Zero) return;
        gyroRot = (gyroRot * (1 - Math.Clamp(GyroRotLerpZeroT, 0, 1))) + (new Vector2(rate.Y, -rate.X) * GyroRotRateMult * 0.25f);
        gyroRot = gyroRot.Length() < Still ? Vector2.Zero : Vector2.Clamp(gyroRot, new(-MaxDegrees), new(MaxDegrees));
        Transform.LocalEulerAngles = new Vector3(-gyroRot, 0);
    }
}
