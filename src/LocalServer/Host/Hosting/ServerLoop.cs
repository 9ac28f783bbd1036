using System.Diagnostics;

namespace LocalServer;

/// <summary>The one thread on which a <see cref="Server"/> does all its work. It sleeps until a message comes or a timer is due.</summary>
internal sealed class ServerLoop
{
    /// <summary>Waiting doesn't count the time for which the machine sleeps, so the clock is looked at now and then.</summary>
    private static readonly TimeSpan LongestSleep = TimeSpan.FromSeconds(20);

    /// <summary>Timers get as much time as messages, or who asks for what is dear would keep all clocks and opponents waiting.</summary>
    private static readonly TimeSpan LongestBetweenMessages = TimeSpan.FromMilliseconds(10);

    /// <summary>Strangers may have sent what takes minutes. Nobody has been told yet that any of it is done.</summary>
    private static readonly TimeSpan LongestEnd = TimeSpan.FromSeconds(2);

    private readonly FairQueue<Action<Server>> queue = new();
    private Thread? thread;
    private long longestWork, longestWait, stoppedAt;
    private bool isStopping;
    private volatile bool isStuck;

    /// <summary>For which everybody else had to wait, since this was last asked.</summary>
    public TimeSpan TakeLongestWork() => TimeSpan.FromTicks(Interlocked.Exchange(ref longestWork, 0));

    /// <summary>From the moment at which a seated player's message came until it was done.</summary>
    public TimeSpan LongestWait => TimeSpan.FromTicks(Interlocked.Read(ref longestWait));

    /// <inheritdoc cref="Server.IsStuck"/>
    public bool IsStuck => isStuck;

    /// <summary>What was handed in before waits until now.</summary>
    public void Start(Server server)
    {
        thread = new Thread(() => Run(server)) { Name = "Server", IsBackground = true };
        thread.Start();
    }

    /// <summary>From any thread. The task is cancelled when the loop has stopped.</summary>
    /// <param name="place">For whom.</param>
    /// <param name="account">Who it is there.</param>
    public Task<T> Do<T>(string place, Standing standing, Func<Server, T> work, string account = "")
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        long came = Stopwatch.GetTimestamp();
        lock (queue)
        {
            if (isStopping) done.SetCanceled();
            else queue.Add(Work, standing, place, account);
            Monitor.Pulse(queue);
        }
        return done.Task;

        void Work(Server server)
        {
            if (isStopping && Stopwatch.GetElapsedTime(stoppedAt) > LongestEnd)
            {
                done.SetCanceled();
                return;
            }
            var result = work(server);
            if (standing >= Standing.Playing) longestWait = Math.Max(longestWait, Stopwatch.GetElapsedTime(came).Ticks);
            done.SetResult(result);
        }
    }

    /// <summary>Lets the server finish what has come, as far as there is time, and stops it.</summary>
    public void Stop()
    {
        lock (queue)
        {
            (isStopping, stoppedAt) = (true, Stopwatch.GetTimestamp());
            Monitor.Pulse(queue);
        }
        thread?.Join();
    }

    private void Run(Server server)
    {
        while (true)
        {
            double sleep = Math.Clamp((server.UntilNextTimer ?? LongestSleep).TotalMilliseconds, 0, LongestSleep.TotalMilliseconds);
            server.Rest(TimeSpan.FromMilliseconds(sleep));
            var work = Take((int)Math.Ceiling(sleep), out int others, out bool isOver);
            if (isOver) break;
            long began = Stopwatch.GetTimestamp();
            work?.Invoke(server);
            var took = Stopwatch.GetElapsedTime(began);
            lock (queue) queue.Took(took);
            server.RunDueTimers(most: 100, longest: took < LongestBetweenMessages ? took : LongestBetweenMessages);
            isStuck = server.IsStuck;
            longestWork = Math.Max(longestWork, Stopwatch.GetElapsedTime(began).Ticks);
        }
        server.Stop();
    }

    /// <summary>Null when nothing has come for so long.</summary>
    private Action<Server>? Take(int milliseconds, out int others, out bool isOver)
    {
        lock (queue)
        {
            if (queue.Count == 0 && !isStopping) Monitor.Wait(queue, milliseconds);
            bool hasWork = queue.TryTake(out var work);
            (others, isOver) = (queue.Count, isStopping && !hasWork);
            return work;
        }
    }
}
