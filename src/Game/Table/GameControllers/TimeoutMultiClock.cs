using Engine;

namespace Game;

/// <summary>
/// Runs the clock of the player whose turn it is. Each turn has its soft time; once that is spent, the player's hard time
/// goes down, which lasts for the whole game. Real time counts, however slow the game runs.
/// </summary>
public sealed class TimeoutMultiClock : ITickable
{
    private readonly List<Timer> timers = new(2);
    private Timer? runningTimer;
    private double? lastTick;

    /// <summary>A controller's id, its soft and its hard seconds left.</summary>
    public delegate void TimeoutValueDelegate(int id, float softTimeout, float hardTimout);

    /// <summary>A player's soft time is up, or the hard time too: then the clock stops.</summary>
    public event Action<int, bool>? OnTimeout;
    public event TimeoutValueDelegate? OnTimeoutChange;
    public event TimeoutValueDelegate? OnTimerStart;
    public event TimeoutValueDelegate? OnTimerUpdate;
    public event TimeoutValueDelegate? OnTimerUpdate_CalledAfterTimeoutedTimersStopped;
    public event TimeoutValueDelegate? OnTimerStop;

    public float SoftLimit { get; private set; }
    public float HardLimit { get; private set; }

    /// <summary>No time passes meanwhile, whoever's clock runs.</summary>
    public bool IsHeld { get; set; }

    public void SetTimeoutLimits(float softLimit, float hardLimit) => (SoftLimit, HardLimit) = (softLimit, hardLimit);

    public void AddTimer(int id)
    {
        if (timers.Exists(timer => timer.Id == id)) throw new ArgumentException("Id already taken.");
        timers.Add(new Timer(id) { SoftTimeLeft = SoftLimit, HardTimeLeft = HardLimit });
    }

    public void SetTimeouts(int id, float softTimeLeft, float hardTimeLeft) => Change(id, softTimeLeft, hardTimeLeft);

    public void SetSoftTimeout(int id, float softTimeLeft) => Change(id, softTimeLeft, null);

    public void SetHardTimeout(int id, float hardTimeLeft) => Change(id, null, hardTimeLeft);

    public void ResetSoftTimeout(int id) => SetSoftTimeout(id, SoftLimit);

    public void ResetHardTimeout(int id) => SetHardTimeout(id, HardLimit);

    public void StartTimer(int id)
    {
        var timer = Find(id);
        StopTimer();
        runningTimer = timer;
        timer.Tell(OnTimerStart);
    }

    public void StopTimer()
    {
        if (runningTimer is not { } timer) return;
        runningTimer = null;
        timer.Tell(OnTimerStop);
    }

    /// <summary>-1 for a player without a clock.</summary>
    public float GetHardTimeLeft(int id)
    {
        foreach (var timer in timers)
        {
            if (timer.Id == id) return timer.HardTimeLeft;
        }
        return -1;
    }

    /// <summary>Of the turn and of the reserve; -1 for a player without a clock.</summary>
    public (float Soft, float Hard) GetTimesLeft(int id) =>
        timers.Find(timer => timer.Id == id) is { } timer ? (timer.SoftTimeLeft, timer.HardTimeLeft) : (-1, -1);

    public void Tick()
    {
        // A frame that took long counts in full: the server's clock has not waited for it.
        double now = World.Current.Time.UnscaledNow;
        float passed = lastTick is { } before ? (float)(now - before) : World.Current.Time.UnscaledDelta;
        lastTick = now;
        if (IsHeld || runningTimer is not { } timer) return;
        float previousSoft = timer.SoftTimeLeft;
        timer.SoftTimeLeft -= passed;
        if (timer.SoftTimeLeft < 0)
        {
            timer.HardTimeLeft = Math.Max(timer.HardTimeLeft + timer.SoftTimeLeft, 0);
            timer.SoftTimeLeft = 0;
        }
        timer.Tell(OnTimerUpdate);
        if (previousSoft > 0)
        {
            if (timer.SoftTimeLeft <= 0) OnTimeout?.Invoke(timer.Id, false);
        }
        else if (timer.HardTimeLeft <= 0)
        {
            StopTimer();
            OnTimeout?.Invoke(timer.Id, true);
        }
        if (runningTimer != null) runningTimer.Tell(OnTimerUpdate_CalledAfterTimeoutedTimersStopped);
        else OnTimerUpdate_CalledAfterTimeoutedTimersStopped?.Invoke(timer.Id, 0, 0);
    }

    private void Change(int id, float? soft, float? hard)
    {
        var timer = Find(id);
        timer.SoftTimeLeft = soft ?? timer.SoftTimeLeft;
        timer.HardTimeLeft = hard ?? timer.HardTimeLeft;
        timer.Tell(OnTimeoutChange);
    }

    private Timer Find(int id) => timers.Find(timer => timer.Id == id) ?? throw new ArgumentException($"No timer with id: {id}");

    private sealed class Timer(int id)
    {
        public int Id { get; } = id;
        public float SoftTimeLeft { get; set; }
        public float HardTimeLeft { get; set; }

        public void Tell(TimeoutValueDelegate? listeners) => listeners?.Invoke(Id, SoftTimeLeft, HardTimeLeft);
    }
}
