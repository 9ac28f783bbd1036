/*
 * Checks how rolled dice are kept, packed into a number and generated. DiceRollState marks each
 * die as consumed or free; the generators draw at random, hand out the server's roll or follow a
 * script. Random draws come from a fixed seed or a queue, so each run sees the same throws.
 */
namespace Board.Tests;

public sealed class DiceTests
{
    [Fact]
    public void Dice_are_played_in_order_and_freed_from_the_last()
    {
        var dice = new DiceRollState();
        Assert.Equal("DiceRollState:", dice.ToString());
        dice.SetRolls([4, 4]);
        dice.AddRolls([4, 4]);
        // Consume takes the first free dice of that value, Unconsume gives back the last one
        // taken; T marks a consumed die.
        dice.Consume([4, 4]);
        Assert.Equal("DiceRollState: [4, T] [4, T] [4, F] [4, F]", dice.ToString());
        dice.Unconsume(4);
        Assert.Equal("DiceRollState: [4, T] [4, F] [4, F] [4, F]", dice.ToString());

        dice.SetRolls([2, 5]);
        Assert.True(dice.AreAllUnconsumed());
        dice.Consume(5);
        Assert.Equal([2], dice.AsUnconsumedValueArray());
        dice.Consume(2);
        // This is the order of the dice turned round, not the order of play reversed, which would
        // be 2, 5.
        Assert.Equal([5, 2], dice.GetConsumedReversed().Select(roll => roll.Value));
        Assert.False(dice.HasUnconsumedDice() || dice.AreAllUnconsumed());
    }

    [Fact]
    public void A_die_that_is_not_there_is_an_error()
    {
        var dice = new DiceRollState();
        dice.SetRolls([2, 5]);
        var consume = Assert.Throws<InvalidOperationException>(() => dice.Consume([5, 5])).Message;
        Assert.Equal("We try to consume roll [5] which not exists or is already consumed. Should investigate where it came from.", consume);
        var unconsume = Assert.Throws<InvalidOperationException>(() => dice.Unconsume(2)).Message;
        Assert.Equal("We try to unconsume roll [2] which not exists or is consumed. Should investigate where it came from.", unconsume);
        // The first 5 was consumed before the second was missed, and stays consumed.
        Assert.Equal([2], dice.AsUnconsumedValueArray());
    }

    [Fact]
    public void A_roll_fits_into_one_number()
    {
        Assert.Equal((12, (6, 3)), (DiceRollCompressor.CompressDiceRoll(1, 2), DiceRollCompressor.DecompressDiceRoll(63)));
        Assert.True(DiceRollCompressor.IsDouble(44) && !DiceRollCompressor.IsDouble(45));
    }

    [Fact]
    public void An_opening_throw_ends_with_different_dice_after_at_most_two_ties()
    {
        var random = new Random(1);
        var generator = new DiceRollGenerator(random.Next);
        var throws = Enumerable.Range(0, 5000).Select(_ => generator.RollDiceUntilDistinct()).ToList();
        Assert.All(throws, rolls => Assert.Equal(rolls.Count - 1, rolls.FindIndex(roll => roll[0] != roll[1])));
        // Two ties in a row come about once in 36, some 139 times in 5000, so all three lengths
        // turn up.
        Assert.Equal([1, 2, 3], throws.Select(rolls => rolls.Count).Distinct().Order());
        Assert.Equal([1, 2, 3, 4, 5, 6], throws.SelectMany(rolls => rolls[^1]).Distinct().Order());

        // The last ties are shown, not the first.
        var script = new Queue<int>([1, 1, 2, 2, 3, 3, 4, 5]);
        // Eight numbers make four throws; the 1-1 is dropped.
        Assert.Equal([[2, 2], [3, 3], [4, 5]], new DiceRollGenerator((_, _) => script.Dequeue()).RollDiceUntilDistinct());
    }

    [Fact]
    public void The_servers_roll_is_taken_once()
    {
        var generator = new DiceRollGeneratorNetwork();
        generator.SetScheduledDiceRoll([6, 2]);
        Assert.Equal([6, 2], generator.RollDice());
        Assert.Throws<InvalidOperationException>(generator.RollDice);
    }

    [Fact]
    public void A_script_gives_two_dice_at_a_time()
    {
        var generator = new DiceRollGeneratorScheduled();
        generator.SetScheduledDiceRoll([3, 1, 4]);
        generator.SetScheduledDiceRoll([4, 5, 6, 2]);
        Assert.Equal([3, 1], generator.RollDice());
        // The script reads on as 4, 4: a tie is an error here but uses up both numbers, so 5 and 6
        // follow. The 2 left over is too few for a throw.
        Assert.Throws<InvalidOperationException>(generator.RollDiceUntilDistinct);
        Assert.Equal([[5, 6]], generator.RollDiceUntilDistinct());
        Assert.Throws<InvalidOperationException>(generator.RollDice);
    }
}
