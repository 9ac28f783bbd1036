using System.Numerics;

namespace Engine;

/// <summary>Where a content stands in its view, in the view's own space.</summary>
internal readonly record struct ScrollExtent(Vector2 ContentMin, Vector2 ContentMax, Vector2 ViewMin, Vector2 ViewMax)
{
    private const float Hair = 0.01f;

    public Vector2 Position => new(Share(Axis.X), Share(Axis.Y));

    /// <summary>The part of the content that is seen, for scroll bars.</summary>
    public Vector2 Shown => Vector2.Min(Vector2.One, (ViewMax - ViewMin) / Vector2.Max(Vector2.One, ContentMax - ContentMin));

    public static ScrollExtent Of(RectTransform content, RectTransform viewport)
    {
        var (min, max) = BoundsIn(viewport, content);
        var (viewMin, viewMax) = viewport.Bounds;
        // A content smaller than its view counts as just as large, and keeps to the side its pivot is on.
        var missing = Vector2.Max(Vector2.Zero, viewMax - viewMin - (max - min));
        return new ScrollExtent(min - (missing * content.Pivot), max + (missing * (Vector2.One - content.Pivot)), viewMin, viewMax);
    }

    /// <summary>A descendant's rectangle in the space of one above it, as long as nothing between them is turned.</summary>
    public static (Vector2 Min, Vector2 Max) BoundsIn(RectTransform outer, RectTransform inner)
    {
        var (min, max) = inner.Bounds;
        for (Transform? at = inner; at is not null && at != outer; at = at.Parent)
        {
            Vector2 scale = new(at.LocalScale.X, at.LocalScale.Y), place = new(at.LocalPosition.X, at.LocalPosition.Y);
            (min, max) = ((min * scale) + place, (max * scale) + place);
        }
        return (min, max);
    }

    /// <summary>How far the content would be past its end after this move.</summary>
    public Vector2 Beyond(Vector2 move) => new(Beyond(Axis.X, move.X), Beyond(Axis.Y, move.Y));

    /// <summary>The move that brings the content to a position from 0 to 1.</summary>
    public Vector2 OffsetTo(Vector2 position)
    {
        var offset = ViewMin - ContentMin - (position * (ContentMax - ContentMin - (ViewMax - ViewMin)));
        // Page 0 of 0 is at no position: the content stays where it is.
        return new Vector2(float.IsFinite(offset.X) ? offset.X : 0, float.IsFinite(offset.Y) ? offset.Y : 0);
    }

    private float Beyond(Axis axis, float move)
    {
        float over = ContentMin.Along(axis) + move - ViewMin.Along(axis);
        if (over > Hair) return over;
        over = ContentMax.Along(axis) + move - ViewMax.Along(axis);
        return over < -Hair ? over : 0;
    }

    private float Share(Axis axis)
    {
        float room = (ContentMax - ContentMin - (ViewMax - ViewMin)).Along(axis);
        float way = (ViewMin - ContentMin).Along(axis);
        if (room > Hair) return way / room;
        // Everything is seen: a list stands at its beginning.
        return axis == Axis.X ? 0 : 1;
    }
}
