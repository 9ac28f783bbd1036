using System.Diagnostics;

namespace LocalServer;

/// <summary>
/// What a place has had of the server's time in the last minutes. A school whose pupils sign in together takes less than half a second; whoever asks for
/// all he may has soon had more, and regains it only in ten minutes.
/// </summary>
internal sealed class Demand
{
    private const int OneForgottenIn = 1000;

    private static readonly TimeSpan Little = TimeSpan.FromSeconds(0.5), Most = 2 * Little;

    private TimeSpan had;
    private long at;

    /// <param name="now">By the stopwatch.</param>
    public TimeSpan Until(long now)
    {
        var left = had - (Stopwatch.GetElapsedTime(at, now) / OneForgottenIn);
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    public bool IsLittle(long now) => Until(now) < Little;

    public void Add(TimeSpan time)
    {
        long now = Stopwatch.GetTimestamp();
        var sum = Until(now) + time;
        (had, at) = (sum < Most ? sum : Most, now);
    }
}
