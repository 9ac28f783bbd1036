using System.Collections.Concurrent;
using System.Diagnostics;

namespace LocalServer;

/// <summary>The one thread on which a <see cref="Server"/> does all its work. It sleeps until a message comes or a timer is due.</summary>
internal sealed class ServerLoop
{
    /// <summary>Waiting doesn't count the time for which the machine sleeps, so the clock is looked at now and then.</summary>
    private static readonly TimeSpan LongestSleep = TimeSpan.FromSeconds(20);

    private readonly BlockingCollection<Action<Server>> queue = [];
    private Thread? thread;
    private long longestWork;

    /// <summary>For which everybody else had to wait, since this was last asked.</summary>
    public TimeSpan TakeLongestWork() => TimeSpan.FromTicks(Interlocked.Exchange(ref longestWork, 0));

    /// <summary>What was handed in before waits until now.</summary>
    public void Start(Server server)
    {
        thread = new Thread(() => Run(server)) { Name = "Server", IsBackground = true };
        thread.Start();
    }

    /// <summary>From any thread. The task is cancelled when the loop has stopped.</summary>
    public Task<T> Do<T>(Func<Server, T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (queue)
        {
            if (queue.IsAddingCompleted) done.SetCanceled();
            else queue.Add(server => done.SetResult(work(server)));
        }
        return done.Task;
    }

    /// <inheritdoc cref="Do{T}"/>
    public Task Do(Action<Server> work) => Do(server =>
    {
        work(server);
        return 0;
    });

    /// <summary>Lets the server finish what has come, and stops it.</summary>
    public void Stop()
    {
        lock (queue) queue.CompleteAdding();
        thread?.Join();
    }

    private void Run(Server server)
    {
        while (!queue.IsCompleted)
        {
            double sleep = Math.Clamp((server.UntilNextTimer ?? LongestSleep).TotalMilliseconds, 0, LongestSleep.TotalMilliseconds);
            bool hasWork = queue.TryTake(out var work, (int)Math.Ceiling(sleep));
            server.Wake(expected: TimeSpan.FromMilliseconds(sleep));
            long began = Stopwatch.GetTimestamp();
            if (hasWork) work!(server);
            server.Wake(expected: TimeSpan.Zero);
            server.RunDueTimers();
            longestWork = Math.Max(longestWork, Stopwatch.GetElapsedTime(began).Ticks);
        }
        server.Stop();
    }
}
