namespace LocalServer;

/// <summary>
/// Work that many want done by one. Next is always somebody from the place whose last turn is longest ago, so whoever asks much waits for
/// himself, and a newcomer for nobody. Within a place, players come before those who only ask, and these before strangers.
/// </summary>
internal sealed class FairQueue<T>
{
    /// <summary>Who was done quickly comes again sooner. Nobody can help it when his work took longer than this.</summary>
    private const int Weight = 10;

    private static readonly long LongestCounted = TimeSpan.FromMilliseconds(20).Ticks, Memory = TimeSpan.FromSeconds(1).Ticks;

    private readonly Dictionary<string, Share> shares = [];
    private readonly HashSet<Share> waiting = [];
    private long number, worked, forgotten;

    public int Count { get; private set; }

    public void Add(string place, Standing standing, T work)
    {
        if (!shares.TryGetValue(place, out var share)) shares[place] = share = new Share(place);
        share.Works.Enqueue(work, (-(int)standing, number++));
        waiting.Add(share);
        Count++;
    }

    /// <param name="place">For <see cref="Charge"/>, when it is done.</param>
    public bool TryTake(out T? work, out string place)
    {
        (work, place) = (default, "");
        if (waiting.MinBy(share => share.LastTurn) is not { } next) return false;
        (work, place) = (next.Works.Dequeue(), next.Place);
        if (next.Works.Count == 0) waiting.Remove(next);
        Count--;
        return true;
    }

    public void Charge(string place, long time)
    {
        worked += time;
        if (shares.TryGetValue(place, out var share)) share.LastTurn = worked + (Weight * Math.Min(time, LongestCounted));
        if (worked - forgotten < Memory) return;
        foreach (var (name, _) in shares.Where(one => one.Value.Works.Count == 0 && one.Value.LastTurn < forgotten)) shares.Remove(name);
        forgotten = worked;
    }

    private sealed class Share(string place)
    {
        public string Place => place;

        /// <summary>In the time that was worked since.</summary>
        public long LastTurn { get; set; }

        public PriorityQueue<T, (int, long)> Works { get; } = new();
    }
}
