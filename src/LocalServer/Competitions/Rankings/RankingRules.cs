using DataMainServer.Leaderboards;

namespace LocalServer;

/// <param name="MinLevel">Below it a player is ranked, but sees no ranking and gets no prize.</param>
[DataFile("rankings.json")]
public sealed record RankingRules(int MinLevel, RankingPrizes World, RankingPrizes Country) : IChecked
{
    public void Check(DataCheck check)
    {
        foreach (var (name, prizes) in new[] { (nameof(World), World), (nameof(Country), Country) })
        {
            check.That(RankingPrizes.Podium < prizes.Near.Until && prizes.Near.Until < prizes.Far.Until, name, "its ranges must follow the podium");
            for (int rank = 1; rank <= prizes.Far.Until; rank++) prizes.For(rank).Check(check);
        }
    }
}

/// <summary>What a day's best get: the first three, then two ranges of ranks.</summary>
/// <param name="Rings">From the first rank on.</param>
public sealed record RankingPrizes(long First, long Second, long Third, RankingRange Near, RankingRange Far, string[] Rings)
{
    public const int Podium = 3;

    /// <param name="rank">From 1 to the end of the far range.</param>
    public Prize For(int rank) => new()
    {
        Coins = rank switch { 1 => First, 2 => Second, 3 => Third, _ => (rank <= Near.Until ? Near : Far).Coins },
        Trophy = Rings.ElementAtOrDefault(rank - 1),
    };

    public LeaderboardRewards ToRecord() => new()
    {
        CoinsForRank1 = First, CoinsForRank2 = Second, CoinsForRank3 = Third, CoinsForRange1 = Near.Coins, CoinsForRange2 = Far.Coins,
        Range1Start = Podium + 1, Range1End = Near.Until, Range2Start = Near.Until + 1, Range2End = Far.Until,
        TrophyIdForRank1 = For(1).Trophy, TrophyIdForRank2 = For(2).Trophy, TrophyIdForRank3 = For(3).Trophy,
    };
}

/// <param name="Until">Its last rank.</param>
public sealed record RankingRange(int Until, long Coins);
