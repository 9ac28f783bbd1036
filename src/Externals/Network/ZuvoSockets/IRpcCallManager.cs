using WireRecords;

namespace Zuvo.NetworkRpc;

/// <summary>Takes the record bytes of an event that the server pushed.</summary>
public delegate void RpcCallEventHandler(int messageId, byte[] data);

/// <summary>Reads a record back from its bytes, so that the traffic log can show it.</summary>
public delegate TBase RpcMessageDeserializeHandler(byte[] data);

/// <summary>What the service clients see of their connection's call manager.</summary>
public interface IRpcCallManager
{
    RpcScheduledCall RpcCall(int messageId, TBase requestData, Action<byte[]> onResponse, Action onError);

    void OneWay(int messageId, TBase data);

    void RegisterMessageName(int messageId, string messageName);

    /// <summary>An event has one handler; a second one for the same id is refused with an exception.</summary>
    void RegisterHandler(int messageId, RpcCallEventHandler handler);

    void RegisterRpcMessageId(int messageId);

    void RegisterMessageDeserializer(int messageId, RpcMessageDeserializeHandler handler);

    /// <summary>The registered name, or "?" for an id nobody named.</summary>
    string GetMessageName(int messageId);
}
