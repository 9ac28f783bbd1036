/*
 * Checks where a checker on Black's bar may enter, with which dice, and which entries the rules
 * forbid. Each case sets up a board through Positions, asks GameBoardRules and compares both
 * answers as text.
 */
namespace Board.Tests;

public sealed class BarEntriesTests
{
    /// <summary>
    /// A die enters at 24 minus its number. In the fourth case 23 by 1 is illegal because neither
    /// 23 nor 10 can then play the 6 (17 and 4 are held), while after 18 by 6 the 10 can play the
    /// 1.
    /// </summary>
    public static TheoryData<string, int, int[], int[], int[], string, string> Cases => new()
    {
        { "goes on with the other die", 1, [], [], [3, 1], "21 by 3, 20 by 3+1, 23 by 1, 20 by 1+3", "" },
        { "waits for the next", 2, [], [], [3, 1], "21 by 3, 23 by 1", "" },
        { "a double goes far", 1, [], [], [5, 5, 5], "19 by 5, 14 by 5+5, 9 by 5+5+5", "" },
        { "both dice if possible", 1, [10], [17, 17, 4, 4], [6, 1], "18 by 6", "23 by 1" },
        { "either die while others wait", 2, [10], [17, 17, 4, 4], [6, 1], "18 by 6, 23 by 1", "" },
        { "either die if only one can be played", 1, [], [17, 17], [6, 1], "18 by 6, 23 by 1", "18 by 6, 23 by 1" },
        { "shut out", 1, [], [18, 18, 23, 23], [6, 1], "", "" },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Checkers_enter(string rule, int bar, int[] own, int[] other, int[] dice, string entries, string illegal)
    {
        var board = Positions.Of(own, other, bar);
        var moves = GameBoardRules.FindPossibleBarExitDropPoints(
            board, bar, CheckerColor.Black, ControllerDirection.REVERSED, useOnlyOneRoll: bar > 1, dice, out var illegalMoves);
        Assert.Equal((rule, entries, illegal), (rule, Positions.Describe(moves), Positions.Describe(illegalMoves)));
        Assert.All(moves, move => Assert.Equal(BoardMove.NOT_SET, move.Source));
    }
}
