using DataMainServer.Quests;
using Zuvo.Localization;

namespace Game;

public sealed partial class QuestManager
{
    private void AcceptProgress(Quest quest, int progress, bool isCompleted)
    {
        quest.ProgressCurrent = Math.Max(quest.ProgressCurrent, progress);
        OnQuestProgress?.Invoke(quest);
        if (!isCompleted) return;
        InGameNotificationManagerSingleton.DisplayNotification(
            Translator.T(LocKey.NOTIFICATION_QUEST_COMPLETED, QuestDescription.Get(quest)),
            image: NotificationImages.OnDisc(QuestIcons.GetIcon(quest.QuestType)));
        OnQuestComplete?.Invoke(quest);
    }

    /// <summary>One step of one quest, sent until the server has it. It ends unsent when the quest has left its slot.</summary>
    private sealed class TryIncrementProgressTask(QuestManager manager, MainServerConnection mainServer, int slotNo, long acquireTimestamp)
    {
        /// <summary>Fixed at the first attempt: a sign-in may bring a count that holds this very step, whose answer was lost.</summary>
        private int? newProgress;
        private bool isDownloading, isTaskComplete;

        /// <summary>Looked up each time, since every sign-in and every claim replaces the records.</summary>
        private Quest? Quest => manager.GetQuest(slotNo) is { } quest && quest.AcquireTimestamp == acquireTimestamp ? quest : null;

        /// <summary>True once it is finished.</summary>
        public bool Tick()
        {
            if (isTaskComplete) return true;
            if (isDownloading || !mainServer.IsAuthenticated) return false;
            if (Quest is not { } quest || (newProgress is null && quest.IsComplete())) return true;
            Send(newProgress ??= quest.ProgressCurrent + 1);
            return false;
        }

        private void Send(int progress)
        {
            isDownloading = true;
            mainServer.QuestsService.SetSlotProgress(new() { SlotNo = slotNo, Progress = progress })
                .NotSettingTargetOnPurpose()
                .OnComplete(answer =>
                {
                    isTaskComplete = true;
                    if (Quest is { } quest) manager.AcceptProgress(quest, progress, answer.Completed);
                })
                .OnFailed(() => isDownloading = false);
        }
    }
}
