/*
 * Compares the active children with the last snapshot in the first update after the rect was
 * reshaped, and raises an event for what came and what went; children active at the start are not
 * reported.
 */
using Engine;

namespace Externals;

/// <summary>Tells, once in a frame, which of its object's children became active and which ceased to be.</summary>
public sealed class ChildrenRemovedAddedNotifier : Component
{
    private RectTransform[] lastKnownChildren = [];
    private bool mayHaveChanged;

    public event Action<IReadOnlyList<RectTransform>>? OnChildrenAdded, OnChildrenRemoved;

    protected override void OnStarted()
    {
        lastKnownChildren = ActiveChildren();
        Rect.Reshaped += () => mayHaveChanged = true;
    }

    protected override void OnUpdated()
    {
        if (!mayHaveChanged) return;
        mayHaveChanged = false;
        var current = ActiveChildren();
        RectTransform[] added = [.. current.Except(lastKnownChildren)], removed = [.. lastKnownChildren.Except(current)];
        // Replaced before the events are raised, so that a handler that throws doesn't get the
        // same difference again.
        lastKnownChildren = current;
        if (added.Length > 0) OnChildrenAdded?.Invoke(added);
        if (removed.Length > 0) OnChildrenRemoved?.Invoke(removed);
    }

    private RectTransform[] ActiveChildren() => [.. SceneObject.Children.Where(child => child.Active).Select(child => child.Rect)];
}
