namespace LocalServer;

/// <summary>
/// What only so many can do at a time, where nobody is known. Next is who has asked least since somebody began to wait, and among equals
/// whoever came last. So a flood waits for itself, however many take part in it: it was there before. Who goes leaves at once, or those
/// who come and go would be kept for as long as others come.
/// </summary>
/// <param name="turnOfFirst">
/// Each so-manieth is that of whoever came first. Where everybody is new each time, a few who come again and again would else keep him waiting
/// for ever.
/// </param>
internal sealed class SlowWork(int mostAtOnce, int turnOfFirst = int.MaxValue)
{
    /// <summary>A player may mistype his password.</summary>
    private const int AsRare = 3;

    /// <summary>Thousands of places may ask while somebody always waits.</summary>
    private const int MostRemembered = 1000;

    private readonly SortedDictionary<(int Often, long Order), TaskCompletionSource> waiting = [];
    private readonly Dictionary<object, int> asked = [];
    private int running, turns;
    private long last;

    public async Task<T> Do<T>(object who, Func<T> work, CancellationToken gone = default)
    {
        await Begin(who, gone);
        try
        {
            return await Task.Run(work);
        }
        finally
        {
            End();
        }
    }

    /// <summary>Done when it may begin. Whoever has begun has to end it.</summary>
    /// <exception cref="OperationCanceledException">He has gone.</exception>
    public async Task Begin(object who, CancellationToken gone = default)
    {
        gone.ThrowIfCancellationRequested();
        var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        (int, long) order;
        lock (waiting)
        {
            if (asked.Count == MostRemembered) asked.Clear();
            int before = asked.GetValueOrDefault(who);
            asked[who] = before + 1;
            if (running < mostAtOnce)
            {
                running++;
                return;
            }
            order = (before / AsRare, --last);
            waiting.Add(order, turn);
        }
        using (gone.Register(Leave)) await turn.Task;

        void Leave()
        {
            lock (waiting)
            {
                if (waiting.Remove(order)) turn.SetCanceled(gone);
            }
        }
    }

    public void End()
    {
        lock (waiting)
        {
            if (waiting.Count > 0)
            {
                turns = (turns + 1) % turnOfFirst;
                var (order, turn) = waiting.First();
                if (turns == 0) (order, turn) = waiting.TakeWhile(other => other.Key.Often == order.Often).Last();
                waiting.Remove(order);
                turn.SetResult();
                return;
            }
            running--;
            asked.Clear();
        }
    }
}
