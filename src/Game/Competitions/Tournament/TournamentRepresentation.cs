using DataMainServer.RankedTournament;

namespace Game;

/// <summary>This week's tournament.</summary>
public sealed class TournamentRepresentation
{
    /// <summary>None before the first sign-in.</summary>
    public GetTournamentInfoRes? TournamentInfo { get; set; }

    public void SetTournamentInfo(GetTournamentInfoRes? tournamentInfoRes) => TournamentInfo = tournamentInfoRes;

    /// <summary>The board on which a rank is played, if the server has named one. Ranks count from 1.</summary>
    public string? GetBoardId(int rankNo) => TournamentInfo?.RankBoardIds?.ElementAtOrDefault(rankNo - 1);
}
