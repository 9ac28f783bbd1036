/*
 * Names the two sides and flips between them; Opposite turns White into Black.
 */
namespace Board;

public enum CheckerColor
{
    Black,
    White,
}

public static class CheckerColorExtensions
{
    public static CheckerColor Opposite(this CheckerColor color) => color == CheckerColor.Black ? CheckerColor.White : CheckerColor.Black;
}
