using Engine;

namespace Externals;

/// <summary>Keeps one row of a list in sight: a copy of it stands at the edge over which it has been scrolled.</summary>
public sealed class StickyRow : Component
{
    /// <summary>The copies, where the list's first and last visible rows are.</summary>
    public required SceneObject Top { get; init; }

    /// <inheritdoc cref="Top"/>
    public required SceneObject Bottom { get; init; }

    /// <summary>Null while the list has none to keep.</summary>
    public SceneObject? Row { get; set; }

    protected override void OnLateUpdated()
    {
        float? own = Row.Exists() ? HeightOf(Row) : null;
        Top.Active = own > HeightOf(Top) + 1;
        Bottom.Active = own < HeightOf(Bottom) - 1;

        static float HeightOf(SceneObject row) => RectTransformUtils.GetRectCenterScreenPosition(row.Rect).Y;
    }
}
