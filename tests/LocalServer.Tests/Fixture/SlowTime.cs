namespace LocalServer.Tests;

/// <summary>That of a machine which needs a millisecond for each errand.</summary>
internal sealed class SlowTime(TimeProvider clock) : TimeProvider
{
    private int looks;

    public override long TimestampFrequency => clock.TimestampFrequency;

    public override long GetTimestamp() => clock.GetTimestamp() + (++looks * TimeSpan.TicksPerMillisecond);

    public override DateTimeOffset GetUtcNow() => clock.GetUtcNow();
}
