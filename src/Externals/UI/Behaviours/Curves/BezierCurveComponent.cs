using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A curve through space or over a screen, drawn by a few objects.</summary>
public sealed class BezierCurveComponent : Component
{
    private const int KeptResults = 5;

    private readonly DeterministicFunctionResultCache<FuncData, List<Vector3>> getVec3PtsCache =
        new(static data => BezierCurve.PointList3(data.ControlPts, data.Interval), KeyOf, KeptResults);

    /// <summary>Curves are read in every frame.</summary>
    private readonly List<Vector3> places = [];

    private readonly record struct FuncData(float Interval, List<Vector3> ControlPts);

    public IReadOnlyList<Transform> Points { get; set; } = [];

    /// <summary>Where the objects stand.</summary>
    public List<Vector3> GetVec3Pts() => [.. Points.Select(static point => point.Position)];

    /// <summary>Where they are seen, in pixels from the lower left.</summary>
    public List<Vector3> GetScreenPositionPts() =>
        [.. Points.Select(static point => new Vector3(RectTransformUtils.GetRectAnchorScreenPosition(point), 0))];

    /// <summary>The curve in steps. The list is the same while the objects stand still: only read it.</summary>
    public List<Vector3> GetVec3PtsBezier(float interval = 0.02f)
    {
        places.Clear();
        for (int i = 0; i < Points.Count; i++) places.Add(Points[i].Position);
        return getVec3PtsCache.Get(new FuncData(interval, places));
    }

    private static long KeyOf(FuncData data)
    {
        int hash = 17;
        foreach (var point in data.ControlPts) hash = unchecked((hash * 31) + point.GetHashCode());
        return ((long)data.Interval.GetHashCode() << 32) | (uint)hash;
    }
}
