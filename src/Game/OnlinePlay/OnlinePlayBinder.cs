using Board;
using Engine;

namespace Game;

/// <summary>The services of games over the network.</summary>
public static class OnlinePlayBinder
{
    /// <summary>What they keep from scene to scene.</summary>
    public static void Bind(Container project)
    {
        project.Bind<NetworkGameDataProvider>();
        project.Bind<InterruptedGame>();
        project.Bind<FakeUserRep>();
        project.Bind<PlayLogsStorage>();
        project.Bind<MatchHistory>();
        project.Bind<SuspiciousUserBehaviour>();
        project.BindInterfacesAndSelf<ProjectAnalytics>().Eager();
    }

    /// <summary>What one table needs, played or watched.</summary>
    public static void BindTable(Container table, GameLaunchSettings settings)
    {
        bool isWatching = settings.GameType == GameType.NETWORK_SPECTATOR;
        table.Bind<NetworkGameControllerBase>().ToMethod(static scene => (NetworkGameControllerBase)scene.Resolve<GameController>());
        table.BindInterfacesAndSelf<DiceRollGeneratorNetwork>();
        table.BindInterfacesAndSelf<GameServerDisconnectHandler>().Eager();
        table.BindInterfacesAndSelf<MultiplayerDoublingDiceManager>();
        table.BindInterfacesAndSelf<OpponentRematchTracker>();
        table.Bind<GameFakeProfileDataStorage>();
        CollectionsBinder.BindTable(table, isWatching);
        var hud = new Template<OnlineHud>(() => OnlineHudLook.Build(isWatching, BlitzTimerView.ShouldUseBlitzTimer(table)));
        table.Bind<OnlineHud>().ToTemplate(hud).Eager();
        if (isWatching) return;

        // What follows the player's own game.
        table.Bind<GameResultRecorder>();
        table.BindInterfacesAndSelf<GameKnownRewardsStorage>().Eager();
        table.BindInterfacesAndSelf<NetworkGameAnalytics>().Eager();
        table.BindInterfacesAndSelf<NetworkGameQuestObserver>().Eager();
        table.BindInterfacesAndSelf<NetworkGameHistoryTracker>().Eager();
        EventsBinder.BindTable(table);
        BattlePassBinder.BindTable(table);
    }
}
