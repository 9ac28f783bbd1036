/*
 * Holds at most one roll: SetScheduledDiceRoll stores it, and RollDice hands over that same array
 * and empties the slot, so a second RollDice without a new roll throws.
 */
namespace Board;

/// <summary>Dice that the game server has thrown.</summary>
public sealed class DiceRollGeneratorNetwork : IDiceRollGenerator
{
    private int[]? scheduledDiceRoll;

    /// <summary>
    /// A roll still waiting is replaced, not queued.
    /// </summary>
    public void SetScheduledDiceRoll(int[] roll) => scheduledDiceRoll = roll;

    public int[] RollDice()
    {
        var roll = scheduledDiceRoll
            ?? throw new InvalidOperationException("No roll was scheduled. RollDice shouldn't be called without a scheduled roll.");
        scheduledDiceRoll = null;
        return roll;
    }

    public List<int[]> RollDiceUntilDistinct() => throw new NotImplementedException("This should never be called in an online game.");
}
