using System.Runtime.CompilerServices;
using Engine;

namespace Game;

/// <summary>Boards without anything that moves, as pictures: they take long, so each is painted once, aside.</summary>
public static class BoardPictures
{
    /// <summary>The board's own size and all its shadow, in the units of <see cref="BoardPlan"/>.</summary>
    public const float Width = BoardPlan.Width + (2 * Margin), Height = BoardPlan.Height + (2 * Margin);

    private const float Margin = BoardPainter.Overhang;
    private const int Usual = 2, Finest = 4;

    private static readonly ConditionalWeakTable<BoardSkin, PreparedPicture?[]> Known = [], Backs = [];

    /// <param name="skin">The board's material.</param>
    /// <param name="fineness">Pixels for one unit; see <see cref="FinenessOn"/>.</param>
    /// <remarks>When it is ready, so is all that is seen while such a board opens.</remarks>
    public static PreparedPicture Of(BoardSkin skin, int fineness = Usual) => Find(Known, skin, fineness, () => new PreparedPicture(
        Width, Height, fineness, [.. skin.Materials, BackOf(skin, fineness), .. OpeningBoardPainter.Shadows], canvas =>
        {
            canvas.Translate(Margin, Margin);
            BoardPainter.Paint(canvas, skin);
        }));

    /// <summary>Of the right half, which lies on top while the board is closed.</summary>
    public static PreparedPicture BackOf(BoardSkin skin, int fineness) => Find(Backs, skin, fineness, () => new PreparedPicture(
        OpeningBoardPainter.Back.Width, OpeningBoardPainter.Back.Height, fineness, skin.Materials, canvas => OpeningBoardPainter.PaintBack(canvas, skin)));

    /// <summary>Finer than the board is shown, so that it stays sharp when it is seen in perspective.</summary>
    public static int FinenessOn(Display display)
    {
        float shown = MathF.Min(display.Size.Width / 1280f, display.Size.Height / 720f);
        return Math.Clamp((int)MathF.Ceiling(shown * 1.25f), Usual, Finest);
    }

    private static PreparedPicture Find(ConditionalWeakTable<BoardSkin, PreparedPicture?[]> known, BoardSkin skin, int fineness, Func<PreparedPicture> create)
    {
        var pictures = known.GetValue(skin, static _ => new PreparedPicture?[Finest + 1]);
        lock (pictures) return pictures[fineness] ??= create();
    }
}
