using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// Puts the two ends of a particle flight in their places and starts it. On a bent way the particles chase a target that runs
/// ahead of them, and arrives when the emitter's duration ends: none should die before.
/// </summary>
public sealed class UIParticlesSourceAndTarget : ZuvoBehaviour
{
    private const float HeadStart = 0.2f, Afterglow = 0.5f, PathInterval = 0.1f;

    [Inject] private readonly IFrameRateControl frameRateControl = null!;

    /// <summary>Stands on the source, and is steered to the target.</summary>
    public required ParticleEmitter SourceParticleSystem { get; init; }

    /// <summary>A child of this object, as is <see cref="Target"/>.</summary>
    public required RectTransform Source { get; init; }

    public required RectTransform Target { get; init; }

    /// <summary>Destroys its object when all is over.</summary>
    public bool AutoDestroy { get; init; } = true;

    public void Set(Vector2 source, Vector2 target, IReadOnlyList<Vector3>? bezierCurvePointsList = null)
    {
        (Source.LocalPosition, Target.LocalPosition) = (Local(source), Local(target));
        if (bezierCurvePointsList is { Count: > 0 } bends)
            RunAlong(BezierCurve.PointList3([Local(source), .. bends.Select(point => Local(point.vec2())), Local(target)], PathInterval));
        StartRoutine(Show());
    }

    private Vector3 Local(Vector2 screenPoint) => new(Rect.FromScreen(screenPoint), 0);

    private IEnumerator<Wait> Show()
    {
        float seconds = SourceParticleSystem.Duration + Afterglow;
        SourceParticleSystem.Play();
        frameRateControl.BurstToHighFPS(seconds);
        if (!AutoDestroy) yield break;
        yield return Wait.Seconds(seconds);
        // A long frame must not take hits away: a counter may be waiting for them.
        yield return Wait.Until(() => !SourceParticleSystem.IsAlive() && !HasParticles(Target));
        SceneObject.Destroy();
    }

    private static bool HasParticles(Transform place) => place.GetComponent<ParticleEmitter>() is { Particles.Length: > 0 };

    /// <summary>Fastest in the middle.</summary>
    private void RunAlong(List<Vector3> path)
    {
        float[] weights = [.. path.Select((_, i) => 2 - (0.5f * MathF.Sin(MathF.PI * i / path.Count)))];
        float secondsPerWeight = (SourceParticleSystem.Duration - HeadStart) / weights.Sum();
        Target.LocalPosition = path[0];
        var run = Tweens.Sequence().For(this).Interval(HeadStart);
        for (int i = 0; i < path.Count; i++) run.Append(Target.MoveLocalTo(path[i], weights[i] * secondsPerWeight).Ease(Ease.Linear));
    }
}
