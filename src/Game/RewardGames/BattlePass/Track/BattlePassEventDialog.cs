/*
 * Runs the season dialog from opening to closing: it fills the header and the rows, answers taps
 * on rewards and leads the eye to what can be claimed. OnStarted ends early for a season that is
 * over or can't be displayed; otherwise it subscribes to Pass and starts SpreadRows and
 * ShowProgress side by side. Later changes of Pass come through RefreshUIInstantly, which stops
 * SpreadRows and sets the rows at once. SetRow, RowOf and CellOf turn a zero-based level into its
 * view, and levelViews grows in level order as SetRow is called. BattlePassClosingOffer hangs on
 * the dialog's OnQuit.
 */
using DataMainServer.BattlePassService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The season's track: a voyage from island to island, with a free and a paid reward at each.</summary>
public sealed partial class BattlePassEventDialog : SeasonDialog
{
    public const string Path = "UI/SeasonPassDialog";

    private const int RowsInAFrame = 6;
    private const float ShineSeconds = 1.5f;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly BattlePassProgressHelperPrefs seen = null!;
    [Inject] private readonly BattlePassClosingOffer closingOffer = null!;
    [Inject] private readonly TutorialHandController hand = null!;

    /// <summary>By level, without the last and the infinite one.</summary>
    private readonly List<BattlePassLevelView> levelViews = [];

    private Routine? refreshRoutine, initialScrollRoutine;
    private bool isHandAnimatingNow;
    private long openedInFrame;

    /// <summary>It shrinks into the menu's button.</summary>
    public static IDialog Open(DialogManager dialogs, bool welcomesPurchase = false)
    {
        var track = dialogs.CreateDialog<BattlePassEventDialog>(Path)!;
        if (welcomesPurchase) track.PlayBuyAnim();
        return track.dialog;
    }

    public static bool IsShownNow(World world) => world.Find<BattlePassEventDialog>() is not null;

    public void PlayBuyAnim() => RunNextFrame(() => welcome.Play(ticket, onBack: () => ticketShine.Highlight(ShineSeconds)));

    protected override void OnStarted()
    {
        openedInFrame = World.Time.FrameCount;
        dialog.SetFadeOutTransform(World.Find<BattlePassMiniButton>()?.Rect).OverridePunchFactor(0.2f);
        Analytics.Event("BattlePass_MainDialogShown");
        if (HasSeasonEnded)
        {
            dialog.CloseDialog();
            return;
        }
        (content.Active, updateGamePrompt.Active) = (Helper.CanDisplayEvent(), !Helper.CanDisplayEvent());
        if (!content.Active) return;

        ShowSeason();
        timeLeft.SetDateTime(Helper.GetEventEndTime());
        buyButton.Clicked += BuyPass;
        boostButton.Clicked += BoostPass;
        infoButton.Clicked += () =>
            Dialogs.CreateDialog<BattlePassInfoDialog>(BattlePassInfoDialog.Path)!.MakePlayButtonFunctionAsCloseButton();
        // Added after the early returns, so a season that has ended or can't be displayed closes
        // without an offer.
        dialog.OnQuit += closingOffer.TryOffer;
        Pass.OnChanged += RefreshUIInstantly;
        Pass.OnPurchaseProcessed += WelcomePurchase;

        RefreshHeader();
        refreshRoutine = StartRoutine(SpreadRows());
        RunAfter(0.5f, TryAnimateTooltipHand);
        initialScrollRoutine = StartRoutine(ShowProgress());
    }

    /// <summary>
    /// Whoever touches the screen has seen enough of what the dialog does by itself. A quick tap that opened it may still be seen.
    /// </summary>
    protected override void OnUpdated()
    {
        if (!ZuvoInput.GetMouseButtonDown(0) || World.Time.FrameCount == openedInFrame) return;
        tooLowLevelNotice.Dismiss();
        progressNotice.Dismiss();
        StopHand();
        // A touch before TryShowProgressAnimation has run stops the routine with the new level
        // still unmarked, so a later opening can tell of it.
        initialScrollRoutine?.Stop();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Pass.OnChanged -= RefreshUIInstantly;
        Pass.OnPurchaseProcessed -= WelcomePurchase;
        if (isHandAnimatingNow && hand.Exists()) hand.StopInstant();
    }

