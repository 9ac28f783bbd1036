using System.Diagnostics;

namespace Engine;

/// <summary>Seconds since some start, never going back. Tests hand in one that they step.</summary>
public interface IClock
{
    double Seconds { get; }
}

public sealed class SystemClock : IClock
{
    private readonly long start = Stopwatch.GetTimestamp();

    public double Seconds => Stopwatch.GetElapsedTime(start).TotalSeconds;
}

/// <summary>A clock that moves only when told to.</summary>
public sealed class SteppedClock : IClock
{
    public double Seconds { get; private set; }

    public void Advance(double seconds) => Seconds += seconds;
}

/// <summary>The time of the present frame.</summary>
public sealed class FrameClock(IClock clock)
{
    /// <summary>A longer frame than this (a suspended program, a debugger) does not make everything jump.</summary>
    private const double LongestFrame = 1 / 3.0;

    private double last = clock.Seconds;

    /// <summary>Game time goes this many times as fast as real time; 0 stops it.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Scaled seconds since the last frame.</summary>
    public float Delta { get; private set; }

    public float UnscaledDelta { get; private set; }

    /// <summary>Scaled seconds since the start, at this frame.</summary>
    public double Now { get; private set; }

    /// <summary>Real seconds since the start, at this frame; frames cut short by <see cref="LongestFrame"/> count in full.</summary>
    public double UnscaledNow { get; private set; }

    /// <summary>Real seconds since the start, at this very moment.</summary>
    public double Realtime => clock.Seconds;

    public long FrameCount { get; private set; }

    internal void Advance()
    {
        double now = clock.Seconds;
        double passed = Math.Max(0, now - last);
        last = now;
        UnscaledNow += passed;
        UnscaledDelta = (float)Math.Min(passed, LongestFrame);
        Delta = UnscaledDelta * Scale;
        Now += Delta;
        FrameCount++;
    }
}
