/*
 * Runs queued delegates on one background thread, first in, first out. The semaphore counts the
 * waiting items, so the thread sleeps while there are none, and the lock guards the queue itself.
 * Disposing queues an end marker behind the earlier work and doesn't wait for it.
 */
using Engine;

namespace Externals;

/// <summary>A thread of its own that runs what is queued, one after the other. Disposing lets it finish what was queued before.</summary>
public sealed class SequentialActionRunnner : IDisposable
{
    private readonly SemaphoreSlim queueSemaphore = new(0);
    private readonly Queue<QueuedItem> queue = [];
    private readonly object killObject = new();

    /// <summary>
    /// Call it once: a second thread would take from the same queue, and items could then overlap.
    /// </summary>
    public void StartThread() => new Thread(Work) { IsBackground = true, Name = nameof(SequentialActionRunnner) }.Start();

    public void Queue(Action<object?>? execFunc, object? data)
    {
        lock (queue) queue.Enqueue(new QueuedItem(execFunc, data));
        // Released only after the item is in, so a woken thread always finds one to dequeue.
        queueSemaphore.Release();
    }

    public void Dispose() => Queue(null, killObject);

    private void Work()
    {
        while (true)
        {
            queueSemaphore.Wait();
            QueuedItem item;
            lock (queue) item = queue.Dequeue();
            if (item.Data == killObject) return;
            try
            {
                item.ExecFunc?.Invoke(item.Data);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
        }
    }

    private readonly record struct QueuedItem(Action<object?>? ExecFunc, object? Data);
}