    private void WelcomePurchase()
    {
        if (Helper.DidBuyPass()) PlayBuyAnim();
    }

    private void RefreshUIInstantly(bool onlyLocalChange, BattlePassRepresentation.ChangeReason reason)
    {
        if (!Helper.CanDisplayEvent()) return;
        // The loop below also makes the rows SpreadRows hasn't reached. Left running, the routine
        // would go on to set them a second time.
        refreshRoutine?.Stop();
        RefreshHeader();
        foreach (int level in LevelsShown()) SetRow(level);
    }

    private void RefreshHeader()
    {
        bool hasPass = Helper.DidBuyPass(), hasBoost = Helper.DidPurchaseBoost();
        (buyButton.SceneObject.Active, boostButton.SceneObject.Active) = (!hasPass, hasPass && !hasBoost);
        ticketText.Text = hasBoost ? LocText.BOOST_IS_ACTIVE : hasPass ? LocText.PREMIUM_TICKET_IS_ACTIVE : LocText.GET_PREMIUM_TICKET;
        ticket.Thing = hasBoost ? SeaChart.TicketWithBoost : SeaChart.Ticket;
        (activeBadge.Active, boostBenefit.SceneObject.Active) = (hasPass, hasBoost);
        boostBenefit.Text = Translator.T(LocKey.X_TIMES_FASTER, Pass.UserInfo!.PointEarningMultiplier);

        // Without the boost the track ends with its standard points: the bar is full and words
        // replace the count. With it, points go on counting towards infinite levels, so the count
        // stays.
        bool isComplete = !hasBoost && Helper.AreAllStandardPassPointsCollected();
        currentLevel.Level = Helper.ShownLevel;
        currentPointsText.Text = isComplete
            ? LocText.SEASON_PASS_TRACK_COMPLETE
            : $"{Helper.GetCurrentPointsInCurrentLevel()}/{Helper.GetCurrentLevelPoints()}";
        progress.FillAmount = isComplete ? 1 : Helper.GetFill(Helper.GetCurrentLevel());
    }

    /// <summary>
    /// With 30 levels this gives 0 to 29 and then the infinite level on display. SetRow relies on
    /// the rising order to make its rows.
    /// </summary>
    private IEnumerable<int> LevelsShown() => Enumerable.Range(0, Helper.Levels.Count).Append(Helper.GetCurrentDisplayedInfLevelNumber());

    /// <summary>All at once would make the opening stutter.</summary>
    private IEnumerator<Wait> SpreadRows()
    {
        foreach (int level in LevelsShown())
        {
            // Waits before levels 0, 6, 12 and so on, so at most six ordinary rows are set in a
            // frame.
            if (level % RowsInAFrame == 0) yield return Wait.Frame;
            SetRow(level);
        }
    }

    private void SetRow(int level)
    {
        // A row is made the first time its level comes, and only when it is next in line, so index
        // and level stay equal. With 30 levels, 0 to 28 get a row here; 29 is the finalLevel that
        // already stands.
        if (level == levelViews.Count && level < Helper.Levels.Count - 1)
        {
            levelViews.Add(container.Create(BattlePassLevelView.Template, rows.Transform));
            levelViews[level].Transform.SiblingIndex = level;
        }
        var row = RowOf(level);
        row.SceneObject.Active = true;
        // A row that shows this level already, or none yet, is filled at once. A row that moves to
        // another level, as the infinite one does from 31 to 32, is hidden first and filled while
        // unseen.
        if (row.CachedLevel == level || row.CachedLevel < 0) Fill();
        else row.PlayChangeAnimation(Fill);

        void Fill() => row.Set(level, () => OnCellClick(level, isPaid: false), () => OnCellClick(level, isPaid: true));
    }

