using System.Numerics;

namespace Game;

/// <summary>
/// Where the table lies in a window, and how large the things round it are. They stand in columns beside it; where it would be clearly
/// larger with them above and below, they do that.
/// </summary>
/// <param name="IsTall">They stand above and below.</param>
/// <param name="IsLow">They stand in columns too short for all of them in their usual places.</param>
/// <param name="Scale">Points of the desktop that a unit of the screens round the table takes at least.</param>
/// <param name="Room">What is left for the board, in pixels from the lower left corner.</param>
public readonly record struct TableArrangement(bool IsTall, bool IsLow, float Scale, (Vector2 Min, Vector2 Max) Room)
{
    /// <summary>Units that the columns need at least, and the strips above and below.</summary>
    public const float LeftColumn = 218, RightColumn = 112, Above = 100, Below = 152;

    /// <summary>So many units at least stand side by side in a strip.</summary>
    public const float StripWidth = 600;

    /// <summary>Units from the top of a column to its foot: in usual places, and when what can gives way.</summary>
    private const float UsualHeight = 710, LeastHeight = 572;

    private const float ClearlyLarger = 1.1f;

    /// <summary>What is 50 units large can then be pressed with a finger.</summary>
    private const float LeastScale = 0.8f;

    /// <param name="window">In pixels.</param>
    /// <param name="density">Pixels for one point of the desktop.</param>
    /// <param name="usualScale">Pixels that a unit takes on screens that know nothing of the table.</param>
    /// <param name="board">Its width by its height, as it is seen.</param>
    public static TableArrangement For(Vector2 window, float density, float usualScale, float board)
    {
        float least = LeastScale * density, beside = MathF.Max(usualScale, MathF.Min(least, window.Y / LeastHeight));
        float free = window.Y - (window.X / board);
        float stacked = MathF.Min(MathF.Max(free / (Above + Below), MathF.Max(usualScale, least)), window.X / StripWidth);
        Vector2 column = new(window.X - ((LeftColumn + RightColumn) * beside), window.Y), strip = new(window.X, window.Y - ((Above + Below) * stacked));
        bool isTall = WidthIn(strip) > WidthIn(column) * ClearlyLarger;
        bool isLow = window.Y < UsualHeight * beside;
        if (!isTall) return new(false, isLow, beside / density, (new(LeftColumn * beside, 0), new(window.X - (RightColumn * beside), window.Y)));
        float spare = (strip.Y - (WidthIn(strip) / board)) / 2;
        return new(true, false, stacked / density, (new(0, (Below * stacked) + spare), new(window.X, window.Y - (Above * stacked) - spare)));

        float WidthIn(Vector2 room) => MathF.Min(room.X, room.Y * board);
    }
}
