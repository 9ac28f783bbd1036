using System.Runtime.CompilerServices;
using Engine;

namespace Game;

/// <summary>Boards without anything that moves, as pictures: they take long, so each is painted once, aside.</summary>
public static class BoardPictures
{
    /// <summary>The board's own size and all its shadow, in the units of <see cref="BoardPlan"/>.</summary>
    public const float Width = BoardPlan.Width + (2 * Margin), Height = BoardPlan.Height + (2 * Margin);

    private const float Margin = BoardPainter.Overhang, Fineness = 2;

    private static readonly ConditionalWeakTable<BoardSkin, PreparedPicture> Known = [];

    public static PreparedPicture Of(BoardSkin skin) => Known.GetValue(skin, static skin => new PreparedPicture(Width, Height, Fineness, skin.Materials, canvas =>
    {
        canvas.Translate(Margin, Margin);
        BoardPainter.Paint(canvas, skin);
    }));
}
