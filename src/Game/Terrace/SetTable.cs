/*
 * Paints a still picture of a board ready for play: the board, both players' checkers in their
 * opening places and two dice. Paint first scales the canvas, so everything after it is measured
 * in the units of BoardPlan. PaintStack finds the seats of one point's checkers, and PaintAt moves
 * the canvas to a seat for the length of one drawing.
 */
using Engine;
using SkiaSharp;

namespace Game;

/// <summary>A table with the checkers in their first places, scaled to its rectangle.</summary>
public sealed class SetTable : GrownGraphic
{
    /// <summary>Point and number of checkers, as each player counts from his own side.</summary>
    private static readonly (int Point, int Count)[] FirstPlaces = [(24, 2), (13, 5), (8, 3), (6, 5)];

    protected override IReadOnlyList<Material> Materials { get; } =
        [Engine.Materials.Olive, Engine.Materials.Lemonwood, Engine.Materials.Grain, Engine.Materials.Pearl];

    protected override float Overhang => BoardPainter.Overhang;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        // The smaller ratio keeps the proportions and fits both ways: a rectangle twice as wide as
        // the plan but just as high gives 1. Nothing is centred, so spare room is left at the
        // right or at the bottom.
        canvas.Scale(MathF.Min(size.Width / BoardPlan.Width, size.Height / BoardPlan.Height));
        BoardPainter.Paint(canvas, BoardSkin.Terrace);
        foreach (var (point, count) in FirstPlaces)
        {
            PaintStack(canvas, point, count, CheckerSkin.Pearl);
            // The other player counts from the opposite side, so point 24 becomes 1 and 6 becomes
            // 19. The counts add up to 15 checkers for each.
            PaintStack(canvas, 25 - point, count, CheckerSkin.Aegean);
        }
        // The dice lie 80 units apart around the middle of the right field, the second one 5
        // lower.
        PaintAt(canvas, BoardPlan.RightField + (BoardPlan.Half / 2) - 40, BoardPlan.Middle, c => DicePainter.PaintDie(c, 6, -9));
        PaintAt(canvas, BoardPlan.RightField + (BoardPlan.Half / 2) + 40, BoardPlan.Middle + 5, c => DicePainter.PaintDie(c, 5, 14));
    }

    private static void PaintStack(SKCanvas canvas, int point, int count, CheckerSkin skin)
    {
        for (int i = 0; i < count; i++)
        {
            var seat = BoardPlan.Seat(point, i, count);
            PaintAt(canvas, seat.X, seat.Y, c => CheckerPainter.Paint(c, skin));
        }
    }

    /// <summary>
    /// Save and Restore keep the shift to this one drawing; without them each checker would start
    /// from the place of the one before.
    /// </summary>
    private static void PaintAt(SKCanvas canvas, float x, float y, Action<SKCanvas> paint)
    {
        canvas.Save();
        canvas.Translate(x, y);
        paint(canvas);
        canvas.Restore();
    }
}
