using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// What the screens of arena and tournament share. Each stands in place of the menu's arches, asks the server where the player stands,
/// tells once how the last game went, hands over what was won, and has a tour.
/// </summary>
public abstract class LadderPanel : ZuvoBehaviour, IKeyInputHandler
{
    private const int BackKeyPriority = 9;

    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    [Inject] private readonly MainMenuUI mainMenuUI = null!;
    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    [Inject] private readonly TutorialState tutorialState = null!;
    [Inject] private readonly StartSequence startSequence = null!;
    private readonly HashSet<string?> claimsQueued = [];
    private bool resumeOfferShown;

    public event Action<bool>? OnEnabledChange;

    public required LadderFrame Frame { get; init; }

    /// <summary>False while a tour explains it.</summary>
    public bool AllowClose { get; set; } = true;

    public bool IsLoaded { get; private set; }

    public bool WasTutorialShown
    {
        get => ZuvoPlayerPrefs.GetBool(TutorialKey);
        set
        {
            ZuvoPlayerPrefs.SetBool(TutorialKey, value);
            ZuvoPlayerPrefs.Save();
        }
    }

    [Inject] protected MainServerConnection MainServer { get; private set; } = null!;

    [Inject] protected DialogManager DialogManager { get; private set; } = null!;

    [Inject] protected UserRepStorage UserRepStorage { get; private set; } = null!;

    [Inject] protected MenuMusicManager Music { get; private set; } = null!;

    [Inject] protected FirstTimeUserExperienceStarter TutorialStarter { get; private set; } = null!;

    protected abstract string TutorialKey { get; }

    protected abstract (string Name, List<TutorialStage> Stages) Tour { get; }

    protected abstract PersistentNotificationType RewardType { get; }

    public void CloseDialog()
    {
        if (AllowClose) Leave();
    }

    public bool KeyDown(Key key)
    {
        if (key == Key.Escape && DialogManager.CreatedDialogCount == 0 && !startSequence.BlocksMenu) CloseDialog();
        return key == Key.Escape;
    }

    public void ShowTutorial()
    {
        if (tutorialState.HasSteps) return;
        WasTutorialShown = true;
        var (name, stages) = Tour;
        tutorialState.SetTutorialStages(stages, name);
    }

    /// <summary>Notes how the last game went, before an answer replaces the standing, and asks the server.</summary>
    protected abstract void Open();

    /// <summary>The sentence of a reward's dialog, and what is reported when it is claimed.</summary>
    protected abstract (string Message, Action OnClaim) Describe(PersistentNotification reward);

    /// <param name="outcome">Makes the dialog that tells of the last game; none when there was no game.</param>
    protected void ShowContent(BehaviourDialog.CreateDialogDelegate? outcome)
    {
        Frame.ShowContent();
        IsLoaded = true;
        if (outcome is not null && !resumeOfferShown && !tutorialState.HasSteps)
        {
            resumeOfferShown = true;
            startSequence.InsertDialog(0, outcome);
        }
        foreach (var reward in notifications.GetAll(RewardType).ToList()) OfferClaim(reward);
    }

    /// <summary>Also in the middle of a tour, which then ends: there is nothing to show.</summary>
    protected void Fail()
    {
        if (!IsActive) return;
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        Leave();
    }

    protected override void OnCreated()
    {
        Frame.CloseButton.Clicked += CloseDialog;
        Frame.InfoButton.Clicked += ShowTutorial;
    }

    protected override void OnEnabled()
    {
        keyInputHandler.AddListener(BackKeyPriority, this);
        notifications.OnNotificationReceived += OfferClaim;
        Frame.ShowLoading(hidesContent: true);
        Open();
        if (!WasTutorialShown) ShowTutorial();
        OnEnabledChange?.Invoke(true);
    }

    protected override void OnDisabled()
    {
        (IsLoaded, AllowClose) = (false, true);
        World.Find<HostessUI>()?.OnSkipCallback = null;
        keyInputHandler.RemoveListener(this);
        notifications.OnNotificationReceived -= OfferClaim;
        if (Music.IsActive) Music.ChangeToMenuMusic();
        OnEnabledChange?.Invoke(false);
    }

    private void Leave() => mainMenuUI.ShowBetRooms(findClosestBet: false);

    private void OfferClaim(PersistentNotification reward)
    {
        if (reward.Type != RewardType || !claimsQueued.Add(reward.Id)) return;
        // A tour lets no click through to the dialog.
        startSequence.Add(new WaitForTutorial());
        startSequence.AddDialog(() =>
        {
            claimsQueued.Remove(reward.Id);
            var (message, onClaim) = Describe(reward);
            var dialog = DialogManager.CreateDialog(ClaimCoinsDialog.Path);
            var claim = dialog.SceneObject.GetComponentInChildren<ClaimCoinsDialog>(includeInactive: true)!;
            claim.Set(LocText.CLAIM_COINS_CONGRATULATIONS_TITLE, message, reward);
            claim.OnClaim += onClaim;
            return dialog;
        });
    }

    private sealed class WaitForTutorial : BehaviourTask, IBehaviourTaskAllowMenuClicks
    {
        [Inject] private readonly TutorialState tutorialState = null!;

        public bool AllowMenuClicks => true;

        public override Result Tick(float deltaTime) => tutorialState.HasSteps ? Result.RUNNING : Result.SUCCESS;
    }
}
