using System.Numerics;

namespace Engine;

/// <summary>A line through points, measured, so that one can travel along it at even speed.</summary>
public sealed class Route
{
    private const int StepsPerLeg = 20;
    private readonly Vector3[] places;
    private readonly float[] distances;

    /// <param name="points">The points it passes, in order.</param>
    /// <param name="rounded">Bends smoothly through the points; otherwise straight from one to the next.</param>
    public Route(ReadOnlySpan<Vector3> points, bool rounded = true)
    {
        if (points.Length == 0) throw new ArgumentException("A route needs a point.", nameof(points));
        int steps = rounded ? StepsPerLeg : 1;
        places = new Vector3[((points.Length - 1) * steps) + 1];
        distances = new float[places.Length];
        places[0] = points[0];
        for (int i = 1; i < places.Length; i++)
        {
            int leg = (i - 1) / steps;
            places[i] = Leg(points, leg, (float)(i - (leg * steps)) / steps, rounded);
            distances[i] = distances[i - 1] + Vector3.Distance(places[i - 1], places[i]);
        }
    }

    public float Length => distances[^1];

    /// <summary>The place after a share (0 to 1) of the whole length.</summary>
    public Vector3 At(float share)
    {
        float distance = share * Length;
        int next = Array.BinarySearch(distances, distance);
        if (next < 0) next = ~next;
        if (next == 0) return places[0];
        if (next >= places.Length) return places[^1];
        float step = distances[next] - distances[next - 1];
        return step <= 0 ? places[next] : Vector3.Lerp(places[next - 1], places[next], (distance - distances[next - 1]) / step);
    }

    private static Vector3 Leg(ReadOnlySpan<Vector3> points, int leg, float t, bool rounded)
    {
        Vector3 a = points[leg], b = points[leg + 1];
        if (!rounded) return b;
        // Catmull-Rom; beyond the ends the line goes on as if mirrored.
        var before = leg > 0 ? points[leg - 1] : (2 * a) - b;
        var after = leg + 2 < points.Length ? points[leg + 2] : (2 * b) - a;
        return 0.5f * ((2 * a) + ((b - before) * t)
            + (((2 * before) - (5 * a) + (4 * b) - after) * t * t)
            + (((3 * a) - before - (3 * b) + after) * t * t * t));
    }
}
