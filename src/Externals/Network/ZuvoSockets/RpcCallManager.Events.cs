using Externals;

namespace Zuvo.NetworkRpc;

/// <summary>The events of the server: their handlers, their queue and its pause.</summary>
public sealed partial class RpcCallManager
{
    private readonly Dictionary<int, RpcCallEventHandler> eventHandlers = new(10);
    private readonly List<ScheduledEventCallbacks> scheduledEventCallbacks = new(100);
    private readonly List<ScheduledEventCallbacks> tmpEventCallbacks = [];
    private readonly List<int> pauseIgnoreEventIds = new(10);
    private bool pauseEventCallbacks;

    public void RegisterHandler(int messageId, RpcCallEventHandler handler) => eventHandlers.Add(messageId, handler);

    /// <summary>Holds back all events but those with the given ids. Answers to calls are never held back.</summary>
    public void PauseEventCallbacks(List<int>? pauseIgnoreEventIds)
    {
        pauseEventCallbacks = true;
        this.pauseIgnoreEventIds.Clear();
        this.pauseIgnoreEventIds.AddRange(pauseIgnoreEventIds ?? []);
    }

    public void ResumeEventCallbacks() => pauseEventCallbacks = false;

    private void DeliverEvents()
    {
        if (pauseEventCallbacks)
        {
            DeliverEventsDespitePause();
            return;
        }
        while (scheduledEventCallbacks.Count > 0 && !pauseEventCallbacks)
        {
            var next = scheduledEventCallbacks[0];
            scheduledEventCallbacks.RemoveAt(0);
            Deliver(next);
        }
    }

    private void DeliverEventsDespitePause()
    {
        foreach (var scheduled in scheduledEventCallbacks)
        {
            if (pauseIgnoreEventIds.Contains(scheduled.MessageId)) tmpEventCallbacks.Add(scheduled);
        }
        foreach (var scheduled in tmpEventCallbacks)
        {
            // A handler may have ended the connection, and the queue with it.
            if (scheduledEventCallbacks.Remove(scheduled)) Deliver(scheduled);
        }
        tmpEventCallbacks.Clear();
    }

    private void Deliver(ScheduledEventCallbacks scheduled)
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

    private sealed record ScheduledEventCallbacks(int MessageId, byte[] Data, RpcCallEventHandler Handler);
}
