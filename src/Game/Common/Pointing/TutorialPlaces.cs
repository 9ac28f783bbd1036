using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Places on the screen, as questions: whatever points at one asks again, and so follows when the window changes its size.</summary>
public static class TutorialPlaces
{
    /// <param name="element">Once it is gone, its last place stays.</param>
    /// <param name="at">In its rectangle; the middle unless given.</param>
    public static Func<Vector2> On(RectTransform element, Vector2? at = null)
    {
        var last = Vector2.Zero;
        return () => last = element.IsDestroyed ? last : RectTransformUtils.GetRectScreenPosition(element, at ?? At.Center);
    }

    /// <summary>A place on the table.</summary>
    public static Func<Vector2> On(Camera camera, Vector3 place)
    {
        var last = Vector2.Zero;
        return () => last = camera.IsDestroyed ? last : camera.WorldToScreen(place).AsVector2();
    }
}
