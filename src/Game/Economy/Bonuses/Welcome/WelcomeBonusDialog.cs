using DataMainServer.WelcomeBonus;
using Engine;
using Externals;
using Zuvo.Localization;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Game;

/// <summary>The week of gifts. Whoever closes it while one is open gets that one all the same.</summary>
public sealed partial class WelcomeBonusDialog : ZuvoBehaviour
{
    public const string Path = "UI/WelcomeBonusDialog";

    private const int NoItem = -1;
    private const float ChargesAfterSeconds = 0.5f;

    [Inject] private readonly WelcomeBonusManager welcome = null!;
    [Inject] private readonly RewardClaims claims = null!;
    [Inject] private readonly EarningAnimations animations = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private bool isClaiming, isAwaitingAnswer, canClaimNext;

    public required ClaimingDialog Dialog { get; init; }

    public required Label DayText { get; init; }

    public required IReadOnlyList<WelcomeBonusSlot> Slots { get; init; }

    protected override void OnStarted()
    {
        foreach (var slot in Slots) slot.ClaimButton.Clicked += () => Claim(ShowState);
        Dialog.Dismissed += OnDismissed;
        welcome.WelcomeBonusChanged += OnBonusChanged;
        ShowState();
    }

    protected override void OnUpdated()
    {
        if (!canClaimNext && welcome.CanClaimNext()) OnBonusChanged();
    }

    protected override void OnDestroyed() => welcome.WelcomeBonusChanged -= OnBonusChanged;

    private void OnBonusChanged()
    {
        if (!isClaiming) ShowState();
    }

    private void OnDismissed()
    {
        if (welcome.CanClaimNext()) Claim(Dialog.Leave);
        else Dialog.Leave();
    }

    private void ShowState()
    {
        (isClaiming, canClaimNext) = (false, welcome.CanClaimNext());
        int claimed = welcome.WelcomeBonus?.NextClaimedTier ?? Slots.Count;
        DayText.Text = $"{(canClaimNext ? claimed + 1 : claimed)}";
        foreach (var (index, slot) in Slots.Index())
            slot.Set(WelcomeBonusSlot.CalculateSlotState(index + 1, claimed + 1, canClaimNext), welcome.NextBonusTime);
    }

    private void Claim(Action onDone)
    {
        if (isAwaitingAnswer || Slots.ElementAtOrDefault(welcome.WelcomeBonus?.NextClaimedTier ?? -1) is not { } slot) return;
        isClaiming = true;
        slot.DisableButtonUntilNextSet();
        if (slot.Collection is { } collection) Choose(collection, itemId => Send(slot, itemId ?? NoItem, onDone));
        else Send(slot, NoItem, onDone);
    }

    /// <summary>A player who has all common items chooses none.</summary>
    private void Choose(string collectionId, Action<int?> onChosen)
    {
        var (callToAction, allOwned) = collectionId switch
        {
            DiceCollectablesId => (LocText.COMMON_DICE_CHOOSE, LocText.COMMON_DICE_ALLOWNED),
            BoardsCollectablesId => (LocText.COMMON_BOARD_CHOOSE, LocText.COMMON_BOARD_ALLOWNED),
            _ => (LocText.COMMON_FRAME_CHOOSE, LocText.COMMON_FRAME_ALLOWNED),
        };
        isAwaitingAnswer = true;
        dialogManager.CreateDialog<CollectableSelectionDialog>(CollectableSelectionDialog.Path)!.Set(
            collectionId, SelectableItemTier.Common, CollectableSelectionDialog.MostItems, callToAction, allOwned,
            item => onChosen(item?.Id));
    }

    private void Send(WelcomeBonusSlot slot, int itemId, Action onDone)
    {
        isAwaitingAnswer = true;
        var claim = claims.Begin(this);
        welcome.Claim(
            reward => Answered(reward), () => Answered(null),
            IdOf(DiceCollectablesId), IdOf(BoardsCollectablesId), IdOf(AvatarFramesCollectablesId));

        int IdOf(string collection) => slot.Collection == collection ? itemId : NoItem;

        void Answered(WelcomeBonusReward? reward)
        {
            isAwaitingAnswer = false;
            if (IsDestroyed) return;
            var done = SafeClosure(onDone);
            if (reward is { Charges: > 0 })
            {
                claim.FlyCoins(reward.Coins, slot.Rect, animations.SmallCircleCoinsAnimation);
                RunAfter(ChargesAfterSeconds, () => claim.FlyCharges(reward.Charges, slot.Rect, onDone: done));
                return;
            }
            claim.FlyCoins(reward?.Coins ?? 0, slot.Rect, animations.SmallCircleCoinsAnimation, done);
            claim.Release();
        }
    }
}
