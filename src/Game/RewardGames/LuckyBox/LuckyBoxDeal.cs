namespace Game;

/// <summary>Where the clover is put, and which boxes then change places. Places count from the left.</summary>
public sealed record LuckyBoxDeal(int CloverStart, IReadOnlyList<(int Left, int Right)> Swaps, int CloverEnd)
{
    public const int Boxes = 3;

    private const int Steps = 3;

    private static readonly (int Left, int Right)[] Pairs = [(0, 1), (1, 2), (0, 2)];

    /// <summary>The clover moves in the first swap and in one more at least, and no swap undoes the last.</summary>
    /// <param name="below">Draws a number below the one it is given.</param>
    public static LuckyBoxDeal Draw(Func<int, int> below)
    {
        int start = below(Boxes), clover = start, secondMove = 1 + below(Steps - 1);
        List<(int, int)> swaps = [];
        for (int step = 0; step < Steps; step++)
        {
            bool mustMove = step == 0 || step == secondMove;
            var allowed = Array.FindAll(
                Pairs, pair => (step == 0 || pair != swaps[^1]) && (!mustMove || pair.Left == clover || pair.Right == clover));
            var (left, right) = allowed[below(allowed.Length)];
            swaps.Add((left, right));
            clover = clover == left ? right : clover == right ? left : clover;
        }
        return new LuckyBoxDeal(start, swaps, clover);
    }
}
