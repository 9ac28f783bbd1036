using System.Diagnostics;

namespace LocalServer;

/// <summary>
/// What each place has had of the server's time in the last minutes. Half a second is little: a school takes less whose pupils sign in together, and
/// whoever asks for all he may has soon had more. While dozens do so, all is little that is well below what they have had.
/// </summary>
/// <param name="oneForgottenIn">So it stays little for whoever takes no larger part of the time.</param>
internal sealed class Demands(int oneForgottenIn)
{
    private const int Most = 10_000;

    private static readonly TimeSpan Little = TimeSpan.FromSeconds(0.5);

    private readonly Dictionary<string, Demand> all = [];

    public Demand Of(string place) => all.TryGetValue(place, out var known) ? known : all[place] = new Demand(oneForgottenIn);

    public static TimeSpan LittleAmong(IEnumerable<Demand> waiting, long now)
    {
        double average = waiting.Select(demand => demand.HadAt(now).TotalSeconds).DefaultIfEmpty().Average();
        return Little.TotalSeconds > 0.75 * average ? Little : TimeSpan.FromSeconds(0.75 * average);
    }

    /// <summary>While nobody waits.</summary>
    public void Clean()
    {
        if (all.Count > Most) all.Clear();
    }

    public sealed class Demand(int oneForgottenIn)
    {
        private TimeSpan had;
        private long at;

        /// <param name="isWanted">Others wait. Time that nobody else wants makes no school much busier than little.</param>
        public void Add(TimeSpan time, bool isWanted)
        {
            long now = Stopwatch.GetTimestamp();
            var left = HadAt(now);
            (had, at) = (isWanted || left < 2 * Little ? left + time : left, now);
        }

        /// <summary>Without what is forgotten.</summary>
        /// <param name="now">By the stopwatch.</param>
        public TimeSpan HadAt(long now) => had * Math.Exp(-(Stopwatch.GetElapsedTime(at, now) / (oneForgottenIn * Little)));
    }
}
