namespace BackgammonAI;

/// <summary>One way to play a roll to its end, and the position that it leaves.</summary>
public readonly struct WholeTurn(in Position result, uint steps)
{
    /// <summary>A step's die, below the point that the checker leaves.</summary>
    private const int BitsOfDie = 3, BitsOfStep = 8;

    public readonly Position Result = result;

    public IEnumerable<(int From, int Die)> Steps
    {
        get
        {
            for (var left = steps; left != 0; left >>= BitsOfStep)
                yield return ((int)(left & 0xFF) >> BitsOfDie, (int)left & ((1 << BitsOfDie) - 1));
        }
    }

    /// <summary>The same steps with one more, the given number of which have been made.</summary>
    internal static uint AddStep(uint steps, int made, int from, int die) =>
        steps | (uint)((from << BitsOfDie) | die) << (made * BitsOfStep);
}
