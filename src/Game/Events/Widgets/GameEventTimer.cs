using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Counts down to the beginning of an event, and from then on to its end.</summary>
public sealed class GameEventTimer : Countdown
{
    [Inject] private readonly GameEventsManager gameEventsManager = null!;
    private GameEvent? gameEvent;

    /// <summary>The event of this kind that runs, or else the next, is looked up; not needed with <see cref="SetEvent"/>.</summary>
    public GameEventId? GameEventId { get; init; }

    public bool ShowDays { get; init; } = true;

    /// <summary>Of a text that takes the time as its argument.</summary>
    public string? LocalizedTextKey { get; init; }

    public static string DaysOrClock(TimeSpan left) =>
        left.Days >= 1 ? Translator.T(LocKey.DAYS_AND_HOURS_TIME, left.Days, left.Hours) : Clock(left);

    public void SetEvent(GameEvent shown)
    {
        gameEvent = shown;
        SetTimestampUTC(TargetOf(shown));
    }

    protected override void OnStarted()
    {
        if (gameEvent is not null) return;
        TimeLeftText.Text = Clock(TimeSpan.Zero);
        if (GameEventId is { } kind && gameEventsManager.FindFirstEvent(kind) is { } found) SetEvent(found);
    }

    protected override void OnUpdated()
    {
        if (gameEvent is not null && EndUtcTime.Ticks != TargetOf(gameEvent)) SetEvent(gameEvent);
        base.OnUpdated();
    }

    /// <summary>The next one may have begun while the machine slept.</summary>
    protected override void OnOver()
    {
        if (GameEventId is { } kind && gameEventsManager.FindFirstEvent(kind) is { } next && next.Guid != gameEvent?.Guid) SetEvent(next);
    }

    protected override string Format(TimeSpan left)
    {
        string time = ShowDays ? DaysOrClock(left) : Clock(left);
        return string.IsNullOrEmpty(LocalizedTextKey) ? time : Translator.T(LocalizedTextKey, time);
    }

    private static long TargetOf(GameEvent gameEvent) =>
        TimeGetter.UtcNow.Ticks < gameEvent.StartTimestampUTC ? gameEvent.StartTimestampUTC : gameEvent.EndTimestampUTC;
}
