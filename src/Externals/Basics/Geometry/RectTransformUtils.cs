using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Where things of a screen are seen: in pixels from the lower left corner of the window.</summary>
public static class RectTransformUtils
{
    public static Vector2 GetScreenSpaceWidthHeight(RectTransform rect)
    {
        var (min, max) = rect.Bounds;
        return rect.ToScreen(max) - rect.ToScreen(min);
    }

    /// <summary>The place of the pivot.</summary>
    public static Vector2 GetRectAnchorScreenPosition(Transform transform) => GetRectScreenPosition(transform, transform.Position);

    public static Vector2 GetRectCenterScreenPosition(RectTransform rect) => GetRectScreenPosition(rect, new Vector2(0.5f));

    /// <param name="uvLerp">A point of the rectangle: 0 to 1 from its lower left corner.</param>
    public static Vector2 GetRectScreenPosition(RectTransform rect, Vector2 uvLerp)
    {
        var (min, max) = rect.Bounds;
        return rect.ToScreen(min + ((max - min) * Vector2.Clamp(uvLerp, Vector2.Zero, Vector2.One)));
    }

    /// <param name="context">Stands on the screen in question.</param>
    public static Vector2 GetRectScreenPosition(Transform context, Vector3 worldPoint) =>
        CanvasOf(context).ScreenFromWorld(worldPoint.vec2());

    public static Vector2 ScreenPointToLocalPointInRectangle(RectTransform rect, Vector2 screenPoint) => rect.FromScreen(screenPoint);

    public static Vector2 DevicePixelsToLocalSizeInRectangle(RectTransform rect, Vector2 devicePixels) =>
        rect.FromScreen(devicePixels) - rect.FromScreen(Vector2.Zero);

    private static ScreenCanvas CanvasOf(Transform transform) => transform.SceneObject.GetComponentInParent<ScreenCanvas>()
        ?? throw new InvalidOperationException($"{transform.Name} stands on no canvas.");
}
