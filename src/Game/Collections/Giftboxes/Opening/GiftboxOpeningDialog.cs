using DataMainServer.Giftboxes;
using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Opens one giftbox: it drops in, deals its cards one by one, and leaves a summary. A tap hurries whatever moves.</summary>
public sealed partial class GiftboxOpeningDialog : ZuvoBehaviour, IGiftboxTicketHandler
{
    public const string Path = "UI/DiceDialogs/GiftboxOpeningDialog";

    private const int HandlerPriority = 2;
    private const float BeforeBox = 0.15f;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly Container container = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly GiftboxManager giftboxManager = null!;
    [Inject] private readonly GiftboxChancesCache chancesCache = null!;
    [Inject] private readonly GiftboxOpeningObserver openingObserver = null!;
    [Inject] private readonly GiftboxFollowUps followUps = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly IFrameRateControl frameRateControl = null!;
    [Inject] private readonly IAPStore store = null!;
    private GiftboxType? giftboxType;
    private OpenBoxRes? answer;
    private bool showPostOpeningDialogs, isTapped;

    public required GiftboxViews Views { get; init; }

    public required GiftboxRewardSummaryView Summary { get; init; }

    public required BottomPrompt Prompt { get; init; }

    /// <summary>Over the whole screen.</summary>
    public required Button TapArea { get; init; }

    public bool IsClosed { get; private set; }

    /// <summary>Offers and new items wait for the last box of a run.</summary>
    private bool HasFollowUps => showPostOpeningDialogs && !giftboxManager.HasTicket;

    private MenuMusicManager? Music => container.TryResolve<MenuMusicManager>(out var music) ? music : null;

    public static IDialog Open(DialogManager dialogs, GiftboxType giftboxType, bool showPostOpeningDialogs)
    {
        var opening = dialogs.CreateDialog<GiftboxOpeningDialog>(Path)!;
        opening.Set(giftboxType, showPostOpeningDialogs);
        return opening.dialog;
    }

    /// <summary>Before its first frame.</summary>
    public void Set(GiftboxType giftboxType, bool showPostOpeningDialogs) =>
        (this.giftboxType, this.showPostOpeningDialogs) = (giftboxType, showPostOpeningDialogs);

    /// <summary>Further boxes have their turn when this one has closed.</summary>
    public bool OnTicketReceived() => true;

    public void Close(bool showExtraDialogs)
    {
        if (IsClosed) return;
        IsClosed = true;
        dialog.CloseDialog();
        if (showExtraDialogs && HasFollowUps && container.TryResolve<StartSequence>(out var sequence))
            followUps.Queue(sequence, dialogs, hasExtraCard: answer?.ExtraRewardCount > 0);
        giftboxManager.RemoveHandler(this);
        openingObserver.NotifyGiftboxOpened();
        Music?.ChangeToMenuMusic();
    }

    protected override void OnStarted()
    {
        if (giftboxType is not { } type)
        {
            LogUtil.LogError("Call Set(GiftboxType) first.");
            Close(showExtraDialogs: false);
            return;
        }
        chancesCache.TryDownloadInfo();
        Views.Coins.Paused = Views.Charges.Paused = true;
        TapArea.Clicked += () => isTapped = true;
        World.Input.Select(TapArea.SceneObject);
        dialog.OnQuit += () => Close(showExtraDialogs: false);
        StartRoutine(GiftboxSequence(type));
        Music?.ChangeToGiftboxMusic();
        giftboxManager.AddHandler(this, HandlerPriority);
    }

    protected override void OnLateUpdated()
    {
        frameRateControl.BurstToHighFPS(0.1f);
        isTapped = false;
    }

    protected override void OnDestroyed()
    {
        store.OnPurchaseSuccess -= CloseAfterPurchase;
        giftboxManager.RemoveHandler(this);
    }

