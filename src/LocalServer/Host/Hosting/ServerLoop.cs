namespace LocalServer;

/// <summary>
/// The one thread on which a <see cref="Server"/> does all its work. It sleeps until a message comes or a timer is due; moves go before all other
/// messages.
/// </summary>
internal sealed class ServerLoop
{
    /// <summary>The loop's waiting stands still while the machine sleeps, so it looks at the clock now and then.</summary>
    private static readonly TimeSpan LongestSleep = TimeSpan.FromSeconds(20);

    /// <summary>So long at most timers run before the next message has its turn, when thousands fall due together.</summary>
    private static readonly TimeSpan LongestBetweenMessages = TimeSpan.FromMilliseconds(10);

    private readonly PriorityQueue<Action<Server>, (bool IsLater, long Number)> queue = new();
    private Thread? thread;
    private long count;
    private bool isStopping;

    /// <summary>Starts the thread, which begins with the work that was handed in before.</summary>
    public void Start(Server server)
    {
        thread = new Thread(() => Run(server)) { Name = "Server", IsBackground = true };
        thread.Start();
    }

    /// <summary>Has the loop do this work; can be called on any thread. The task is cancelled when the loop has stopped.</summary>
    public Task<T> Do<T>(Func<Server, T> work, bool isMove = false)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (queue)
        {
            if (isStopping) done.SetCanceled();
            else queue.Enqueue(server => done.SetResult(work(server)), (!isMove, count++));
            Monitor.Pulse(queue);
        }
        return done.Task;
    }

    /// <inheritdoc cref="Do{T}"/>
    public Task Do(Action<Server> work, bool isMove = false) => Do(
        server =>
        {
            work(server);
            return 0;
        },
        isMove);

    /// <summary>Lets the server finish what has come, and stops it.</summary>
    public void Stop()
    {
        lock (queue)
        {
            isStopping = true;
            Monitor.Pulse(queue);
        }
        thread?.Join();
    }

    private void Run(Server server)
    {
        while (true)
        {
            double sleep = Math.Clamp((server.UntilNextTimer ?? LongestSleep).TotalMilliseconds, 0, LongestSleep.TotalMilliseconds);
            server.WillWait(TimeSpan.FromMilliseconds(sleep));
            var work = Take((int)Math.Ceiling(sleep), out bool othersWait, out bool isOver);
            if (isOver) break;
            server.AwaitDisk(!othersWait);
            server.RunDueTimers(LongestBetweenMessages);
            work?.Invoke(server);
        }
        server.Stop();
    }

    /// <summary>Waits for the next piece of work; null when none has come for so long.</summary>
    private Action<Server>? Take(int milliseconds, out bool othersWait, out bool isOver)
    {
        lock (queue)
        {
            if (queue.Count == 0 && !isStopping) Monitor.Wait(queue, milliseconds);
            bool hasWork = queue.TryDequeue(out var work, out _);
            (othersWait, isOver) = (queue.Count > 0, isStopping && !hasWork);
            return work;
        }
    }
}
