using DataMainServer.CollectForRewardsEvent;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>An event in which each win brings an item, up to a limit for the day.</summary>
public abstract class DailyCollectionEventDialog(EventTheme theme, UniversalEventManager.ConstructorArg declared)
    : UniversalEventDialog(theme, declared)
{
    private readonly Label dailyText = EventLook.Number(), sentence = Notice.Text();

    protected abstract string HowToCollect { get; }

    protected ScreenObject BuildFor(string? match) => Frame(
        860, sentence, Track(rewardWidth: 104),
        [EventLook.Fact(Things.Calendar, LocText.EVENT_UNIVERSAL_COLLECTTODAY_TOOLTIP, dailyText, Look.Tone)], match);

    protected override void Redraw(EventUserState state)
    {
        base.Redraw(state);
        bool isDayFull = state.DailyCollectedItems >= Manager.DailyLimit;
        dailyText.Text = $"{state.DailyCollectedItems}/{Manager.DailyLimit}";
        dailyText.Style = Theme.Number with { Color = isDayFull ? Theme.TerracottaDeep : Theme.Ink };
        sentence.Text = isDayFull && state.TotalCollectedItems < Manager.TotalLimit ? LocText.WINTER_EVENT_DAILY_LIMIT_HINT : HowToCollect;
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
