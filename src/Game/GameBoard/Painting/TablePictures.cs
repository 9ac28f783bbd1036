using System.Runtime.CompilerServices;
using Engine;
using SkiaSharp;

namespace Game;

/// <summary>Boards with the checkers in their first places, as pictures: they take long, so each is painted once, aside.</summary>
public static class TablePictures
{
    /// <summary>The board's own size and all its shadow.</summary>
    public const float Width = BoardPlan.Width + (2 * Margin), Height = BoardPlan.Height + (2 * Margin), Margin = BoardPainter.Overhang;

    /// <summary>Point and number of the upper player's checkers; the lower player's lie opposite.</summary>
    private static readonly (int Point, int Count)[] FirstPlaces = [(23, 2), (12, 5), (7, 3), (5, 5)];

    private static readonly ConditionalWeakTable<BoardSkin, PreparedPicture> Known = [];

    public static PreparedPicture Of(BoardSkin skin) =>
        Known.GetValue(skin, static skin => new PreparedPicture(Width, Height, 1.5f, skin.Materials, canvas => Paint(canvas, skin)));

    private static void Paint(SKCanvas canvas, BoardSkin skin)
    {
        canvas.Translate(Margin, Margin);
        BoardPainter.Paint(canvas, skin);
        foreach (var (point, count) in FirstPlaces)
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
