/*
 * Opens, lays out and closes the menu that lies over a running game, and turns its buttons and
 * toggles into actions. Show and Hide switch IsShown, slide the columns and raise
 * PauseVisibilityChanged, and every other way in or out goes through these two. Arrange asks the
 * sheet how the window is to be shared and switches the conversations on or off by its answer. The
 * conversations in turn hide the sheet's column while one of them is open. Giving up depends on
 * the kind of game controller: a network game is resigned after a question, any other is simply
 * left.
 */
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the player can do beside playing: go on, set the sounds, write to friends, give up. The game runs on meanwhile.</summary>
public sealed class PauseMenuPanel : Component, IKeyInputHandler
{
    private const int BackKeyPriority = 9;

    [Inject] private readonly SafeMainMenuSceneOpener mainMenuSceneOpener = null!;
    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    [Inject] private readonly SettingsService settingsService = null!;
    [Inject] private readonly GameLaunchSettings gameLaunchSettings = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;

    /// <summary>True when the menu opens.</summary>
    public event Action<bool>? PauseVisibilityChanged;

    public required SlidingColumns Columns { get; init; }

    public required PauseSheet Sheet { get; init; }

    public required PauseMenuConversations Conversations { get; init; }

    public required Button ResumeButton { get; init; }

    /// <summary>Everything beside the menu.</summary>
    public required Button BackgroundResumeButton { get; init; }

    public required Button ResignButton { get; init; }

    /// <summary>In place of giving up, where there is nothing to be lost.</summary>
    public required Button LeaveButton { get; init; }

    public required Button ShopButton { get; init; }

    /// <summary>What a game on the device has no use for.</summary>
    public required IReadOnlyList<SceneObject> OnlyOnline { get; init; }

    public required Toggle SoundEffectsToggle { get; init; }

    public required Toggle AmbienceToggle { get; init; }

    public bool IsShown { get; private set; }

    public bool IsGameOver => gameController.GameState == GameController.State.DONE;

    /// <summary>
    /// Does nothing when the menu is open already, so listeners hear of a change once for each
    /// opening. The layout is worked out anew each time, because window, sign-in and friends may
    /// have changed since the last one.
    /// </summary>
    public void Show()
    {
        if (IsShown) return;
        IsShown = true;
        Arrange(isTalking: Conversations.IsShown);
        Columns.Move(isIn: true);
        PauseVisibilityChanged?.Invoke(true);
    }

    public void Hide()
    {
        if (!IsShown) return;
        IsShown = false;
        Columns.Move(isIn: false);
        PauseVisibilityChanged?.Invoke(false);
    }

    /// <summary>Closes the menu for something that needs the table, but not while the player is writing a message.</summary>
    public void GiveWay()
    {
        // Hiding at once would break off a message in the middle. The routine waits instead and
        // this method returns while the menu is still open.
        if (World.Input.IsWriting) StartRoutine(HideAfterWriting());
        else Hide();
    }

    public void ShowClubConversation()
    {
        Show();
        // Needed even after Show, which returns early if the menu is open and otherwise arranges
        // only for what the conversations show so far. With isTalking true the sheet never folds
        // and Arrange returns true, so the conversations are active before one is asked for.
        Arrange(isTalking: true);
        if (Conversations.SceneObject.Active) Conversations.ShowClubConversation();
    }

    public void ShowConversation(UserRep recipientUserRep)
    {
        Show();
        Arrange(isTalking: true);
        if (Conversations.SceneObject.Active) Conversations.ShowConversation(recipientUserRep);
    }

    public bool KeyDown(Key key)
    {
        // A closed menu answers false to Escape, as to any other key, and reports as handled only
        // the press that closes it.
        if (key != Key.Escape || !IsShown) return false;
        OnResumeClick();
        return true;
    }

    protected override void OnCreated()
    {
        ResumeButton.Clicked += OnResumeClick;
        BackgroundResumeButton.Clicked += OnResumeClick;
        Conversations.CloseButton.Clicked += OnResumeClick;
        // An open conversation takes the sheet's place.
        Conversations.ConversationSwitcher.OnConversationOpened += (_, _) => Sheet.IsShown = false;
        Conversations.ConversationSwitcher.OnConversationClosed += (_, _) => Sheet.IsShown = true;
        ResignButton.Clicked += OnResignClick;
        LeaveButton.Clicked += OnResignClick;
        SoundEffectsToggle.ValueChanged += isOn => settingsService.SoundFXEnabled = isOn;
        AmbienceToggle.ValueChanged += isOn => settingsService.GameAmbienceSoundEnabled = isOn;
        // Exactly one of the two buttons is visible. Both call OnResignClick, which looks at the
        // controller and not at the button pressed.
        bool canJustLeave = gameLaunchSettings.IsWatching || gameLaunchSettings.HasOnlyLocalPlayers();
        LeaveButton.SceneObject.Active = canJustLeave;
        ResignButton.SceneObject.Active = !canJustLeave;
        foreach (var part in OnlyOnline) part.Active = gameLaunchSettings.IsMultiplayer;
        ShopButton.Clicked += OnShopClick;
        (gameController as NetworkGameController)?.OnDoubleOrNothingShown += GiveWay;
    }

    protected override void OnEnabled()
    {
        keyInputHandler.AddListener(BackKeyPriority, this);
        // Read again at each enabling, since the settings can be changed elsewhere while this
        // component is disabled.
        SoundEffectsToggle.SetQuietly(settingsService.SoundFXEnabled);
        AmbienceToggle.SetQuietly(settingsService.GameAmbienceSoundEnabled);
    }

    protected override void OnDisabled() => keyInputHandler.RemoveListener(this);

    /// <summary>It is found from now on, although it is created only when it is first shown.</summary>
    [Inject]
    private void Injected(ConversationPanelGetter getter) => getter.PauseMenuPanel = this;

    private IEnumerator<Wait> HideAfterWriting()
    {
        // If the menu was closed in another way during the wait, or two of these routines run, the
        // later Hide finds IsShown false and does nothing.
        yield return Wait.Until(() => !World.Input.IsWriting);
        Hide();
    }

    private void Arrange(bool isTalking)
    {
        // A running conversation needs its panel whatever else holds. Without one, the player must
        // be signed in and outside the tutorial: a guest who opens the menu gets false here, and
        // so no friends' panel.
        bool hasPanel = isTalking || (mainServer.IsAuthenticated && gameLaunchSettings.GameType != GameType.TUTORIAL);
        Conversations.SceneObject.Active =
            Sheet.Arrange(gameLaunchSettings.IsMultiplayer, hasPanel, isAlone: !isTalking && Conversations.HasNobody, isTalking);
    }

    private void OnResumeClick()
    {
        // Hide alone, as GiveWay uses it, leaves an open conversation as it is, and the next Show
        // arranges for it. Resuming ends the conversation too.
        Conversations.CloseConversation();
        Hide();
    }

    /// <summary>Only who plays online has something to lose, and is asked first.</summary>
    private void OnResignClick()
    {
        if (gameController is not NetworkGameController game)
        {
            mainMenuSceneOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
            return;
        }
        dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.AskBeforeResigning(() =>
        {
            // Runs only as the dialog's callback, so asking alone leaves the button usable. It is
            // disabled before the resignation goes out, and nothing in this class enables it
            // again.
            ResignButton.Interactable = false;
            game.Resign();
        });
    }

    private static void OnShopClick()
    {
        InGameNotificationManagerSingleton.HideAllNotifications();
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_COMINGSOON);
    }
}
