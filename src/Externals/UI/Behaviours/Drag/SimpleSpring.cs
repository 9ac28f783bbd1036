using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Pulls an object back to where it stood when it was switched on.</summary>
public sealed class SimpleSpring : Component
{
    private Vector2 velocity, target;

    /// <summary>It can't be pulled further away than this.</summary>
    public float MaxDistance { get; set; } = 200;

    public float SpringK { get; set; } = 4;

    public float DampingK { get; set; } = 0.5f;

    /// <summary>False lets go of the object, so that it can be dragged.</summary>
    public bool SpringActive { get; set; } = true;

    /// <summary>From its place, squared.</summary>
    public float SqrDistance { get; private set; }

    private Vector2 Position
    {
        get => new(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        set
        {
            // A spring at rest must not keep the screen painting.
            if (Position != value) Transform.LocalPosition = new Vector3(value, 0);
        }
    }

    protected override void OnEnabled() => target = Position;

    protected override void OnDisabled() => Position = target;

    protected override void OnUpdated()
    {
        if (!SpringActive) return;
        float seconds = World.Time.Delta;
        var acceleration = ((target - Position) * SpringK) - (velocity * DampingK);
        velocity += acceleration * seconds;
        Position += velocity * seconds;
    }

    protected override void OnLateUpdated()
    {
        var way = Position - target;
        SqrDistance = way.LengthSquared();
        if (SqrDistance > MaxDistance * MaxDistance) Position = target + (Vector2.Normalize(way) * MaxDistance);
    }
}
