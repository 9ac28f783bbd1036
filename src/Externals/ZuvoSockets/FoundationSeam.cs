/*
 * Gives the network code a log that writes to the console, a delayed call, and a queue in which
 * calls wait until RunAll runs them.
 */
namespace Zuvo.NetworkRpc;

// Stands in until the in-house library's own log and scheduler are here.
internal static class LogUtil
{
    public static void Log(string message) => Console.Out.WriteLine(message);

    public static void Log_OnlyDebugBuilds(string message) => Log(message);

    public static void LogWarning(string message) => Console.Error.WriteLine(message);

    public static void LogError(string message) => Console.Error.WriteLine(message);

    public static void LogException(Exception exception, string message) =>
        Console.Error.WriteLine(message + " - EXCEPTION: " + exception.Message);
}

internal static class CrashReporter
{
    public static void Log(string breadcrumb) => _ = breadcrumb;
}

internal static class Run
{
    /// <summary>
    /// Returns at once; the action follows as a continuation of the delay, normally on a pool
    /// thread.
    /// </summary>
    public static void After(float delay, Action action) => _ = Task.Delay(TimeSpan.FromSeconds(delay)).ContinueWith(_ => action());
}

internal static class MainThreadDeferer
{
    private static readonly System.Collections.Concurrent.ConcurrentQueue<Action> Calls = new();

    /// <summary>
    /// Queues the task even where instant execution is allowed, so it runs only when RunAll takes
    /// it out.
    /// </summary>
    public static void CallOnEngineThread(string nameTag, Action task, bool allowInstantExecution) => Calls.Enqueue(task);

    /// <summary>
    /// Runs the calls on the caller's thread, in the order they came, including those that are
    /// queued meanwhile.
    /// </summary>
    public static void RunAll()
    {
        while (Calls.TryDequeue(out var call)) call();
    }
}
