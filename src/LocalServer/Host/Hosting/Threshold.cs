namespace LocalServer;

/// <summary>
/// Whose hello is answered next, when only his place is known. A school says more of them than anybody, for it has most people; but something comes of
/// each. So next is the place of whose hellos fewest were answered in vain, and among equals the one whose last turn is longest ago. There it is whoever
/// came last: he has most patience left.
/// </summary>
internal sealed class Threshold(int mostAtOnce)
{
    /// <summary>That have asked since nobody waited.</summary>
    private readonly Dictionary<string, Place> places = [];
    private int running;
    private long turns;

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
                Answer(place);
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
            if (places.Values.Where(place => place.Waiting.Count > 0).MinBy(place => (place.InVain, place.LastTurn)) is not { } next)
            {
                running--;
                places.Clear();
                return;
            }
            var turn = next.Waiting[^1];
            next.Waiting.RemoveAt(next.Waiting.Count - 1);
            Answer(next);
            turn.SetResult();
        }
    }

    /// <summary>Something has come of an answer.</summary>
    public void LetIn(string who)
    {
        lock (places)
        {
            if (places.TryGetValue(who, out var place) && place.InVain > 0) place.InVain--;
        }
    }

    private void Answer(Place place)
    {
        place.InVain++;
        place.LastTurn = ++turns;
    }

    private sealed class Place
    {
        public List<TaskCompletionSource> Waiting { get; } = [];

        public int InVain { get; set; }

        public long LastTurn { get; set; }
    }
}
