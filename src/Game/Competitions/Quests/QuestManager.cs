using DataMainServer.ClaimableReward;
using DataMainServer.Quests;
using DataMainServer.WeeklyQuestsProgression;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

public interface IQuestEventHandler
{
    /// <summary>Counts one fact towards every unfinished quest of its kind.</summary>
    void HandleQuestEvent(QuestType questType);
}

/// <summary>The player's three quests: counts their steps one at a time, claims them, swaps them and fills their slots.</summary>
public sealed partial class QuestManager(MainServerConnection mainServer, UserRepStorage userRepresentation, ChargesManager chargesManager)
    : IInitializable, ITickable, IQuestEventHandler
{
    public const int SlotCount = 3, NoSlot = -1;
    public const string UpgradedRewardKey = "QUEST_BONUS_TICKETS_KEY";

    private readonly Queue<TryIncrementProgressTask> tasks = [];
    private UserQuestsInfo? questsInfo;
    private int renewalsUnderWay;

    public enum RenewType { RefillAlreadyCompletedEarlier = 0, RenewNotYetCompleted = 1 }

    /// <summary>The server has accepted a step.</summary>
    public event Action<Quest>? OnQuestProgress;

    public event Action<Quest>? OnQuestComplete;

    /// <summary>The server has dealt anew. A sign-in replaces the quests without a word.</summary>
    public event Action? OnQuestsUpdated;

    /// <summary>With the slot that was claimed.</summary>
    public event Action<int>? OnQuestsUpdatedAfterClaim;

    public event Action? OnCanRenewChanged;

    /// <summary>After a claim, with the reward of the week's step that it has reached, if any. That is granted already.</summary>
    public event Action<WeeklyQuestsState, Reward?>? OnWeeklyQuestProgress;

    public IReadOnlyList<Quest> Quests => questsInfo?.Slots ?? [];

    public bool CanRenewForFree => questsInfo?.CanRenewForFree ?? false;

    public DateTime NextRefillTimeUTC => questsInfo is null ? TimeGetter.UtcNow : new(questsInfo.NextRefillTimeUTC, DateTimeKind.Utc);

    public int QuestRenewChargesPrice => questsInfo?.RenewChargesCost ?? 0;

    public int CompleteQuestCount => Quests.Count(static quest => quest.IsComplete());

    /// <summary>The slot whose advert was watched, until the server has confirmed its doubled claim. It outlasts the program.</summary>
    public int UpgradedRewardSlot
    {
        get => ZuvoPlayerPrefs.GetInt(UpgradedRewardKey, NoSlot);
        set
        {
            ZuvoPlayerPrefs.SetInt(UpgradedRewardKey, value);
            ZuvoPlayerPrefs.Save();
        }
    }

    public void Initialize() => mainServer.QuestsService.OnQuestsUpdated += update =>
    {
        questsInfo = update.QuestsInfo;
        OnQuestsUpdated?.Invoke();
    };

    public void Tick()
    {
        // A step names only its slot: sent behind a swap, it would land on the new quest.
        if (renewalsUnderWay == 0 && tasks.TryPeek(out var task) && task.Tick()) tasks.Dequeue();
    }

    public void SetUserQuestsInfo(UserQuestsInfo? info) => questsInfo = info;

    public Quest? GetQuest(int slotNo) => questsInfo?.Slots?.Find(quest => quest.SlotNo == slotNo);

    public bool HasMinRequiredLevel() => userRepresentation.UserRepData?.Level >= MainMenuUI.QuestsLevel;

    public void HandleQuestEvent(QuestType questType)
    {
        if (!HasMinRequiredLevel()) return;
        foreach (var quest in Quests.Where(quest => quest.QuestType == questType))
        {
            int former = tasks.LastOrDefault(task => task.AcquireTimestamp == quest.AcquireTimestamp)?.Progress ?? 0;
            int progress = Math.Max(former, quest.ProgressCurrent) + 1;
            if (progress <= quest.ProgressTarget) tasks.Enqueue(new(this, mainServer, quest.SlotNo, quest.AcquireTimestamp, progress));
        }
    }

    /// <param name="onSuccess">With the slot's next quest, if it has one at once, and the coins that were paid.</param>
    public void ClaimQuest(int slotNo, int multiplier, Action<Quest?, long>? onSuccess, Action? onFail) => mainServer.QuestsService
        .ClaimQuest(new() { SlotNo = slotNo, RewardMultiplier = multiplier, CanHandleWeeklyQuests = true })
        .Insistently()
        .OnComplete(answer =>
        {
            Report("QuestClaim", answer.Result, slotNo);
            if (multiplier > 1) Report("QuestRewardRewardedReceived", answer.Result, slotNo, multiplier);
            else Report("QuestRewardNormalReceived", answer.Result, slotNo);
            if (answer.Result != ClaimQuestResult.SUCCESS)
            {
                onFail?.Invoke();
                return;
            }
            if (multiplier > 1) UpgradedRewardSlot = NoSlot;
            questsInfo = answer.QuestsInfo;
            OnQuestsUpdatedAfterClaim?.Invoke(slotNo);
            onSuccess?.Invoke(answer.NewQuest, answer.RewardCoins);
            if (answer.WeeklyQuestState is { } week) OnWeeklyQuestProgress?.Invoke(week, answer.ClaimedWeeklyProgressionReward);
        })
        .OnFailed(() => onFail?.Invoke());

    /// <summary>A swap is paid here, once the server has agreed. A refill is paid by the caller.</summary>
    /// <param name="onSuccess">The server has answered, though maybe with a refusal.</param>
    public void RenewSlot(int slotNo, Action<RenewSlotResult, Quest?> onSuccess, Action onFail, RenewType renewType)
    {
        var (isSwap, renewCost) = (renewType == RenewType.RenewNotYetCompleted, QuestRenewChargesPrice);
        if (isSwap && chargesManager.TotalCharges < renewCost)
        {
            LogUtil.Log($"Failing because not enough charges. You have {chargesManager.TotalCharges}. Required is {renewCost}");
            onFail();
            return;
        }
        renewalsUnderWay++;
        mainServer.QuestsService
            .RenewSlot(new() { SlotNo = slotNo, PaidRenew = true, AllowModifyLastRenewDate = isSwap, AllowModifyRenewPriceTier = isSwap })
            .NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                renewalsUnderWay--;
                Report(renewCost < 1 ? "QuestRenew" : "QuestRenewPaid", answer.Result, slotNo);
                if (answer.Result == RenewSlotResult.SUCCESS) Accept(answer);
                onSuccess(answer.Result, answer.Quest);
            })
            .OnFailed(() =>
            {
                renewalsUnderWay--;
                onFail();
            });

        void Accept(RenewSlotRes answer)
        {
            RemoveQuest(slotNo);
            AddQuest(answer.Quest);
            if (isSwap && questsInfo is not null)
            {
                (questsInfo.CanRenewForFree, questsInfo.RenewChargesCost) = (false, answer.NextRenewChargesCost);
                chargesManager.ConsumeCharges(renewCost);
            }
            OnCanRenewChanged?.Invoke();
        }
    }

    public void RemoveQuest(int slotNo) => questsInfo?.Slots?.RemoveAll(quest => quest.SlotNo == slotNo);

    public void AddQuest(Quest? quest)
    {
        if (quest is not null) questsInfo?.Slots?.Add(quest);
    }

    private void Report(string name, Enum result, int slotNo, int? multiplier = null)
    {
        if (GetQuest(slotNo) is not { } quest) return;
        var parameters = quest.ToAnalytics(multiplier);
        (parameters["Result"], parameters["CurrentCoinAmount"]) = (result, userRepresentation.UserRepData?.Coins ?? 0);
        Analytics.Event(name, parameters);
    }
}
