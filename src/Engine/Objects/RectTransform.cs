using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A rectangle on a screen. It hangs on its parent's rectangle by two anchors (0 to 1, from the lower left), keeps a
/// distance to them, and turns and scales about its hub. Like everything in a scene, y goes up; only what a
/// graphic paints inside its rectangle runs down from its upper left corner.
/// </summary>
public sealed class RectTransform : Transform
{
    private static readonly Vector2 Middle = new(0.5f);
    private Vector2? hub;
    private Vector2 anchorMin = Middle, anchorMax = Middle, pivot = Middle, anchoredPosition, sizeDelta = new(100);
    private float depth;
    private Vector2 size;
    private Vector3 place;
    private bool sizeIsKnown, placeIsKnown;

    /// <summary>The size may have changed, or a child came, went, was switched on or off, or changed its place in the order.</summary>
    public event Action? Reshaped;

    public Vector2 AnchorMin { get => anchorMin; set => Shape(ref anchorMin, value); }

    public Vector2 AnchorMax { get => anchorMax; set => Shape(ref anchorMax, value); }

    /// <summary>The component that places the children of this rectangle; it hears when one of them changes its size.</summary>
    internal LayoutGroup? LayoutGroup { get; set; }

    /// <summary>The point of the rectangle, 0 to 1, that its place refers to.</summary>
    public Vector2 Pivot { get => pivot; set => Shape(ref pivot, value); }

    /// <summary>The point of the rectangle, 0 to 1, about which it turns and scales: the pivot, unless set.</summary>
    public Vector2? Hub
    {
        get => hub;
        set
        {
            if (hub == value) return;
            hub = value;
            Moved();
        }
    }

    /// <summary>From the anchors' point to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set
        {
            if (anchoredPosition == value) return;
            anchoredPosition = value;
            placeIsKnown = false;
            Moved();
        }
    }

    /// <summary>How much larger the rectangle is than the distance between its anchors; its size when they coincide.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Shape(ref sizeDelta, value); }

    /// <summary>Distance of the lower left corner from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - (sizeDelta * pivot);
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>Distance of the upper right corner from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + (sizeDelta * (Vector2.One - pivot));
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>The size as laid out, whatever the anchors. Setting it keeps the anchors.</summary>
    public Vector2 Size
    {
        get
        {
            if (!sizeIsKnown)
            {
                size = sizeDelta + ((anchorMax - anchorMin) * OuterSize);
                sizeIsKnown = true;
            }
            return size;
        }
        set => SizeDelta = value - ((anchorMax - anchorMin) * OuterSize);
    }

    public float Width { get => Size.X; set => Size = Size with { X = value }; }

    public float Height { get => Size.Y; set => Size = Size with { Y = value }; }

    /// <summary>The rectangle in its own space, whose origin is the pivot: Left and Bottom hold the smaller x and y.</summary>
    public (Vector2 Min, Vector2 Max) Bounds => (-pivot * Size, (Vector2.One - pivot) * Size);

    public override Vector3 LocalPosition
    {
        get
        {
            if (!placeIsKnown)
            {
                var (outerMin, outerSize) = Outer;
                place = new Vector3(AnchorPoint(outerMin, outerSize) + anchoredPosition, depth);
                placeIsKnown = true;
            }
            return place;
        }
        set
        {
            var (outerMin, outerSize) = Outer;
            anchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint(outerMin, outerSize);
            depth = value.Z;
            placeIsKnown = false;
            Moved();
        }
    }

    /// <summary>Fills the parent, keeping these distances to its edges.</summary>
    public RectTransform Stretch(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SetOffsets(new Vector2(left, bottom), new Vector2(-right, -top));
        return this;
    }

    /// <summary>Hangs pivot and anchors on the same point of the parent (0 to 1 from the lower left; see <see cref="At"/>).</summary>
    public RectTransform Place(Vector2 at, float x, float y, float width, float height)
    {
        AnchorMin = AnchorMax = Pivot = at;
        AnchoredPosition = new Vector2(x, y);
        SizeDelta = new Vector2(width, height);
        return this;
    }

    /// <summary>As drawn on a design sheet: x and y run right and down from the parent's upper left corner.</summary>
    public RectTransform Box(float x, float y, float width, float height) => Place(At.TopLeft, x, -y, width, height);

    /// <summary>From this rectangle, as painted (y down from its upper left corner), to the canvas above it all.</summary>
    public SKMatrix ToCanvas
    {
        get
        {
            var m = ToWorld;
            var (min, max) = Bounds;
            // Painting starts at (min.X, max.Y) and runs down; the canvas as a whole runs down too.
            return new SKMatrix(
                m.M11, -m.M21, (m.M11 * min.X) + (m.M21 * max.Y) + m.M41,
                -m.M12, m.M22, -((m.M12 * min.X) + (m.M22 * max.Y) + m.M42),
                0, 0, 1);
        }
    }

    /// <summary>Lower left, upper left, upper right, lower right, in the world.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var (min, max) = Bounds;
        var m = ToWorld;
        corners[0] = Vector3.Transform(new Vector3(min.X, min.Y, 0), m);
        corners[1] = Vector3.Transform(new Vector3(min.X, max.Y, 0), m);
        corners[2] = Vector3.Transform(new Vector3(max.X, max.Y, 0), m);
        corners[3] = Vector3.Transform(new Vector3(max.X, min.Y, 0), m);
    }

    /// <summary>The parent changed: everything measured from its rectangle is void.</summary>
    protected internal override void Reparented() => Reshape();

    protected internal override void ChildrenChanged()
    {
        base.ChildrenChanged();
        Reshaped?.Invoke();
    }

    private protected override bool IsInSpace => false;

    private protected override Vector3 HubPoint => hub is { } point ? new Vector3((point - pivot) * Size, 0) : default;

    private Vector2 OuterSize => Outer.Size;

    private (Vector2 Min, Vector2 Size) Outer
    {
        get
        {
            if (Parent is not RectTransform outer) return default;
            var outerSize = outer.Size;
            return (-outer.pivot * outerSize, outerSize);
        }
    }

    private Vector2 AnchorPoint(Vector2 outerMin, Vector2 outerSize) =>
        outerMin + (outerSize * (anchorMin + ((anchorMax - anchorMin) * pivot)));

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        AnchoredPosition = min + (sizeDelta * pivot);
    }

    private void Shape(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Reshape();
    }

    private void Reshape()
    {
        ForgetShape();
        Moved();
    }

    private void ForgetShape()
    {
        placeIsKnown = false;
        if (!sizeIsKnown) return;
        sizeIsKnown = false;
        for (int i = 0; i < ChildCount; i++)
        {
            if (GetChild(i) is not RectTransform child) continue;
            child.placeIsKnown = false;
            if (child.anchorMin != child.anchorMax) child.ForgetShape();
        }
        Reshaped?.Invoke();
        if (Parent is RectTransform { LayoutGroup: { } group }) group.ChildReshaped();
    }
}

/// <summary>Points of a rectangle for anchors and pivots, from the lower left.</summary>
public static class At
{
    public static readonly Vector2
        TopLeft = new(0, 1), Top = new(0.5f, 1), TopRight = new(1, 1),
        Left = new(0, 0.5f), Center = new(0.5f, 0.5f), Right = new(1, 0.5f),
        BottomLeft = new(0, 0), Bottom = new(0.5f, 0), BottomRight = new(1, 0);
}
