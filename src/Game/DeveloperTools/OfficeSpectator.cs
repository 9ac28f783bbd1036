using DataMainServer.Spectation;
using Engine;
using Externals;
using Zuvo.Localization;
using static Zuvo.NetworkRpc.RpcCallManager;

namespace Game;

/// <summary>For a screen on the office's wall: watches one running game after the other. Every step has a time after which it starts over.</summary>
public sealed class OfficeSpectator : ZuvoBehaviour
{
    private const int ShortPause = 5;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly GameLauncher gameLauncher = null!;
    [Inject] private readonly SceneLoader scenes = null!;
    private DateTime? scheduleSpectateNewGame;
    private string? watched;

    public void SpectateNewGame()
    {
        EngineLog.Info("Looking for a new game to spectate.");
        mainServer.SpectationService.GetGamesToSpectateForOffice(new()).NotSettingTargetOnPurpose()
            .RetryUponFailure(TimeSpan.FromSeconds(ShortPause))
            .OnComplete(answer => Choose(answer.Games ?? []))
            .OnFailed(() => HandleError("Failed to get games to spectate for office."));
    }

    protected override void OnStarted()
    {
        SceneObject.KeepAcrossScenes();
        mainServer.LogMode = RpcLogMode.LOG_RPC_AND_EVENTS;
        scenes.Loaded += AwaitEndOfGame;
        LookAgainIn(0);
    }

    protected override void OnUpdated()
    {
        if (!(TimeGetter.UtcNow > scheduleSpectateNewGame)) return;
        if (mainServer.IsAuthenticated)
        {
            LookAgainIn(100);
            SpectateNewGame();
        }
        else if (World.Time.FrameCount % 100 == 0)
        {
            EngineLog.Warning("Would connect to new game, but unauthenticated from MainServer.");
        }
    }

    protected override void OnDestroyed() => scenes.Loaded -= AwaitEndOfGame;

    private void AwaitEndOfGame(Scene scene) => RunAfterFrames(2, () =>
    {
        if (!scene.Container.IsDisposed && scene.Container.TryResolve<GameController>(out var game))
            game.OnControllerWon += (_, _) => LookAgainIn(ShortPause);
    });

    /// <summary>Who comes to the same table a second time is sent away from where he sits.</summary>
    private void Choose(List<GameToSpectate> games)
    {
        var next = games.Find(game => game.SpectateData?.GameId != watched);
        if (next is null && games.Count > 0) LookAgainIn(ShortPause);
        else LoadBoard(next);
    }

    private void LoadBoard(GameToSpectate? game)
    {
        if (game?.SpectateData is not { } table)
        {
            HandleError("No games to spectate.");
            return;
        }
        var match = new MatchData { RoomId = table.RoomId, MatchType = MatchType.BET, BetCoins = table.BetCoins };
        LookAgainIn(20);
        EngineLog.Info("Found a new game to spectate. Loading the board.");
        scenes.Current!.Container.Resolve<BoardLoader>().LoadBoard(match, _ => Watch(), useLoadingDialog: false, this);

        void Watch()
        {
            LookAgainIn(60);
            watched = table.GameId;
            EngineLog.Info("Spectating a new game.");
            gameLauncher.SpectateNetworkGame(
                table, game.Seat0?.UserRep, game.Seat1?.UserRep, match, _ => HandleError("SpectateNetworkGame failed"), incognitoSpectation: true);
        }
    }

    private void HandleError(string text)
    {
        watched = null;
        EngineLog.Error(text);
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        LookAgainIn(ShortPause);
    }

    private void LookAgainIn(int seconds) => scheduleSpectateNewGame = TimeGetter.UtcNow.AddSeconds(seconds);
}
