namespace BackgammonAI.Tests;

public sealed class WeighingTests
{
    private static readonly int[] home = [5, 5, 5, 4, 4, 4, 3, 3, 3, 2, 2, 1, 1];

    public static TheoryData<string, AIInput, string> ClearChoices => new()
    {
        { "makes the best point", Positions.Of(Positions.OwnStart, Positions.OtherStart, [3, 1]), "Move 7/4:3, Move 5/4:1" },
        { "makes the bar point", Positions.Of(Positions.OwnStart, Positions.OtherStart, [6, 1]), "Move 12/6:6, Move 7/6:1" },
        { "hits the last checker", Positions.Of([.. home, 20, 20], [14, 22, 22, 23, 23], [6, 1]), "Move 20/14:6" },
        { "leaves no shot", Positions.Of([5, 5, 4, 4, 4, 3, 3], [0, 0, 20], [6, 1]), "BearOff 5:6, Move 5/4:1" },
        { "bears off two in a race", Positions.Of([5, 1, 0], [20], [2, 1]), "BearOff 1:2, BearOff 0:1" },
        { "wins", Positions.Of([3], [20], [1, 6]), "BearOff" },
    };

    [Theory]
    [MemberData(nameof(ClearChoices))]
    public void The_strongest_plays_what_any_good_player_would(string what, AIInput table, string expected)
    {
        var brain = new BackgammonAIWeighing(
            BackgammonAIWeighing.FlawlessLevel, (_, _) => throw new InvalidOperationException("It guesses."));
        var plan = Positions.Describe(brain.ThinkMove(table));
        Assert.True(plan.Contains(expected, StringComparison.Ordinal), $"{what}: {plan}");
    }

    [Theory]
    [InlineData(new[] { 6, 5 }, 7)]
    [InlineData(new[] { 2, 1 }, 15)]
    [InlineData(new[] { 1, 1, 1, 1 }, 42)]
    [InlineData(new[] { 5, 5, 5, 5 }, 4)]
    public void Each_position_that_an_opening_roll_can_leave_is_listed_once(int[] dice, int turns) =>
        Assert.Equal(turns, WholeTurn.ListAll(new Position(Positions.Of(Positions.OwnStart, Positions.OtherStart, dice)), dice).Count);

    [Theory]
    [InlineData(new[] { 10, 9 }, false, true)]
    [InlineData(new[] { 5, 6 }, true, true)]
    [InlineData(new[] { 0, 0 }, true, false)]
    public void A_lead_in_the_race_is_doubled_and_a_large_one_declined(int[] lastTwo, bool doubles, bool isTaken)
    {
        int[] leader = [.. home, .. lastTwo], trailer = [.. home, 8, 7];
        Assert.Equal(doubles, BackgammonAIWeighing.WantsToDouble(Positions.Of(leader, Mirrored(trailer), [])));
        Assert.Equal(isTaken, BackgammonAIWeighing.WantsToTake(Positions.Of(trailer, Mirrored(leader), [])));
    }

    private static int[] Mirrored(int[] points) => [.. points.Select(Position.Mirror)];
}
