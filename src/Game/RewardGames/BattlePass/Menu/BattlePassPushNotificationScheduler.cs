/*
 * Plans up to three local reminders for the season. Initialize clears the old ones, listens for
 * changes and plans anew, and OnChanged clears them when nothing is left to collect. Dispose only
 * stops listening, so what is planned stays planned.
 */
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.PushNotificationIds;

namespace Game;

/// <summary>Plans the season's reminders anew at each entry into the menu, and drops them once everything is claimed.</summary>
public sealed class BattlePassPushNotificationScheduler(
    BattlePassRepresentation pass, BattlePassHelper helper, LocalPushNotificationScheduler reminders) : IInitializable, IDisposable
{
    public void Initialize()
    {
        // Comes before the early return, so old reminders go even when no season can be shown or
        // all is collected.
        Cancel();
        pass.OnChanged += OnChanged;
        if (!helper.CanDisplayEvent() || helper.DidCollectAllRewards()) return;
        var end = helper.GetEventEndTime();

        // These texts have their titles under "_TEXT", and their bodies under "_TITLE".
        Schedule(
            SEASON_PASS_UNCOLLECTED_REWARDS_24h, helper.HasCollectableReward(), TimeGetter.UtcNow.AddDays(1),
            LocText.PUSHNOTIFICATION_BP_UNCOLLECTED_24_TEXT, LocText.PUSHNOTIFICATION_BP_UNCOLLECTED_24_TITLE);
        // Only for players who have collected something. For a season ending on Sunday at noon
        // this falls on Thursday at noon, and the next one on Saturday at noon.
        Schedule(
            SEASON_PASS_UNCOLLECTED_REWARDS_BEFORE_LAST_72, helper.DidCollectAnyRewards(), end.AddDays(-3),
            LocText.PUSHNOTIFICATION_BP_UNCOLLECTED_LAST_72_TEXT, LocText.PUSHNOTIFICATION_BP_UNCOLLECTED_LAST_72_TITLE);
        Schedule(
            SEASON_PASS_UNCOLLECTED_REWARDS_BEFORE_LAST_24, isWanted: true, end.AddDays(-1),
            LocText.PUSHNOTIFICATION_BP_UNCOLLECTED_LAST_24_TEXT, LocText.PUSHNOTIFICATION_BP_UNCOLLECTED_LAST_24_TITLE);
    }

    public void Dispose() => pass.OnChanged -= OnChanged;

    private void OnChanged(bool onlyLocalChange, BattlePassRepresentation.ChangeReason reason)
    {
        if (!onlyLocalChange && helper.DidCollectAllRewards()) Cancel();
    }

    private void Schedule(int id, bool isWanted, DateTime time, string title, string body)
    {
        // A moment already past is left out: with two days to go, the reminder at three days is
        // dropped and the one at one day still planned.
        if (isWanted && time > TimeGetter.UtcNow)
            reminders.ScheduleNotification(id, title, body, LocalPushNotificationScheduler.SeasonPassChannelId, time);
    }

    private void Cancel()
    {
        reminders.ClearNotification(SEASON_PASS_UNCOLLECTED_REWARDS_24h);
        reminders.ClearNotification(SEASON_PASS_UNCOLLECTED_REWARDS_BEFORE_LAST_72);
        reminders.ClearNotification(SEASON_PASS_UNCOLLECTED_REWARDS_BEFORE_LAST_24);
    }
}
