using System.Numerics;
using Engine;

namespace Externals;

internal static class TooltipPlacement
{
    private const float TooltipScreenMargin = 20;

    /// <summary>Puts a tooltip at a point of the screen, and as far aside as it takes to be seen whole.</summary>
    /// <param name="tooltip">Hangs from its upper edge.</param>
    /// <param name="screenPosition">In pixels.</param>
    /// <param name="hasButtons">Then it doesn't open under the pointer, where a double-click would press one.</param>
    /// <returns>The room it was given there, in units of its canvas.</returns>
    public static (Vector2 Min, Vector2 Max) Put(RectTransform tooltip, Vector2 screenPosition, bool hasButtons = false)
    {
        var screen = (RectTransform)tooltip.Parent!;
        Layouts.RebuildNow(tooltip);
        var place = screen.FromScreen(screenPosition);
        var (min, max) = tooltip.Bounds;
        var (screenMin, screenMax) = screen.Bounds;
        if (hasButtons && place.Y + min.Y < screenMin.Y + TooltipScreenMargin)
            place.X += place.X < (screenMin.X + screenMax.X) / 2 ? TooltipScreenMargin - min.X : -TooltipScreenMargin - max.X;
        min += place - new Vector2(TooltipScreenMargin / 2);
        max += place + new Vector2(TooltipScreenMargin / 2);
        place += Vector2.Max(Vector2.Zero, screenMin - min) - Vector2.Max(Vector2.Zero, max - screenMax);
        tooltip.LocalPosition = new Vector3(place, 0);
        return (min, max);
    }
}
