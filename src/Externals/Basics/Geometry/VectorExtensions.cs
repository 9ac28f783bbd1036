using System.Numerics;
using Engine;

namespace Externals;

public static class VectorExtensions
{
    private const float ShortestLength = 0.00001f;

    public static Vector3 vec3(this Vector2 v, float z = 0) => new(v, z);

    public static Vector3 vec3(this Vector4 v) => new(v.X, v.Y, v.Z);

    public static Vector2 vec2(this Vector3 v) => new(v.X, v.Y);

    /// <summary>Lays a flat vector on the ground.</summary>
    public static Vector3 ToXZ(this Vector2 v, float y = 0) => new(v.X, y, v.Y);

    public static Vector2 XZtoXY(this Vector3 v) => new(v.X, v.Z);

    public static Vector3 SetX(this Vector3 v, float value) => v with { X = value };

    public static Vector3 SetY(this Vector3 v, float value) => v with { Y = value };

    public static Vector3 SetZ(this Vector3 v, float value) => v with { Z = value };

    public static Vector2 SetX(this Vector2 v, float value) => v with { X = value };

    public static Vector2 SetY(this Vector2 v, float value) => v with { Y = value };

    /// <summary>Halves go to the even number.</summary>
    public static Vector2 Round(this Vector2 v) => new(MathF.Round(v.X), MathF.Round(v.Y));

    /// <inheritdoc cref="Round(Vector2)"/>
    public static Vector3 Round(this Vector3 v) => new(MathF.Round(v.X), MathF.Round(v.Y), MathF.Round(v.Z));

    /// <summary>Degrees from one vector to another, negative when their cross product points away from the normal.</summary>
    public static float AngleSigned(Vector3 v1, Vector3 v2, Vector3 planeNormal)
    {
        var angle = Angle(v1, v2);
        return Vector3.Dot(planeNormal, Vector3.Cross(v1, v2)) < 0 ? -angle : angle;
    }

    /// <summary>The signed angle plus half a turn, from 0 up to, but without, 360.</summary>
    public static float Angle360(Vector3 v1, Vector3 v2, Vector3 planeNormal) => (AngleSigned(v1, v2, planeNormal) + 180) % 360;

    /// <summary>Counter-clockwise.</summary>
    public static Vector2 Rotate(this Vector2 v, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180));
        return new Vector2((v.X * cos) - (v.Y * sin), (v.X * sin) + (v.Y * cos));
    }

    /// <summary>The nearest point of the ray's whole line, also behind its origin.</summary>
    public static Vector3 ClosestPoint(this Ray ray, Vector3 point)
    {
        var lengthSq = ray.Direction.LengthSquared();
        return lengthSq == 0 ? ray.Origin : ray.At(Vector3.Dot(point - ray.Origin, ray.Direction) / lengthSq);
    }

    /// <summary>From the ray's line, for a direction of length 1.</summary>
    public static float PointDistance(this Ray ray, Vector3 point) => Vector3.Cross(ray.Direction, point - ray.Origin).Length();

    public static float PointDistanceSq(this Ray ray, Vector3 point) => Vector3.Cross(ray.Direction, point - ray.Origin).LengthSquared();

    public static Ray TransformWithMatrix(this Ray ray, Matrix4x4 matrix) =>
        new(Vector3.Transform(ray.Origin, matrix), Normalize(Vector3.TransformNormal(ray.Direction, matrix)));

    public static Quaternion TransformToWorld(this Quaternion rotation, Matrix4x4 matrix) =>
        rotation * FromForwardTo(Normalize(Vector3.TransformNormal(Vector3.UnitZ, matrix)));

    private static float Angle(Vector3 v1, Vector3 v2)
    {
        var lengths = MathF.Sqrt(v1.LengthSquared() * v2.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(v1, v2) / lengths, -1, 1)) * (180 / MathF.PI);
    }

    private static Vector3 Normalize(Vector3 v)
    {
        var length = v.Length();
        return length < ShortestLength ? Vector3.Zero : v / length;
    }

    /// <summary>The shortest turn from the forward axis to a direction.</summary>
    private static Quaternion FromForwardTo(Vector3 direction)
    {
        if (direction == Vector3.Zero) return Quaternion.Identity;
        if (direction.Z < -0.999999f) return new Quaternion(0, 1, 0, 0);
        return Quaternion.Normalize(new Quaternion(Vector3.Cross(Vector3.UnitZ, direction), 1 + direction.Z));
    }
}
