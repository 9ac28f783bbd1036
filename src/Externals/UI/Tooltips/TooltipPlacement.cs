using System.Numerics;
using Engine;

namespace Externals;

internal static class TooltipPlacement
{
    private const float TooltipScreenMargin = 20;

    /// <summary>Puts a tooltip at a point of the screen, and as far aside as it takes to be seen whole.</summary>
    /// <returns>The room it was given there, in units of its canvas.</returns>
    public static (Vector2 Min, Vector2 Max) Put(RectTransform tooltip, Vector2 screenPosition)
    {
        var screen = (RectTransform)tooltip.Parent!;
        Layouts.RebuildNow(tooltip);
        var place = screen.FromScreen(screenPosition);
        var (min, max) = tooltip.Bounds;
        min += place - new Vector2(TooltipScreenMargin / 2);
        max += place + new Vector2(TooltipScreenMargin / 2);
        var (screenMin, screenMax) = screen.Bounds;
        place += Vector2.Max(Vector2.Zero, screenMin - min) - Vector2.Max(Vector2.Zero, max - screenMax);
        tooltip.LocalPosition = new Vector3(place, 0);
        return (min, max);
    }
}
