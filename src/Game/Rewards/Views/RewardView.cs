using DataMainServer.ClaimableReward;
using Engine;
using Externals;

namespace Game;

/// <summary>What a view has for one kind of reward: an object that is shown with it, and perhaps a label for how many.</summary>
public sealed record RewardPart(SceneObject Root, Label? Amount = null);

/// <summary>Shows any reward but tickets of the lucky box. Each of its parts may be missing; see <see cref="RewardViewLook"/>.</summary>
public sealed partial class RewardView : RewardViewBase
{
    [Inject] private readonly EarningAnimatorManager earningAnimatorManager = null!;
    [Inject] private readonly EarningKinds earningKinds = null!;
    [Inject] private readonly CollectableProvider collectableProvider = null!;
    [Inject] private readonly TrophyEarningAnimator trophyEarningAnimator = null!;
    private Reward? reward;

    public RewardPart? Coins { get; init; }

    public RewardPart? Charges { get; init; }

    /// <summary>By tier, from the first.</summary>
    public IReadOnlyList<RewardPart> Giftboxes { get; init; } = [];

    public RewardPart? BaseSpinTheWheel { get; init; }

    public RewardPart? ScratchcardTier0 { get; init; }

    public RewardPart? ScratchcardTier1AndAbove { get; init; }

    public RewardPart? WildCard { get; init; }

    /// <summary>Has a <see cref="DiceImage"/> in it.</summary>
    public RewardPart? Dice { get; init; }

    /// <summary>A board, a frame or another item. Has an <see cref="ItemGraphic"/> in it, and its label gets the item's name.</summary>
    public RewardPart? Collectable { get; init; }

    /// <summary>Has a <see cref="TrophyRenderSingleFrameUI"/> in it.</summary>
    public RewardPart? Trophy { get; init; }

    /// <summary>The one amount of a small view: that of the last part of which there are several.</summary>
    public Label? GenericAmountText { get; init; }

    public override bool IsDisplayingText => GenericAmountText is { SceneObject.Active: true };

    public override void Set(Reward reward)
    {
        this.reward = reward;
        try
        {
            GenericAmountText?.SceneObject.Active = false;
            Show<TrophyRenderSingleFrameUI>(Trophy, !string.IsNullOrEmpty(reward.Trophy))?.SetTrophy(reward.Trophy);
            Count(Coins, reward.CoinReward?.CoinAmount ?? 0, withCommas: true);
            Count(Charges, reward.Charges, withCommas: true);
            Show<DiceImage>(Dice, reward.DiceToUnlock > 0)?.Set(reward.DiceToUnlock);
            int[] tickets = [reward.GiftboxTier1TicketsReward, reward.GiftboxTier2TicketsReward, reward.GiftboxTier3TicketsReward];
            for (int tier = 0; tier < tickets.Length; tier++) Count(Giftboxes.ElementAtOrDefault(tier), tickets[tier]);
            Count(BaseSpinTheWheel, reward.BaseSpinTheWheelSpinTickets);
            CountScratchCards(reward.ScratchcardTicketsByTiers ?? []);
            SetWildCardWithNumber(reward.HasWildCard ? 1 : 0);
            ShowItem(ItemOf(reward.CollectableReward));
            if (TryAddCollectionPreview) OfferClick();
        }
        catch (Exception exception)
        {
            LogUtil.LogException(exception, "Failed to set RewardView");
        }
    }

    public void SetWildCardWithNumber(int wildCardsAmount)
    {
        WildCard?.Root.Active = wildCardsAmount > 0;
        WildCard?.Amount?.Text = wildCardsAmount > 1 ? wildCardsAmount.ToString() : "";
    }

    /// <summary>A single thing needs no number.</summary>
    public void SetGenericText(long val, bool formatWithCommas = false)
    {
        if (val < 2 || GenericAmountText is not { } label) return;
        (label.SceneObject.Active, label.Text) = (true, Write(val, formatWithCommas));
    }

    public override bool CanAnimateEarning() => CanAnimateEarning(out _, out _, out _);

    public bool CanAnimateEarning(out long earningValue, out EarningKind? earningKind, out string? trophyToShow)
    {
        (earningValue, earningKind, trophyToShow) = (-1, null, null);
        if (Trophy is not null && reward is { Trophy: { Length: > 0 } trophy })
            trophyToShow = trophy;
        else if (Coins is not null && reward is { CoinReward.CoinAmount: > 0 and var coins })
            (earningValue, earningKind) = (coins, earningKinds.Coins);
        else if (Charges is not null && reward is { Charges: > 0 })
            (earningValue, earningKind) = (reward.Charges, earningKinds.Charges);
        else return false;
        return true;
    }

    public override void AnimateEarningOfReward(Action? onDone)
    {
        if (!CanAnimateEarning(out long amount, out var kind, out string? trophy))
        {
            LogUtil.LogWarning("Was called for reward that we are not able to animate earning of, no animation will play.");
            onDone?.Invoke();
            return;
        }
        var source = RectTransformUtils.GetRectCenterScreenPosition(Rect);
        LogUtil.Log(trophy is not null ? "displaying trophy earning" : "displaying earning via EarningAnimatorManager");
        if (trophy is not null) trophyEarningAnimator.EarnedTrophy(trophy, source, onDone);
        else earningAnimatorManager.PlayEarning(kind!, amount, source, onDone);
    }

    private static string Write(long amount, bool withCommas) => withCommas ? GameUtil.FormatChips(amount) : amount.ToString();

    /// <summary>Shows or hides a part; one that is shown gives what is to be filled.</summary>
    private static T? Show<T>(RewardPart? part, bool isShown) where T : class
    {
        part?.Root.Active = isShown;
        return isShown ? part?.Root.GetComponentInChildren<T>(includeInactive: true) : null;
    }

    private void Count(RewardPart? part, long amount, bool withCommas = false)
    {
        part?.Root.Active = amount > 0;
        part?.Amount?.Text = Write(amount, withCommas);
        SetGenericText(amount, withCommas);
    }

    /// <summary>Of the higher tiers there is never more than one card each.</summary>
    private void CountScratchCards(Dictionary<int, int> byTier)
    {
        bool hasPlain = byTier.TryGetValue(0, out int plain);
        Count(ScratchcardTier0, plain);
        Count(ScratchcardTier1AndAbove, hasPlain ? 0 : byTier.Count);
        if (hasPlain) SetGenericText(byTier.Values.Sum());
    }

    private Collectable? ItemOf(CollectableReward? item) =>
        item is null ? null : collectableProvider.Get(item.ItemIdToGive, item.CollectionId);

    private void ShowItem(Collectable? item)
    {
        Show<ItemGraphic>(Collectable, item is not null)?.Item = item;
        Collectable?.Amount?.Text = item?.LocalizedName ?? "";
    }
}
