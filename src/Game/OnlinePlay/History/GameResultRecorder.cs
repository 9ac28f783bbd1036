using DataLocal;
using Engine;
using Externals;

namespace Game;

/// <summary>Notes the end of the player's own game wherever the device remembers games.</summary>
public sealed class GameResultRecorder
{
    private const int KeptLogs = 100;

    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly TournamentDataProvider tournamentDataProvider = null!;
    [Inject] private readonly ArenaDataProvider arenaDataProvider = null!;
    [Inject] private readonly UserWinCountTracker userWinCountTracker = null!;
    [Inject] private readonly LocalStatsService localStatsService = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;

    public void Record(int winnerSeat)
    {
        var game = gameDataProvider.Data;
        bool won = winnerSeat == game.MySeatId;
        gameDataProvider.RemoveRestorationData();
        if (won)
        {
            tournamentDataProvider.RemoveRestorationData();
            arenaDataProvider.RemoveRestorationData();
        }
        userWinCountTracker.OnGameWon(winnerSeat);
        Log(game, won);
        if (game.MatchData?.MatchType == MatchType.ARENA) RecordArenaStage(arenaDataProvider.Data, won);
        if (game.MatchData?.MatchType == MatchType.RANKED_TOURNAMENT) RecordTournamentStage(tournamentDataProvider.Data, won);
    }

    private void Log(NetworkGameData game, bool won) => localStatsService.Modify(stats =>
    {
        var opponent = game.UserAt(game.OpponentUserSeatId);
        var logs = stats.NetworkGameLogs ??= [];
        logs.Add(new NetworkGameLog
        {
            GameEndTimestampUTC = TimeGetter.UtcNow.Ticks, Won = won, BetCoins = game.MatchData?.BetCoins ?? 0,
            PlayedWithAI = opponent.IsFakeProfile(), OpponentUserId = opponent.UserId,
        });
        logs.RemoveRange(0, Math.Max(0, logs.Count - KeptLogs));
    });

    private static void RecordArenaStage(ArenaData arena, bool won)
    {
        if (arena.RoomInfoArena is { } room) arena.SetLastMatchResult(won, room.GroupId);
        if (won && arena.SelfArenaData is { } run)
            Analytics.Event("ArenaStageWin", new() { ["Stage"] = ArenaData.GetStageNumber(run.ConsecutiveWins) });
    }

    private void RecordTournamentStage(TournamentData tournament, bool won)
    {
        if (tournament.EnteredTournamentInfo is { } week) tournament.SetLastMatchResult(won, week.WeekId);
        if (!won || tournament.SelfRankData is not { } own || roomInfos.FindTournamentRankInfo(own.ActiveRankNo) is not { } rank) return;
        Analytics.Event("TournamentStageWin", new()
        {
            ["Stage"] = TournamentData.GetStageNumber(rank.RequiredPoints, own.ActiveRankNo, own.ActiveRankPoints),
        });
    }
}
