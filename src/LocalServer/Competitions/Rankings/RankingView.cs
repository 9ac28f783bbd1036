namespace LocalServer;

/// <summary>Which lines of a ranking, of players or of clubs, a caller gets to see.</summary>
/// <param name="TopCount">So many of the best.</param>
/// <param name="AroundCountHalf">So many above and below the own line.</param>
public readonly record struct RankingView(int TopCount, int AroundCountHalf)
{
    private const int MostRows = 100;

    /// <param name="index">Of a line, from 0.</param>
    /// <param name="own">Of the own line; below 0 where there is none.</param>
    public bool Shows(int index, int own) =>
        index < Math.Min(TopCount, MostRows) || (own >= 0 && Math.Abs(index - own) <= Math.Clamp(AroundCountHalf, 0, MostRows));
}
