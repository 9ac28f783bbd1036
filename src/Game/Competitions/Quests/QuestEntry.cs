/*
 * Fills a quest slot with either a quest's words, progress and picture or a countdown to the next
 * refill. Show picks the layer, and while the empty one is active OnUpdated keeps the countdown
 * going.
 */
using DataMainServer.Quests;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What a slot holds, wherever it is shown: a quest with its progress, or the time until the next one.</summary>
public sealed partial class QuestEntry : Component
{
    [Inject] private readonly QuestManager questManager = null!;
    /// <summary>
    /// The second last written, or null to force writing after each Show. It spares building the
    /// same text in every update.
    /// </summary>
    private long? shownSeconds;

    public void Show(Quest? quest)
    {
        (activeSlot.Active, emptySlot.Active, shownSeconds) = (quest is not null, quest is null, null);
        if (quest is null)
        {
            ShowTimeToRefill();
            return;
        }
        descriptionText.Text = QuestDescription.Get(quest);
        progressText.Text = $"{quest.ProgressCurrent} / {quest.ProgressTarget}";
        // Three of four gives 0.75. The cast comes before the division, which would otherwise drop
        // the fraction, and a target of 0 is divided as 1.
        progressBar.FillAmount = (float)quest.ProgressCurrent / Math.Max(1, quest.ProgressTarget);
        icon.Thing = QuestIcons.GetIcon(quest.QuestType);
        Dress(quest.IsComplete());
    }

    protected override void OnUpdated()
    {
        if (emptySlot.Active) ShowTimeToRefill();
    }

    private void ShowTimeToRefill()
    {
        var left = questManager.NextRefillTimeUTC - TimeGetter.UtcNow;
        // Every past time becomes -1, since the cast alone would turn -0.4 into 0 and look like a
        // last second still running.
        long seconds = left < TimeSpan.Zero ? -1 : (long)left.TotalSeconds;
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        // Hours are the total, not the hours of the day: 25 hours left shows 25, not 1.
        timeToRefillText.Text = seconds < 0
            ? LocText.QUEST_REFILL_TIME2
            : Translator.T(LocKey.QUEST_REFILL_TIME1, (int)left.TotalHours, left.Minutes, left.Seconds);
    }
}
