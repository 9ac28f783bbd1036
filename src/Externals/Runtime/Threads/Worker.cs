namespace Externals;

/// <summary>Work that would hold up a frame.</summary>
public static class Worker
{
    /// <summary>Does it on another thread, and always answers in a later frame: with null, and a line in the log, when it threw.</summary>
    public static void Do<T>(string name, Func<T> work, Action<T?> onDone) where T : class
    {
        // The way back must be there before another thread takes it.
        _ = MainThreadDeferer.Instance;
        Task.Run(work).ContinueWith(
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
