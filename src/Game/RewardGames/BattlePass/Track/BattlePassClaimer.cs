/*
 * Takes a claim from the track to the show of its reward. Claim either opens a dialog that offers
 * to double free coins or charges, or claims at once through the helper; both ways lead to Show,
 * which starts the animation and then calls back. Scratch cards and giftboxes arrive apart from
 * this through the two ticket handlers, registered from OnStarted to OnDestroyed. A claim on the
 * last level can also start the offer of the ticket.
 */
using DataMainServer.BattlePassService;
using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Claims a reward for the open track and shows it, each kind in its own way. Cards and boxes come as pushed tickets.</summary>
public sealed class BattlePassClaimer : ZuvoBehaviour, ITicketPurchaseHandler, IGiftboxTicketHandler
{
    private const string Origin = "BattlePass";
    private const float BeforeOffer = 2;

    [Inject] private readonly BattlePassHelper helper = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly RewardClaims claims = null!;
    [Inject] private readonly EarningAnimations animations = null!;
    [Inject] private readonly ScratchCardClaim scratchCardClaim = null!;
    [Inject] private readonly ScratchCardRepresentation scratchCards = null!;
    [Inject] private readonly GiftboxManager giftboxes = null!;
    [Inject] private readonly TutorialState tutorial = null!;
    /// <summary>
    /// Lives with this component, so one instance starts the offer at most once.
    /// </summary>
    private bool purchaseAfterLastClaimShown;

    /// <param name="source">Where coins and charges set out.</param>
    public void Claim(int level, PassType track, RectTransform source, Action onClaimed)
    {
        if (track == PassType.FREE && helper.IsCoinsOrChargesFreeReward(level, out var reward))
        {
            var (coins, charges) = (reward.CoinReward?.CoinAmount ?? 0, reward.Charges);
            // Nothing is claimed yet: the dialog receives a function for each choice. A reward of
            // 50 coins and 1 charge stands beside one of 100 and 2.
            dialogs.CreateDialog<WatchAdToDoubleDialog>(WatchAdToDoubleDialog.Path)!.Set(
                Origin, new AdReward(coins, charges), new AdReward(2 * coins, 2 * charges), [], [],
                () => ClaimChoice(watchedAd: false), () => ClaimChoice(watchedAd: true), animateEarning: false);
            return;
        }
        helper.ClaimReward(level, track, Show, TellFailure, this);
        // With 30 levels this is level 29. The advert branch above can't swallow it, since
        // IsCoinsOrChargesFreeReward refuses the last level. The offer's wait starts with the
        // request, not with its answer.
        if (level != helper.Levels.Count - 1 || helper.DidBuyPass() || purchaseAfterLastClaimShown) return;
        purchaseAfterLastClaimShown = true;
        OfferTicket(wasCovered: false);

        RpcEventDistributor<ClaimData> ClaimChoice(bool watchedAd)
        {
            var claim = helper.ClaimReward(level, track, watchedAd);
            claim.OnSuccess.AddSubscriber(CallbackWithTarget.Create<ClaimData>(Show, this).Invoke);
            // Needs no target, as it is static and touches nothing of this component.
            claim.OnFailed.AddSubscriber(TellFailure);
            return claim;
        }

        void Show(ClaimData claimed)
        {
            AnimateReward(claimed.Reward, source);
            onClaimed();
        }
    }

    /// <summary>
    /// Returns true also when the pass is hidden or no card waits, and then opens nothing.
    /// </summary>
    public bool OnTicketPurchased()
    {
        if (helper.CanDisplayEvent() && scratchCards.WaitingTier is { } tier)
            ScratchCardContainerDialog.Open(dialogs, tier, Origin, scratchCardClaim.Origin);
        return true;
    }

    /// <summary>
    /// True only when a ticket was there and its dialog has been opened; unlike the scratch card,
    /// it does not ask whether the pass can be displayed.
    /// </summary>
    public bool OnTicketReceived()
    {
        if (!giftboxes.GetAnyTicket(out var type)) return false;
        GiftboxOpeningDialog.Open(dialogs, type, true);
        return true;
    }

    protected override void OnStarted()
    {
        scratchCardClaim.AddHandler(this, priority: 1);
        giftboxes.AddHandler(this, priority: 2);
    }

    /// <summary>
    /// Undoes both registrations, which would otherwise keep pointing at a destroyed component.
    /// </summary>
    protected override void OnDestroyed()
    {
        scratchCardClaim.RemoveHandler(this);
        giftboxes.RemoveHandler(this);
    }

    private static void TellFailure() => InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);

    /// <summary>
    /// Once nothing has covered the track for a while: the last level brings a giftbox, and its news come one by one.
    /// </summary>
    private void OfferTicket(bool wasCovered) => RunAfter(BeforeOffer, () =>
    {
        bool isCovered = dialogs.ForemostDialog != dialog || tutorial.HasSteps;
        // After a covered check, two clear ones in a row are needed: covered in the first round,
        // clear in the second, offered in the third. If the first is clear, the offer comes right
        // then. The ticket is asked for again because it may have been bought during the wait.
        if (isCovered || wasCovered) OfferTicket(isCovered);
        else if (!helper.DidBuyPass()) dialogs.CreateDialog(SeasonPassPurchaseDialogName.Get());
    });

    private void AnimateReward(ClaimRewardRes answer, RectTransform source)
    {
        // Without a reward there is nothing to animate, but Show still calls onClaimed.
        if (answer.ClaimedReward is not { } reward) return;

        // The new sums follow the answer, so the counters are held in time.
        claims.Begin(this).Fly(reward, source, animations.LargeRectCoinsAnimation);
        // One reward can hold several kinds, so these checks do not exclude each other and one
        // claim can open more than one dialog.
        if (reward.HasWildCard) WildCardDialog.Open(dialogs, answer.ClaimedRewardRes?.WildCardRewards);
        if (reward.BaseSpinTheWheelSpinTickets > 0)
            SpinTheWheelContainerDialog.Open(dialogs, static wheels => wheels.ShowBasicNonHourlyWheel());
        if (reward.DiceToUnlock > 0) Celebrate(CollectablesServiceConstants.DiceCollectablesId, reward.DiceToUnlock);
        if (reward.CollectableReward is { CollectionId: { } collection } item) Celebrate(collection, item.ItemIdToGive);
    }

    private void Celebrate(string collection, int itemId) =>
        dialogs.CreateDialog<CollectionItemUnlockedDialog>(CollectionItemUnlockedDialog.Path)!.Play(
            collection, itemId, autoSelectItem: false, autoHideAfterAnimation: false, fireworksShowDelay: 0.25f, hideOrMoveAfterSeconds: 2);
}
