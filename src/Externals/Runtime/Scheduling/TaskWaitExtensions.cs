using Engine;

namespace Externals;

public static class TaskWaitExtensions
{
    /// <summary>
    /// Lets a routine wait for work on another thread to end, whichever way; the task then holds the result or the failure.
    /// </summary>
    public static Wait AsWait(this Task task)
    {
        task.ContinueWith(static _ => World.Wake(), TaskScheduler.Default);
        return Wait.Until(() => task.IsCompleted);
    }
}
