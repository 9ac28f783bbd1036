namespace Externals;

/// <summary>
/// Work that would hold up a frame. Little of it is done at a time: mostly it is the reading of pictures, each of which takes its memory.
/// </summary>
public static class Worker
{
    private const int MostAtOnce = 2;

    private static readonly SemaphoreSlim Free = new(MostAtOnce);

    /// <summary>On another thread, in its turn.</summary>
    public static Task<T> Begin<T>(Func<T> work) => Task.Run(async () =>
    {
        await Free.WaitAsync();
        try
        {
            return work();
        }
        finally
        {
            Free.Release();
        }
    });

    /// <summary>Does it on another thread, and always answers in a later frame: with null, and a line in the log, when it threw.</summary>
    public static void Do<T>(string name, Func<T> work, Action<T?> onDone) where T : class
    {
        // The way back must be there before another thread takes it.
        _ = MainThreadDeferer.Instance;
        Begin(work).ContinueWith(
            done => MainThreadDeferer.CallOnEngineThread(name, () => onDone(ResultOf(name, done)), allowInstantExecution: false),
            CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
    }

    private static T? ResultOf<T>(string name, Task<T> done) where T : class
    {
        if (done.IsCompletedSuccessfully) return done.Result;
        LogUtil.LogWarning($"{name} failed: {done.Exception?.GetBaseException().Message}");
        return null;
    }
}
