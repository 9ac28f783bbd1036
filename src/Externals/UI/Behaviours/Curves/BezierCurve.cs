using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Curves that start at the first of a few points, end at the last, and are drawn towards those between.</summary>
public static class BezierCurve
{
    private const int MostPoints = 16;

    /// <summary>The last sample shall be there in spite of rounding errors.</summary>
    private const float Rounding = 0.0001f;

    private static readonly float[] Factorial = MakeFactorials();

    public static float Binomial(int n, int i) => Factorial[n] / (Factorial[i] * Factorial[n - i]);

    /// <summary>How much point i of n + 1 counts at t.</summary>
    public static float Bernstein(int n, int i, float t) => MathF.Pow(1 - t, n - i) * MathF.Pow(t, i) * Binomial(n, i);

    /// <summary>The place at t, from 0 to 1.</summary>
    public static Vector3 Point3(float t, List<Vector3> controlPoints)
    {
        Limit(controlPoints);
        if (controlPoints.Count == 0) return Vector3.Zero;
        if (t <= 0) return controlPoints[0];
        return t >= 1 ? controlPoints[^1] : Sum(t, controlPoints);
    }

    /// <inheritdoc cref="Point3(float, List{Vector3})"/>
    public static Vector3 Point3(float t, List<Vector2> controlPoints)
    {
        Limit(controlPoints);
        return Point3(t, controlPoints.ConvertAll(static point => new Vector3(point, 0)));
    }

    /// <summary>The whole curve in equal steps of t.</summary>
    public static List<Vector3> PointList3(List<Vector3> controlPoints, float interval = 0.01f)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(interval);
        Limit(controlPoints);
        var points = new List<Vector3>();
        float end = interval + 1 - Rounding;
        for (float t = 0; t <= end; t += interval) points.Add(Sum(t, controlPoints));
        return points;
    }

    private static Vector3 Sum(float t, List<Vector3> controlPoints)
    {
        var sum = Vector3.Zero;
        for (int i = 0; i < controlPoints.Count; i++) sum += Bernstein(controlPoints.Count - 1, i, t) * controlPoints[i];
        return sum;
    }

    private static void Limit<T>(List<T> controlPoints)
    {
        if (controlPoints.Count <= MostPoints) return;
        EngineLog.Info("You have used more than 16 control points. The maximum control points allowed is 16.");
        controlPoints.RemoveRange(MostPoints, controlPoints.Count - MostPoints);
    }

    private static float[] MakeFactorials()
    {
        var all = new float[MostPoints + 1];
        all[0] = 1;
        for (int i = 1; i < all.Length; i++) all[i] = all[i - 1] * i;
        return all;
    }
}
