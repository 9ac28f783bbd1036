/*
 * Listens for won games and claimed quests and passes the points they are worth to the helper.
 * Points for checkers borne off gather in the pass as not yet reported: a lost game pays them out,
 * a won game drops them for its own fixed amount. Initialize and Dispose must stay in step, since
 * each subscription made in one is removed in the other.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Turns games against strangers and claimed quests into reports of points.</summary>
public sealed class BattlePassPointSources(
    BattlePassHelper helper, BattlePassRepresentation pass, QuestManager quests, UserWinCountTracker winCountTracker, UserRepStorage user,
    HotBoard hotBoard, HotBoardRepStorage hotStreak, RoomInfosRepresentation rooms, GameEventsManager events) : IInitializable, IDisposable
{
    public static int BearOffsToBPPoints(int bearOffs)
    {
        // With the fallback of 10 for each checker, 7 checkers make 70 points.
        int points = bearOffs * FirebaseRemote.Int(FirebaseRemoteKeys.BP_PointsForBearOff, 10);
        LogUtil.Log_OnlyDebugBuilds($"Bear off. New points: {points}");
        return points;
    }

    public void Initialize()
    {
        winCountTracker.OnGameWonByPlayer += HandleNetworkGameWon;
        quests.OnQuestsUpdatedAfterClaim += ReportChallengeCompleted;
    }

    public void Dispose()
    {
        winCountTracker.OnGameWonByPlayer -= HandleNetworkGameWon;
        quests.OnQuestsUpdatedAfterClaim -= ReportChallengeCompleted;
    }

    /// <summary>The whole game's, not an increase.</summary>
    public void SetBearOffData(BearOffDataJson bearOffData) =>
        pass.NotYetReportedPoints = BearOffsToBPPoints(bearOffData.HighestKnownBearOffCount);

    public void ReportGameWon(int extraPoints)
    {
        if (!helper.CanDisplayEvent()) return;
        // Cleared before earning, so the points of this game's checkers cannot be paid with a
        // later loss.
        pass.NotYetReportedPoints = 0;
        helper.EarnPoints(FirebaseRemote.Int(FirebaseRemoteKeys.BP_PointsGameWon, 150) + extraPoints);
    }

    public void ReportGameLost()
    {
        if (!helper.CanDisplayEvent()) return;
        // With the fallback of 0 for a loss, 4 checkers off at 10 each still earn 40. A sum of 0
        // is not sent.
        int points = FirebaseRemote.Int(FirebaseRemoteKeys.BP_PointsGameLost, 0) + pass.NotYetReportedPoints;
        pass.NotYetReportedPoints = 0;
        LogUtil.Log_OnlyDebugBuilds($"ReportGameLost points: {points}");
        if (points > 0) helper.EarnPoints(points);
    }

    public void ReportChallengeCompleted(int tier)
    {
        if (helper.CanDisplayEvent()) helper.EarnPoints(BattlePassHelper.GetPassPointsForChallengeCompletion(tier));
    }

    private void HandleNetworkGameWon(string winnerUserId, NetworkGameData game)
    {
        if (!game.IsAgainstStranger()) return;
        // The extra is worked out only for a win. It asks for the recorded streak plus one, so 2
        // wins on record give the points of the third.
        if (winnerUserId == user.UserRepData?.UserId) ReportGameWon(HotBoardExtra(game));
        else ReportGameLost();
    }

    /// <summary>The device keeps its last hot board long after that has ended.</summary>
    private int HotBoardExtra(NetworkGameData game) =>
        hotStreak.HotBoardState is { } streak && hotBoard.Data is { } board && events.GetActiveEvent(board.GameEventId) is not null
        && game.MatchData?.RoomId is { } roomId && board.IsFor(rooms.FindBetRoomInfo(roomId))
            ? hotBoard.GetBattlePassPoints(streak.SelfCurrentWins + 1)
            : 0;
}
