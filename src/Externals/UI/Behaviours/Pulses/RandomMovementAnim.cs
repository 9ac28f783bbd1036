using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Marks an object that wanders, and keeps its values at rest.</summary>
public sealed class RandomMovementAnimTarget : Component
{
    public Vector3 InitialAnchoredPosition { get; set; }

    public Vector3 InitialScale { get; set; } = Vector3.One;
}

/// <summary>
/// Lets an object wander about its place, turn and size: each goes to a random value near that at rest, and to the next one
/// when it has arrived.
/// </summary>
public sealed class RandomMovementAnim : Component
{
    private static readonly Curve AtOnce = new(new CurveKey(0, 1, 0, 0));
    private Drift<Vector2>? position;
    private Drift<Quaternion>? rotation;
    private Drift<Vector3>? scale;

    public Vector2 MaxPositionOffset { get; set; }

    public float PositionMoveSeconds { get; set; } = 0.3f;

    /// <summary>The share of the way after a share of the seconds.</summary>
    public Curve PositionMotionCurve { get; set; } = AtOnce;

    /// <summary>In degrees.</summary>
    public Vector3 MaxRotationOffset { get; set; }

    public float RotationMoveSeconds { get; set; } = 0.3f;

    public Curve RotationMotionCurve { get; set; } = AtOnce;

    public Vector3 MaxScaleOffset { get; set; }

    /// <summary>Width and height keep their proportion.</summary>
    public bool UniformScaleOnlyX { get; set; }

    public float ScaleMoveSeconds { get; set; } = 0.3f;

    public Curve ScaleMotionCurve { get; set; } = AtOnce;

    /// <summary>What wanders; the object itself unless another one is given before the first frame.</summary>
    public RandomMovementAnimTarget? Target { get; set; }

    public void BringToDefaultValues()
    {
        if (!Target.Exists()) return;
        Target.Transform.Rotation = Quaternion.Identity;
        Target.Transform.LocalScale = Target.InitialScale;
        Target.Rect.AnchoredPosition = Flat(Target.InitialAnchoredPosition);
    }

    protected override void OnUpdated()
    {
        Target ??= MarkOwnObject();
        if (!Target.Exists()) return;
        var rect = Target.Rect;
        if (Counts(new Vector3(MaxPositionOffset, 0)))
        {
            position ??= new Drift<Vector2>(rect.AnchoredPosition);
            if (position.HasArrived(rect.AnchoredPosition))
                position.Leave(rect.AnchoredPosition, Flat(Target.InitialAnchoredPosition + RandomOffset(new Vector3(MaxPositionOffset, 0))));
            rect.AnchoredPosition = position.Now(PositionMoveSeconds, PositionMotionCurve);
        }
        if (Counts(MaxRotationOffset))
        {
            rotation ??= new Drift<Quaternion>(Quaternion.Identity);
            if (rotation.HasArrived(rect.LocalRotation))
                rotation.Leave(rect.LocalRotation, Angles.FromEuler(RandomOffset(MaxRotationOffset)));
            rect.LocalRotation = rotation.Now(RotationMoveSeconds, RotationMotionCurve);
        }
        if (Counts(MaxScaleOffset))
        {
            scale ??= new Drift<Vector3>(Target.InitialScale);
            if (scale.HasArrived(rect.LocalScale)) scale.Leave(rect.LocalScale, RandomScale(Target.InitialScale));
            rect.LocalScale = scale.Now(ScaleMoveSeconds, ScaleMotionCurve);
        }
    }

    private RandomMovementAnimTarget MarkOwnObject()
    {
        if (GetComponent<RandomMovementAnimTarget>() is { } marked) return marked;
        return SceneObject.AddComponent(new RandomMovementAnimTarget
        {
            InitialAnchoredPosition = new Vector3(Rect.AnchoredPosition, 0),
            InitialScale = Rect.LocalScale,
        });
    }

    private Vector3 RandomScale(Vector3 initial)
    {
        var next = initial + RandomOffset(MaxScaleOffset);
        return UniformScaleOnlyX ? new Vector3(next.X) : next;
    }

    private static bool Counts(Vector3 maxOffset) => maxOffset.Length() > 0.1f;

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Y);

    private static Vector3 RandomOffset(Vector3 max) =>
        new(SharedRandom.Range(-max.X, max.X), SharedRandom.Range(-max.Y, max.Y), SharedRandom.Range(-max.Z, max.Z));

    /// <summary>One way from value to value. It goes by the calendar, also while the game stands still.</summary>
    private sealed class Drift<T>(T start)
    {
        /// <summary>In units, degrees or sizes.</summary>
        private const float Near = 0.1f;

        private T from = start, goal = start;
        private DateTime since;

        public bool HasArrived(T now) => Blend<T>.Usual.Distance(now, goal) <= Near;

        public void Leave(T now, T next) => (from, goal, since) = (now, next, TimeGetter.UtcNow);

        public T Now(float seconds, Curve curve)
        {
            float time = seconds > 0 ? (float)Math.Clamp((TimeGetter.UtcNow - since).TotalSeconds / seconds, 0, 1) : 1;
            return Blend<T>.Usual.Between(from, goal, Math.Clamp(curve.At(time), 0, 1));
        }
    }
}
