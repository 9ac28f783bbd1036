/*
 * Passes QuestManager's events on to the slots while the dialog lives, and feeds the strip of
 * recent claims. A new deal turns every slot, a step refreshes only its own, and a swap or refill
 * renews the price on all.
 */
using DataMainServer.ClaimableReward;
using DataMainServer.Quests;
using DataMainServer.WeeklyQuestsProgression;
using Engine;

namespace Game;

/// <summary>The logbook: the three quests on one page, and the week's track on the other.</summary>
public sealed partial class QuestsDialog : Component
{
    public const string Path = "UI/QuestsDialog";

    [Inject] private readonly QuestManager questManager = null!;

    public required IReadOnlyList<QuestSlotItem> Slots { get; init; }

    /// <summary>For when a step there waits to be taken.</summary>
    public required Action TurnToWeek { get; init; }

    protected override void OnStarted()
    {
        // The claim event is left out, since a slot turns itself after its own claim, once the
        // coins have flown.
        questManager.OnWeeklyQuestProgress += ShowWeek;
        questManager.OnQuestsUpdated += TurnSlots;
        questManager.OnQuestProgress += ShowProgress;
        questManager.OnCanRenewChanged += ShowRenewPrice;
        // Fills the slots at once, without the page turn, for quests known before the dialog
        // opened.
        foreach (var slot in Slots) slot.SetQuest();
    }

    protected override void OnDestroyed()
    {
        questManager.OnWeeklyQuestProgress -= ShowWeek;
        questManager.OnQuestsUpdated -= TurnSlots;
        questManager.OnQuestProgress -= ShowProgress;
        questManager.OnCanRenewChanged -= ShowRenewPrice;
    }

    private void TurnSlots()
    {
        foreach (var slot in Slots) slot.SetQuestWithAnimation();
    }

    private void ShowWeek(WeeklyQuestsState state, Reward? reward)
    {
        // Most claims need no turn: the page changes only when the claim has reached a reward of
        // the week.
        if (reward is not null) TurnToWeek();
    }

    /// <summary>
    /// No page turn here, as the quest is the same and only its count has grown.
    /// </summary>
    private void ShowProgress(Quest quest) => Slots.FirstOrDefault(slot => slot.SlotNo == quest.SlotNo)?.SetQuest();

    /// <summary>
    /// The price is one for all slots, so each tag has to follow.
    /// </summary>
    private void ShowRenewPrice()
    {
        foreach (var slot in Slots) slot.SetRenewPrice(questManager.QuestRenewChargesPrice);
    }
}

/// <summary>Who has just claimed a quest.</summary>
public sealed class QuestsRecentClaims() : Ticker<BroadcastQuestClaimedEvt>("questsClaimed", recentCount: 6)
{
    [Inject] private readonly QuestManager questManager = null!;

    protected override void OnEnabled()
    {
        // Read again at each enabling, so a player who has since reached the level gets the strip.
        // Without user data the check is false.
        if (questManager.HasMinRequiredLevel()) base.OnEnabled();
    }

    /// <summary>
    /// An event that names no user gives no view.
    /// </summary>
    protected override Component? ViewOf(BroadcastQuestClaimedEvt item) =>
        item.UserRep is { } user ? Create(RecentClaimUserItem.Template).Show(user, item.RewardCoins) : null;
}
