using Engine;

namespace Externals;

public static class TransformExtensions
{
    /// <summary>The names from the root down, such as "/Canvas/Panel/Button".</summary>
    public static string Path(this Transform transform) => $"{transform.Parent?.Path()}/{transform.Name}";
}

public static class TransformPrintingExtensions
{
    private const int MaxAncestors = 9;

    /// <summary>The object's name behind those of its nearest ancestors, for log lines.</summary>
    public static string GetHierarchyLocation(this Transform transform)
    {
        var location = transform.Name;
        var count = 0;
        for (var at = transform.Parent; at != null && count < MaxAncestors; at = at.Parent, count++) location = $"{at.Name}/{location}";
        return count == MaxAncestors ? "..." + location : location;
    }
}
