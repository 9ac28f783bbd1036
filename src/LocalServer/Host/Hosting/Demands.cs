using System.Diagnostics;

namespace LocalServer;

/// <summary>
/// What each place has had of the server's time in the last minutes. Half a second is little: a school
/// takes less whose pupils sign in together, and whoever asks for all he may has soon had more.
/// </summary>
/// <param name="oneForgottenIn">So it stays little for whoever takes no larger part of the time.</param>
internal sealed class Demands(int oneForgottenIn)
{
    private const int Most = 10_000;

    private static readonly TimeSpan Little = TimeSpan.FromSeconds(0.5), Highest = 2 * Little;

    private readonly Dictionary<string, Demand> all = [];

    public Demand Of(string place) => all.TryGetValue(place, out var known) ? known : all[place] = new Demand(oneForgottenIn);

    /// <summary>While nobody waits.</summary>
    public void Clean()
    {
        if (all.Count > Most) all.Clear();
    }

    public sealed class Demand(int oneForgottenIn)
    {
        private TimeSpan had;
        private long at;

        /// <param name="now">By the stopwatch.</param>
        public bool IsLittle(long now) => LeftAt(now) < Little;

        public void Add(TimeSpan time)
        {
            long now = Stopwatch.GetTimestamp();
            var sum = LeftAt(now) + time;
            (had, at) = (sum < Highest ? sum : Highest, now);
        }

        private TimeSpan LeftAt(long now)
        {
            var left = had - (Stopwatch.GetElapsedTime(at, now) / oneForgottenIn);
            return left > TimeSpan.Zero ? left : TimeSpan.Zero;
        }
    }
}
