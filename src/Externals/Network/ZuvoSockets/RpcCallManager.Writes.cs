using Externals;

namespace Zuvo.NetworkRpc;

/// <summary>The way out: messages queue up and leave once a frame.</summary>
public sealed partial class RpcCallManager
{
    private readonly List<ScheduledWriteOperation> scheduledWriteOperations = new(100);
    private readonly List<DelayedWriteOperation> delayedWriteOperations = [];
    private IServiceWriter? writer;

    private void ScheduleWriteOperation(ScheduledWriteOperation message)
    {
        float? delay = DebugMode switch
        {
            RpcDebugMode.DELAY_SENDS_BY_100MSEC => 0.1f,
            RpcDebugMode.DELAY_SENDS_BY_1SEC => 1,
            RpcDebugMode.DELAY_SENDS_BY_4SECS => 4,
            _ => null,
        };
        if (delay is { } seconds)
            delayedWriteOperations.Add(new DelayedWriteOperation { DelayTimeLeft = seconds, WriteOp = message });
        else
            scheduledWriteOperations.Add(message);
    }

    private void ReleaseDelayedWrites(float deltaTime)
    {
        for (var i = 0; i < delayedWriteOperations.Count;)
        {
            var delayed = delayedWriteOperations[i];
            delayed.DelayTimeLeft -= deltaTime;
            if (delayed.DelayTimeLeft > 0)
            {
                i++;
                continue;
            }
            delayedWriteOperations.RemoveAt(i);
            scheduledWriteOperations.Add(delayed.WriteOp);
        }
    }

    private void WriteScheduledMessages()
    {
        // Calls that are held back stay in front, in their order; messages queued meanwhile wait for the next frame.
        var heldBack = 0;
        for (var left = scheduledWriteOperations.Count; left > 0; left--)
        {
            var message = scheduledWriteOperations[heldBack];
            var isWanted = IsWanted(message);
            if (isWanted && message.RpcCall?.DelayUntilTrue?.Invoke() == false)
            {
                heldBack++;
                continue;
            }
            scheduledWriteOperations.RemoveAt(heldBack);
            if (isWanted) WriteMessage(message);
        }
    }

    /// <summary>A call that was answered, failed, timed out or sent anew meanwhile leaves its old message behind.</summary>
    private bool IsWanted(ScheduledWriteOperation message) =>
        message.RpcCall is not { } call || IsPending(call, message.CallId) && !call.IsCancelled();

    private void WriteMessage(ScheduledWriteOperation message)
    {
        var call = message.RpcCall;
        var name = GetMessageName(message.MessageId);
        if (call is { WarnAboutMissingSetTargetConfiguration: true, CancellationObjectSet: false, CancellationObjectIsNotSetPurposefully: false })
            LogUtil.LogWarning("Either the SetTarget() or NotSettingTargetOnPurpose() call should be made for RPC calls. " + name);
        // A one-way message keeps only its bytes, so its line tells little more than its name.
        if (LogMode != RpcLogMode.OFF)
            LogUtil.Log(call is not null ? $"CALL {name} - {call.RequestData}" : $"ONEWAY {name} - {message.Data}");
        CrashReporter.Log((call is not null ? "[RPC][CALL] " : "[RPC][ONEWAYY] ") + name);

        if (!TryWrite(message) && call is not null) FailPendingCall(call);
    }

    private bool TryWrite(ScheduledWriteOperation message)
    {
        if (writer is not { CanWrite: true }) return false;
        if (message.RpcCall is not null) message.RpcCall.IsSent = true;
        try
        {
            writer.Write(message.MessageId, message.Data);
            return true;
        }
        catch (Exception e)
        {
            LogUtil.LogException(e, "Exception occured");
            return false;
        }
    }

    private sealed record ScheduledWriteOperation(int MessageId, byte[] Data, RpcScheduledCall? RpcCall = null, short CallId = 0);

    private sealed class DelayedWriteOperation
    {
        public float DelayTimeLeft { get; set; }

        public required ScheduledWriteOperation WriteOp { get; init; }
    }
}
