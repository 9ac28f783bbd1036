using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the player can do beside playing: go on, set the sounds, give up. The game runs on meanwhile.</summary>
public sealed class PauseMenuPanel : Component, IKeyInputHandler
{
    private const int BackKeyPriority = 9;
    private const float FadeSeconds = 0.25f;

    [Inject] private readonly SafeMainMenuSceneOpener mainMenuSceneOpener = null!;
    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    [Inject] private readonly SettingsService settingsService = null!;
    [Inject] private readonly GameLaunchSettings gameLaunchSettings = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private bool isInitialized;
    private Vector2 menuPlace, hiddenMenuPlace;

    /// <summary>True when the menu opens.</summary>
    public event Action<bool>? PauseVisibilityChanged;

    public required GroupAlpha CanvasGroup { get; init; }

    /// <summary>Slides in from the side.</summary>
    public required RectTransform MenuColumn { get; init; }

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

    public void Show()
    {
        if (IsShown) return;
        Initialize();
        IsShown = true;
        SceneObject.Active = true;
        Move(isIn: true);
        PauseVisibilityChanged?.Invoke(true);
    }

    public void Hide()
    {
        if (!IsShown) return;
        IsShown = false;
        Move(isIn: false);
        PauseVisibilityChanged?.Invoke(false);
    }

    public bool KeyDown(Key key)
    {
        if (key != Key.Escape || !IsShown) return false;
        OnResumeClick();
        return true;
    }

    protected override void OnCreated()
    {
        ResumeButton.Clicked += OnResumeClick;
        BackgroundResumeButton.Clicked += OnResumeClick;
        ResignButton.Clicked += OnResignClick;
        LeaveButton.Clicked += OnResignClick;
        SoundEffectsToggle.ValueChanged += isOn => settingsService.SoundFXEnabled = isOn;
        AmbienceToggle.ValueChanged += isOn => settingsService.GameAmbienceSoundEnabled = isOn;
        bool canJustLeave = gameLaunchSettings.GameType == GameType.NETWORK_SPECTATOR || gameLaunchSettings.HasOnlyLocalPlayers();
        LeaveButton.SceneObject.Active = canJustLeave;
        ResignButton.SceneObject.Active = !canJustLeave;
        foreach (var part in OnlyOnline) part.Active = gameLaunchSettings.IsMultiplayer;
        ShopButton.Clicked += OnShopClick;
        (gameController as NetworkGameController)?.OnDoubleOrNothingShown += Hide;
    }

    protected override void OnEnabled()
    {
        keyInputHandler.AddListener(BackKeyPriority, this);
        SoundEffectsToggle.SetQuietly(settingsService.SoundFXEnabled);
        AmbienceToggle.SetQuietly(settingsService.GameAmbienceSoundEnabled);
    }

    protected override void OnDisabled() => keyInputHandler.RemoveListener(this);

    private void Initialize()
    {
        if (isInitialized) return;
        isInitialized = true;
        menuPlace = MenuColumn.AnchoredPosition;
        hiddenMenuPlace = menuPlace - new Vector2(MenuColumn.Width, 0);
        MenuColumn.AnchoredPosition = hiddenMenuPlace;
        CanvasGroup.Alpha = 0;
    }

    private void Move(bool isIn)
    {
        CanvasGroup.BlocksPointer = isIn;
        // Who clicks the pause button twice doesn't mean to close the menu again.
        BackgroundResumeButton.Interactable = false;
        Tweens.Kill(CanvasGroup);
        Tweens.Kill(MenuColumn);
        var ease = isIn ? Ease.InSine : Ease.OutSine;
        MenuColumn.AnchorTo(isIn ? menuPlace : hiddenMenuPlace, FadeSeconds).Ease(ease);
        CanvasGroup.FadeTo(isIn ? 1 : 0, FadeSeconds).Ease(ease)
            .OnComplete(() => SceneObject.Active = BackgroundResumeButton.Interactable = IsShown);
    }

    private void OnResumeClick() => Hide();

    /// <summary>Only who plays online has something to lose, and is asked first.</summary>
    private void OnResignClick()
    {
        if (gameController is NetworkGameController game) AskBeforeResigning(game);
        else mainMenuSceneOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
    }

    private void AskBeforeResigning(NetworkGameController game) =>
        dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.Set(
            LocText.CONFIRM_RESIGN_TITLE, LocText.CONFIRM_RESIGN_TEXT, onLeftClick: null, LocText.CANCEL_BUTTON, () =>
            {
                ResignButton.Interactable = false;
                game.Resign();
            }, LocText.RESIGN_BUTTON, cancelable: true,
            leftButtonColor: ConfirmationDialog.ButtonColor.GREEN, rightButtonColor: ConfirmationDialog.ButtonColor.RED);

    private static void OnShopClick()
    {
        InGameNotificationManagerSingleton.HideAllNotifications();
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_COMINGSOON);
    }
}
