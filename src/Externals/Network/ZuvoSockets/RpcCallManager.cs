using System.Buffers.Binary;
using Externals;
using WireRecords;

namespace Zuvo.NetworkRpc;

/// <summary>
/// The calls of one server connection. Requests and one-way messages queue up and leave once a frame; answers find their call
/// by its call id; events of the server wait for the frame and reach their handlers in the order in which they arrived.
/// Everything runs on the thread that created the manager.
/// </summary>
public sealed partial class RpcCallManager(float defaultTimeoutSecs) : IRpcCallManager
{
    public const byte CALL_TYPE_REQUEST = 0;
    public const byte CALL_TYPE_RESPONSE_SUCCESS = 1;
    public const byte CALL_TYPE_RESPONSE_ERROR = 2;

    private const int AnswerHeaderBytes = 3;

    private short nextCallId;
    private float debugModeTimeAcc;
    private readonly List<RpcScheduledCall> scheduledRpcCalls = new(100);
    private readonly Dictionary<int, RpcScheduledCall> scheduledRpcCallsDict = new(100);
    private readonly List<RpcScheduledCall> tmpTimedOutCalls = new(100);
    private readonly HashSet<int> rpcMessageIds = new(200, null); // the shorter constructors would be compiled at the game's start
    private readonly Dictionary<int, string> messageNames = new(200);
    private readonly Dictionary<int, RpcMessageDeserializeHandler> messageDeserializers = new(200);
    private readonly int createdThreadId = Environment.CurrentManagedThreadId;

    // Double, because the clock of the main server's manager runs for days, where a float would lose whole frames.
    private double internalTime;

    public RpcDebugMode DebugMode { get; set; }

    public RpcLogMode LogMode { get; set; }

    public void RegisterMessageName(int messageId, string messageName) => messageNames[messageId] = messageName;

    public void RegisterRpcMessageId(int messageId) => rpcMessageIds.Add(messageId);

    public void RegisterMessageDeserializer(int messageId, RpcMessageDeserializeHandler handler) =>
        messageDeserializers[messageId] = handler;

    public string GetMessageName(int messageId) => messageNames.GetValueOrDefault(messageId, "?");

    public RpcScheduledCall RpcCall(int messageId, TBase requestData, Action<byte[]> onResponse, Action onError)
    {
        CheckThread();
        var call = new RpcScheduledCall
        {
            MessageId = messageId,
            OnResponse = onResponse,
            OnError = onError,
            RequestData = requestData,
            CallStartTime = internalTime,
            TimeoutSeconds = defaultTimeoutSecs,
        };
        ScheduleCall(call);
        return call;
    }

    public void OneWay(int messageId, TBase data)
    {
        CheckThread();
        ScheduleWriteOperation(new ScheduledWriteOperation(messageId, NetworkUtil.SerializeThrift(data)));
    }

    /// <summary>The transport hands itself over when its socket opens, and nothing when it closes.</summary>
    public void SetWriter(IServiceWriter? newWriter)
    {
        var isChanged = newWriter != writer;
        writer = newWriter;
        if (isChanged)
        {
            // The answers to these can't come any more.
            foreach (var call in scheduledRpcCalls.FindAll(call => call.IsSent))
                FailPendingCall(call);
        }
        scheduledEventCallbacks.Clear();
    }

    public void Update(float deltaTime)
    {
        internalTime += deltaTime;
        FailTimedOutCalls();
        ReleaseDelayedWrites(deltaTime);
        if (IsFrameSkipped(deltaTime)) return;
        DeliverEvents();
        WriteScheduledMessages();
    }

    /// <summary>Takes a message of the server: events wait for the next update, answers are handled at once.</summary>
    public void ProcessMessage(int messageId, byte[] messageData)
    {
        if (eventHandlers.TryGetValue(messageId, out var handler))
            scheduledEventCallbacks.Add(new ScheduledEventCallbacks(messageId, messageData, handler));
        else if (rpcMessageIds.Contains(messageId))
            ProcessRpcResponse(messageData);
    }

    private void CheckThread()
    {
        if (Environment.CurrentManagedThreadId != createdThreadId)
            throw new InvalidOperationException(
                "[RPC] All calls must be made within the thread that created the manager object (Engine thread?).");
    }

    private void ScheduleCall(RpcScheduledCall call)
    {
        call.CallId = nextCallId++;
        call.IsSent = false;
        var payload = ConstructRpcDataToSend(call.CallId, call.RequestData);
        scheduledRpcCallsDict.Add(call.CallId, call);
        scheduledRpcCalls.Add(call);
        ScheduleWriteOperation(new ScheduledWriteOperation(call.MessageId, payload, call, call.CallId));
    }

