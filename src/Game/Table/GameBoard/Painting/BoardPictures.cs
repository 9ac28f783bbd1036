using Engine;

namespace Game;

/// <summary>Boards without anything that moves, as pictures: they take long, so they are painted aside; the last few are kept.</summary>
public static class BoardPictures
{
    /// <summary>The board's own size and all its shadow, in the units of <see cref="BoardPlan"/>.</summary>
    public const float Width = BoardPlan.Width + (2 * Margin), Height = BoardPlan.Height + (2 * Margin);

    private const float Margin = BoardPainter.Overhang;
    private const float Usual = 1.5f, Finest = 4, Step = 0.5f;

    /// <summary>The room's board, and one of each player.</summary>
    private const int Kept = 3;

    /// <summary>A back lasts as long as the picture that needs it.</summary>
    private static readonly BoardPictureShelf[] Fronts = Shelves(Kept, Front), Backs = Shelves(kept: 0, Back);

    /// <param name="skin">The board's material.</param>
    /// <param name="fineness">Pixels for one unit; see <see cref="FinenessOn"/>.</param>
    /// <remarks>When it is ready, so is all that is seen while such a board opens.</remarks>
    public static PreparedPicture Of(BoardSkin skin, float fineness = Usual) => Fronts[(int)(fineness / Step)].Of(skin);

    /// <summary>Of the right half, which lies on top while the board is closed.</summary>
    public static PreparedPicture BackOf(BoardSkin skin, float fineness) => Backs[(int)(fineness / Step)].Of(skin);

    /// <summary>Finer than the board is shown, so that it stays sharp when it is seen in perspective.</summary>
    public static float FinenessOn(Display display)
    {
        float shown = MathF.Min(display.Size.Width / 1280f, display.Size.Height / 720f);
        return Math.Clamp(MathF.Ceiling(shown * 1.25f / Step) * Step, Usual, Finest);
    }

    /// <summary>One for each step of fineness.</summary>
    private static BoardPictureShelf[] Shelves(int kept, Func<BoardSkin, float, PreparedPicture> create) =>
        [.. Enumerable.Range(0, (int)(Finest / Step) + 1).Select(step => new BoardPictureShelf(kept, skin => create(skin, step * Step)))];

    private static PreparedPicture Front(BoardSkin skin, float fineness) =>
        new(Width, Height, fineness, [.. skin.Materials, BackOf(skin, fineness), .. OpeningBoardPainter.Shadows], canvas =>
        {
            canvas.Translate(Margin, Margin);
            BoardPainter.Paint(canvas, skin);
        });

    private static PreparedPicture Back(BoardSkin skin, float fineness) => new(
        OpeningBoardPainter.Back.Width, OpeningBoardPainter.Back.Height, fineness, skin.Materials,
        canvas => OpeningBoardPainter.PaintBack(canvas, skin));
}
