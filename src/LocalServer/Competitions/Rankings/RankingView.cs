namespace LocalServer;

/// <summary>Which lines of a ranking, of players or of clubs, a caller gets to see.</summary>
/// <param name="TopCount">The number of lines from the top.</param>
/// <param name="AroundCountHalf">The number of lines above the caller's own, and below it.</param>
public readonly record struct RankingView(int TopCount, int AroundCountHalf)
{
    private const int MostRows = 100;

    /// <param name="index">A line's index.</param>
    /// <param name="own">The index of the caller's own line; below 0 if there is none.</param>
    public bool Shows(int index, int own) =>
        index < Math.Min(TopCount, MostRows) || (own >= 0 && Math.Abs(index - own) <= Math.Clamp(AroundCountHalf, 0, MostRows));
}
