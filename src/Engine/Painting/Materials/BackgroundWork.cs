namespace Engine;

/// <summary>Where things are made that take long. However many there are, one core stays free for the running game.</summary>
internal static class BackgroundWork
{
    private static readonly TaskScheduler Hands =
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount - 1)).ConcurrentScheduler;

    public static Task Run(Action work) => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, Hands);

    public static Task Run(Func<Task> work) => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, Hands).Unwrap();

    /// <summary>
    /// For the game's own thread, which can't wait: it does the parts with whoever is free, and by itself when all are busy.
    /// </summary>
    public static void ShareNow(int parts, Action<int> work)
    {
        int next = -1;
        using var left = new CountdownEvent(parts);
        for (int i = 1; i < Math.Min(parts, Environment.ProcessorCount); i++) ThreadPool.QueueUserWorkItem(_ => Help());
        Help();
        left.Wait();

        void Help()
        {
            for (int part = Interlocked.Increment(ref next); part < parts; part = Interlocked.Increment(ref next))
            {
                work(part);
                left.Signal();
            }
        }
    }

    /// <summary>Within such work: does its parts at the same time.</summary>
    public static void Share(int parts, Action<int> work) => Parallel.For(0, parts, new ParallelOptions { TaskScheduler = Hands }, work);
}
