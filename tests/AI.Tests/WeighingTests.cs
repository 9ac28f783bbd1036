/*
 * Tests BackgammonAIWeighing from its best level down to the lowest. Some tests go through
 * ThinkMove with an AIInput and compare the plan's text, others call Choose on a Position and look
 * at the resulting position or its steps. Lower levels err at random, so their tests run over many
 * seeds and mostly ask for a share of good choices. The last test checks TurnList, which lists the
 * turns for a roll.
 */
namespace BackgammonAI.Tests;

public sealed class WeighingTests
{
    /// <summary>
    /// Thirteen checkers, so that a case can add two of its own to make fifteen.
    /// </summary>
    private static readonly int[] home = [5, 5, 5, 4, 4, 4, 3, 3, 3, 2, 2, 1, 1];

    /// <summary>
    /// The expected text need only occur in the plan. From 3 with a 1 and a 6, the checker may go
    /// off at once or after a step to 2, so "BearOff" alone is asked for.
    /// </summary>
    public static TheoryData<string, AIInput, string> ClearChoices => new()
    {
        { "hits the last checker", Positions.Of([.. home, 20, 20], [14, 22, 22, 23, 23], [6, 1]), "Move 20/14:6" },
        { "leaves no shot", Positions.Of([5, 5, 4, 4, 4, 3, 3], [0, 0, 20], [6, 1]), "BearOff 5:6, Move 5/4:1" },
        { "bears off two in a race", Positions.Of([5, 1, 0], [20], [2, 1]), "BearOff 1:2, BearOff 0:1" },
        { "bears off though the race is lost", Positions.Of([5, 5, 5, 4, 4, 2, 2, 2], [23, 23, 23], [3, 2]), "BearOff" },
        { "wins", Positions.Of([3], [20], [1, 6]), "BearOff" },
    };

    [Theory]
    [MemberData(nameof(ClearChoices))]
    public void The_best_plays_what_any_good_player_would(string what, AIInput table, string expected)
    {
        var plan = Positions.Describe(Learned.Brain(Skill.Best).ThinkMove(table));
        Assert.True(plan.Contains(expected, StringComparison.Ordinal), $"{what}: {plan}");
    }

    /// <summary>Players of these levels err often, but this shot is the last chance in a game that is all but lost.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(20)]
    public void What_is_plainly_right_tempts_nobody_to_play_otherwise(int level)
    {
        // One side's point p is the other's 25 - p. The 4 takes a checker from 24 to 20, the other
        // side's 5, where one stands alone. The hit has to come with each of the 200 seeds.
        var position = Positions.ByPoints("24 24 24 9 4 4 4 4 3 3 2 2 1 1 1", "6 5 4 4 3 3 2 2 2 2");
        for (var seed = 0; seed < 200; seed++)
            Assert.Equal(1, Learned.Brain(Skill.OfLevel(level), seed).Choose(position, [4, 2]).Result.Other[Side.Bar]);
    }

    /// <summary>A checker alone on a point that one wants anyway. Now and then somebody would rather run.</summary>
    [Theory]
    [InlineData(1, 3, 1, 20, 95)]
    [InlineData(8, 3, 1, 20, 95)]
    [InlineData(8, 4, 2, 21, 70)]
    public void Who_can_hit_early_sees_it(int level, int high, int low, int blot, int leastPercent)
    {
        // One of the other side's two rear checkers has moved up from 24. On its 20 it stands on
        // the 5 of the side to move, where both 8/5 and 6/5 hit with a 3 and a 1.
        var position = Positions.ByPoints("24 24 13 13 13 13 13 8 8 8 6 6 6 6 6", $"24 {blot} 13 13 13 13 13 8 8 8 6 6 6 6 6");
        var hits = Enumerable.Range(0, 200)
            .Count(seed => Learned.Brain(Skill.OfLevel(level), seed).Choose(position, [high, low]).Result.Other[Side.Bar] > 0);
        // Of 200 tries, half the number of hits is the percentage: 95 % are 190 hits.
        Assert.InRange(hits / 2.0, leastPercent, 100);
    }

