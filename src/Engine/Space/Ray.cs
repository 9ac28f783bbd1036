using System.Numerics;

namespace Engine;

/// <summary>A half line; distances along it are in lengths of its direction, which <see cref="Towards"/> and cameras make 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public static Ray Towards(Vector3 from, Vector3 to) =>
        new(from, Vector3.DistanceSquared(from, to) > 1e-10f ? Vector3.Normalize(to - from) : Vector3.Zero);

    public Vector3 At(float distance) => Origin + (Direction * distance);

    /// <summary>The same ray as seen from another space.</summary>
    public Ray Through(in Matrix4x4 matrix) => new(Vector3.Transform(Origin, matrix), Vector3.TransformNormal(Direction, matrix));
}

/// <summary>All points for which the distance along the normal, plus <paramref name="D"/>, is 0.</summary>
public readonly record struct Plane3(Vector3 Normal, float D)
{
    public Plane3(Vector3 normal, Vector3 through) : this(normal, -Vector3.Dot(normal, through)) { }

    /// <summary>Positive on the side to which the normal shows.</summary>
    public float DistanceTo(Vector3 point) => Vector3.Dot(Normal, point) + D;

    /// <summary>False when the ray runs along the plane or away from it.</summary>
    public bool TryHit(in Ray ray, out float distance)
    {
        float approach = Vector3.Dot(ray.Direction, Normal);
        distance = MathF.Abs(approach) < 1e-6f ? 0 : -DistanceTo(ray.Origin) / approach;
        return distance > 0;
    }
}

/// <summary>A box along the axes.</summary>
public readonly record struct Box3(Vector3 Center, Vector3 Size)
{
    public Vector3 Min => Center - (Size / 2);

    public Vector3 Max => Center + (Size / 2);

    public bool Contains(Vector3 point) => ClosestPoint(point) == point;

    /// <summary>The point of the box nearest to this one; the point itself when it lies inside.</summary>
    public Vector3 ClosestPoint(Vector3 point) => Vector3.Clamp(point, Min, Max);

    /// <summary>Where the ray enters; 0 when it starts inside.</summary>
    public bool TryHit(in Ray ray, out float distance)
    {
        var toMin = (Min - ray.Origin) / ray.Direction;
        var toMax = (Max - ray.Origin) / ray.Direction;
        float enter = 0, leave = float.MaxValue;
        for (int axis = 0; axis < 3; axis++)
        {
            // Along an axis on which it doesn't move, a ray is inside for ever or never.
            if (ray.Direction[axis] == 0)
            {
                if (ray.Origin[axis] < Min[axis] || ray.Origin[axis] > Max[axis]) leave = -1;
                continue;
            }
            enter = Math.Max(enter, Math.Min(toMin[axis], toMax[axis]));
            leave = Math.Min(leave, Math.Max(toMin[axis], toMax[axis]));
        }
        distance = enter;
        return enter <= leave;
    }
}
