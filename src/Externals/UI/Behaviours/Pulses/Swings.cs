using System.Numerics;
using Engine;

namespace Externals;

/// <summary>An endless motion out and back. Reflected, it goes first to the far side and then to the near one.</summary>
public abstract class Swing : LoopedEffect
{
    /// <summary>A lap can't be shorter than a frame or so.</summary>
    private const float Shortest = 0.01f;

    /// <summary>Seconds of one way.</summary>
    public float AnimTime { get; init; } = 0.6f;

    public Ease Easing { get; init; } = Ease.InOutCubic;

    public bool Reflect { get; init; } = true;

    /// <summary>Remembers how the object stands, and answers how to move it from there: 0 is at rest, 1 all the way out.</summary>
    protected abstract Action<float> FromRest();

    protected override void Compose(Sequence lap)
    {
        var move = FromRest();
        float seconds = MathF.Max(Shortest, AnimTime);
        foreach (float side in Reflect ? (float[])[-1, 1] : [1])
            lap.Append(Tweens.Value(0f, side, seconds, move).Ease(Easing)).Append(Tweens.Value(side, 0f, seconds, move).Ease(Easing));
    }
}

public sealed class AnimMoveXY : Swing
{
    public float MoveX { get; init; } = 10;

    public float MoveY { get; init; }

    protected override Action<float> FromRest()
    {
        var rest = Transform.LocalPosition;
        return part => Transform.LocalPosition = rest + (new Vector3(MoveX, MoveY, 0) * part);
    }
}

public sealed class AnimRotateZ : Swing
{
    /// <summary>In degrees.</summary>
    public float Rotation { get; init; } = 20;

    protected override Action<float> FromRest() => Spins.From(Transform, Rotation);
}

public sealed class AnimScaleXY : Swing
{
    public AnimScaleXY() => Reflect = false;

    public float ScaleDeltaX { get; init; } = 0.1f;

    public float ScaleDeltaY { get; init; } = 0.1f;

    protected override Action<float> FromRest()
    {
        var rest = Transform.LocalScale;
        return part => Transform.LocalScale = rest + (new Vector3(ScaleDeltaX, ScaleDeltaY, 0) * part);
    }
}