    /// <summary>
    /// While a game is young, a point with seven checkers, or one more on the two lowest without a hit, looks wrong to everybody. Now and
    /// then a roll leaves nothing else.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(12)]
    public void Whoever_errs_neither_heaps_his_checkers_up_nor_buries_them(int level)
    {
        var (turns, ugly) = (0, 0);
        for (var game = 0; game < 100; game++)
        {
            var (dice, brain, position) = (new Random(game), Learned.Brain(Skill.OfLevel(level), game), Position.Start);
            for (var turn = 0; turn < 20; turn++)
            {
                var (one, other) = (dice.Next(1, 7), dice.Next(1, 7));
                var next = brain.Choose(position, one == other ? [one, one, one, one] : [one, other]).Result;
                // Compared before the sides are turned, so Own is still the player who moved. More
                // checkers on the two lowest points are excused if the other side's bar has gained
                // one.
                var isBuried = next.Own[0] + next.Own[1] > position.Own[0] + position.Own[1] && next.Other[Side.Bar] == position.Other[Side.Bar];
                if (isBuried || Enumerable.Range(0, Side.Bar).Any(point => next.Own[point] >= 7)) ugly++;
                turns++;
                // The same brain plays both sides in turn.
                position = next.Turned;
            }
        }
        Assert.InRange(100.0 * ugly / turns, 0, 12);
    }

    /// <summary>Each roll with the plays that the books call best, or as good.</summary>
    [Theory]
    [InlineData(2, 1, "13/11 6/5", "13/11 24/23")]
    [InlineData(3, 1, "6/5 8/5")]
    [InlineData(3, 2, "13/11 24/21", "13/10 13/11", "13/10 24/22")]
    [InlineData(4, 1, "13/9 24/23", "13/9 6/5")]
    [InlineData(4, 2, "6/4 8/4")]
    [InlineData(4, 3, "13/10 24/20", "13/9 24/21", "13/9 13/10")]
    [InlineData(5, 1, "13/8 24/23", "13/8 6/5")]
    [InlineData(5, 2, "13/8 24/22", "13/11 13/8")]
    [InlineData(5, 3, "6/3 8/3")]
    [InlineData(5, 4, "13/8 24/20", "13/8 13/9")]
    [InlineData(6, 1, "13/7 8/7")]
    [InlineData(6, 2, "13/11 24/18")]
    [InlineData(6, 3, "18/15 24/18", "13/10 24/18")]
    [InlineData(6, 4, "18/14 24/18", "13/9 24/18", "6/2 8/2")]
    [InlineData(6, 5, "18/13 24/18")]
    public void The_opening_is_played_as_in_the_books(int high, int low, params string[] recommended)
    {
        // Write sorts the steps as text, so the recommended plays must be spelled in that order:
        // "13/11 6/5", never "6/5 13/11". A checker that runs from 24 to 13 appears as "18/13
        // 24/18".
        Assert.Contains(Write(Learned.Brain(Skill.Best).Choose(Position.Start, [high, low])), recommended);
    }

    [Theory]
    [InlineData(3, 1, "6/5 8/5")]
    [InlineData(4, 2, "6/4 8/4")]
    [InlineData(5, 3, "6/3 8/3")]
    [InlineData(6, 1, "13/7 8/7")]
    [InlineData(6, 5, "18/13 24/18")]
    public void A_casual_player_opens_the_plain_rolls_as_everybody_does(int high, int low, string expected)
    {
        for (var seed = 0; seed < 20; seed++)
        {
            var turn = new BackgammonAIWeighing(Learned.Judge, Skill.OfLevel(8), new Random(seed).Next).Choose(Position.Start, [high, low]);
            Assert.Equal(expected, Write(turn));
        }
    }

    /// <summary>
    /// With 6 and 5, three sixes (24/18, 13/7, 8/2) combine with two fives (13/8, 8/3) into six
    /// positions, and 24/18/13 makes the seventh. 13/7/2 isn't new, as it leaves the same position
    /// as 13/8 with 8/2.
    /// </summary>
    [Theory]
    [InlineData(new[] { 6, 5 }, 7)]
    [InlineData(new[] { 2, 1 }, 15)]
    [InlineData(new[] { 1, 1, 1, 1 }, 42)]
    [InlineData(new[] { 5, 5, 5, 5 }, 4)]
    public void Each_position_that_an_opening_roll_can_leave_is_listed_once(int[] dice, int turns)
    {
        var list = new TurnList().Fill(Position.Start, dice);
        Assert.Equal(turns, list.Length);
        Assert.Equal(turns, list.ToArray().Select(turn => turn.Result).Distinct().Count());
    }

    /// <summary>
    /// Steps count points from 0, so one is added to both ends.
    /// </summary>
    private static string Write(in WholeTurn turn) =>
        string.Join(' ', turn.Steps.Select(static step => $"{step.From + 1}/{step.From + 1 - step.Die}").Order(StringComparer.Ordinal));
}
