using System.Numerics;
using Engine;

namespace Externals;

public static class RectOverlap
{
    /// <summary>By the upright boxes round the two, wherever they stand in their trees. Touching counts.</summary>
    public static bool Overlaps(this RectTransform one, RectTransform other)
    {
        var (a, b) = (BoxOf(one), BoxOf(other));
        return a.Min.X <= b.Max.X && b.Min.X <= a.Max.X && a.Min.Y <= b.Max.Y && b.Min.Y <= a.Max.Y;
    }

    private static (Vector3 Min, Vector3 Max) BoxOf(RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var (min, max) = (corners[0], corners[0]);
        foreach (var corner in corners) (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
        return (min, max);
    }
}
