/*
 * Holds the judge against results that can be counted. The ends of races are compared with the
 * number of winning rolls out of 36, and the shots with a search through the turns that TurnList
 * finds. The last test saves the weights, loads them again and expects an exception once the bytes
 * are cut short or overwritten.
 */
namespace BackgammonAI.Tests;

public sealed class JudgeTests
{
    [Theory]
    [InlineData("6", 27)]
    [InlineData("6 1", 15)]
    [InlineData("5 2", 19)]
    [InlineData("4 3", 17)]
    [InlineData("3 3", 17)]
    [InlineData("6 6", 4)]
    [InlineData("1 1 1 1", 6)]
    [InlineData("1 1 1 1 1", 0)]
    public void The_end_of_a_race_is_reckoned_exactly(string own, int rollsThatWin)
    {
        // The other side's last checker goes off with any roll, so the chance to win is that of
        // finishing now. From 6 and 1 this takes a six (11 rolls) or a double from 2 to 5 (4
        // rolls), 15 in total.
        var chances = Learned.Judge.Expect(Positions.ByPoints(own, "1"));
        Assert.Equal(rollsThatWin / 36.0, chances.Win, 1e-5);
        Assert.Equal(0, chances.WinGammon);

        // Against fifteen that have yet to bear off one, the same rolls win a gammon.
        var late = Learned.Judge.Expect(Positions.ByPoints(own, "2 2 2 2 2 2 2 2 2 2 2 2 2 2 2"));
        Assert.InRange(late.WinGammon, (rollsThatWin / 36.0) - 1e-5, (rollsThatWin / 36.0) + 0.2);
    }

    /// <summary>The shots that the judge is told of are those that the rules allow.</summary>
    [Fact]
    public void Shots_are_counted_as_the_rolls_that_can_hit()
    {
        var (random, turns, wrong) = (new Random(1), new TurnList(), 0);
        const int Tried = 500;
        for (var tried = 0; tried < Tried; tried++)
        {
            var position = Position.Start;
            for (var turn = 0; turn < 5 + (tried % 30) && position.HasContact; turn++)
            {
                var results = turns.Fill(position, Dice(random.Next(1, 7), random.Next(1, 7)));
                // Turned swaps the sides, so Own is again the side to move. Fill has to list at
                // least one turn even if nothing can move, or the index fails.
                position = results[random.Next(results.Length)].Result.Turned;
            }
            var hits = 0;
            for (var roll = 0; roll < 36; roll++)
                if (turns.Fill(position, Dice((roll / 6) + 1, (roll % 6) + 1)).ToArray().Any(turn => turn.Result.Other[Side.Bar] > position.Other[Side.Bar]))
                    hits++;
            // The side that may be hit is passed first. One roll is 1/36, about 0.028, so the
            // tolerance of 0.001 hides no miscounted roll.
            if (Math.Abs(new Shots(position.Other, position.Own).CountHits().Chance - (hits / 36f)) > 0.001f) wrong++;
        }
        Assert.InRange(wrong, 0, Tried / 50);

        static int[] Dice(int one, int other) => one == other ? [one, one, one, one] : [one, other];
    }

    [Fact]
    public void What_is_damaged_is_not_loaded()
    {
        var saved = Learned.Judge.Save();
        Assert.Equal($"{Learned.Judge.Expect(Position.Start)}", $"{Judge.Load(saved).Expect(Position.Start)}");
        Assert.Throws<InvalidDataException>(() => Judge.Load(saved[..^4]));
        // Overwrites the array in place, so this has to follow the checks that need it whole.
        saved.AsSpan(0, saved.Length / 2).Fill(0xFF);
        Assert.Throws<InvalidDataException>(() => Judge.Load(saved));
    }
}
