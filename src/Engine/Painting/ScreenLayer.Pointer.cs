/*
 * Turns a point on the screen into the object that takes the pointer there, and an object into its
 * bounds on the screen. TryHit converts the point to the world once and hands it to Find, which
 * walks the tree against the order of painting, so that the first match is what was painted last.
 * Masks and nested layers cut whole branches off on the way.
 */
using System.Numerics;

namespace Engine;

/// <summary>Finds what lies under the pointer: the last thing painted there that takes it.</summary>
public abstract partial class ScreenLayer : IPointerSurface
{
    public bool TryHit(Vector2 screenPoint, out PointerHit hit)
    {
        hit = default;
        if (Canvas is not { } canvas) return false;
        var place = canvas.WorldFromScreen(screenPoint);
        // Starts from the parent, because Find itself applies a group that stands on the layer's
        // own object.
        var found = Find(Transform, place, GroupAlpha.AllTakePointer(Transform.Parent), isTop: true);
        if (found is null) return false;
        hit = new PointerHit(found, new Vector3(place, found.Transform.Position.Z));
        return true;
    }

    public bool TryLocate(SceneObject thing, out (Vector2 Min, Vector2 Max) bounds)
    {
        bounds = default;
        // Only a layer that is its own canvas answers.
        if (Canvas != this || thing.Transform is not RectTransform rect || !rect.IsWithin(Transform)) return false;
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        // Inverted extremes, so that the first corner replaces both; a turned rectangle gets the
        // upright box around it.
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var corner in corners)
        {
            var at = Canvas.ScreenFromWorld(new Vector2(corner.X, corner.Y));
            (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
        }
        bounds = (min, max);
        return true;
    }

    private static SceneObject? Find(Transform at, Vector2 place, bool takesPointer, bool isTop)
    {
        bool hasGraphics = false;
        Mask? mask = null;
        foreach (var component in at.SceneObject.ComponentSpan)
        {
            if (!component.IsActive) continue;
            switch (component)
            {
                case Graphic graphic:
                    hasGraphics |= graphic.TakesPointer;
                    break;
                case GroupAlpha group:
                    // Goes down the tree even when false, since a deeper group that ignores its
                    // parents can turn it on again.
                    takesPointer = group.TakesPointer && (takesPointer || group.IgnoresParents);
                    break;
                case Mask found:
                    mask = found;
                    break;
                case ScreenLayer when !isTop:
                    return null;
            }
        }
        // A point outside the mask rules out the children too, even where they reach beyond it.
        if (mask is not null && !(TryWithin(mask.Rect, place, out var masked) && mask.Contains(masked))) return null;
        for (int i = at.ChildCount - 1; i >= 0; i--)
        {
            var child = at.GetChild(i);
            if (child.SceneObject.ActiveInHierarchy && Find(child, place, takesPointer, isTop: false) is { } found) return found;
        }
        // The object's own graphics lie beneath its children, so they are asked last.
        return takesPointer && hasGraphics && IsOnGraphic((RectTransform)at, place) ? at.SceneObject : null;
    }

    private static bool IsOnGraphic(RectTransform rect, Vector2 place)
    {
        if (!TryWithin(rect, place, out var point)) return false;
        foreach (var component in rect.SceneObject.ComponentSpan)
        {
            if (component is Graphic { IsActive: true, TakesPointer: true } graphic && graphic.Contains(point)) return true;
        }
        return false;
    }

    /// <summary>From the world to the rectangle as it is painted: from its upper left corner, y down.</summary>
    private static bool TryWithin(RectTransform rect, Vector2 place, out Vector2 point)
    {
        bool isSeen = ScreenPoints.TryFromWorld(rect, place, out var local);
        var (min, max) = rect.Bounds;
        // With bounds from (-100, -50) to (100, 50), the local point (0, 30) becomes (100, 20).
        point = new Vector2(local.X - min.X, max.Y - local.Y);
        return isSeen;
    }
}
