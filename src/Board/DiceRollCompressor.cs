namespace Board;

/// <summary>Packs a roll of two dice into one number of two digits.</summary>
public static class DiceRollCompressor
{
    public static int CompressDiceRoll(int roll1, int roll2) => (roll1 * 10) + roll2;

    public static (int First, int Second) DecompressDiceRoll(int rollCompressed) => Math.DivRem(rollCompressed, 10);

    public static bool IsDouble(int rollCompressed) => DecompressDiceRoll(rollCompressed) is var (first, second) && first == second;
}
