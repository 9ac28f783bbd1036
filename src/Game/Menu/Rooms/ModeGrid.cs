using Engine;
using static Game.MainMenuLayoutElementSize;

namespace Game;

/// <summary>
/// Beside the grid of page 0: chooses how many tiles stand side by side. No cell stays empty: the first tiles take two, one above the
/// other, as long as there are cells to spare. In a narrow menu there are none to spare.
/// </summary>
public sealed class ModeGrid : Component
{
    private const int MostColumns = 4, Rows = 2, MostRows = 3;

    private MainMenuAspectRatioHandler? menu;

    protected override void OnEnabled()
    {
        menu = SceneObject.GetComponentInParent<MainMenuAspectRatioHandler>();
        menu?.Changed += Fit;
        Fit();
    }

    protected override void OnDisabled() => menu?.Changed -= Fit;

    private void Fit()
    {
        var grid = GetComponent<MainMenuLayoutGroup>()!;
        MainMenuLayoutElement[] tiles = [.. SceneObject.GetComponentsInChildren<MainMenuLayoutElement>(includeInactive: true)];
        int rows = menu?.Tall is { HasLowCards: true } ? MostRows : Rows;
        grid.FitsRows = rows;
        grid.ColumnCount = menu?.Tall is { IsBroad: false } ? (tiles.Length + rows - 1) / rows : Math.Min(tiles.Length, MostColumns);
        int spare = (grid.ColumnCount * rows) - tiles.Length;
        foreach (var (index, tile) in tiles.Index()) tile.ItemSize = index < spare ? ITEM_1x2 : ITEM_1x1;
    }
}
