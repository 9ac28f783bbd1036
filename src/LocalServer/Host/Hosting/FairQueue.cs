namespace LocalServer;

/// <summary>
/// Work that many want done by one. Next is always somebody from the place whose last turn is longest ago, so whoever asks much waits for
/// himself, and a newcomer for nobody. Within a place, players come before those who only ask, and these before strangers.
/// </summary>
internal sealed class FairQueue<T>
{
    private const int TurnsRemembered = 10_000;

    private readonly Dictionary<string, Party> parties = [];
    private readonly HashSet<Party> waiting = [];
    private long added, turn;

    public int Count { get; private set; }

    public void Add(string place, Standing standing, T work)
    {
        if (!parties.TryGetValue(place, out var party)) parties[place] = party = new Party();
        party.Works.Enqueue(work, (-(int)standing, added++));
        waiting.Add(party);
        Count++;
    }

    public bool TryTake(out T? work)
    {
        work = default;
        if (waiting.MinBy(party => party.LastTurn) is not { } next) return false;
        work = next.Works.Dequeue();
        next.LastTurn = ++turn;
        if (next.Works.Count == 0) waiting.Remove(next);
        Count--;
        if (turn % TurnsRemembered == 0) Forget();
        return true;
    }

    private void Forget()
    {
        foreach (var (place, party) in parties)
        {
            if (party.Works.Count == 0 && party.LastTurn <= turn - TurnsRemembered) parties.Remove(place);
        }
    }

    private sealed class Party
    {
        public long LastTurn { get; set; }

        public PriorityQueue<T, (int, long)> Works { get; } = new();
    }
}
