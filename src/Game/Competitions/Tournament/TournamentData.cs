using System.Text.Json.Serialization;
using DataMainServer.RankedTournament;

namespace Game;

[StoredAs("TournamentStanding")]
public sealed class TournamentData : Standing
{
    public int LastMatchWeekId { get; set; }

    [JsonIgnore]
    public GetTournamentInfoRes? EnteredTournamentInfo { get; set; }

    [JsonIgnore]
    public GetSelfRankDataRes? SelfRankData { get; set; }

    /// <summary>The stored form of the record, as is the next.</summary>
    public byte[]? EnteredTournamentInfoJson
    {
        get => Write(EnteredTournamentInfo);
        set => EnteredTournamentInfo = Read<GetTournamentInfoRes>(value) ?? EnteredTournamentInfo;
    }

    public byte[]? SelfRankDataJson { get => Write(SelfRankData); set => SelfRankData = Read<GetSelfRankDataRes>(value) ?? SelfRankData; }

    /// <summary>Counted over the whole tournament, as if every earlier rank had needed as many points.</summary>
    public static int GetStageNumber(int requiredPoints, int activeRankNumber, int activeRankPoints) =>
        activeRankPoints + (requiredPoints * (activeRankNumber - 1)) + 1;

    public void SetEnteredTournamentData(GetTournamentInfoRes tournamentInfoRes, GetSelfRankDataRes selfRankDataRes) =>
        (EnteredTournamentInfo, SelfRankData) = (tournamentInfoRes, selfRankDataRes);

    public void SetLastMatchResult(bool didWon, int weekId) => (HasLastMatchResult, LastMatchWon, LastMatchWeekId) = (true, didWon, weekId);

    public void ClearLastMatchResult() => HasLastMatchResult = false;
}

public sealed class TournamentDataProvider(UserRepStorage userRepresentation)
    : StandingProvider<TournamentData>("TOURNAMENT_DATA_KEY_", userRepresentation);
