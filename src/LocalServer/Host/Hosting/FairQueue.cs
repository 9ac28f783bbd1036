namespace LocalServer;

/// <summary>
/// Work that many want done by one. Next is always somebody from the place that has had least of its time, so whoever asks much waits
/// for himself, and a newcomer for nobody. Within a place, players come before those who only ask, and these before strangers.
/// </summary>
internal sealed class FairQueue<T>
{
    private const int FewPlaces = 1000;

    private readonly Dictionary<string, Share> shares = [];
    private readonly HashSet<Share> waiting = [];

    /// <summary>As much time as the places have had that are served now. Nobody saves up what he didn't use.</summary>
    private long level;
    private long number;
    private int mostIdle = FewPlaces;

    public int Count { get; private set; }

    public void Add(string place, Standing standing, T work)
    {
        if (!shares.TryGetValue(place, out var share))
        {
            if (shares.Count >= mostIdle) Forget();
            shares[place] = share = new Share(place);
        }
        if (waiting.Add(share)) share.Used = Math.Max(share.Used, level);
        share.Works.Enqueue(work, (-(int)standing, number++));
        Count++;
    }

    /// <param name="place">For <see cref="Charge"/>, when it is done.</param>
    public bool TryTake(out T? work, out string place)
    {
        (work, place) = (default, "");
        if (waiting.MinBy(share => share.Used) is not { } next) return false;
        level = Math.Max(level, next.Used);
        (work, place) = (next.Works.Dequeue(), next.Place);
        if (next.Works.Count == 0) waiting.Remove(next);
        Count--;
        return true;
    }

    public void Charge(string place, long time)
    {
        if (shares.TryGetValue(place, out var share)) share.Used += time;
    }

    private void Forget()
    {
        foreach (var (place, share) in shares.Where(one => one.Value.Works.Count == 0 && one.Value.Used <= level)) shares.Remove(place);
        mostIdle = FewPlaces + (2 * shares.Count);
    }

    private sealed class Share(string place)
    {
        public string Place => place;

        public long Used { get; set; }

        public PriorityQueue<T, (int, long)> Works { get; } = new();
    }
}