    private IEnumerator<Wait> GiftboxSequence(GiftboxType type)
    {
        yield return Wait.Seconds(BeforeBox);
        LoadRewards(type);
        if (Views.FindViewForBox(type) is not { } box)
        {
            LogUtil.LogError($"Unable to find box view for giftbox type {type}.");
            Close(showExtraDialogs: true);
            yield break;
        }
        GameSounds.Named("GiftboxAppears").Play();
        yield return box.FadeInBox().Ended;
        yield return Wait.Until(() => answer is not null);
        if (IsClosed) yield break;

        box.PlayIdleClosedAnimation();
        yield return Wait.For(AskForTap(LocText.TAP_TO_OPEN));
        GameSounds.Named("GiftboxOpens").Play();
        yield return box.OpenBox().Ended;
        var rewards = answer!.Rewards ?? [];
        foreach (var reward in rewards) yield return Wait.For(DisplayReward(box, reward));
        GameSounds.Named("GiftboxLeaves").Play();
        yield return box.FadeOutBox().Ended;

        yield return Summary.DisplaySummary(rewards, followUps.CountGainedCards()).Ended;
        yield return Wait.For(AskForTap(LocText.TAP_TO_CONTINUE));
        if (HasFollowUps && FirebaseRemote.Bool(FirebaseRemoteKeys.ShowGiftboxOfferOpeningDialog, true)) yield return Wait.For(OfferMore());
        yield return Wait.Frame;
        Close(showExtraDialogs: true);
    }

    /// <summary>Spent charges are reported first: spare cards bring a new balance.</summary>
    private void LoadRewards(GiftboxType type)
    {
        chargesManager.RunAfterReportingConsumedCharges(() => giftboxManager.OpenBox(type, Take, Fail, this), Fail, this);

        void Take(OpenBoxRes opened)
        {
            if (opened.Status == OpenBoxStatus.SUCCESS) answer = opened;
            else Close(showExtraDialogs: false);
        }

        void Fail()
        {
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
            Close(showExtraDialogs: false);
        }
    }

    private IEnumerator<Wait> DisplayReward(GiftboxBoxView box, BoxRewardItem reward)
    {
        if (Views.FindViewForReward(reward) is not { } view)
        {
            LogUtil.LogError($"Unable to find reward view for reward with type {reward.Type}.");
            yield break;
        }
        box.PlayItemAnimation();
        var card = Views.SpawnCard();
        card.Set(view, reward);

        // One tap in the flight also finishes what the card has to show.
        bool isHurried = false;
        yield return Play(card.AnimateFlying(box.CardOriginPoint));
        yield return Play(view.ShowReward(reward, card));
        yield return Wait.For(AskForTap(LocText.TAP_TO_CONTINUE));
        isHurried = false;
        yield return Play(Tweens.Sequence().Append(card.AnimateHiding()).Join(view.HideReward()));
        card.SceneObject.Destroy();

        Wait Play(Tween motion) => Wait.Until(() =>
        {
            if (!motion.HasEnded && (isHurried |= TakeTap()))
            {
                motion.Complete();
                SoundManager2D.stopAllOneShotSounds();
            }
            return motion.HasEnded;
        });
    }

    private IEnumerator<Wait> AskForTap(string prompt)
    {
        Prompt.ShowBottomText(prompt);
        yield return Wait.Until(TakeTap);
        Prompt.HideBottomText();
    }

    private bool TakeTap()
    {
        (bool wasTapped, isTapped) = (isTapped, false);
        return wasTapped;
    }

    private IEnumerator<Wait> OfferMore()
    {
        string path = store.DidPurchaseAnyGiftbox ? GiftboxSellOfferDialog.V1Path : GiftboxSellOfferDialog.V2Path;
        var offer = GiftboxSellOfferDialog.Open(dialogs, path, nameof(GiftboxOpeningDialog));
        store.OnPurchaseSuccess += CloseAfterPurchase;
        yield return Wait.Until(() => !offer.Exists() || offer.CurrentState == DialogState.HIDDEN);
    }

    /// <summary>The bought box has the follow-ups of both.</summary>
    private void CloseAfterPurchase(string productId, ProcessPurchaseRes purchase)
    {
        LogUtil.Log("closing giftboxOpening because a purchase occurred.");
        Close(showExtraDialogs: false);
    }
}
