using System.Numerics;

namespace Engine;

/// <summary>What lies under a screen point, and where in the world it was met.</summary>
public readonly record struct PointerHit(SceneObject Object, Vector3 WorldPoint);

/// <summary>
/// A view on which the pointer meets objects: a screen, or a camera that looks at things in space. Views further up are
/// asked first. Screen points are pixels from the lower left corner, y up.
/// </summary>
public interface IPointerSurface
{
    /// <summary>The foremost object that takes the pointer at a screen point.</summary>
    bool TryHit(Vector2 screenPoint, out PointerHit hit);

    /// <summary>The part of the screen that an object takes; false when it doesn't show on this surface.</summary>
    bool TryLocate(SceneObject thing, out (Vector2 Min, Vector2 Max) bounds);
}
