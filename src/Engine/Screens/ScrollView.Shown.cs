/*
 * Each Advance compares the content's anchored position with the last one shown; on a difference
 * the bars are updated first, then the cullable descendants, then ValueChanged is raised.
 * OnReshaped forces such a pass without a move and has the descendants searched anew. A bar's
 * Moved sets the normalized position, which the next pass shows.
 */
using System.Numerics;

namespace Engine;

/// <summary>What follows the content's moves: scroll bars, listeners, and children that rest while they can't be seen.</summary>
public partial class ScrollView
{
    private readonly List<Child> cullable = [];
    private bool childrenAreKnown;
    /// <summary>
    /// NaN equals nothing, not even itself, so the next NoticeMoves takes any place for a new one.
    /// </summary>
    private Vector2 shownPlace = new(float.NaN);

    private readonly record struct Child(RectTransform Rect, ICullable Listener, bool? WasVisible);

    private ScrollExtent Extent => ScrollExtent.Of(Content, Viewport);

    private void OnReshaped()
    {
        childrenAreKnown = false;
        shownPlace = new Vector2(float.NaN);
        KeepMoving();
    }

    private void NoticeMoves()
    {
        var place = Content.AnchoredPosition;
        if (place == shownPlace) return;
        shownPlace = place;
        var extent = Extent;
        // Only a size that was read tells of its next change.
        _ = Content.Size + Viewport.Size;
        HorizontalBar?.Show(extent.Position.X, extent.Shown.X);
        VerticalBar?.Show(extent.Position.Y, extent.Shown.Y);
        Cull(extent);
        ValueChanged?.Invoke(extent.Position);
    }

    private void Cull(in ScrollExtent extent)
    {
        if (!childrenAreKnown) FindChildren();
        for (int i = 0; i < cullable.Count; i++)
        {
            var (rect, listener, wasVisible) = cullable[i];
            if (rect.IsDestroyed) continue;
            var (min, max) = ScrollExtent.BoundsIn(Viewport, rect);
            // Touching is not enough: in a view from 0 to 100, a child from 100 to 140 is hidden.
            bool isVisible = min.X < extent.ViewMax.X && min.Y < extent.ViewMax.Y && max.X > extent.ViewMin.X && max.Y > extent.ViewMin.Y;
            if (isVisible == wasVisible) continue;
            cullable[i] = new Child(rect, listener, isVisible);
            listener.OnCulled(isVisible);
        }
    }

    private void FindChildren()
    {
        childrenAreKnown = true;
        var before = cullable.ToArray();
        cullable.Clear();
        FindBelow(Content.SceneObject, before);
    }

    private void FindBelow(SceneObject parent, Child[] before)
    {
        foreach (var child in parent.Children)
        {
            foreach (var listener in child.GetComponents<ICullable>())
            {
                // A listener new to the list finds the default Child, whose null counts as a
                // change either way; a known one keeps its state and isn't told again.
                bool? wasVisible = Array.Find(before, known => known.Listener == listener).WasVisible;
                cullable.Add(new Child(child.Rect, listener, wasVisible));
            }
            // What stands in an inner view hears from that one.
            if (child.GetComponent<ScrollView>() is null) FindBelow(child, before);
        }
    }

    /// <summary>
    /// While inactive the bar is only stored: OnEnabled subscribes, and a second subscription would
    /// run the handler twice.
    /// </summary>
    private void Exchange(ref ScrollBar? bar, ScrollBar? next, Action<float> follow)
    {
        if (IsActive)
        {
            bar?.Moved -= follow;
            next?.Moved += follow;
        }
        bar = next;
    }

    /// <summary>
    /// Show raises no Moved, so the bar's own update doesn't lead back here.
    /// </summary>
    private void FollowHorizontalBar(float place) => HorizontalNormalizedPosition = place;

    private void FollowVerticalBar(float place) => VerticalNormalizedPosition = place;
}
