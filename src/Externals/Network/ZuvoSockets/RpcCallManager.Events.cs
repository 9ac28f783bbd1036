using System.Diagnostics;
using Engine;
using Externals;

namespace Zuvo.NetworkRpc;

/// <summary>
/// The events of the server: their handlers, their queue and its pause. Others cause them, at whatever pace; so a frame applies
/// only what it has time for, and the rest waits for the next ones.
/// </summary>
public sealed partial class RpcCallManager
{
    /// <summary>An ordinary frame's news, which are few and short, come together, however slow the machine is.</summary>
    private const int EventsOfEveryFrame = 5, BytesOfEveryFrame = 16 * 1024;

    /// <summary>
    /// Of an event. The honest ones have some thousand bytes, in the fullest club some ten thousand. Much of what they tell is kept, and a text of
    /// millions of equal letters takes next to nothing on the line.
    /// </summary>
    private const int MostBytes = 100_000;

    /// <summary>With so many bytes waiting, the transport had better not read on.</summary>
    private const int MostWaitingBytes = 8 * 1024 * 1024;

    /// <summary>What an event takes beside its data.</summary>
    private const int BytesOfEmptyEvent = 400;

    private static readonly TimeSpan TimeForEvents = TimeSpan.FromMilliseconds(5);

    private readonly Dictionary<int, RpcCallEventHandler> eventHandlers = new(10);
    private readonly HashSet<int> pauseIgnoreEventIds = [];
    private Queue<ScheduledEvent> scheduledEvents = new(100);

    /// <summary>What goes on during a pause.</summary>
    private Queue<ScheduledEvent> eventsDespitePause = [];
    private bool pauseEventCallbacks;
    private volatile int waitingBytes;

    /// <summary>The server tells more than the game can follow. Can be asked from any thread.</summary>
    public bool IsOverrun => waitingBytes > MostWaitingBytes;

    public void RegisterHandler(int messageId, RpcCallEventHandler handler) => eventHandlers.Add(messageId, handler);

    /// <summary>Holds back all events but those with the given ids. Answers to calls are never held back.</summary>
    public void PauseEventCallbacks(List<int>? pauseIgnoreEventIds)
    {
        pauseEventCallbacks = true;
        this.pauseIgnoreEventIds.Clear();
        this.pauseIgnoreEventIds.UnionWith(pauseIgnoreEventIds ?? []);
        List<ScheduledEvent> waiting = [.. eventsDespitePause, .. scheduledEvents];
        eventsDespitePause = new(waiting.Where(IsHeardDespitePause));
        scheduledEvents = new(waiting.Where(scheduled => !IsHeardDespitePause(scheduled)));
    }

    public void ResumeEventCallbacks() => pauseEventCallbacks = false;

    private bool IsHeardDespitePause(ScheduledEvent scheduled) => pauseIgnoreEventIds.Contains(scheduled.MessageId);

    private void ScheduleEvent(ScheduledEvent scheduled)
    {
        if (scheduled.Data.Length > MostBytes)
        {
            LogUtil.LogWarning($"{GetMessageName(scheduled.MessageId)} is left out: {scheduled.Data.Length} bytes are too many for an event.");
            return;
        }
        (pauseEventCallbacks && IsHeardDespitePause(scheduled) ? eventsDespitePause : scheduledEvents).Enqueue(scheduled);
        waitingBytes += scheduled.Bytes;
    }

    private void ForgetEvents()
    {
        scheduledEvents.Clear();
        eventsDespitePause.Clear();
        waitingBytes = 0;
    }

    private void DeliverEvents()
    {
        long begun = Stopwatch.GetTimestamp();
        int delivered = 0, bytes = 0;
        // A handler may pause or resume, or end the connection and the queues with it.
        while (eventsDespitePause.TryDequeue(out var next) || (!pauseEventCallbacks && scheduledEvents.TryDequeue(out next)))
        {
            waitingBytes -= next.Bytes;
            bytes += next.Bytes;
            Deliver(next);
            if ((++delivered < EventsOfEveryFrame && bytes < BytesOfEveryFrame) || Stopwatch.GetElapsedTime(begun) < TimeForEvents) continue;
            World.Wake();
            break;
        }
    }

    private void Deliver(ScheduledEvent scheduled)
    {
        var (messageId, data, handler) = scheduled;
        if (LogMode == RpcLogMode.LOG_RPC_AND_EVENTS)
            LogUtil.Log($"EVENT {GetMessageName(messageId)} {DescribeRecord(messageId, data)}");
        try
        {
            handler(messageId, data);
        }
        catch (Exception e)
        {
            LogUtil.LogException(
                e, $"Exception occured when handling event callback of {GetMessageName(messageId)} (id {messageId}) event");
        }
    }

    private readonly record struct ScheduledEvent(int MessageId, byte[] Data, RpcCallEventHandler Handler)
    {
        public int Bytes => BytesOfEmptyEvent + Data.Length;
    }
}
