namespace Board;

/// <summary>Dice thrown here, by chance.</summary>
public sealed class DiceRollGenerator(RandomRange random) : IDiceRollGenerator
{
    /// <summary>More ties than these are not worth watching.</summary>
    private const int ShownTies = 2;

    public int[] RollDice() => [DoRollDice(), DoRollDice()];

    public int DoRollDice() => random(1, 7);

    public List<int[]> RollDiceUntilDistinct()
    {
        var rolls = new List<int[]>();
        do rolls.Add(RollDice());
        while (rolls[^1][0] == rolls[^1][1]);
        return rolls[Math.Max(0, rolls.Count - 1 - ShownTies)..];
    }
}
