namespace DataMainServer.ClubClashService;

/// <summary>A rank in the clash is one number for a division and a tier within it; 0 is no rank.</summary>
public static class ClashRanks
{
    public const int Lowest = 1, Highest = 15, TiersOfDivision = 3;

    public static ClashDivision DivisionOf(int rank) => (ClashDivision)((Math.Clamp(rank, Lowest, Highest) - 1) / TiersOfDivision);

    /// <summary>From 1.</summary>
    public static int TierOf(int rank) => ((Math.Clamp(rank, Lowest, Highest) - 1) % TiersOfDivision) + 1;

    public static int RankOf(ClashDivision division, int tier) => ((int)division * TiersOfDivision) + tier;

    /// <summary>The id of the trophy for ending a season in this division; null below gold.</summary>
    public static string? TrophyOf(int season, ClashDivision division) =>
        division < ClashDivision.Gold ? null : $"club_clash_season_{season}_{division.ToString().ToLowerInvariant()}";
}
