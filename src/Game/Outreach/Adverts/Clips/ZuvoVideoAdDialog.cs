/*
 * Runs one advert from loading to its outcome. Set fills in the texts and prepares the player,
 * whose Prepared event leads to Play; from then on OnUpdated follows the film, opens the end
 * screen and counts the seconds on it. Closing goes through End when this class does it, and
 * through Tell when the dialog quits for another reason. Both empty the two callbacks before they
 * call one, so whichever comes second finds nothing left to tell.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Plays one of our own adverts: the video, then an end screen with its button. Exactly one outcome is told.</summary>
public sealed partial class ZuvoVideoAdDialog : ZuvoBehaviour, IKeyInputHandler
{
    public const string DIALOG_RESOURCE_PATH = "UI/ZuvoVideoAdDialog";

    /// <summary>
    /// SkippableFrom is a share of the film, not a time: an interstitial of 30 seconds offers the
    /// fast-forward button after 6.
    /// </summary>
    private const float RequiredSecondsAfterPostScreen = 4, PatienceSeconds = 5, IconTimeoutSeconds = 20, SkippableFrom = 0.2f;
    private const int BackKeyPriority = 10;

    [Inject] private readonly ServerPages serverPages = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    [Inject] private readonly IFrameRateControl frameRate = null!;
    [Inject] private readonly IZuvoInGameFeatureAdHandler featureHandler = null!;
    [Inject(AdInjectIds.ZuvoAdIconLoader)] private readonly WebContentLoaderDisk iconLoader = null!;

    private AdType adType;
    private AdData? adData;
    /// <summary>
    /// Null when the caller gave none, and again as soon as an outcome has been told.
    /// </summary>
    private Action? onWatched, onCancelled;
    private IDialog? openQuestion;
    private bool didStartPlayingVideo, isOnEndScreen;
    private float secondsOnEndScreen;

    public enum AdType { Interstitial = 0, Rewarded = 1 }

    public required VideoPlayer Player { get; init; }

    public required FadeInOutBase VideoFade { get; init; }

    public required ProgressBar Progress { get; init; }

    public required Button CloseButton { get; init; }

    public required ClockRing CloseCountdown { get; init; }

    public required Button FastForward { get; init; }

    public required FadeInOutBase EndScreen { get; init; }

    public required Image Icon { get; init; }

    /// <summary>The title once more, beside the progress.</summary>
    public required Label Caption { get; init; }

    public required Label Title { get; init; }

    public required Label Subtitle { get; init; }

    public required GlazedButton ClickAdButton { get; init; }

    public required FadeInOutBase RewardEarned { get; init; }

    public required Button Skip95Button { get; init; }

    public required Button FullSkipButton { get; init; }

    /// <summary>
    /// Stays 0 until the player is prepared. The cast comes before the division, so the result
    /// keeps its fraction.
    /// </summary>
    public float VideoWatchProgress => Player.IsPrepared ? (float)Player.Frame / Player.FrameCount : 0;

    /// <summary>
    /// Does not wait for the very last frame: of 1000 frames, number 991 is enough.
    /// </summary>
    public bool WatchedAllAd => VideoWatchProgress > 0.99f;

    /// <summary>A rewarded advert has earned its reward, and any advert may be closed.</summary>
    public bool IsOver => secondsOnEndScreen >= RequiredSecondsAfterPostScreen;

    public void Set(
        AdType adType, string? videoFilePath, AdData adData, Action? onWatchedTillTheEnd, Action? onCancelledBeforeWatchingTillTheEnd)
    {
        (this.adType, this.adData, onWatched, onCancelled) = (adType, adData, onWatchedTillTheEnd, onCancelledBeforeWatchingTillTheEnd);
        Caption.Text = Title.Text = adData.Title ?? "";
        (Subtitle.Text, ClickAdButton.Text) = (adData.Subtitle ?? "", adData.ButtonText ?? "");
        // The answer may come after the dialog is gone, hence the check for IsDestroyed. Without a
        // picture the icon's object stays inactive, as it was built.
        iconLoader.LoadPicture(adData.IconUrl, picture =>
        {
            if (!IsDestroyed && picture is not null) (Icon.Picture, Icon.SceneObject.Active) = (picture, true);
        }, IconTimeoutSeconds);

        // A video file given by the caller goes before the address in the advert's data.
        Player.Url = videoFilePath ?? adData.VideoUrl;
        Player.Prepare();
        // A video that has not begun in time ends as watched, so the player does not lose a reward
        // to a slow or broken film.
        RunAfter(PatienceSeconds, () =>
        {
            if (didStartPlayingVideo) return;
            LogUtil.LogError("Video didnt start after 5s, closing to not keep user waiting forever. Shouldnt occur normally.");
            Close();
        });
    }

    /// <summary>As watched.</summary>
    public void Close() => End(onWatched);

    /// <summary>
    /// An interstitial closes at once and as watched. A rewarded advert does so only after the film
    /// and the seconds on the end screen; before that it pauses and asks.
    /// </summary>
    public void CloseClicked()
    {
        if (adType == AdType.Interstitial || (WatchedAllAd && IsOver))
        {
            Close();
            return;
        }
        Player.Pause();
        // Only the closing button of the question ends the advert as cancelled. Resume leaves the
        // dialog open and lets the film go on.
        var question = dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.Set(
            LocText.CONFIRM_AREYOUSURE, LocText.CONFIRM_ZUVO_REWARDED_AD_QUIT,
            Resume, LocText.RESUME_BUTTON, SafeClosure(() => End(onCancelled)), LocText.CLOSE_BUTTON,
            cancelable: true, Resume, ConfirmationDialog.ButtonColor.GREEN, ConfirmationDialog.ButtonColor.RED);
        question.Picture.Thing = Things.Gift;
        // Kept so that the question can be taken down if the advert quits beneath it.
        openQuestion = question.GetComponent<DialogSimple>();

        void Resume()
        {
            if (!WatchedAllAd) Player.Play();
        }
    }

    /// <summary>
    /// Does nothing without an address. A link into the game closes the advert as watched, to make
    /// way for the queued dialog; other addresses open outside while the advert stays.
    /// </summary>
    public void ClickAd()
    {
        if (adData?.UrlAndroid is not { } url) return;
        if (featureHandler.TryHandle(url)) Close();
        else ZuvoUrlOpener.Open(serverPages.InPlayersLanguage(url));
    }

    /// <summary>
    /// Reached from the end of the film or from the fast-forward button. The flag starts the
    /// countdown in OnUpdated and keeps it from opening the end screen again.
    /// </summary>
    public void TryAnimateAdEndScreen()
    {
        isOnEndScreen = true;
        EndScreen.FadeIn();
    }

    /// <summary>
    /// While the question or another dialog is in front, Escape is left to others. Otherwise it is
    /// claimed even when closing is not allowed yet, and then has no effect.
    /// </summary>
    public bool KeyDown(Key key)
    {
        if (key != Key.Escape || dialogManager.ForemostDialog != dialog) return false;
        if (CloseButton.SceneObject.Active && CloseButton.Interactable && dialog.CurrentState == DialogState.SHOWN) CloseClicked();
        return true;
    }

    protected override void OnCreated()
    {
        Player.Prepared += Play;
        CloseButton.Clicked += CloseClicked;
        FastForward.Clicked += TryAnimateAdEndScreen;
        ClickAdButton.Clicked += ClickAd;
        FullSkipButton.Clicked += Close;
        // Of 1000 frames this goes to 950, still below the mark of WatchedAllAd, so the last part
        // plays and the ordinary ending follows.
        Skip95Button.Clicked += () =>
        {
            (Player.Frame, Skip95Button.SceneObject.Active) = (Player.FrameCount * 95 / 100, false);
            Player.Play();
        };
        // Closed by somebody else: the caller's buttons must not stay locked.
        dialog.OnQuit += () => Tell(IsOver ? onWatched : onCancelled);
        // A video that never starts ends by itself, also behind the question.
        dialog.OnQuit += () =>
        {
            if (openQuestion is { CurrentState: DialogState.FADING_IN or DialogState.SHOWN }) openQuestion.CloseDialog();
        };
    }

    protected override void OnStarted() => keyInputHandler.AddListener(BackKeyPriority, this);

    protected override void OnDestroyed()
    {
        keyInputHandler.RemoveListener(this);
        Cutouts.Forget();
    }

    protected override void OnUpdated()
    {
        if (Player.IsPlaying) frameRate.BurstToHighFPS(0.2f);
        if (WatchedAllAd && !isOnEndScreen) TryAnimateAdEndScreen();
        // Starts only with the end screen, so IsOver cannot become true during the film unless
        // fast-forward has opened that screen early.
        if (isOnEndScreen) secondsOnEndScreen += World.Time.Delta;
        Progress.FillAmount = WatchedAllAd ? 1 : VideoWatchProgress;

        bool isRewarded = adType == AdType.Rewarded, isCounting = isOnEndScreen && !IsOver;
        // An interstitial shows fast-forward after the first fifth, then the close button on the
        // end screen. A rewarded advert shows the close button throughout. For both it is locked
        // during the countdown, whose ring is half full after 2 of the 4 seconds.
        FastForward.SceneObject.Active = !isRewarded && !isOnEndScreen && VideoWatchProgress > SkippableFrom;
        (CloseButton.SceneObject.Active, CloseButton.Interactable) = (isRewarded || isOnEndScreen, !isCounting);
        (CloseCountdown.SceneObject.Active, CloseCountdown.FillAmount) =
            (isCounting, secondsOnEndScreen / RequiredSecondsAfterPostScreen);
        if (isRewarded && IsOver) RewardEarned.FadeIn();
    }

    private void Play()
    {
        // From here on only the player can hold it up, and a pause must not pass for a video that never started.
        didStartPlayingVideo = true;
        VideoFade.FadeIn();
        Skip95Button.SceneObject.Active = FullSkipButton.SceneObject.Active = ZuvoDebugCheck.IsDebugWeakCheck();
        // The player may have tried to close a rewarded advert before the film was ready. It is
        // then paused behind the question, and Resume starts it.
        if (!Player.IsPaused) Player.Play();
    }

    /// <summary>
    /// The callbacks are emptied before CloseDialog because quitting also reaches Tell, which would
    /// otherwise report a second outcome. The chosen one is already held in the parameter and runs
    /// after the closing.
    /// </summary>
    private void End(Action? outcome)
    {
        (onWatched, onCancelled) = (null, null);
        dialog.CloseDialog();
        outcome?.Invoke();
    }

    /// <summary>
    /// Does the same as End without closing, since the dialog is already quitting. After End it
    /// receives null and does nothing.
    /// </summary>
    private void Tell(Action? outcome)
    {
        (onWatched, onCancelled) = (null, null);
        outcome?.Invoke();
    }
}
