using DataMainServer.CollectablesService;
using DataMainServer.Giftboxes;

namespace LocalServer;

/// <summary>How far one player has come in the last season that he played.</summary>
[StoredAs("Voyage")]
public sealed class PassProgress
{
    /// <summary>No player comes so far. It bounds what a season's end can give in one go.</summary>
    private const int HighestLevel = 1000;

    /// <summary>The guid of the season's occurrence.</summary>
    public string Season { get; set; } = "";

    public int SeasonNumber { get; set; } = CollectablesServiceConstants.UnassignedBoundSeasonPassNumber;

    /// <summary>The level for which points are being collected; all below it are reached.</summary>
    public int Level { get; set; }

    public int Points { get; set; }

    public bool HasPass { get; set; }

    public bool HasBoost { get; set; }

    public List<ClaimedLevel> Claims { get; set; } = [];

    /// <summary>What was left at the season's end has been handed over.</summary>
    public bool IsSettled { get; set; }

    /// <summary>The most that the last game can be worth; 0 once it is reported.</summary>
    public int UnreportedGame { get; set; }

    public int UnreportedQuests { get; set; }

    /// <summary>The points of the last report, until there is something new to report. The same number again is a repeat.</summary>
    public int? LastReport { get; set; }

    /// <summary>Earlier seasons. When a clock that was ahead is put right, the season before goes on, with the ticket that was paid for it.</summary>
    [StoredAs("PassProgress.Earlier")]
    public sealed class Earlier
    {
        private const int Most = 3;

        public List<PassProgress> Seasons { get; set; } = [];

        public void Keep(PassProgress past) =>
            Seasons = [past, .. Seasons.Where(one => one.Season != past.Season).Take(Most - 1)];
    }

    public ClaimedLevel? ClaimOf(int level, bool isPaid) => Claims.Find(claim => claim.Level == level && claim.IsPaid == isPaid);

    public List<int> ClaimedLevels(bool isPaid) => [.. Claims.Where(claim => claim.IsPaid == isPaid).Select(claim => claim.Level)];

    /// <summary>The level beyond the track whose reward can be claimed next. They are claimed in their order.</summary>
    public int NextInfiniteLevel(PassRules rules) => ClaimedLevels(isPaid: true).Append(rules.Levels.Length - 1).Max() + 1;

    public bool CanClaim(PassRules rules, int level, bool isPaid) =>
        level >= 0 && level < Level && (HasPass || !isPaid) && ClaimOf(level, isPaid) is null
        && (level < rules.Levels.Length || (isPaid && level == NextInfiniteLevel(rules)));

    /// <param name="goesBeyondTrack">Whether a player with the boost may reach levels beyond the track.</param>
    public void Climb(PassRules rules, long points, bool goesBeyondTrack)
    {
        bool IsOpen() => Level < rules.Levels.Length || (HasBoost && goesBeyondTrack && Level < HighestLevel);
        if (!IsOpen()) return;
        for (points += Points; IsOpen() && points >= rules.PointsOf(Level); Level++) points -= rules.PointsOf(Level);
        Points = IsOpen() ? (int)points : 0;
    }
}

/// <summary>Kept so that a claim which comes again gets the same answer.</summary>
public sealed record ClaimedLevel(int Level, bool IsPaid, Prize Given, List<BoxRewardItem> WildCard);
