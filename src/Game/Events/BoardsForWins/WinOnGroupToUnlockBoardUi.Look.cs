/*
 * Builds the screen objects of the progress view: the board's tile with its seal on one side, the
 * rows of the rooms on the other, and the fragments at the bottom beneath the tile. The parts are
 * built first and their components then given to the view, whose Set methods fill them. The seal
 * starts inactive, since it is for a board that is won.
 */
using Engine;
using Externals;

namespace Game;

public sealed partial class WinOnGroupToUnlockBoardUi
{
    public const float Width = 324, Height = 168;

    /// <summary>
    /// Four rows of 42 fill the Height of 168 exactly, so these numbers change together; the tile
    /// of 126 and the fragments of 34 fit in it as well.
    /// </summary>
    private const float BoardWidth = 128, RowHeight = 42;

    /// <summary>Of <see cref="Width"/> × <see cref="Height"/>, in the middle of its parent until it is placed.</summary>
    /// <param name="hint">A label of the screen, into which it writes.</param>
    /// <param name="scale">For screens with more room.</param>
    public static ScreenObject Build(Label? hint = null, float scale = 1)
    {
        var tile = ItemTiles.Tile(TileStyle.Bare);
        tile.Rect.Place(At.TopLeft, 0, 0, BoardWidth, 126);
        var seal = new ScreenObject("Won")
        {
            Active = false, Box = (BoardWidth - 32, 0, 34, 34), Components = [EventLook.Tick(), new ScaleInOutCustomCurve()],
        };
        var fragments = DiceFragmentsEarningAnim.Build();
        fragments.Rect.Place(At.BottomLeft, 0, 0, BoardWidth, 34);
        // The last row is the arena's and gets the helmet; RowsOf relies on the same order.
        var rows = Enumerable.Range(0, Fragments)
            .Select(static row => WinOnGroupToUnlockBoardRow.Build(row == Fragments - 1 ? Things.Helmet : Things.Coin, RowHeight)).ToList();
        var view = new WinOnGroupToUnlockBoardUi
        {
            BoardView = tile.GetComponent<CollectableMenuItem>()!, FragmentsAnim = fragments.GetComponent<DiceFragmentsEarningAnim>()!,
            Rows = rows.ConvertAll(static row => row.GetComponent<WinOnGroupToUnlockBoardRow>()!),
            BoardUnlockedSeal = seal.GetComponent<ScaleInOutCustomCurve>()!, HintText = hint,
        };
        return new ScreenObject("BoardProgress")
        {
            Place = (At.Center, 0, 0, Width, Height), Rect = { Hub = At.Center, LocalScale = new(scale) },
            Components = [view, new ReadingOrder()],
            Children =
            [
                tile, seal,
                new ScreenObject("Rooms")
                {
                    Fill = new(BoardWidth + 14, 0, 0, 0), Components = [new ColumnLayout { Alignment = At.Center, ExpandWidth = true }],
                    Children = [.. rows],
                },
                fragments,
            ],
        };
    }
}
