using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Beside a scroll view: takes it to a child or a position. A drag brings such a move to its end at once.</summary>
public sealed class ScrollRectPosition : Component, IBeginDrag
{
    private const float ScrollTime = 0.5f;

    public ScrollView ScrollRect => field ??= GetComponent<ScrollView>()!;

    public Vector2 NormalizedPosition { get => ScrollRect.NormalizedPosition; set => ScrollRect.NormalizedPosition = value; }

    public float HorizontalNormalizedPosition
    {
        get => ScrollRect.HorizontalNormalizedPosition;
        set => ScrollRect.HorizontalNormalizedPosition = value;
    }

    public float VerticalNormalizedPosition
    {
        get => ScrollRect.VerticalNormalizedPosition;
        set => ScrollRect.VerticalNormalizedPosition = value;
    }

    private RectTransform Content => ScrollRect.Content;

    /// <summary>Where the content stands when a child is in the middle of the view, or as near as the content's ends allow.</summary>
    public static Vector3 FindContentTargetLocalPosition(ScrollView scrollRect, RectTransform child)
    {
        var (content, viewport) = (scrollRect.Content, scrollRect.Viewport);
        Layouts.RebuildNow(viewport);
        Layouts.RebuildNow(content);
        var (view, all) = (viewport.Bounds, content.Bounds);
        var middle = content.InverseTransformPoint(child.TransformPoint(new Vector3((child.Bounds.Min + child.Bounds.Max) / 2, 0)));
        var wanted = ((view.Min + view.Max) / 2) - middle.AsVector2();
        Vector2 least = view.Max - all.Max, most = view.Min - all.Min;
        var now = content.LocalPosition;
        return now with
        {
            X = scrollRect.Horizontal && least.X < most.X ? Math.Clamp(wanted.X, least.X, most.X) : now.X,
            Y = scrollRect.Vertical && least.Y < most.Y ? Math.Clamp(wanted.Y, least.Y, most.Y) : now.Y,
        };
    }

    /// <summary>Without a target nothing happens, and nobody is told.</summary>
    public void ScrollTo(
        RectTransform? target, bool animate, Action? onDone = null, float delay = 0, float scrollTime = ScrollTime, Ease? ease = null)
    {
        if (!target.Exists()) return;
        EndMoves();
        var place = FindContentTargetLocalPosition(ScrollRect, target);
        if (animate)
        {
            Content.MoveLocalTo(place, scrollTime).Ease(ease ?? Ease.InOutSine).Delay(delay).OnComplete(() => Arrive(onDone));
            return;
        }
        Content.LocalPosition = place;
        Arrive(onDone);
    }

    /// <summary>To a position from 0 to 1, in the directions in which the view scrolls.</summary>
    public void ScrollTo(Vector2 normalizedPosition, bool animate, Action? onDone = null)
    {
        EndMoves();
        if (animate)
        {
            Tweens.Value(NormalizedPosition, normalizedPosition, ScrollTime, place => NormalizedPosition = place)
                .For(Content).Ease(Ease.InOutSine).OnComplete(() => Arrive(onDone));
            return;
        }
        NormalizedPosition = normalizedPosition;
        Arrive(onDone);
    }

    /// <summary>There and back without end, if there is anything to scroll.</summary>
    public void ScrollToAndBackLooped(RectTransform? target, float scrollTime)
    {
        if (!target.Exists()) return;
        EndMoves();
        var place = FindContentTargetLocalPosition(ScrollRect, target);
        if (place != Content.LocalPosition) Content.MoveLocalTo(place, scrollTime).Ease(Ease.InOutSine).BackAndForth();
    }

    public void OnBeginDrag(PointerEvent e) => EndMoves();

    private void EndMoves()
    {
        Tweens.Complete(Content);
        Tweens.Kill(Content);
    }

    private void Arrive(Action? onDone)
    {
        ScrollRect.Velocity = Vector2.Zero;
        onDone?.Invoke();
    }
}

/// <summary>Beside a scroll view: shows off what it holds by scrolling to the last item and back, until the player takes hold.</summary>
public sealed class ContainerScrollToAndBackLooped : ZuvoBehaviour
{
    /// <summary>Seconds for one way.</summary>
    public float ScrollTime { get; init; } = 10;

    protected override void OnEnabled() => RunNextFrame(() =>
    {
        var position = SceneObject.GetOrAddComponent<ScrollRectPosition>()!;
        position.ScrollToAndBackLooped(position.ScrollRect.Content.SceneObject.Children.LastOrDefault()?.Rect, ScrollTime);
    });
}
