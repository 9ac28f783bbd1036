using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace LocalServer;

/// <summary>
/// Keeps strangers from crowding out the players. Whoever hasn't signed in may ask so often and no oftener, from one place and from all,
/// and only a few of them stand in the loop's queue at a time.
/// </summary>
internal sealed class Gatekeeper(ServerOptions options)
{
    private const int MostSocketsOfOnePlace = 1000, MostBodiesOfOnePlace = 16, MostInQueue = 4, MostPlacesKept = 10_000;

    /// <summary>Whoever would have to wait longer is sent away.</summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(3);

    private readonly Dictionary<string, Pace> places = [];
    private readonly Pace everywhere = new(perSecond: 400, atOnce: 800);
    private readonly SemaphoreSlim queue = new(MostInQueue);

    public Crowd Sockets { get; } = new(options.BoundsStrangers ? MostSocketsOfOnePlace : int.MaxValue);

    /// <summary>Requests whose content is still on its way, or waits for the loop.</summary>
    public Crowd Bodies { get; } = new(options.BoundsStrangers ? MostBodiesOfOnePlace : int.MaxValue);

    /// <summary>One machine, or the network of one household: it has as many addresses as it likes.</summary>
    public static string PlaceOf(IPAddress? address)
    {
        if (address is null) return "unknown";
        if (address.IsIPv4MappedToIPv6) address = address.MapToIPv4();
        return address.AddressFamily == AddressFamily.InterNetworkV6 ? Convert.ToHexString(address.GetAddressBytes(), 0, 8) : address.ToString();
    }

    /// <summary>False for one who must go away.</summary>
    public async Task<bool> LetIn(string place)
    {
        if (!options.BoundsStrangers) return true;
        TimeSpan wait;
        lock (places)
        {
            long now = Stopwatch.GetTimestamp();
            if (!places.TryGetValue(place, out var own))
            {
                if (places.Count >= MostPlacesKept) Forget([.. places.Where(one => one.Value.IsIdle(now)).Select(one => one.Key)]);
                places[place] = own = new Pace(perSecond: 100, atOnce: 400);
            }
            wait = new[] { own.WaitAt(now), everywhere.WaitAt(now) }.Max();
            if (wait > LongestWait) return false;
            own.Count(now);
            everywhere.Count(now);
        }
        if (wait > TimeSpan.Zero) await Task.Delay(wait);
        return true;
    }

    /// <summary>Brings a stranger's request to the loop.</summary>
    public async Task<T> InTurn<T>(Func<Task<T>> work)
    {
        await queue.WaitAsync();
        try
        {
            return await work();
        }
        finally
        {
            queue.Release();
        }
    }

    private void Forget(string[] idle) => Array.ForEach(idle, place => places.Remove(place));

    /// <summary>So many a second, and so many at once after a rest.</summary>
    private sealed class Pace(int perSecond, int atOnce)
    {
        private readonly long step = Stopwatch.Frequency / perSecond;

        /// <summary>When all that was let in will have had its time.</summary>
        private long busyUntil;

        public bool IsIdle(long now) => busyUntil <= now;

        public TimeSpan WaitAt(long now) =>
            busyUntil - now <= step * atOnce ? TimeSpan.Zero : Stopwatch.GetElapsedTime(now, busyUntil - (step * atOnce));

        public void Count(long now) => busyUntil = Math.Max(busyUntil, now) + step;
    }

    /// <summary>How many there are at once, of each place.</summary>
    internal sealed class Crowd(int mostOfOnePlace)
    {
        private readonly Dictionary<string, int> counts = [];

        /// <summary>False when this place has too many already. Otherwise it must <see cref="Leave"/> again.</summary>
        public bool TryEnter(string place)
        {
            lock (counts)
            {
                int present = counts.GetValueOrDefault(place);
                if (present >= mostOfOnePlace) return false;
                counts[place] = present + 1;
                return true;
            }
        }

        public void Leave(string place)
        {
            lock (counts)
            {
                if (--counts[place] == 0) counts.Remove(place);
            }
        }
    }
}
