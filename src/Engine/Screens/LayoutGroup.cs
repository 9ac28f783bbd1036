using System.Numerics;

namespace Engine;

/// <summary>Places the children of a rectangle. Children that are switched off, or ignore layout, have no part in it.</summary>
public abstract class LayoutGroup : LayoutController, ILayoutSource
{
    private readonly List<RectTransform> children = [];
    private LayoutSize width, height;
    private bool widthIsKnown, heightIsKnown;
    private Edges padding;
    private Vector2 spacing;
    private Vector2 alignment = At.TopLeft;

    public Edges Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Where the children stand when there is room left over; see <see cref="At"/>.</summary>
    public Vector2 Alignment { get => alignment; set => Set(ref alignment, value); }

    public Vector2 PreferredSize => new(Measure(Axis.X).Preferred, Measure(Axis.Y).Preferred);

    public Vector2 MinSize => new(Measure(Axis.X).Min, Measure(Axis.Y).Min);

    private protected Vector2 Gaps { get => spacing; set => Set(ref spacing, value); }

    protected internal override void OnEnabled()
    {
        Rect.LayoutGroup = this;
        base.OnEnabled();
    }

    protected internal override void OnDisabled()
    {
        if (Rect.LayoutGroup == this) Rect.LayoutGroup = null;
        base.OnDisabled();
    }

    internal void ChildReshaped()
    {
        if (!IsArranging) Changed();
    }

    /// <summary>Whether this group sets the child's size, so that nobody else should.</summary>
    internal bool Sizes(RectTransform child, Axis axis) => Controls(axis) && !IgnoresLayout(child);

    internal override void Forget(bool heightsOnly)
    {
        heightIsKnown = false;
        if (!heightsOnly) widthIsKnown = false;
    }

    internal LayoutSize Measure(Axis axis)
    {
        ref bool isKnown = ref axis == Axis.X ? ref widthIsKnown : ref heightIsKnown;
        ref var size = ref axis == Axis.X ? ref width : ref height;
        if (isKnown && IsActive) return size;
        size = Measure(axis, Collect());
        isKnown = true;
        return size;
    }

    internal override void Arrange(Axis axis)
    {
        var all = Collect();
        Arrange(axis, all, Rect.Size.Along(axis) - padding.Both(axis));
        // Heights that were asked for earlier were those at the old widths.
        if (axis == Axis.X) heightIsKnown = false;
    }

    private protected virtual bool Controls(Axis axis) => true;

    private protected abstract LayoutSize Measure(Axis axis, List<RectTransform> children);

    /// <param name="axis">The axis to place along.</param>
    /// <param name="children">Those that take part.</param>
    /// <param name="room">The length within the padding.</param>
    private protected abstract void Arrange(Axis axis, List<RectTransform> children, float room);

    /// <summary>Puts a child at a distance from the upper left corner of the rectangle, with this size or its own.</summary>
    private protected static void Put(RectTransform child, Axis axis, float start, float? size)
    {
        float own = child.Size.Along(axis);
        float anchor = axis == Axis.X ? 0 : 1;
        child.AnchorMin = child.AnchorMin.With(axis, anchor);
        child.AnchorMax = child.AnchorMax.With(axis, anchor);
        float length = size ?? own;
        child.SizeDelta = child.SizeDelta.With(axis, length);
        float pivot = child.Pivot.Along(axis);
        float place = axis == Axis.X ? start + (length * pivot) : -start - (length * (1 - pivot));
        child.AnchoredPosition = child.AnchoredPosition.With(axis, place);
        // A rectangle only tells of changes of a size that somebody knows.
        _ = child.Size;
    }

    /// <summary>The part of the room that is left over which lies before the children.</summary>
    private protected float Lead(Axis axis, float left) =>
        axis == Axis.X ? left * alignment.X : left * (1 - alignment.Y);

    private List<RectTransform> Collect()
    {
        children.Clear();
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i) is RectTransform { SceneObject.Active: true } child && !IgnoresLayout(child)) children.Add(child);
        }
        return children;
    }

    private static bool IgnoresLayout(RectTransform child)
    {
        foreach (var component in child.SceneObject.ComponentSpan)
        {
            if (component is LayoutElement { Ignore: true, Enabled: true }) return true;
        }
        return false;
    }
}
