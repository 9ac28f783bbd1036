using System.Numerics;
using Engine;

namespace Externals;

/// <summary>One flight. It is built from a template, flies once, and then destroys itself.</summary>
public interface IEarningAnimation
{
    event Action? OnFirstParticleHit;

    /// <summary>Comes before the last <see cref="OnParticleHit"/>.</summary>
    event Action? OnLastParticleHit;

    event Action? OnParticleHit;

    event Action? OnParticleSpawned;

    event Action? OnTargetScaled;

    /// <summary>Starts it, from one screen point to another, and by way of further ones if there are any.</summary>
    void Set(Vector2 source, Vector2 target, Transform? scaleOnHit, IReadOnlyList<Vector3>? bezierCurvePointsList = null);

    /// <summary>Shakes the target: it did not take the hit.</summary>
    void PositionWiggle();

    void ScalePulse();
}

/// <summary>Where flights are painted: above every dialog, and below toasts.</summary>
public static class EarningDepths
{
    public const float Counters = 1100, Flights = 1200;
}
