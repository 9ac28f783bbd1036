/*
 * Checks when the computer doubles and takes. Each test builds a Position from two lists of
 * points, asks CubeDecision.In for the gains and reads a gain above zero as a double or a take.
 * The judge comes from the weights file by way of Learned, so new weights can change these
 * results. The first test pins the verdict on single positions, the second finds the leads in a
 * long race at which the verdict turns.
 */
namespace BackgammonAI.Tests;

/// <summary>Cubes as the books play them. Each side names its own points, with the bar as 25.</summary>
public sealed class CubeTests
{
    private const string Start = "24 24 13 13 13 13 13 8 8 8 6 6 6 6 6";
    private const string Priming = "24 24 13 13 8 8 7 7 6 6 6 5 5 4 4";
    /// <summary>
    /// Nine checkers with 44 pips; the space at the end lets six more points follow. With 7 8 9 10
    /// 10 12 they make 100 pips, so the other side's 108, 110, 112 or 116 give the lead in percent.
    /// </summary>
    private const string Home = "6 6 6 5 5 5 4 4 3 ";
    private const string Closed = "6 6 6 5 5 5 4 4 4 3 3 2 2 1 1";

    /// <summary>
    /// With two rolls each, the side to move loses if it throws no double and the other side does:
    /// 5/6 × 1/6 = 5/36, about 14 %. That is below the 25 % a take needs, hence the pass.
    /// </summary>
    [Theory]
    [InlineData("the beginning", Start, Start, "no double, take")]
    [InlineData("a level race", Home + "7 8 9 10 10 12", Home + "7 8 9 10 10 12", "no double, take")]
    [InlineData("a race with a lead of 8 %", Home + "7 8 9 10 10 12", Home + "8 10 10 12 12 12", "double, take")]
    [InlineData("a race with a lead of 10 %", Home + "7 8 9 10 10 12", Home + "10 10 10 12 12 12", "double, take")]
    [InlineData("a race with a lead of 12 %", Home + "7 8 9 10 10 12", Home + "10 10 12 12 12 12", "double, take")]
    [InlineData("a race with a lead of 16 %", Home + "7 8 9 10 10 12", Home + "12 12 12 12 12 12", "double, pass")]
    [InlineData("the last roll, 15 of 36 win", "6 1", "1", "no double, take")]
    [InlineData("the last roll, 19 of 36 win", "5 2", "1", "double, take")]
    [InlineData("a turn too early, 55 % win", "3 2 2 2", "5 2 1", "no double, take")]
    [InlineData("a turn too early, 56 % win", "2 2 2 2", "3 3 2", "no double, take")]
    [InlineData("two rolls each", "1 1 1 1", "1 1 1 1", "double, pass")]
    [InlineData("four rolls each", "1 1 1 1 1 1 1 1", "1 1 1 1 1 1 1 1", "double, take")]
    [InlineData("a closeout after five are borne off", Closed, "25 5 5 4 4 3 3 2 2 1", "double, pass")]
    [InlineData("a closeout of two", Closed, "25 25 6 6 6 5 5 5 4 4 4 3 3 2 2", "double, pass")]
    [InlineData("an ace-point game", "8 8 7 7 6 6 6 5 5 5 4 4 4 3 3", "24 24 6 6 6 5 5 5 4 4 4 3 3 2 2", "double, pass")]
    [InlineData("a full prime against a broken one", "13 12 9 9 8 8 7 7 6 6 5 5 4 4 2", "24 13 13 8 8 8 6 6 6 6 5 5 5 4 4", "double, pass")]
    [InlineData("two primes, nobody at the edge", Priming, Priming, "no double, take")]
    public void The_cube_is_used_as_any_club_player_would(string what, string own, string other, string expected)
    {
        var position = Positions.ByPoints(own, other);
        var decision = CubeDecision.In(position, holdsCube: false, new Foresight(Learned.Judge));
        var (doubles, takes) = (decision.GainOfDouble > 0 ? "double" : "no double", decision.GainOfTake > 0 ? "take" : "pass");
        Assert.Equal((what, expected), (what, $"{doubles}, {takes}"));
    }

    [Fact]
    public void A_long_race_is_doubled_redoubled_and_given_up_at_the_leads_of_the_books()
    {
        var own = "6 6 6 6 5 5 5 4 7 7 8 8 9 9 9".Split(' ').Select(int.Parse).ToArray();
        Assert.Equal(100, own.Sum());
        var (position, foresight) = (Positions.ByPoints(string.Join(' ', own), string.Join(' ', own)), new Foresight(Learned.Judge));
        var (doubles, redoubles, takes) = (new List<int>(), new List<int>(), new List<int>());
        for (var lead = 0; lead <= 15; lead++)
        {
            // Judged before the checker below is moved, so the other side is behind by exactly as
            // many pips as lead says.
            var decision = CubeDecision.In(position, holdsCube: false, foresight);
            if (decision.GainOfDouble > 0) doubles.Add(lead);
            if (CubeDecision.In(position, holdsCube: true, foresight).GainOfDouble > 0) redoubles.Add(lead);
            if (decision.GainOfTake > 0) takes.Add(lead);

            // The other side's outer checkers stand a pip farther back in turn.
            var moved = own[^(1 + (lead % 5))] + (lead / 5);
            // At lead 7, own[^3] is 9 and 7 / 5 adds 1, so a checker goes from point 10 to 11.
            // Indexes are one less than points.
            position.Other[moved - 1]--;
            position.Other[moved]++;
        }
        Assert.Equal((8, 9, 12), (doubles[0], redoubles[0], takes[^1]));
    }
}
