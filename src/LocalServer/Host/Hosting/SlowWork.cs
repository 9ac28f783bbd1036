namespace LocalServer;

/// <summary>
/// Work that takes long, done beside the loop and only so much at a time. Next is the place that has asked least since somebody began to
/// wait, and among equals whoever came last. So a flood waits for itself, from however many places it comes: it was there before.
/// </summary>
internal sealed class SlowWork(int mostAtOnce)
{
    /// <summary>Who has mistyped his password comes no later for it.</summary>
    private const int AsRare = 3;

    private readonly PriorityQueue<TaskCompletionSource, (int Often, long Order)> waiting = new();
    private readonly Dictionary<string, int> asked = [];
    private int running;
    private long last;

    public async Task<T> Do<T>(string place, Func<T> work)
    {
        await Begin(place);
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
    public Task Begin(string place)
    {
        lock (waiting)
        {
            int before = asked.GetValueOrDefault(place);
            asked[place] = before + 1;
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
