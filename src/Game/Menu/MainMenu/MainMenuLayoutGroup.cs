using System.Collections;
using System.Numerics;
using Engine;

namespace Game;

/// <summary>Width × height, in cells.</summary>
public enum MainMenuLayoutElementSize { ITEM_1x1, ITEM_2x1, ITEM_1x2, ITEM_2x2, ITEM_4x1 }

/// <summary>How many cells of its <see cref="MainMenuLayoutGroup"/> a tile takes.</summary>
public sealed class MainMenuLayoutElement : Component
{
    public MainMenuLayoutElementSize ItemSize { get; set; } = MainMenuLayoutElementSize.ITEM_2x2;

    public int GetWidthCells() => ItemSize switch
    {
        MainMenuLayoutElementSize.ITEM_2x1 or MainMenuLayoutElementSize.ITEM_2x2 => 2,
        MainMenuLayoutElementSize.ITEM_4x1 => 4,
        _ => 1,
    };

    public int GetHeightCells() => ItemSize is MainMenuLayoutElementSize.ITEM_1x2 or MainMenuLayoutElementSize.ITEM_2x2 ? 2 : 1;
}

/// <summary>Packs tiles of different sizes into a grid: each takes the first place, row by row, where it fits.</summary>
public sealed class MainMenuLayoutGroup : Component
{
    private const int Cells = 2000;

    private readonly BitArray spots = new(Cells);

    public Vector2 CellSize { get; set; } = new(2);

    public int ColumnCount { get; set; } = 4;

    /// <summary>Taken from the width and the height of every tile.</summary>
    public float Spacing { get; init; } = 0.1f;

    /// <summary>The cells are cut so that this many rows fill the group. Without it the group takes the size of its cells.</summary>
    public int? FitsRows { get; set; }

    protected override void OnLateUpdated() => CalcLayout();

    private void CalcLayout()
    {
        if (FitsRows is { } rows) CellSize = Rect.Size / new Vector2(ColumnCount, rows);
        spots.SetAll(false);
        int usedRows = 0;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).SceneObject;
            if (!child.Active || child.GetComponent<MainMenuLayoutElement>() is not { } tile) continue;
            int width = tile.GetWidthCells(), height = tile.GetHeightCells();
            var (x, y) = ReserveFreeSpot(width, height);
            usedRows = Math.Max(usedRows, y + height);
            int column = World.Input.ReadsFromRight ? ColumnCount - x - width : x;
            Vector2 corner = (new Vector2(column, y) * CellSize) + new Vector2(Spacing / 2);
            Vector2 size = (new Vector2(width, height) * CellSize) - new Vector2(Spacing);
            child.Rect.Box(corner.X, corner.Y, size.X, size.Y);
        }
        if (FitsRows is null) Rect.Size = CellSize * new Vector2(ColumnCount, usedRows);
    }

    /// <summary>What fits nowhere lies on the first tile.</summary>
    private (int X, int Y) ReserveFreeSpot(int width, int height)
    {
        for (int y = 0; y + height <= Cells / ColumnCount; y++)
        {
            for (int x = 0; x + width <= ColumnCount; x++)
            {
                if (!IsFreeSpot(x, y, width, height)) continue;
                for (int cell = 0; cell < width * height; cell++) spots[IndexOf(x, y, width, cell)] = true;
                return (x, y);
            }
        }
        return (0, 0);
    }

    private bool IsFreeSpot(int x, int y, int width, int height)
    {
        for (int cell = 0; cell < width * height; cell++)
        {
            if (spots[IndexOf(x, y, width, cell)]) return false;
        }
        return true;
    }

    private int IndexOf(int x, int y, int width, int cell) => x + (cell % width) + ((y + (cell / width)) * ColumnCount);
}
