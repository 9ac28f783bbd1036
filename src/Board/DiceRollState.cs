/*
 * Keeps a turn's dice as a list in which playing a die only flips its Consumed flag, so the order
 * of the roll survives and a move can be taken back. SetRolls starts a turn, Consume and Unconsume
 * mark dice by value, and the queries filter the same list afresh. Asking for a die that has no
 * match in the needed state throws.
 */
namespace Board;

public sealed class DiceRoll(int value)
{
    public int Value { get; } = value;
    public bool Consumed { get; set; }
}

/// <summary>The dice of one turn, in the order of the roll, and which of them have been played. A double has four.</summary>
public sealed class DiceRollState
{
    private readonly List<DiceRoll> diceRolls = [];

    public IReadOnlyList<DiceRoll> Rolls => diceRolls;

    /// <summary>
    /// Adds one die per value and doesn't expand a double, so a double of 3 has to come in as 3, 3,
    /// 3, 3.
    /// </summary>
    public void AddRolls(int[] rolls) => diceRolls.AddRange(rolls.Select(value => new DiceRoll(value)));

    public void SetRolls(int[] rolls)
    {
        Clear();
        AddRolls(rolls);
    }

    public void Clear() => diceRolls.Clear();

    public void Consume(int rollValue)
    {
        // Takes the first match, while Unconsume frees the last, so equal dice are used from the
        // front and given back from the back.
        var roll = diceRolls.Find(roll => !roll.Consumed && roll.Value == rollValue) ?? throw new InvalidOperationException(
            $"We try to consume roll [{rollValue}] which not exists or is already consumed. Should investigate where it came from.");
        roll.Consumed = true;
    }

    public void Consume(int[] rollsValues)
    {
        // Not all or nothing: with 5 and 3 left, consuming 5, 5 marks the 5 and then throws.
        foreach (var value in rollsValues) Consume(value);
    }

    public void Unconsume(int rollValue)
    {
        var roll = diceRolls.FindLast(roll => roll.Consumed && roll.Value == rollValue) ?? throw new InvalidOperationException(
            $"We try to unconsume roll [{rollValue}] which not exists or is consumed. Should investigate where it came from.");
        roll.Consumed = false;
    }

    public void Unconsume(int[] rollsValues)
    {
        foreach (var value in rollsValues) Unconsume(value);
    }

    public IEnumerable<DiceRoll> GetUnconsumed() => diceRolls.Where(roll => !roll.Consumed);
    public IEnumerable<DiceRoll> GetConsumed() => diceRolls.Where(roll => roll.Consumed);
    /// <summary>
    /// Reverses the order of the roll, not the order of play: for a roll of 6, 2 it gives 2, 6 even
    /// if the 2 was played first.
    /// </summary>
    public IEnumerable<DiceRoll> GetConsumedReversed() => GetConsumed().Reverse();

    public int GetUnconsumedCount() => GetUnconsumed().Count();
    public bool HasUnconsumedDice() => GetUnconsumed().Any();
    public bool AreAllUnconsumed() => !GetConsumed().Any();

    public int[] AsValueArray() => [.. diceRolls.Select(roll => roll.Value)];

    /// <summary>What the rules take as the dice to be played.</summary>
    public int[] AsUnconsumedValueArray() => [.. GetUnconsumed().Select(roll => roll.Value)];

    public override string ToString() =>
        "DiceRollState:" + string.Concat(diceRolls.Select(roll => $" [{roll.Value}, {(roll.Consumed ? 'T' : 'F')}]"));
}
