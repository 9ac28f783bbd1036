using System.Text.Json.Serialization;

namespace Game;

[StoredAs("MatchType")]
public enum MatchType
{
    BET,
    RANKED_TOURNAMENT,
    ARENA,
    HYPERGAMMON_BET,
    BLITZ_BET,
}

/// <summary>What an online match is for. Part of what is stored for a game that was interrupted.</summary>
public sealed record MatchData
{
    /// <summary>The server's name of the room; it also chooses the board.</summary>
    public string? RoomId { get; set; }

    public MatchType MatchType { get; set; }

    public long BetCoins { get; set; }

    /// <summary>A board instead of the room's.</summary>
    public string? OverrideBoardId { get; set; }

    /// <summary>Arranged among friends or by a code.</summary>
    public bool FromInvite { get; set; }

    /// <summary>By which events know the matches that count for them.</summary>
    public string? CustomMatchName { get; set; }

    /// <summary>A stage of the tournament or the arena.</summary>
    [JsonIgnore]
    public bool IsCompetition => MatchType is MatchType.RANKED_TOURNAMENT or MatchType.ARENA;
}
