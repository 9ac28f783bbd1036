using System.Numerics;

namespace Engine;

/// <summary>Children in cells of one size, row by row from the upper left.</summary>
public sealed class GridLayout : LayoutGroup
{
    private Vector2 cellSize = new(100);
    private int columns;
    private bool isFromRight;

    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }

    public Vector2 Spacing { get => Gaps; set => Gaps = value; }

    /// <summary>How many cells a row has; 0 for as many as fit.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    /// <summary>Rows begin at the right.</summary>
    public bool IsFromRight { get => isFromRight; set => Set(ref isFromRight, value); }

    private protected override LayoutSize Measure(Axis axis, List<RectTransform> children)
    {
        if (axis == Axis.Y)
        {
            int rows = Rows(children.Count, ColumnsIn(Rect.Width - Padding.Both(Axis.X)));
            float height = Length(Axis.Y, rows) + Padding.Both(Axis.Y);
            return new LayoutSize(height, height, 0);
        }
        // A free grid would like to be about as wide as high.
        int wanted = columns > 0 ? columns : (int)MathF.Ceiling(MathF.Sqrt(children.Count));
        return new LayoutSize(
            Length(Axis.X, columns > 0 ? columns : Math.Min(1, children.Count)) + Padding.Both(Axis.X),
            Length(Axis.X, wanted) + Padding.Both(Axis.X),
            0);
    }

    private protected override void Arrange(Axis axis, List<RectTransform> children, float room)
    {
        int perRow = ColumnsIn(Rect.Width - Padding.Both(Axis.X));
        int used = axis == Axis.X ? Math.Min(perRow, children.Count) : Rows(children.Count, perRow);
        float start = Padding.Before(axis) + Lead(axis, room - Length(axis, used));
        float step = (cellSize + Spacing).Along(axis);
        for (int i = 0; i < children.Count; i++)
        {
            int column = isFromRight ? used - 1 - (i % perRow) : i % perRow;
            Put(children[i], axis, start + (step * (axis == Axis.X ? column : i / perRow)), cellSize.Along(axis));
        }
    }

    private int ColumnsIn(float width)
    {
        if (columns > 0) return columns;
        float step = cellSize.X + Spacing.X;
        // A hair of tolerance: a width computed from whole cells must hold them.
        return step <= 0 ? 1 : Math.Max(1, (int)((width + Spacing.X + 0.001f) / step));
    }

    private float Length(Axis axis, int cells) =>
        cells <= 0 ? 0 : (cells * cellSize.Along(axis)) + ((cells - 1) * Spacing.Along(axis));

    private static int Rows(int count, int perRow) => (count + perRow - 1) / perRow;
}
