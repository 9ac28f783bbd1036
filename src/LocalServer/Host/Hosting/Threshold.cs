namespace LocalServer;

/// <summary>
/// Whose hello is answered next, when only his place is known. A school says more of them than anybody, for it has most people. So each place has its turns
/// by how many have come in from there by name, since somebody began to wait: as soon as a few have, all others follow. But every other turn is that of
/// the place with fewest answers, or those with many names would keep out who comes alone. In a place it is whoever came last: he has most patience left.
/// </summary>
internal sealed class Threshold(int mostAtOnce)
{
    /// <summary>With an account, compared with a place from which nobody has come by name.</summary>
    private const int WeightOfPerson = 10;

    /// <summary>Accounts are free, so of a place's newcomers only so many count.</summary>
    private const int MostNewcomers = 5;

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
        lock (places)
        {
            if (!places.TryGetValue(who, out place)) places[who] = place = new();
            if (running < mostAtOnce)
            {
                running++;
                place.Answered++;
                return;
            }
            place.Waiting.Add(turn);
        }
        using (gone.Register(Leave)) await turn.Task;

        void Leave()
        {
            lock (places)
            {
                if (place.Waiting.Remove(turn)) turn.SetCanceled(gone);
            }
        }
    }

    public void End()
    {
        lock (places)
        {
            countsNames = !countsNames;
            if (places.Values.Where(place => place.Waiting.Count > 0).MinBy(place => place.Answered / (countsNames ? place.Weight : 1)) is not { } next)
            {
                running--;
                places.Clear();
                cameFrom.Clear();
                return;
            }
            var turn = next.Waiting[^1];
            next.Waiting.RemoveAt(next.Waiting.Count - 1);
            next.Answered++;
            turn.SetResult();
        }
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

    private sealed class Place
    {
        public List<TaskCompletionSource> Waiting { get; } = [];

        public HashSet<string> People { get; } = [];

        public int Answered { get; set; }

        public double Weight => 1 + (WeightOfPerson * People.Count);
    }
}