    private static byte[] ConstructRpcDataToSend(short callId, TBase request)
    {
        var record = NetworkUtil.SerializeThrift(request);
        var payload = new byte[record.Length + 4];
        BinaryPrimitives.WriteInt16LittleEndian(payload, callId);
        payload[2] = CALL_TYPE_REQUEST;
        record.CopyTo(payload, 3);
        return payload;
    }

    private void FailTimedOutCalls()
    {
        foreach (var call in scheduledRpcCalls)
        {
            if (internalTime - call.CallStartTime > call.TimeoutSeconds) tmpTimedOutCalls.Add(call);
        }
        foreach (var call in tmpTimedOutCalls)
        {
            // The handler of an earlier one may have ended this one too.
            if (RemovePendingCall(call) && !call.IsCancelled()) call.TriggerError();
        }
        tmpTimedOutCalls.Clear();
    }

    private bool IsFrameSkipped(float deltaTime)
    {
        debugModeTimeAcc += deltaTime;
        float? period = DebugMode switch
        {
            RpcDebugMode.PROCESS_EVERY_1SEC => 1,
            RpcDebugMode.PROCESS_EVERY_4SECS => 4,
            _ => null,
        };
        if (period is null) return false;
        if (debugModeTimeAcc <= period) return true;
        debugModeTimeAcc = 0;
        return false;
    }

    private void ProcessRpcResponse(byte[] data)
    {
        if (data.Length < AnswerHeaderBytes)
            throw new InvalidDataException($"The answer to a call takes at least {AnswerHeaderBytes} bytes; this one has {data.Length}.");
        var callId = BinaryPrimitives.ReadInt16LittleEndian(data);
        var callType = data[2];
        if (!scheduledRpcCallsDict.TryGetValue(callId, out var call))
        {
            LogUtil.LogWarning($"Unknown callId: {callId} - callType: {callType} - RPC TIMEOUT?");
            return;
        }
        RemovePendingCall(call);
        if (call.IsCancelled()) return;

        var name = GetMessageName(call.MessageId);
        if (callType == CALL_TYPE_RESPONSE_SUCCESS)
        {
            var record = data[AnswerHeaderBytes..];
            if (LogMode == RpcLogMode.LOG_RPC_AND_EVENTS)
                LogUtil.Log($"RESP {name} {DescribeRecord(call.MessageId, record)}");
            CrashReporter.Log("[RPC][CALL_RESP] " + name);
            call.TriggerResponse(record);
            return;
        }

        if (callType != CALL_TYPE_RESPONSE_ERROR)
            LogUtil.LogError($"Invalid callType: {callType}");
        else if (LogMode == RpcLogMode.LOG_RPC_AND_EVENTS)
            LogUtil.Log("RESP " + name + " ERROR");
        CrashReporter.Log("[RPC][CALL_RESP] " + name + " ERROR");
        RetryOrFail(call);
    }

    private string DescribeRecord(int messageId, byte[] data)
    {
        if (!messageDeserializers.TryGetValue(messageId, out var deserialize)) return "?";
        try
        {
            return deserialize(data).ToString() ?? "";
        }
        catch (Exception e)
        {
            // Whoever the record is for reports it; the traffic log must not keep it from them.
            return $"(unreadable: {e.Message})";
        }
    }

    private bool IsPending(RpcScheduledCall call, short callId) =>
        scheduledRpcCallsDict.TryGetValue(callId, out var pending) && pending == call;

    private bool RemovePendingCall(RpcScheduledCall call)
    {
        if (!IsPending(call, call.CallId)) return false;
        scheduledRpcCallsDict.Remove(call.CallId);
        scheduledRpcCalls.Remove(call);
        return true;
    }

    private void FailPendingCall(RpcScheduledCall call)
    {
        if (!RemovePendingCall(call) || call.IsCancelled()) return;
        if (call.OutlivesConnection) ScheduleCall(call);
        else RetryOrFail(call);
    }

    private void RetryOrFail(RpcScheduledCall call)
    {
        if (!call.RetryUponFailure)
        {
            call.TriggerError();
            return;
        }
        Run.After(call.RetryUponFailureDelaySecs, () =>
        {
            if (!call.IsCancelled()) ScheduleCall(call);
        });
    }

    /// <summary>Slows the traffic down, so that developers see what a player on a bad line sees.</summary>
    public enum RpcDebugMode
    {
        OFF = 0,
        PROCESS_EVERY_1SEC = 1,
        PROCESS_EVERY_4SECS = 2,
        DELAY_SENDS_BY_100MSEC = 3,
        DELAY_SENDS_BY_1SEC = 4,
        DELAY_SENDS_BY_4SECS = 5,
    }

    public enum RpcLogMode
    {
        OFF = 0,
        LOG_RPC_AND_EVENTS = 1,
        LOG_RPC_CALLS_AND_SENDS_ONLY = 2,
    }
}
