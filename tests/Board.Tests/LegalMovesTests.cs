/*
 * Checks the moves offered to Black's checkers on the points, and those forbidden, for one roll at
 * a time. Each case holds a position, the dice and both answers as text, which Positions makes
 * from what GameBoardRules finds.
 */
namespace Board.Tests;

public sealed class LegalMovesTests
{
    /// <summary>
    /// In the second case the 12 must play the 1 first, since 6 is held; 3 to 2 is forbidden
    /// because the 6 could then not be played. A checker on 4 is 5 pips from home, so the 5 takes
    /// it off, not the 6.
    /// </summary>
    public static TheoryData<string, int[], int[], int[], string, string> Cases => new()
    {
        { "each order, each landing", [20], [], [3, 1], "20: 17 by 3, 16 by 3+1, 19 by 1, 16 by 1+3", "" },
        { "both dice if possible", [12, 3], [6, 6], [6, 1], "12: 11 by 1, 5 by 1+6", "3: 2 by 1" },
        { "either die, even the smaller", [7], [0, 0], [6, 1], "7: 1 by 6, 6 by 1", "" },
        { "a larger die for the farthest", [3, 1], [], [6, 2], "3: 1 by 2, off by 6; 1: off by 2", "" },
        { "an exact die first", [4], [], [6, 5], "4: off by 5", "" },
        { "a hit ends the way", [20], [17], [3, 1], "20: 17 by 3, 19 by 1, 16 by 1+3", "" },
        { "a hit ends the way home", [3], [1], [2, 2, 2, 2], "3: 1 by 2", "" },
        { "four steps", [23], [], [5, 5, 5, 5], "23: 18 by 5, 13 by 5+5, 8 by 5+5+5, 3 by 5+5+5+5", "" },
        { "nothing", [23], [22, 22, 21, 21], [1, 2], "", "" },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Moves_of_both_directions(string rule, int[] own, int[] other, int[] dice, string legal, string illegal)
    {
        var board = Positions.Of(own, other);
        var moves = GameBoardRules.FindLegalMoves(board, CheckerColor.Black, ControllerDirection.REVERSED, dice, out var forbidden);
        Assert.Equal((rule, legal, illegal), (rule, Positions.Describe(moves), Positions.Describe(forbidden)));
    }
}
