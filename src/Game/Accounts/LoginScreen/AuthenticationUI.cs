using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// The first screen, and the one to which every lost sign-in leads back. It asks once for consent, waits for the sign-in, and
/// meanwhile offers what can be done without one.
/// </summary>
public sealed partial class AuthenticationUI : ZuvoBehaviour
{
    public const string SceneName = "Authentication";

    private const float PercentPerSecond = 50, PatienceSeconds = 6, AfterConsentSeconds = 0.2f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly AuthenticationManager authenticationManager = null!;
    [Inject] private readonly LocalStatsService localStatsService = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly SafeMainMenuSceneOpener menuOpener = null!;
    [Inject] private readonly SceneTransition sceneTransition = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly FirstTimeUserExperienceStarter tutorialStarter = null!;
    [Inject] private readonly InterruptedGame interruptedGame = null!;
    [Inject] private readonly BoardLoader boardLoader = null!;
    [Inject] private readonly IAdManager adManager = null!;
    private bool hasConsent, hasWaitedLong, handlingPostAuthenticationState;
    private float percent, targetPercent;
    private double? lastSeenTaken;

    public required SceneObject LoadingPanel { get; init; }

    public required IFillable ProgressBar { get; init; }

    public required Label PercentageText { get; init; }

    public required Label InfoText { get; init; }

    /// <summary>The keys of the tips, of which one is shown.</summary>
    public required IReadOnlyList<string> InfoTexts { get; init; }

    public required DisconnectedDialog DisconnectedPanel { get; init; }

    public required SceneObject TakeControlPanel { get; init; }

    protected override void OnCreated()
    {
        InfoText.Text = Translator.T(InfoTexts[SharedRandom.Range(0, InfoTexts.Count)]);
        targetPercent = SharedRandom.Range(70, 85);
        ShowPercent(0);
        mainServer.OnConnectionStateChanged += FollowConnection;
    }

    protected override void OnStarted()
    {
        hasConsent = localStatsService.Stats.GDPR_Accepted;
        if (hasConsent) BeginToWait();
        else dialogManager.CreateDialog<GDPRDialog>(GDPRDialog.Path)!.Set(() =>
        {
            BeginToWait();
            RunAfter(AfterConsentSeconds, () => hasConsent = true);
        });
        LoadingPanel.Active = hasConsent;
    }

    protected override void OnUpdated()
    {
        // Who is on his way to a game on the device, or to the update screen, is not led anywhere else by a late sign-in.
        if (!hasConsent || handlingPostAuthenticationState || sceneTransition.IsNextSceneSettled) return;
        if (percent < targetPercent) ShowPercent(MathF.Min(targetPercent, percent + (PercentPerSecond * World.Time.Delta)));
        var state = authenticationManager.AuthenticationState;
        bool isSignedIn = state == AuthenticationState.AUTHENTICATED;
        bool isTaken = state == AuthenticationState.AUTHENTICATED_FROM_ANOTHER_DEVICE;
        if (isTaken) lastSeenTaken = World.Time.Now;
        // Taking the account back gets a patience of its own: the offline panel would put other buttons under the player's hand.
        bool isTakingBack = mainServer.IsConnected && World.Time.Now - lastSeenTaken < PatienceSeconds;
        bool isOffline = !isSignedIn && !isTaken && !isTakingBack && (hasWaitedLong || mainServer.HasTriedToConnectToEachEndPoint);
        (TakeControlPanel.Active, DisconnectedPanel.IsShown, LoadingPanel.Active) = (isTaken, isOffline, !isTaken && !isOffline);
        if (isSignedIn) HandlePostAuthenticationState();
    }

    protected override void OnDestroyed() => mainServer.OnConnectionStateChanged -= FollowConnection;

    private void BeginToWait()
    {
        adManager.ZuvoGDPRAccepted();
        RunAfter(PatienceSeconds, () => hasWaitedLong = true);
    }

    private void FollowConnection(bool isConnected)
    {
        if (isConnected) targetPercent = SharedRandom.Range(90, 97);
    }

    private void ShowPercent(float value)
    {
        percent = value;
        ProgressBar.FillAmount = value / 100;
        PercentageText.Text = Percentage.Of((int)value);
    }

    /// <summary>Takes up what the player was doing when he was last here.</summary>
    private void HandlePostAuthenticationState()
    {
        handlingPostAuthenticationState = true;
        ShowPercent(100);
        if (!interruptedGame.TryResume(boardLoader, this, SafeClosure(AuthenticationDone))) AuthenticationDone();
    }

    private void AuthenticationDone()
    {
        if (userRepStorage.UserRepData is { Level: > 1 } player && !(tutorialStarter.FinishedInGameTutorial && tutorialStarter.FinishedMainMenuTutorial))
        {
            LogUtil.LogWarning($"Marking tutorials as done, as the user is already level {player.Level}");
            localStatsService.Modify(static stats => stats.TutorialFinished = stats.MenuTutorialFinished = 1);
        }
        if (tutorialStarter.FinishedInGameTutorial) menuOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
        else tutorialStarter.StartGameTutorial();
    }
}
