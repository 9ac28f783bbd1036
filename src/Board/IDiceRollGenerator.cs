namespace Board;

/// <summary>Where a table's rolls come from.</summary>
public interface IDiceRollGenerator
{
    /// <summary>Two dice.</summary>
    int[] RollDice();

    /// <summary>The opening throw: the last roll has two different dice, those before it were ties.</summary>
    List<int[]> RollDiceUntilDistinct();
}
