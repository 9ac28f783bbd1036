namespace LocalServer;

/// <summary>
/// What only so many can do at a time, where nobody is known. Next is who has asked least since somebody began to wait, and among equals
/// whoever came last. So a flood waits for itself, however many take part in it: it was there before.
/// </summary>
internal sealed class SlowWork(int mostAtOnce)
{
    /// <summary>A player may mistype his password.</summary>
    private const int AsRare = 3;

    private readonly PriorityQueue<TaskCompletionSource, (int Often, long Order)> waiting = new();
    private readonly Dictionary<object, int> asked = [];
    private int running;
    private long last;

    public async Task<T> Do<T>(object who, Func<T> work)
    {
        await Begin(who);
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
    public Task Begin(object who)
    {
        lock (waiting)
        {
            int before = asked.GetValueOrDefault(who);
            asked[who] = before + 1;
            if (running < mostAtOnce)
            {
                running++;
                return Task.CompletedTask;
            }
            var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            waiting.Enqueue(turn, (before / AsRare, --last));
            return turn.Task;
        }
    }

    public void End()
    {
        lock (waiting)
        {
            if (waiting.TryDequeue(out var turn, out _))
            {
                turn.SetResult();
                return;
            }
            running--;
            asked.Clear();
        }
    }
}
