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
    private sealed class TryIncrementProgressTask(
        QuestManager manager, MainServerConnection mainServer, int slotNo, long acquireTimestamp, int progress)
    {
        private bool isDownloading, isTaskComplete;

        public long AcquireTimestamp => acquireTimestamp;

        /// <summary>That of the quest after this step. It stays, for a sign-in may bring a count that holds the step already.</summary>
        public int Progress => progress;

        /// <summary>Looked up each time, since every sign-in and every claim replaces the records.</summary>
        private Quest? Quest => manager.GetQuest(slotNo) is { } quest && quest.AcquireTimestamp == acquireTimestamp ? quest : null;

        /// <summary>True once it is finished.</summary>
        public bool Tick()
        {
            if (isTaskComplete) return true;
            if (isDownloading || !mainServer.IsAuthenticated) return false;
            if (Quest is null) return true;
            Send();
            return false;
        }

        private void Send()
        {
            isDownloading = true;
            mainServer.QuestsService.SetSlotProgress(new() { SlotNo = slotNo, Progress = progress })
                .NotSettingTargetOnPurpose()
                .OnComplete(answer =>
                {
                    isTaskComplete = true;
                    if (Quest is { } quest) manager.AcceptProgress(quest, progress, answer.Completed && progress == quest.ProgressTarget);
                })
                .OnFailed(() => isDownloading = false);
        }
    }
}
