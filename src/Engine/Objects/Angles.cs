/*
 * Converts between quaternions and Euler angles in degrees, and builds a turn from a direction.
 * ToEuler undoes the order in which FromEuler multiplies, so the two must change together. Look
 * goes through a rotation matrix instead, with +Z as forward.
 */
using System.Numerics;

namespace Engine;

/// <summary>Turns in degrees: about z, then x, then y.</summary>
public static class Angles
{
    public static Quaternion FromEuler(float x, float y, float z) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitY, Radians(y))
        * Quaternion.CreateFromAxisAngle(Vector3.UnitX, Radians(x))
        * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Radians(z));

    public static Quaternion FromEuler(Vector3 degrees) => FromEuler(degrees.X, degrees.Y, degrees.Z);

    /// <summary>Each angle from 0 to 360; x from -90 to 90, shown as 270 to 360 when negative.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        // Rounding can push the sine slightly beyond 1, where Asin would give NaN.
        float sinX = Math.Clamp(2 * ((q.W * q.X) - (q.Y * q.Z)), -1, 1);
        float x = MathF.Asin(sinX), y, z;
        if (MathF.Abs(sinX) > 0.99999f)
        {
            // Near x = 90 or -90, y and z turn about the same line, so y takes it all: x 90, y 50,
            // z 20 comes back as y 30, z 0.
            y = 2 * MathF.Atan2(q.Y, q.W);
            z = 0;
        }
        else
        {
            y = MathF.Atan2(2 * ((q.W * q.Y) + (q.X * q.Z)), 1 - (2 * ((q.X * q.X) + (q.Y * q.Y))));
            z = MathF.Atan2(2 * ((q.W * q.Z) + (q.X * q.Y)), 1 - (2 * ((q.X * q.X) + (q.Z * q.Z))));
        }
        return new Vector3(Degrees(x), Degrees(y), Degrees(z));
    }

    /// <summary>The turn whose forward axis shows along a direction.</summary>
    public static Quaternion Look(Vector3 direction, Vector3 up)
    {
        if (direction.LengthSquared() < 1e-12f) return Quaternion.Identity;
        var forward = Vector3.Normalize(direction);
        var right = Vector3.Cross(up, forward);
        // With up along the direction the cross product vanishes, so the x axis stands in.
        right = right.LengthSquared() < 1e-12f ? Vector3.UnitX : Vector3.Normalize(right);
        var top = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0, top.X, top.Y, top.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1));
    }

    private static float Radians(float degrees) => degrees * (MathF.PI / 180);

    private static float Degrees(float radians)
    {
        float degrees = radians * (180 / MathF.PI);
        // -90 becomes 270, but rounding noise such as -0.00005 becomes 0, not nearly 360.
        return degrees < -0.0001f ? degrees + 360 : MathF.Max(0, degrees);
    }
}
