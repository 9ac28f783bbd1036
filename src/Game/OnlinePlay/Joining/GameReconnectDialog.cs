using System.Net.NetworkInformation;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Tries to get back to the table, until it succeeds, the server refuses the seat or the player gives up.</summary>
public sealed partial class GameReconnectDialog : ZuvoBehaviour
{
    public const string Path = "UI/GameReconnectDialog";

    private const float MAX_RECONNECT_INTERVAL = 3, INCREMENT_INTERVAL_BY = 1, SecondsToMenu = 1;

    [Inject] private readonly GameLauncher gameLauncher = null!;
    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly InterruptedGame interruptedGame = null!;
    [Inject] private readonly AuthenticationManager authenticationManager = null!;
    [Inject] private readonly SafeMainMenuSceneOpener mainMenuSceneOpener = null!;
    [Inject] private readonly BoardLoader boardLoader = null!;
    [Inject] private readonly ServerDiagnosis diagnosis = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private Routine? waitRoutine;
    private float reconnectInterval;

    public required GlazedButton ResignButton { get; init; }

    public required Label ReasonText { get; init; }

    private MatchData Match => gameDataProvider.Data.MatchData ?? new();

    /// <summary>The two were still on their way to the table.</summary>
    private bool IsUnbegun => gameDataProvider.Data is { GameJoinData: not null, HasBegun: false };

    public void OnResignClick()
    {
        waitRoutine?.Stop();
        gameLauncher.AbandonJoining();
        interruptedGame.Forget();
        mainMenuSceneOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
    }

    /// <summary>The system's networks have changed. No try ever waits for one: the server may be on this machine.</summary>
    public void OnInternetReachabilityChange(bool isReachable)
    {
        LogUtil.Log($"OnInternetReachabilityChange: {(isReachable ? "Reachable" : "NotReachable")}");
        if (!isReachable || waitRoutine is null) return;
        waitRoutine.Stop();
        reconnectInterval = 0;
        ReconnectAfter();
    }

    protected override void OnStarted()
    {
        ResignButton.SceneObject.Active = !Match.IsCompetition && !IsUnbegun;
        bool canJustLeave = gameDataProvider.Data.GameSpectateData is not null || IsUnbegun;
        if (canJustLeave) OfferToLeave();
        ResignButton.Clicked += canJustLeave ? OnResignClick : AskBeforeResigning;
        // It may have been called off, or begun this moment. The server mostly says so before anybody could read more.
        if (IsUnbegun) ReasonText.Text = "";
        NetworkChange.NetworkAvailabilityChanged += OnNetworkChanged;
        Connect();
    }

    protected override void OnDestroyed() => NetworkChange.NetworkAvailabilityChanged -= OnNetworkChanged;

    private void AskBeforeResigning() =>
        dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.AskBeforeResigning(OnResignClick);

    private void OnNetworkChanged(object? sender, NetworkAvailabilityEventArgs change) =>
        MainThreadDeferer.CallOnEngineThread("Network change", () =>
        {
            if (this.Exists()) OnInternetReachabilityChange(change.IsAvailable);
        }, allowInstantExecution: false);

    private void Connect()
    {
        waitRoutine = null;
        if (authenticationManager.AuthenticationState == AuthenticationState.AUTHENTICATED_FROM_ANOTHER_DEVICE)
        {
            // Two devices would throw each other off the seat for ever. The game stays saved for the player who takes his account back.
            mainMenuSceneOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
            return;
        }
        LogUtil.Log("Try to connect");
        boardLoader.LoadBoard(Match, _ => gameLauncher.Reconnect(OnFailed), useLoadingDialog: true, this);
    }

    private void OnFailed(ConnectFailReason reason)
    {
        if (!this.Exists()) return;
        if (reason == ConnectFailReason.JOIN_RETURNED_FALSE)
        {
            if (IsUnbegun)
                Run.AfterRealtime(SecondsToMenu, static () => InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_GAMECANCELLED));
            OnResignClick();
            return;
        }
        LogUtil.Log("Failed to connect");
        ResignButton.SceneObject.Active = !Match.IsCompetition;
        diagnosis.Ask(reason =>
        {
            if (this.Exists()) ReasonText.Text = reason;
        });
        ReconnectAfter();
    }

    private void ReconnectAfter()
    {
        LogUtil.Log($"ReconnectAfter: {reconnectInterval}");
        waitRoutine = RunAfter(reconnectInterval, Connect);
        reconnectInterval = MathF.Min(reconnectInterval + INCREMENT_INTERVAL_BY, MAX_RECONNECT_INTERVAL);
    }
}
