using System.Numerics;

namespace Engine;

/// <summary>Between rectangles and the screen they are seen on. Screen points are pixels from the lower left corner, y up.</summary>
public static class ScreenPoints
{
    /// <summary>A screen point in the rectangle's own space, whose origin is the pivot.</summary>
    public static Vector2 FromScreen(this RectTransform rect, Vector2 screenPoint)
    {
        TryFromWorld(rect, CanvasOf(rect).WorldFromScreen(screenPoint), out var local);
        return local;
    }

    /// <summary>Where a point of the rectangle's own space is seen.</summary>
    public static Vector2 ToScreen(this RectTransform rect, Vector2 local)
    {
        var place = rect.TransformPoint(new Vector3(local, 0));
        return CanvasOf(rect).ScreenFromWorld(new Vector2(place.X, place.Y));
    }

    /// <summary>
    /// The point of the rectangle that is seen at a place of the canvas; false when the rectangle is seen from the side, or
    /// shrunk to nothing.
    /// </summary>
    internal static bool TryFromWorld(RectTransform rect, Vector2 place, out Vector2 local)
    {
        // Screens are seen straight from the front, so what is left of a turn is a flat picture.
        var m = rect.ToWorld;
        float area = (m.M11 * m.M22) - (m.M12 * m.M21);
        local = default;
        if (MathF.Abs(area) < 1e-9f) return false;
        float x = place.X - m.M41, y = place.Y - m.M42;
        local = new Vector2((x * m.M22) - (y * m.M21), (y * m.M11) - (x * m.M12)) / area;
        return true;
    }

    private static ScreenCanvas CanvasOf(RectTransform rect) => rect.SceneObject.GetComponentInParent<ScreenCanvas>()
        ?? throw new InvalidOperationException($"{rect.Name} stands on no canvas.");
}
