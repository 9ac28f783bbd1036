namespace LocalServer;

/// <summary>
/// Whose hello is answered next, when only his place is known. A school says more of them than anybody, for it has most people. So each place has its turns
/// by how many have come in from there by name, since somebody began to wait: as soon as a few have, all others follow. But every other turn is that of
/// the place with fewest answers, or those with many names would keep out who comes alone. Places that have spent all that they may are passed over.
/// In a place it is often whoever came last, for he has most patience left, and else anybody: those who begin ever anew always come later.
/// </summary>
/// <param name="pays">Whether a place still can, for one answer.</param>
internal sealed class Threshold(int mostAtOnce, Func<string, bool> pays)
{
    /// <summary>With an account, compared with a place from which nobody has come by name.</summary>
    private const int WeightOfPerson = 10;

    /// <summary>Accounts are free, so of a place's newcomers only so many count.</summary>
    private const int MostNewcomers = 5;

    /// <summary>While only such places wait. Who comes from elsewhere waits no longer either.</summary>
    private static readonly TimeSpan BetweenLooks = TimeSpan.FromMilliseconds(10);

    private readonly Dictionary<string, Place> places = [];
    private readonly Dictionary<string, Place> cameFrom = [];
    private int running;
    private bool countsNames;

    /// <summary>Done when it may begin. Whoever has begun has to end it.</summary>
    /// <exception cref="OperationCanceledException">He has gone.</exception>
    public async Task Begin(string who, CancellationToken gone = default)
    {
        gone.ThrowIfCancellationRequested();
        var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Place? place;
        bool isFree;
        lock (places)
        {
            if (!places.TryGetValue(who, out place)) places[who] = place = new(who);
            place.Waiting.Add(turn);
            isFree = running < mostAtOnce;
            if (isFree) running++;
        }
        if (isFree) _ = End();
        using (gone.Register(Leave)) await turn.Task;

        void Leave()
        {
            lock (places)
            {
                if (place.Waiting.Remove(turn)) turn.SetCanceled(gone);
            }
        }
    }

    /// <summary>Done when the turn is another's, or nobody's.</summary>
    public async Task End()
    {
        while (!TryGoOn()) await Task.Delay(BetweenLooks);
    }

    /// <summary>Somebody has come in from there and said who he is.</summary>
    public void Know(string who, string account, bool isRegular)
    {
        lock (places)
        {
            if (!places.TryGetValue(who, out var place) || (!isRegular && place.People.Count >= MostNewcomers)) return;
            // Each counts only where he came from last, or a few accounts would be many everywhere.
            if (cameFrom.TryGetValue(account, out var before)) before.People.Remove(account);
            cameFrom[account] = place;
            place.People.Add(account);
        }
    }

    /// <returns>False while somebody waits and nobody can begin.</returns>
    private bool TryGoOn()
    {
        lock (places)
        {
            countsNames = !countsNames;
            List<Place> waiting = [.. places.Values.Where(place => place.Waiting.Count > 0).OrderBy(place => place.Answered / (countsNames ? place.Weight : 1))];
            if (waiting.Count == 0)
            {
                running--;
                places.Clear();
                cameFrom.Clear();
                return true;
            }
            if (waiting.Find(place => pays(place.Name)) is not { } next) return false;
            int last = next.Waiting.Count - 1, one = Math.Min(Random.Shared.Next(2 * next.Waiting.Count), last);
            var turn = next.Waiting[one];
            next.Waiting.RemoveAt(one);
            next.Answered++;
            turn.SetResult();
            return true;
        }
    }

    private sealed class Place(string name)
    {
        public string Name => name;

        public List<TaskCompletionSource> Waiting { get; } = [];

        public HashSet<string> People { get; } = [];

        public int Answered { get; set; }

        public double Weight => 1 + (WeightOfPerson * People.Count);
    }
}
