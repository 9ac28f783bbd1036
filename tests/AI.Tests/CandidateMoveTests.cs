/*
 * Checks which targets AIHelper offers for given checkers and dice, and by which order of dice.
 * Each test gets its helper from Refresh, which fills a board and computes the moves before
 * anything is asked. Checkers move towards lower numbers, so a 5 takes one from 10 to 5.
 */
namespace BackgammonAI.Tests;

public sealed class CandidateMoveTests
{
    /// <summary>
    /// Two opposing checkers block a number: with 5 blocked, 10 gets to 3 only through 8, hence
    /// "2+5". A checker on the bar counts from 24, so a 6 lands on 18.
    /// </summary>
    public static TheoryData<string, int[], int[], int[], int, string> Cases => new()
    {
        { "each die, then both", [10], [], [5, 2], 0, "5 by 5, 8 by 2, 3 by 5+2" },
        { "both in the order that is open", [10], [5, 5], [5, 2], 0, "8 by 2, 3 by 2+5" },
        { "not both where every way is blocked", [10], [5, 5, 8, 8], [5, 2], 0, "" },
        { "a double, dice and ways", [20], [], [4, 4, 4, 4], 0, "16 by 4, 16 by 4, 16 by 4, 16 by 4, 4 by 4+4+4+4, 8 by 4+4+4, 12 by 4+4" },
        { "a double up to the block", [20], [12, 12], [4, 4, 4, 4], 0, "16 by 4, 16 by 4, 16 by 4, 16 by 4" },
        { "from the bar alone", [10], [], [6, 1], 1, "18 by 6, 23 by 1, 17 by 6+1" },
        { "not off the board", [3, 8], [], [6, 1], 0, "2 by 1, 2 by 6, 7 by 1, 1 by 6+1" },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Moves_are_listed_for_each_checker(string rule, int[] own, int[] other, int[] dice, int bar, string expected)
    {
        var moves = Refresh(own, other, dice, bar).GetAllPossibleMoves().Select(move =>
            $"{move.Target} by {string.Join('+', Enumerable.Range(0, move.Path.Length).Select(step => move.Path[step]))}");
        // The joined text also fixes order and repeats; the rule stands on both sides so that a
        // failure names its case.
        Assert.Equal((rule, expected), (rule, string.Join(", ", moves)));
    }

    /// <summary>
    /// Single dice and the sum of all are expected, but no sums between: three 4s from 20 give 16
    /// and 8, not 12.
    /// </summary>
    [Theory]
    [InlineData(new[] { 4, 4, 4 }, 20, "16 16 16 8")]
    [InlineData(new[] { 3, 3, 3, 3 }, 15, "12 12 12 12 3")]
    [InlineData(new[] { 5, 2 }, 20, "13 15 18")]
    public void A_point_reaches_the_distances_of_the_dice(int[] dice, int point, string expected) =>
        Assert.Equal(expected, string.Join(' ', Refresh([point], [], dice).MovesFromIndex(point)));

    /// <summary>
    /// In the last case 7-3 and 5-1 both reach 4, yet unequal dice don't count.
    /// </summary>
    [Theory]
    [InlineData(new[] { 3, 3 }, new[] { 7, 7 }, true)]
    [InlineData(new[] { 3, 3 }, new[] { 7 }, false)]
    [InlineData(new[] { 3, 3, 3, 3 }, new[] { 7, 7 }, false)]
    [InlineData(new[] { 3, 1 }, new[] { 7, 5 }, false)]
    public void Only_the_last_two_dice_of_a_double_move_a_pair(int[] dice, int[] own, bool expected) =>
        Assert.Equal(expected, Refresh(own, [], dice).CanMakeAnchorAtIndex(4));

    [Fact]
    public void What_needs_used_dice_or_a_checker_that_waits_is_passed_over()
    {
        var helper = Refresh([10], [], [5, 2]);
        // Uses up the 5, so afterwards only 8 can be reached, by the 2.
        Assert.Equal(new DicePath(5), helper.GetDicePathToIndex(5, remove: true));
        Assert.Equal([false, true, false], new[] { 5, 8, 3 }.Select(helper.CanMoveToIndex));

        // The cases above list 17 by 6+1 for this same position; this query leaves it out.
        Assert.False(Refresh([10], [], [6, 1], bar: 1).CanMoveToIndex(17));
    }

    private static AIHelper Refresh(int[] own, int[] other, int[] dice, int bar = 0)
    {
        var input = Positions.Of(own, other, dice);
        var board = new BoardRepresentation();
        board.Fill(input.MyCheckers, input.OpponentCheckers);
        var helper = new AIHelper();
        helper.RefreshAllPossibleMoves(board, [.. dice], bar, withoutHome: true);
        return helper;
    }
}
