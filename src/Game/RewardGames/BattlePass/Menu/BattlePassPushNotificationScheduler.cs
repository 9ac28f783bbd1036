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
        Cancel();
        pass.OnChanged += OnChanged;
        if (!helper.CanDisplayEvent() || helper.DidCollectAllRewards()) return;
        var end = helper.GetEventEndTime();
        if (helper.HasCollectableReward()) Schedule(SEASON_PASS_UNCOLLECTED_REWARDS_24h, "24", TimeGetter.UtcNow.AddDays(1));
        if (helper.DidCollectAnyRewards()) Schedule(SEASON_PASS_UNCOLLECTED_REWARDS_BEFORE_LAST_72, "LAST_72", end.AddDays(-3));
        Schedule(SEASON_PASS_UNCOLLECTED_REWARDS_BEFORE_LAST_24, "LAST_24", end.AddDays(-1));
    }

    public void Dispose() => pass.OnChanged -= OnChanged;

    private void OnChanged(bool onlyLocalChange, BattlePassRepresentation.ChangeReason reason)
    {
        if (!onlyLocalChange && helper.DidCollectAllRewards()) Cancel();
    }

    /// <summary>These texts have their titles under "_TEXT", and their bodies under "_TITLE".</summary>
    private void Schedule(int id, string which, DateTime time)
    {
        if (time <= TimeGetter.UtcNow) return;
        string key = $"PUSHNOTIFICATION_BP_UNCOLLECTED_{which}";
        reminders.ScheduleNotification(
            id, Translator.T($"{key}_TEXT"), Translator.T($"{key}_TITLE"), LocalPushNotificationScheduler.SeasonPassChannelId, time);
    }

    private void Cancel()
    {
        reminders.ClearNotification(SEASON_PASS_UNCOLLECTED_REWARDS_24h);
        reminders.ClearNotification(SEASON_PASS_UNCOLLECTED_REWARDS_BEFORE_LAST_72);
        reminders.ClearNotification(SEASON_PASS_UNCOLLECTED_REWARDS_BEFORE_LAST_24);
    }
}
