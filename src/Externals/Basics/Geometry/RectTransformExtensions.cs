using System.Numerics;
using Engine;

namespace Externals;

public static class RectTransformGetters
{
    public static RectTransform GetRectTransform(this Component component) => component.Rect;

    public static RectTransform GetRectTransform(this SceneObject thing) => thing.Rect;
}

public static class RectTransformExtensions
{
    public static void CopyValuesFrom(this RectTransform target, RectTransform source)
    {
        target.AnchorMin = source.AnchorMin;
        target.AnchorMax = source.AnchorMax;
        target.AnchoredPosition = source.AnchoredPosition;
        target.SizeDelta = source.SizeDelta;
        target.Pivot = source.Pivot;
    }

    public static Vector2 GetSize(this RectTransform rect) => rect.Size;

    public static float GetWidth(this RectTransform rect) => rect.Width;

    public static float GetHeight(this RectTransform rect) => rect.Height;

    /// <summary>The pivot stays where it is.</summary>
    public static void SetSize(this RectTransform rect, Vector2 newSize) => rect.Size = newSize;

    public static void SetWidth(this RectTransform rect, float width) => rect.Width = width;

    public static void SetHeight(this RectTransform rect, float height) => rect.Height = height;
}

public static class RectTransformExtensionsZuvo
{
    public static void SetWidthKeepAspect(this RectTransform rect, float width) =>
        rect.Size = new Vector2(width, rect.Height * width / rect.Width);

    public static void SetHeightKeepAspect(this RectTransform rect, float height) =>
        rect.Size = new Vector2(rect.Width * height / rect.Height, height);

    // Distances between the edges of the rectangle and those of its anchors, inwards.
    public static void SetLeft(this RectTransform rect, float left) => rect.OffsetMin = rect.OffsetMin with { X = left };

    public static void SetRight(this RectTransform rect, float right) => rect.OffsetMax = rect.OffsetMax with { X = -right };

    public static void SetTop(this RectTransform rect, float top) => rect.OffsetMax = rect.OffsetMax with { Y = -top };

    public static void SetBottom(this RectTransform rect, float bottom) => rect.OffsetMin = rect.OffsetMin with { Y = bottom };

    public static void FillParent(this RectTransform rect) => rect.Stretch();

    /// <summary>
    /// Moves an item back by as much as it sticks out of its container on the right and at the top, but never beyond the
    /// container's middle. What lies left of the middle, or below it, stays on that axis.
    /// </summary>
    public static void ChangePositionToEnsureItemFitsInRect(
        this RectTransform item, Vector2 requestedPositionRelativeToContainerMiddle, RectTransform container)
    {
        var (x, y) = (requestedPositionRelativeToContainerMiddle.X, requestedPositionRelativeToContainerMiddle.Y);
        var half = item.Size / 2;
        var outerHalf = container.Size / 2;
        var marginX = x > 0 && y != 0 ? outerHalf.X - (x + half.X) : x - half.X + outerHalf.X;
        var marginY = y > 0 && x != 0 ? outerHalf.Y - (y + half.Y) : y - half.Y + outerHalf.Y;
        item.AnchoredPosition += new Vector2(
            Math.Max(Math.Min(marginX, 0), -Math.Max(x, 0)),
            Math.Max(Math.Min(marginY, 0), -Math.Max(y, 0)));
    }
}
