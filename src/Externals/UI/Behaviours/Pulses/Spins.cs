using System.Numerics;
using Engine;

namespace Externals;

internal static class Spins
{
    /// <summary>Turns an object by a part of these degrees, from how it stands now.</summary>
    public static Action<float> From(Transform transform, float degrees)
    {
        var rest = transform.LocalRotation;
        return part =>
            transform.LocalRotation = rest * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees * part));
    }
}

/// <summary>Turns on and on, step by step, while it is switched on.</summary>
public sealed class AnimRotateZRepeat : Component
{
    /// <summary>Seconds of a step.</summary>
    public float AnimTime { get; init; } = 0.6f;

    /// <summary>Degrees of a step.</summary>
    public float Rotation { get; init; } = -360;

    public Ease Easing { get; init; } = Ease.InOutCubic;

    protected override void OnEnabled() =>
        Tweens.Value(0f, 1f, AnimTime, Spins.From(Transform, Rotation)).Ease(Easing).For(this).OnComplete(OnEnabled);

    protected override void OnDisabled() => Tweens.Kill(this);
}

/// <summary>A glow behind a prize: it turns evenly, and breathes.</summary>
public sealed class PeriodicallyRotateAndScale : Component
{
    public bool Rotate { get; init; }

    public float RotationLoopTime { get; init; } = 8;

    public bool Scale { get; init; }

    public float ScaleMultiplier { get; init; } = 1.1f;

    /// <summary>Seconds of growing, and as many of shrinking.</summary>
    public float ScaleLoopTime { get; init; } = 1;

    protected override void OnStarted()
    {
        if (Rotate) Tweens.Value(0f, 1f, RotationLoopTime, Spins.From(Transform, 360)).Ease(Ease.Linear).Loop().For(this);
        if (Scale) Transform.ScaleTo(Transform.LocalScale * ScaleMultiplier, ScaleLoopTime).Ease(Ease.InOutSine).BackAndForth();
    }
}

/// <summary>The pointer of a wheel, which a passing peg flicks aside.</summary>
public sealed class PrizeIndicatorAnim : Component
{
    private const float Flicked = -65, DegreesASecond = 250;

    private float degrees;

    public AudioClip? HitSound { get; init; }

    /// <summary>An <see cref="EnterTrigger2D"/> on the same object calls it by itself.</summary>
    public void Hit()
    {
        Tweens.Kill(this);
        SoundManager2D.playOneShotSound(HitSound);
        TurnTo(Flicked).OnComplete(() => TurnTo(0));
    }

    protected override void OnCreated() => GetComponent<EnterTrigger2D>()?.OnEnterTrigger2D += (_, _) => Hit();

    private Tween<float> TurnTo(float goal) => Tweens
        .Value(degrees, goal, MathF.Abs(goal - degrees) / DegreesASecond, now => Transform.LocalEulerAngles = new(0, 0, degrees = now))
        .Ease(Ease.Linear).For(this);
}
