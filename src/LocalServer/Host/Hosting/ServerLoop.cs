using System.Collections.Concurrent;

namespace LocalServer;

/// <summary>The one thread on which a <see cref="Server"/> does all its work. It sleeps until a message comes or a timer is due.</summary>
internal sealed class ServerLoop
{
    /// <summary>Waiting doesn't count the time for which the machine sleeps, so the clock is looked at now and then.</summary>
    private static readonly TimeSpan LongestSleep = TimeSpan.FromSeconds(20);

    private readonly BlockingCollection<Action<Server>> queue = [];
    private Thread? thread;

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
            if (queue.TryTake(out var work, (int)Math.Ceiling(sleep))) work(server);
            server.RunDueTimers();
        }
        server.Stop();
    }
}
