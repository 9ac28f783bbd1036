using System.Numerics;
using Engine;

namespace Externals;

// What a look can ask to be done once, when its object comes to life.

public sealed class EnableAtStart : Component
{
    public required SceneObject ObjectToEnable { get; init; }

    protected override void OnStarted() => ObjectToEnable.Active = true;
}

public sealed class ActivateAfterStart : Component
{
    /// <summary>In this order.</summary>
    public required IReadOnlyList<SceneObject> ObjectsToWake { get; init; }

    protected override void OnStarted()
    {
        foreach (var sleeper in ObjectsToWake) sleeper.Active = true;
    }
}

/// <summary>Slides its rectangle to a distance from its anchors, in whole units.</summary>
public sealed class MoveAtStart : Component
{
    private const float MoveTime = 0.3f;

    public Vector2 Offset { get; init; }

    public Ease Ease { get; init; } = Ease.OutSine;

    public float DelaySeconds { get; init; }

    protected override void OnStarted()
    {
        if (Transform is not RectTransform moved) return;
        Tweens.To(moved, static rect => rect.AnchoredPosition, static (rect, to) => rect.AnchoredPosition = Vector2.Round(to), Offset, MoveTime)
            .Ease(Ease).Delay(DelaySeconds);
    }
}

/// <summary>Fades its <see cref="GroupAlpha"/> in.</summary>
public sealed class AutoFadeInAfterTime : ZuvoBehaviour
{
    public float DelaySeconds { get; set; }

    public float FadeSeconds { get; init; } = 0.25f;

    protected override void OnStarted() => RunAfter(DelaySeconds, () => GetComponent<GroupAlpha>()!.FadeTo(1, FadeSeconds));
}

public sealed class ForceRebuildLayoutAfterStart : ZuvoBehaviour
{
    public bool RebuildAfterAFrame { get; init; }

    protected override void OnStarted() => RunAfterFrames(RebuildAfterAFrame ? 1 : 0, () => Layouts.RebuildNow(Rect));
}

public sealed class PlayAudioUnitOnAwake : Component
{
    public required AudioUnit Unit { get; init; }

    /// <summary>In seconds. It is played even when the object has gone by then.</summary>
    public float Delay { get; init; }

    protected override void OnCreated()
    {
        if (Delay == 0) Unit.Play();
        else Unit.PlayWithDelay(host: null, Delay);
    }
}

/// <summary>The particles of the emitter on its object move with a camera.</summary>
public sealed class SetParticlesCustomSimSpaceToUiCamera : Component
{
    public required Camera Camera { get; init; }

    protected override void OnStarted()
    {
        var emitter = GetComponent<ParticleEmitter>()!;
        (emitter.Space, emitter.CustomSpace) = (ParticleSpace.Custom, Camera.Transform);
    }
}
