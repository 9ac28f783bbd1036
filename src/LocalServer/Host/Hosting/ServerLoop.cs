using System.Diagnostics;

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

    /// <summary>
    /// So long at most answers wait for the disk while the queue never gets empty: too short to be noticed, and longer than a slow disk needs to catch up.
    /// </summary>
    private static readonly TimeSpan LongestBehind = TimeSpan.FromMilliseconds(50);

    private readonly PriorityQueue<Action<Server>, (bool IsLater, long Number)> queue = new();
    private Thread? thread;
    private long count;
    private bool isStopping;

    /// <summary>Ends when the disk has caught up; null while each piece of work waits for the disk itself.</summary>
    private TaskCompletionSource<bool>? catchingUp;
    private long behindSince;

    /// <summary>
    /// Ends when the disk has all that the server has stored until now, and only then may anybody be told of it. False when it can't be written.
    /// </summary>
    public Task<bool> IsOnDisk => catchingUp?.Task ?? Task.FromResult(true);

    /// <summary>Starts the thread, which begins with the work that was handed in before.</summary>
    public void Start(Server server)
    {
        thread = new Thread(() => Run(server)) { Name = "Server", IsBackground = true };
        thread.Start();
    }

    /// <summary>
    /// Has the loop do this work; can be called on any thread. The task ends when the disk has what was stored, and fails as the work does. It is
    /// cancelled when the loop has stopped, or the disk can't be written.
    /// </summary>
    public Task<T> Do<T>(Func<Server, T> work, bool isMove = false)
    {
        var done = new TaskCompletionSource<Task<T>>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (queue)
        {
            if (isStopping) done.SetCanceled();
            else queue.Enqueue(server => done.SetResult(Perform(work, server)), (!isMove, count++));
            Monitor.Pulse(queue);
        }
        return done.Task.Unwrap();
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
            if (othersWait && !server.IsStuck && catchingUp is null) FallBehind(server);
            server.RunDueTimers(LongestBetweenMessages);
            work?.Invoke(server);
            if (!othersWait || server.IsStuck || Stopwatch.GetElapsedTime(behindSince) > LongestBehind) CatchUp(server);
        }
        server.Stop();
    }

    private async Task<T> Perform<T>(Func<Server, T> work, Server server)
    {
        T result;
        try
        {
            result = work(server);
        }
        catch (Exception e)
        {
            server.Report("The server's work", e);
            throw;
        }
        return await IsOnDisk ? result : throw new OperationCanceledException("The disk can't be written.");
    }

    /// <summary>While others wait in the queue, no work waits for the disk: it catches up once for all.</summary>
    private void FallBehind(Server server)
    {
        server.AwaitDisk(false);
        (catchingUp, behindSince) = (new(TaskCreationOptions.RunContinuationsAsynchronously), Stopwatch.GetTimestamp());
    }

    /// <summary>Lets go all that was to be told meanwhile.</summary>
    private void CatchUp(Server server)
    {
        catchingUp?.SetResult(server.AwaitDisk(true));
        catchingUp = null;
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
