using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A line in the plane: all points p with <see cref="Normal"/> · p + <see cref="D"/> = 0.</summary>
public readonly struct Plane2D(Vector2 normal, float d) : IEquatable<Plane2D>
{
    private const float SameDirection = 9.99999944e-11f;

    public readonly float D = d;

    public readonly Vector2 Normal = normal;

    public Plane2D(float a, float b, float d) : this(new Vector2(a, b), d) { }

    /// <param name="plane">The normal in x and y, the distance in z.</param>
    public Plane2D(Vector3 plane) : this(plane.X, plane.Y, plane.Z) { }

    public Plane2D(Plane3 plane) : this(plane.Normal.X, plane.Normal.Y, plane.D) { }

    public static bool operator ==(Plane2D a, Plane2D b) => a.Equals(b);

    public static bool operator !=(Plane2D a, Plane2D b) => !a.Equals(b);

    /// <summary>How far a point is from the line, on the normal's side when positive; for a normal of length 1.</summary>
    public float Dot(Vector2 point) => Vector2.Dot(Normal, point) + D;

    public bool Equals(Plane2D other) => (Normal - other.Normal).LengthSquared() < SameDirection && D == other.D;

    public override bool Equals(object? other) => other is Plane2D plane && Equals(plane);

    public override int GetHashCode() => Normal.X.GetHashCode() ^ (Normal.Y.GetHashCode() << 2) ^ D.GetHashCode();

    public override string ToString() => $"{{Normal:{Normal} D:{D}}}";
}
