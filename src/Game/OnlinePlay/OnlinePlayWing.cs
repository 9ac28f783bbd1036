using Board;
using Engine;

namespace Game;

/// <summary>Games over the network: how players meet, play, double and part.</summary>
public sealed class OnlinePlayWing : Wing
{
    public override void Register()
    {
        OnlineSoundRecipes.Register();
        FakeProfileWithCdnPictureUrlList.RegisterPictures();
        LemonEmotes.Register();
        Dialog(MatchMakingDialog.Path, MatchMakingDialog.Build);
        Dialog(GameReconnectDialog.Path, GameReconnectDialog.Build);
        Dialog(WaitForOpponentDialog.Path, WaitForOpponentDialog.Build);
        Dialog(DoubleRequestDialog.Path, DoublingLook.Request);
        Dialog(DoubleOrNothingDialog.Path, DoublingLook.Answer);
        Dialog(SpectatorDoubleResultDialog.Path, DoublingLook.Watching);
        Dialog(GameSpectatorListDialog.Path, GameSpectatorListDialog.Build);
        Dialog(GameEndRematchDialog.Path, MatchEndLook.WithRematch);
        Dialog(GameEndDialog.Path, MatchEndLook.InCompetition);
        Dialog(SpectatorWinDialog.Path, MatchEndLook.Watched);
    }

    public override void Bind(Container project)
    {
        project.Bind<NetworkGameDataProvider>();
        project.Bind<RoomInfosRepresentation>();
        project.Bind<InterruptedGame>();
        project.Bind<FakeUserRep>();
        project.Bind<PlayLogsStorage>();
        project.Bind<MatchHistory>();
        project.Bind<SuspiciousUserBehaviour>();
        project.BindInterfacesAndSelf<ProjectAnalytics>().Eager();
        project.BindInterfacesAndSelf<MainMenuStartMatchMaking>().Eager();
    }

    public override void BindTable(Container table, GameLaunchSettings settings)
    {
        if (!settings.IsMultiplayer) return;
        table.Bind<NetworkGameControllerBase>().ToMethod(static scene => (NetworkGameControllerBase)scene.Resolve<GameController>());
        table.BindInterfacesAndSelf<DiceRollGeneratorNetwork>();
        table.BindInterfacesAndSelf<GameServerDisconnectHandler>().Eager();
        table.BindInterfacesAndSelf<MultiplayerDoublingDiceManager>();
        table.BindInterfacesAndSelf<OpponentRematchTracker>();
        table.Bind<GameFakeProfileDataStorage>();
        var hud = new Template<OnlineHud>(() => OnlineHudLook.Build(settings.IsWatching, BlitzTimerView.ShouldUseBlitzTimer(table)));
        table.Bind<OnlineHud>().ToTemplate(hud).Eager();
        if (settings.IsWatching) return;

        // What follows the player's own game.
        table.Bind<GameResultRecorder>();
        table.Bind<OwnTurnMemory>();
        table.BindInterfacesAndSelf<GameKnownRewardsStorage>().Eager();
        table.BindInterfacesAndSelf<NetworkGameAnalytics>().Eager();
        table.BindInterfacesAndSelf<NetworkGameQuestObserver>().Eager();
        table.BindInterfacesAndSelf<NetworkGameHistoryTracker>().Eager();
    }
}
