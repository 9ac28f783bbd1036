/*
 * Compares each child's rectangle with the window on every late update, and fades it out or in
 * when it leaves or returns. The set of hidden children carries the last answer from one update to
 * the next.
 */
using Engine;

namespace Externals;

/// <summary>Puts the children that lie outside a window to rest, with the things in space and the particles that no mask cuts.</summary>
public sealed class ClipChildrenUIElements : Component
{
    private readonly HashSet<Transform> hidden = [];

    public required RectTransform ClipTransform { get; init; }

    protected override void OnLateUpdated()
    {
        if (hidden.Count > Transform.ChildCount) hidden.RemoveWhere(static child => child.IsDestroyed);
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i) is not RectTransform child) continue;
            bool isVisible = ClipTransform.Overlaps(child);
            // Remove and Add answer true only when the set changes, so Show, which searches the
            // child's whole tree, runs just on a change.
            if (isVisible ? hidden.Remove(child) : hidden.Add(child)) Show(child.SceneObject, isVisible);
        }
    }

    private static void Show(SceneObject child, bool isVisible)
    {
        var group = child.GetOrAddComponent<GroupAlpha>()!;
        (group.Alpha, group.Interactable, group.BlocksPointer) = (isVisible ? 1 : 0, isVisible, isVisible);
        foreach (var part in child.GetComponentsInChildren<Component>(includeInactive: true))
        {
            if (part is SpaceGraphic or ParticleEmitter) part.Enabled = isVisible;
        }
    }
}
