using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A live feed: each new entry is pushed in at one end of a strip, and the strip slides on to show it.</summary>
public sealed class AutoScrollableContent : ZuvoBehaviour
{
    private const float SlideTime = 0.5f, Hair = 0.01f;

    /// <summary>Entries come in at the side that is named first.</summary>
    public enum Direction { LEFT_TO_RIGHT = 0, RIGHT_TO_LEFT = 1, TOP_TO_BOTTOM = 2, BOTTOM_TO_TOP = 3 }

    public Direction Way { get; init; }

    /// <summary>What has wholly passed the far edge is destroyed; otherwise the feed keeps everything.</summary>
    public bool DestroyItemsOutside { get; init; }

    /// <summary>What is seen; its own rectangle unless set.</summary>
    public RectTransform Viewport { get => field ??= Rect; init; }

    /// <summary>The strip: it lays out the entries, hangs at the side where they come in, and rests at (0, 0).</summary>
    public required RectTransform Content { get; init; }

    private Vector2 Forward => Way switch
    {
        Direction.LEFT_TO_RIGHT => Vector2.UnitX,
        Direction.RIGHT_TO_LEFT => -Vector2.UnitX,
        Direction.TOP_TO_BOTTOM => -Vector2.UnitY,
        _ => Vector2.UnitY,
    };

    /// <summary>A whole feed, which fills its parent until it is placed. Entries name their size by a layout element.</summary>
    public static ScreenObject Build(Direction way, float spacing, out AutoScrollableContent feed)
    {
        var entrance = way switch
        {
            Direction.LEFT_TO_RIGHT => At.Left,
            Direction.RIGHT_TO_LEFT => At.Right,
            Direction.TOP_TO_BOTTOM => At.Top,
            _ => At.Bottom,
        };
        bool isRow = way is Direction.LEFT_TO_RIGHT or Direction.RIGHT_TO_LEFT;
        var strip = new ScreenObject("Strip")
        {
            Place = (entrance, 0, 0, 0, 0),
            Components =
            [
                isRow ? new RowLayout { Spacing = spacing, Alignment = entrance } : new ColumnLayout { Spacing = spacing, Alignment = entrance },
                new SizeFitter { Width = FitMode.Preferred, Height = FitMode.Preferred },
            ],
        };
        feed = new AutoScrollableContent { Way = way, Content = strip.Rect, DestroyItemsOutside = true };
        return new ScreenObject("Feed") { Fill = new(0), Components = [new Mask(), feed], Children = [strip] };
    }

    /// <param name="item">The new entry.</param>
    /// <param name="instant">Without a slide: for filling the feed with what happened before.</param>
    public void AddItem(RectTransform item, bool instant)
    {
        item.SetParent(Content, keepWorldPlace: false);
        if (Way is Direction.LEFT_TO_RIGHT or Direction.TOP_TO_BOTTOM) item.SetAsFirstSibling();
        else item.SetAsLastSibling();
        Layouts.RebuildNow(Content);
        if (instant)
        {
            DestroyPassedItems();
            return;
        }
        Tweens.Kill(Content);
        // Back by the room that the entry takes, so that nothing seems to have happened yet.
        Content.AnchoredPosition -= Forward * (item.Size + new Vector2(Content.GetComponent<LineLayout>()?.Spacing ?? 0));
        Content.AnchorTo(Vector2.Zero, SlideTime).Ease(Ease.InOutSine).OnComplete(DestroyPassedItems);
    }

    public void RemoveAll()
    {
        Content.SceneObject.DestroyChildren();
    }

    private void DestroyPassedItems()
    {
        if (!DestroyItemsOutside) return;
        var (min, max) = Viewport.Bounds;
        float farEdge = MathF.Max(Vector2.Dot(min, Forward), Vector2.Dot(max, Forward));
        foreach (var item in Content.SceneObject.Children.ToArray())
        {
            var (first, second) = item.Rect.Bounds;
            if (MathF.Min(Along(item.Rect, first), Along(item.Rect, second)) >= farEdge - Hair) item.Destroy();
        }
    }

    private float Along(RectTransform item, Vector2 corner) =>
        Vector2.Dot(Viewport.InverseTransformPoint(item.TransformPoint(new Vector3(corner, 0))).AsVector2(), Forward);
}
