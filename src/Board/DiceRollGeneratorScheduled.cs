/*
 * Queues single die values and deals them two at a time in the order given, so values from
 * separate calls run on into one another.
 */
namespace Board;

/// <summary>Dice that fall as a script wants them.</summary>
public sealed class DiceRollGeneratorScheduled : IDiceRollGenerator
{
    private readonly Queue<int> scheduledRolls = new();

    public void SetScheduledDiceRoll(IEnumerable<int> rollsToSchedule)
    {
        foreach (var value in rollsToSchedule) scheduledRolls.Enqueue(value);
    }

    public int[] RollDice()
    {
        // A single value left over stays in the queue when this throws.
        if (scheduledRolls.Count < 2)
            throw new InvalidOperationException("Not enough scheduled rolls! RollDice shouldn't be called without a scheduled roll.");
        return [scheduledRolls.Dequeue(), scheduledRolls.Dequeue()];
    }

    public List<int[]> RollDiceUntilDistinct()
    {
        var roll = RollDice();
        // A tie has already left the queue when this throws.
        if (roll[0] == roll[1]) throw new InvalidOperationException("Scheduled rolls are not unique!");
        return [roll];
    }
}
