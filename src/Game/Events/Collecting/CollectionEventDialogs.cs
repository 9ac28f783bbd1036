using DataMainServer.CollectForRewardsEvent;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>An event in which each win brings an item, up to a limit for the day.</summary>
public abstract class DailyCollectionEventDialog(EventTheme theme, UniversalEventManager.ConstructorArg declared)
    : UniversalEventDialog(theme, declared)
{
    /// <summary>Of a busy player.</summary>
    private const int WinsInAnHour = 6;

    private readonly Label dailyText = EventLook.Number(), sentence = Notice.Text();
    private Renewal? renewal;

    protected abstract string HowToCollect { get; }

    protected ScreenObject BuildFor(string? match) => Frame(
        860, sentence, Track(rewardWidth: 104),
        [EventLook.Fact(Things.Calendar, LocText.EVENT_UNIVERSAL_COLLECTTODAY_TOOLTIP, dailyText, Look.Tone)], match);

    protected override void Redraw(EventUserState state)
    {
        base.Redraw(state);
        renewal ??= SceneObject.AddComponent(new Renewal(() => Manager.ReceiveEventProgressRequest()));
        renewal.At(TimeGetter.UtcNow.Date.AddDays(1).Ticks);
        bool isDayFull = state.DailyCollectedItems >= Manager.DailyLimit;
        dailyText.Text = $"{state.DailyCollectedItems}/{Manager.DailyLimit}";
        dailyText.Style = Theme.Number with { Color = isDayFull ? Theme.TerracottaDeep : Theme.Ink };
        sentence.Text = state.TotalCollectedItems >= Manager.TotalLimit ? HowToCollect
            : !IsNextRewardInReach(state) ? LocText.EVENT_TOO_LATE
            : isDayFull ? LocText.WINTER_EVENT_DAILY_LIMIT_HINT
            : HowToCollect;
    }

    /// <summary>Before the event ends: the days that are left have their limits, and the hours too.</summary>
    private bool IsNextRewardInReach(EventUserState state)
    {
        var (now, end) = (TimeGetter.UtcNow, new DateTime(Manager.GetEndTimestamp(), DateTimeKind.Utc));
        if (end <= now) return true;
        int days = (end.AddTicks(-1).Date - now.Date).Days + 1, inDays = (days * Manager.DailyLimit) - state.DailyCollectedItems;
        double most = state.TotalCollectedItems + Math.Min(inDays, (end - now).TotalHours * WinsInAnHour);
        return Enumerable.Range(0, Manager.GetTotalTiers()).Select(stage => Manager.GetTier(stage).Threshold)
            .First(threshold => threshold > state.TotalCollectedItems) <= most;
    }
}

public sealed class CandyCaneEventDialog() : DailyCollectionEventDialog(EventTheme.CandyCanes, UniversalEvents.CandyCanes)
{
    protected override string HowToCollect => $"{LocText.EVENT_WINTER_GENERAL_TOOLTIP} {LocText.EVENT_WINTER_GENERAL_TOOLTIP_2}";

    public static ScreenObject Build() => new CandyCaneEventDialog().BuildFor(match: null);
}

public sealed class HeartCollectionEventDialog() : DailyCollectionEventDialog(EventTheme.Hearts, UniversalEvents.Hearts)
{
    protected override string HowToCollect => LocText.EVENT_HEARTCOLLECTION_GENERAL_TOOLTIP;

    public static ScreenObject Build() => new HeartCollectionEventDialog().BuildFor(UniversalEvents.HeartMatch);
}
