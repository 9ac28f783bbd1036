using WireRecords;
using Zuvo.NetworkRpc;

namespace ServiceClients.Tests;

/// <summary>Keeps what clients register and send.</summary>
internal sealed class RecordingCallManager : IRpcCallManager
{
    public Dictionary<int, RpcCallEventHandler> Handlers { get; } = [];

    public List<int> CallIds { get; } = [];

    public List<(int Id, string Name)> Names { get; } = [];

    public Dictionary<int, RpcMessageDeserializeHandler> Deserializers { get; } = [];

    public List<(int Id, TBase Record)> Sent { get; } = [];

    public RpcScheduledCall RpcCall(int messageId, TBase requestData, Action<byte[]> onResponse, Action onError)
    {
        Sent.Add((messageId, requestData));
        return new RpcScheduledCall();
    }

    public void OneWay(int messageId, TBase data) => Sent.Add((messageId, data));

    public void RegisterMessageName(int messageId, string messageName) => Names.Add((messageId, messageName));

    public void RegisterHandler(int messageId, RpcCallEventHandler handler) => Handlers.Add(messageId, handler);

    public void RegisterRpcMessageId(int messageId) => CallIds.Add(messageId);

    public void RegisterMessageDeserializer(int messageId, RpcMessageDeserializeHandler handler) => Deserializers.Add(messageId, handler);

    public string GetMessageName(int messageId) => Names.Find(name => name.Id == messageId).Name ?? "?";
}
