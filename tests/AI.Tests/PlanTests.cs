/*
 * Pins the turns that BackgammonAIBasic plans, in the computer's frame of points 0 to 23, where
 * checkers move towards 0. Positions.Of builds the input, ThinkMove plans, and Describe turns the
 * plan into text such as "Move 7/4:3", from 7 to 4 with a 3. The order of the steps counts, since
 * the texts are compared whole. The random source throws, so a plan that needed chance would fail
 * its test.
 */
namespace BackgammonAI.Tests;

public sealed class PlanTests
{
    [Theory]
    [InlineData(true, new[] { 3, 1 }, "Move 7/4:3, Move 5/4:1")]
    [InlineData(true, new[] { 6, 1 }, "Move 12/6:6, Move 7/6:1")]
    [InlineData(true, new[] { 6, 5 }, "Move 23/17:6, Move 17/12:5")]
    [InlineData(false, new[] { 3, 1 }, "Move 5/4:1, Move 7/4:3")]
    [InlineData(false, new[] { 6, 6, 6, 6 }, "Move 12/6:6, Move 12/6:6, Move 23/17:6, Move 12/6:6")]
    public void The_first_turn_is_played_from_the_book(bool isStarting, int[] dice, string expected)
    {
        var input = Positions.Of(Positions.OwnStart, Positions.OtherStart, dice);
        input.IsAIStarting = isStarting;
        Assert.Equal(expected, Positions.Describe(new BackgammonAIBasic(Never).ThinkMove(input)));
    }

    [Fact]
    public void The_answer_to_an_opening_hits_what_it_left_alone()
    {
        // Adding a checker on 4 and dropping the first entry, a 0, keeps the other side at
        // fifteen: one of its checkers has gone from 0 to 4 and stands there alone.
        int[] other = [.. Positions.OtherStart, 4];
        var input = Positions.Of(Positions.OwnStart, other[1..], [3, 2]);
        Assert.Equal("Move 7/4:3, Move 7/5:2", Positions.Describe(new BackgammonAIBasic(Never).ThinkMove(input)));
    }

    /// <summary>
    /// The bar counts as 24: a 4 enters on 20, while a 3 would land on 21, which two checkers
    /// block, so the second checker stays out. With checkers on 5 and 2, a 4 plays nothing: 5 to 1
    /// is blocked, and the checker on 2 may not overshoot while one stands behind it.
    /// </summary>
    public static TheoryData<string, AIInput, string> LaterTurns => new()
    {
        { "far behind, it runs", Positions.Of([23, 23, 22, 5, 5], [20, 20, 21], [6, 5]), "Move 22/16:6, Move 16/11:5" },
        { "else it may attack", Positions.Of([23, 23, 8, 5, 5], [18, 3, 3], [5, 4], otherBar: 1), "Move 23/18:5, Move 23/19:4" },
        { "who waits on the bar enters first", Positions.Of([5], [19, 19, 21, 21, 23, 23], [4, 3], bar: 2), "TakeFromBar 20:4" },
        { "entering, it hits", Positions.Of([5, 5], [19, 22, 22, 8], [5, 1], bar: 1, otherBar: 1), "TakeFromBar 19:5, Move 19/18:1" },
        { "the last one home, it bears off", Positions.Of([6, 3, 3], [], [6, 4]), "Move 6/0:6, BearOff 3:4" },
        { "exact dice bear off first", Positions.Of([4, 2, 0], [], [5, 1]), "BearOff 0:1, BearOff 4:5" },
        { "else it moves up", Positions.Of([5, 5], [], [4, 3]), "Move 5/2:3, Move 5/1:4" },
        { "the farthest overshoots", Positions.Of([2, 1], [], [5, 6]), "BearOff 2:5, BearOff 1:6" },
        { "but no nearer one", Positions.Of([5, 2], [1, 1], [4]), "" },
        { "nor one that moves up before", Positions.Of([5, 2], [1, 1], [4, 4, 4, 4]), "" },
        { "bearing off, it hits", Positions.Of([5, 5, 4], [2, 1], [3, 1]), "Move 4/1:3, Move 5/4:1" },
    };

    [Theory]
    [MemberData(nameof(LaterTurns))]
    public void Later_turns_suit_the_position(string rule, AIInput input, string expected)
    {
        // One turn already counted makes this a later turn, not the first one that the book
        // answers.
        var player = new BackgammonAIBasic(Never) { CounterOfAiTurns = 1 };
        Assert.Equal((rule, expected), (rule, Positions.Describe(player.ThinkMove(input))));
    }

    /// <summary>
    /// Neighbouring rows sit on both sides of a limit: a lone checker on 20 rates GOOD and on 19
    /// VERY_BAD, so an error of a single pip shows up.
    /// </summary>
    [Theory]
    [InlineData(new[] { 19, 10 }, new int[0], 0, StrategyScore.VERY_GOOD)]
    [InlineData(new[] { 6 }, new int[0], 1, StrategyScore.GOOD)]
    [InlineData(new[] { 20 }, new int[0], 0, StrategyScore.GOOD)]
    [InlineData(new[] { 19 }, new int[0], 0, StrategyScore.VERY_BAD)]
    [InlineData(new int[0], new[] { 15 }, 0, StrategyScore.VERY_BAD)]
    [InlineData(new int[0], new[] { 14 }, 0, StrategyScore.BAD)]
    [InlineData(new int[0], new[] { 0, 18 }, 0, StrategyScore.VERY_BAD)]
    public void Running_is_for_who_has_more_pips_to_go(int[] own, int[] other, int bar, StrategyScore expected) =>
        Assert.Equal(expected, new AIRunningStrategy().CalculateValidnessRating(Positions.Of(own, other, [], bar)));

    private static int Never(int from, int below) => throw new InvalidOperationException("Nothing here is left to chance.");
}