    /// <summary>
    /// A level that isn't in levelViews yet also falls through to finalLevel, so ask for a row only
    /// after SetRow has made it.
    /// </summary>
    private BattlePassLevelView RowOf(int level) =>
        Helper.IsInfiniteLevel(level) ? infiniteLevel : level < levelViews.Count ? levelViews[level] : finalLevel;

    private BattlePassItemView CellOf(int level, bool isPaid) => isPaid ? RowOf(level).PaidItem : RowOf(level).FreeItem!;

    /// <summary>
    /// Takes the first answer that fits: claim, the reward's own preview, the notice of a level too
    /// low, the purchase. A tap on a locked reward with a preview therefore doesn't lead to the
    /// purchase, and other reasons do nothing.
    /// </summary>
    private void OnCellClick(int level, bool isPaid)
    {
        var cell = CellOf(level, isPaid);
        if (Helper.CanClaim(level, isPaid, out _, out var reason))
            claimer.Claim(level, isPaid ? PassType.PAID : PassType.FREE, cell.Source, () => ScrollToFirstUnclaimedOrCurrLvl(delay: 1));
        else if (cell.OverrideCantClaimClick is { } preview) preview();
        else if (reason == CantClaimReason.TOO_LOW_LEVEL) tooLowLevelNotice.Show();
        else if (reason == CantClaimReason.NOT_PURCHASED) BuyPass();
    }

    /// <summary>Tells of a new level, and turns to what can be claimed. A ticket that is being welcomed would cover both.</summary>
    private IEnumerator<Wait> ShowProgress()
    {
        // The welcome begins in the frame after the opening.
        yield return Wait.Frame;
        yield return Wait.Until(() => !welcome.SceneObject.Active);
        yield return Wait.Seconds(TryShowProgressAnimation() ? 2.2f : 1);
        ScrollToFirstUnclaimedOrCurrLvl(delay: 0);
    }

    private void ScrollToFirstUnclaimedOrCurrLvl(float delay)
    {
        // A negative index means nothing can be claimed, and the current level is shown instead.
        int level = Helper.GetFirstClaimableRewardIndex(out _) is >= 0 and var waiting ? waiting : Helper.GetCurrentLevel();
        scrollRectPosition.ScrollTo(RowOf(level).Rect, animate: true, delay: delay, scrollTime: 0.5f, ease: Ease.InOutSine);
    }

    private void TryAnimateTooltipHand()
    {
        if (Helper.GetFirstClaimableRewardIndex(out bool isFree) is not (>= 0 and var level)) return;
        hand.PlayClick(CellOf(level, !isFree).ButtonShadow, delay: 3);
        isHandAnimatingNow = true;
    }

    private void StopHand()
    {
        if (isHandAnimatingNow) hand.Stop();
        isHandAnimatingNow = false;
    }

    private bool TryShowProgressAnimation()
    {
        // Seen 3 and now at 5 gives one notice, not two. Marking before showing keeps the same
        // level from being told again at the next opening.
        if (seen.GetLastSeenProgress().Level >= Helper.GetCurrentLevel()) return false;
        seen.MarkCurrentProgressAsSeen();
        reachedLevel.Level = Helper.ShownLevel;
        progressNotice.Show(onSeen: () => levelShine.Highlight(ShineSeconds));
        GameSounds.Named("Success").Play();
        return true;
    }
}

/// <summary>Offers the ticket to whoever leaves the track without it, once until the next start.</summary>
public sealed class BattlePassClosingOffer(BattlePassHelper helper, World world)
{
    private bool wasMade;

    public void TryOffer()
    {
        if (wasMade || helper.DidBuyPass() || !helper.CanDisplayEvent()) return;
        wasMade = true;
        // Index 0 puts the offer ahead of what the sequence still holds; without a StartSequence
        // in the world nothing is inserted.
        world.Find<StartSequence>()?.InsertDialog(0, SeasonPassPurchaseDialogName.Get());
    }
}
