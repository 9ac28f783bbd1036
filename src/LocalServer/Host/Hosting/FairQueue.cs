namespace LocalServer;

/// <summary>
/// Work that many want done by one. Those who hold a seat take turns with all others, for their clocks may run. Among players, next is the
/// place whose last turn is longest ago; among the others that which has had least of his time. So who asks for much, or for what takes long,
/// waits for himself, and a newcomer for nobody.
/// </summary>
internal sealed class FairQueue<T>
{
    /// <summary>Who hasn't asked for a while is served before the others until he has had so much more than they.</summary>
    private static readonly TimeSpan Advance = TimeSpan.FromMilliseconds(50);

    private readonly Line players = new(), others = new();
    private Line served;

    public FairQueue() => served = others;

    public int Count => players.Count + others.Count;

    public void Add(string place, Standing standing, T work) => (standing == Standing.Playing ? players : others).Add((place, standing), work);

    public bool TryTake(out T? work)
    {
        var next = served == players ? others : players;
        if (next.Count > 0) served = next;
        return served.TryTake(out work);
    }

    /// <summary>So long the work took that was taken last. Moves are all alike: if one took longer, the machine was busy.</summary>
    public void Took(TimeSpan time) => served.Took(served == players ? Advance : time);

    private sealed class Line
    {
        private const int TurnsBetweenCleanings = 10_000;

        private readonly Dictionary<(string, Standing), Party> parties = [];
        private readonly HashSet<Party> waiting = [];

        /// <summary>What each has had who wanted as much as he could get. Nobody saves up what he didn't ask for.</summary>
        private TimeSpan share;

        private Party? served;
        private long turns;

        public int Count { get; private set; }

        public void Add((string, Standing) name, T work)
        {
            if (!parties.TryGetValue(name, out var party)) parties[name] = party = new Party { Had = share - Advance };
            if (waiting.Add(party) && party.Had < share - Advance) party.Had = share - Advance;
            party.Works.Enqueue(work);
            Count++;
        }

        public bool TryTake(out T? work)
        {
            work = default;
            served = waiting.MinBy(party => party.Had);
            if (served is null) return false;
            if (served.Had > share) share = served.Had;
            work = served.Works.Dequeue();
            if (served.Works.Count == 0) waiting.Remove(served);
            Count--;
            if (++turns % TurnsBetweenCleanings == 0) Forget();
            return true;
        }

        public void Took(TimeSpan time) => served?.Had += time;

        private void Forget()
        {
            foreach (var (name, party) in parties)
            {
                if (party.Works.Count == 0 && party.Had <= share - Advance) parties.Remove(name);
            }
        }
    }

    private sealed class Party
    {
        public TimeSpan Had { get; set; }

        public Queue<T> Works { get; } = [];
    }
}
