using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// A flight of particles: each arrives with the end of its life, and that is its hit. All must be born before the first one dies,
/// or the last hit would come twice.
/// </summary>
public sealed class ShakeOnParticleHit : Component, IEarningAnimation
{
    private const float DelayBetweenHitsScale = 0.1f, PulseScale = 1.07f, PulseUp = 0.05f, PulseDown = 0.07f;
    private const float DelayBetweenHitsWiggle = 0.05f, WiggleAway = 0.05f, WiggleBack = 0.06f;
    private static readonly FloatRange WiggleDistance = (5, 15);

    private Transform? scaleOnHit;
    private double lastHitTime = double.MinValue;
    private int particlesOnScreen;
    private bool didHit;

    public event Action? OnFirstParticleHit;

    public event Action? OnLastParticleHit;

    public event Action? OnParticleHit;

    public event Action? OnParticleSpawned;

    public event Action? OnTargetScaled;

    public required UIParticlesSourceAndTarget SourceAndTarget { get; init; }

    /// <summary>Pulses the target with every hit. False where hits may be refused: a pulse would leave no time for the wiggle.</summary>
    public bool WorkOnParticleSystemCallbacks { get; init; } = true;

    /// <summary>Stands at the target, and lets one piece fall away for each that is refused.</summary>
    public ParticleEmitter? Rebound { get; init; }

    public void Set(Vector2 source, Vector2 target, Transform? scaleOnHit, IReadOnlyList<Vector3>? bezierCurvePointsList = null)
    {
        this.scaleOnHit = scaleOnHit;
        SourceAndTarget.Set(source, target, bezierCurvePointsList);
    }

    /// <summary>From pivot to pivot.</summary>
    public void Set(Transform source, Transform target, Transform? scaleOnHit) =>
        Set(RectTransformUtils.GetRectAnchorScreenPosition(source), RectTransformUtils.GetRectAnchorScreenPosition(target), scaleOnHit);

    public void ScalePulse()
    {
        if (TakeTarget(DelayBetweenHitsScale) is not { } target) return;
        Tweens.Sequence().For(target)
            .Append(target.ScaleTo(PulseScale, PulseUp).Ease(Ease.OutSine))
            .Append(target.ScaleTo(1, PulseDown).Ease(Ease.OutSine));
        OnTargetScaled?.Invoke();
    }

    public void PositionWiggle()
    {
        Rebound?.Emit(1);
        if (TakeTarget(DelayBetweenHitsWiggle) is not RectTransform target) return;
        var (sin, cos) = MathF.SinCos(SharedRandom.Value * MathF.Tau);
        var rest = target.AnchoredPosition;
        Tweens.Sequence().For(target)
            .Append(target.AnchorTo(rest + (new Vector2(cos, sin) * WiggleDistance.Pick()), WiggleAway).Ease(Ease.Linear))
            .Append(target.AnchorTo(rest, WiggleBack).Ease(Ease.Linear));
        OnTargetScaled?.Invoke();
    }

    protected override void OnCreated()
    {
        SourceAndTarget.SourceParticleSystem.Born += CountBirth;
        SourceAndTarget.SourceParticleSystem.Died += CountDeath;
    }

    /// <summary>The target at rest, or none while the last hit is too recent.</summary>
    private Transform? TakeTarget(float delay)
    {
        if (!scaleOnHit.Exists() || World.Time.Now < lastHitTime + delay) return null;
        lastHitTime = World.Time.Now;
        // Stopped halfway, it would stay swollen or beside its place.
        Tweens.Complete(scaleOnHit);
        return scaleOnHit;
    }

    private void CountBirth(Particle particle)
    {
        particlesOnScreen++;
        OnParticleSpawned?.Invoke();
    }

    private void CountDeath(Particle particle)
    {
        particlesOnScreen--;
        if (WorkOnParticleSystemCallbacks) ScalePulse();
        if (!didHit)
        {
            didHit = true;
            OnFirstParticleHit?.Invoke();
        }
        if (particlesOnScreen == 0) OnLastParticleHit?.Invoke();
        OnParticleHit?.Invoke();
    }
}
