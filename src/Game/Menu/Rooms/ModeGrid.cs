using Engine;
using static Game.MainMenuLayoutElementSize;

namespace Game;

/// <summary>
/// Beside the grid of page 0: chooses how many tiles stand side by side, in a narrow menu no more than have to. No cell stays empty: the
/// first tiles take two, one above the other, as long as there are cells to spare.
/// </summary>
public sealed class ModeGrid : MenuShapeFollower
{
    private const int MostColumns = 4, Rows = 2, MostRows = 3;

    private int tilesShown;

    /// <summary>Some tiles come and go with their event.</summary>
    protected override void OnUpdated()
    {
        if (SceneObject.Children.Count(static tile => tile.Active) != tilesShown) Fit();
    }

    protected override void Fit()
    {
        var grid = GetComponent<MainMenuLayoutGroup>()!;
        MainMenuLayoutElement[] tiles =
            [.. SceneObject.Children.Where(static tile => tile.Active).Select(static tile => tile.GetComponent<MainMenuLayoutElement>()!)];
        tilesShown = tiles.Length;
        int rows = Tall is { HasLowCards: true } ? MostRows : Rows;
        grid.FitsRows = rows;
        grid.ColumnCount = Tall is { IsBroad: false } ? (tiles.Length + rows - 1) / rows : Math.Min(tiles.Length, MostColumns);
        int spare = (grid.ColumnCount * rows) - tiles.Length;
        foreach (var (index, tile) in tiles.Index()) tile.ItemSize = index < spare ? ITEM_1x2 : ITEM_1x1;
    }
}
