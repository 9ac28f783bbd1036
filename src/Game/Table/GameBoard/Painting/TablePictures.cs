using Board;
using Engine;
using SkiaSharp;

namespace Game;

/// <summary>
/// Boards with the checkers in their first places, as pictures: they take long, so they are painted aside. Who shows one holds it.
/// </summary>
public static class TablePictures
{
    private static readonly BoardPictureShelf
        Large = Shelf(kept: 8, 0.75f, Paint), Small = Shelf(kept: 40, 0.4f, PaintBare);

    /// <summary>Fine enough for the hero of a dialog; most are shown in an arch, at a quarter of their size.</summary>
    public static PreparedPicture Of(BoardSkin skin) => Large.Of(skin);

    /// <summary>For lists: small, and with nothing on it that would hide what tells it from other boards.</summary>
    public static PreparedPicture MiniatureOf(BoardSkin skin) => Small.Of(skin);

    private static BoardPictureShelf Shelf(int kept, float fineness, Action<SKCanvas, BoardSkin> paint) => new(kept, skin =>
        new PreparedPicture(BoardPictures.Width, BoardPictures.Height, fineness, skin.Materials, canvas => paint(canvas, skin)));

    private static void PaintBare(SKCanvas canvas, BoardSkin skin)
    {
        canvas.Translate(BoardPainter.Overhang, BoardPainter.Overhang);
        BoardPainter.Paint(canvas, skin);
    }

    private static void Paint(SKCanvas canvas, BoardSkin skin)
    {
        PaintBare(canvas, skin);
        // The upper player's points are numbered as he sees them; the lower player's lie opposite.
        foreach (var (point, count) in BoardPreset.StartingPosition.BlackBoardCheckers)
        {
            PaintStack(canvas, point, count, CheckerSkin.Aegean);
            PaintStack(canvas, 23 - point, count, CheckerSkin.Pearl);
        }
        PaintAt(canvas, BoardPlan.RightField + (BoardPlan.Half / 2) - 40, BoardPlan.Middle, c => DicePainter.PaintDie(c, 6, -9));
        PaintAt(canvas, BoardPlan.RightField + (BoardPlan.Half / 2) + 40, BoardPlan.Middle + 5, c => DicePainter.PaintDie(c, 5, 14));
    }

    private static void PaintStack(SKCanvas canvas, int point, int count, CheckerSkin skin)
    {
        for (int i = 0; i < count; i++)
        {
            var seat = BoardPlan.Seat(point, i);
            PaintAt(canvas, seat.X, seat.Y, c => CheckerPainter.Paint(c, skin));
        }
    }

    private static void PaintAt(SKCanvas canvas, float x, float y, Action<SKCanvas> paint)
    {
        canvas.Save();
        canvas.Translate(x, y);
        paint(canvas);
        canvas.Restore();
    }
}
