using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>No game begins in the event's last hour, so that each ends in time to count.</summary>
public sealed class HypergammonTimer(GameEventsManager gameEventsManager)
{
    private static readonly TimeSpan LastHour = TimeSpan.FromHours(1);

    /// <summary>Zero while the event doesn't run.</summary>
    public TimeSpan RemainingTime => gameEventsManager.FindFirstActiveEvent(GameEventId.HYPERGAMMON) is { } running
        ? TimeSpan.FromTicks(running.EndTimestampUTC - TimeGetter.UtcNow.Ticks)
        : TimeSpan.Zero;

    public TimeSpan RemainingTimeWhenCanStartGame => RemainingTime - LastHour;
}

/// <summary>Counts down to the last moment at which a game can begin, and then to the end.</summary>
public sealed class HypergammonTimerUI : StagedCountdown
{
    [Inject] private readonly HypergammonTimer timer = null!;

    protected override TimeSpan Left => timer.RemainingTimeWhenCanStartGame is { Ticks: > 0 } left ? left : timer.RemainingTime;
}
