namespace BackgammonAI;

/// <summary>The book: what the computer plays when it won the opening roll.</summary>
public sealed class AIOpening
{
    /// <summary>The moves for a roll of two different dice, which are sorted in place; none for a double, which opens no game.</summary>
    public IReadOnlyList<(int From, int To)> MakeOpeningMoves(int[] diceRolls)
    {
        Array.Sort(diceRolls);
        return diceRolls switch
        {
            [1, 2] => Moves(24, 23, 13, 11),
            [1, 3] => Moves(8, 5, 6, 5),
            [1, 4] => Moves(24, 23, 13, 9),
            [1, 5] => Moves(24, 23, 13, 8),
            [1, 6] => Moves(13, 7, 8, 7),
            [2, 3] => Moves(24, 21, 13, 11),
            [2, 4] => Moves(8, 4, 6, 4),
            [2, 5] => Moves(13, 11, 13, 8),
            [2, 6] => Moves(24, 18, 13, 11),
            [3, 4] => Moves(24, 20, 13, 10),
            [3, 5] => Moves(8, 3, 6, 3),
            [3, 6] => Moves(24, 18, 13, 10),
            [4, 5] => Moves(24, 20, 13, 8),
            [4, 6] => Moves(24, 18, 13, 9),
            [5, 6] => Moves(24, 18, 18, 13),
            _ => [],
        };
    }

    /// <summary>Players count the points from 1.</summary>
    private static (int, int)[] Moves(int firstFrom, int firstTo, int secondFrom, int secondTo) =>
        [(firstFrom - 1, firstTo - 1), (secondFrom - 1, secondTo - 1)];
}
