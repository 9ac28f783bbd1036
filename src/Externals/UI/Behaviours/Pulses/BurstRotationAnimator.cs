/*
 * Adds up frame time while playing and turns the object about Z by one fixed step for each full
 * interval gone by.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Turns its object in jerks, like a cog.</summary>
public sealed class BurstRotationAnimator : Component
{
    private float timeAfterLastBurst;

    public float BurstInterval { get; set; } = 0.15f;

    /// <summary>In degrees.</summary>
    public float RotationPerBurst { get; set; } = 30;

    public bool PlayOnStart { get; init; }

    public bool Playing { get; private set; }

    public void Play()
    {
        if (!Playing) (Playing, timeAfterLastBurst) = (true, 0);
    }

    public void Stop() => Playing = false;

    /// <summary>
    /// Or-ing keeps a Play that came before creation.
    /// </summary>
    protected override void OnCreated() => Playing |= PlayOnStart;

    protected override void OnUpdated()
    {
        if (!Playing || BurstInterval <= 0) return;
        timeAfterLastBurst += World.Time.Delta;
        // After 0.4 seconds at an interval of 0.15 this is 2: one turn of 60 degrees, with 0.1
        // seconds carried over.
        float bursts = MathF.Floor(timeAfterLastBurst / BurstInterval);
        if (bursts == 0) return;
        timeAfterLastBurst -= bursts * BurstInterval;
        Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(bursts * RotationPerBurst));
    }
}
