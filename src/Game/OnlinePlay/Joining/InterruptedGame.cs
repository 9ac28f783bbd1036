using DataGameServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// The game that was still on when the program ended or the line was lost. It stays saved until the server refuses the seat, the
/// game ends or the player leaves it: a rejoin that merely fails must not cost the stake.
/// </summary>
public sealed class InterruptedGame(
    NetworkGameDataProvider gameDataProvider, TournamentDataProvider tournamentDataProvider, ArenaDataProvider arenaDataProvider,
    GameLauncher gameLauncher, HotBoardRewardClaimer hotBoardRewardClaimer, ServerAddress server)
{
    private bool isResumed;

    /// <summary>After a sign-in. False when there is no such game.</summary>
    /// <param name="boardLoader">Of the scene in which the player waits.</param>
    /// <param name="target">Nothing goes on when it is gone before the board is there.</param>
    /// <param name="onFailed">The player stays where he is.</param>
    public bool TryResume(BoardLoader boardLoader, EngineObject target, Action onFailed)
    {
        bool isSaved = gameDataProvider.HasRestorationData();
        tournamentDataProvider.RestoreAtSignIn(keep: isSaved);
        arenaDataProvider.RestoreAtSignIn(keep: isSaved);
        if (!isSaved) return false;
        gameDataProvider.RestoreData();
        if (gameDataProvider.Data is not { MatchData: { } match, GameJoinData: { } seat })
        {
            Forget();
            return false;
        }
        seat.GameServerURL = server.Present(seat.GameServerURL);
        isResumed = true;
        boardLoader.LoadBoard(match, _ => gameLauncher.Reconnect(Fail), useLoadingDialog: true, target);
        return true;

        void Fail(ConnectFailReason reason)
        {
            if (reason == ConnectFailReason.JOIN_RETURNED_FALSE) Forget();
            onFailed();
        }
    }

    /// <summary>To be called at the table. Who left it on an earlier day reads why he is there, and that his time runs.</summary>
    public void Explain(GameState table)
    {
        var now = TimeGetter.LocalNow;
        if (isResumed && table.RunningState == GameRunningState.RUNNING && now.AddSeconds(-table.GameStartedSecsAgo).Date < now.Date)
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_GAMEWAITED);
        isResumed = false;
    }

    /// <summary>The server decides whether it counts as lost.</summary>
    public void Forget()
    {
        // Watching is never saved; what is saved meanwhile is another game.
        if (gameDataProvider.Data.GameSpectateData is not null || !gameDataProvider.HasRestorationData()) return;
        var type = gameDataProvider.Data.MatchData?.MatchType;
        if (type == MatchType.RANKED_TOURNAMENT) tournamentDataProvider.RemoveRestorationData();
        if (type == MatchType.ARENA) arenaDataProvider.RemoveRestorationData();
        gameDataProvider.RemoveRestorationData();
        hotBoardRewardClaimer.ResetWinCount();
    }
}
