using WireRecords;

namespace Zuvo.NetworkRpc;

/// <summary>
/// What a service client tells its call manager about its messages. Made once for a service and shared by all its clients;
/// the order given is the order of registration.
/// </summary>
public sealed class ServiceMessages
{
    private readonly string service;
    private readonly (int Id, string Member)[] events;
    private readonly (int Id, string Member)[] calls;
    private readonly (int Id, string Member)[] oneWays;
    private readonly RpcMessageDeserializeHandler[] deserializers;

    /// <param name="service">The service's name, which leads every registered name.</param>
    /// <param name="newReceived">Makes the record that an event or the answer to a call delivers.</param>
    public ServiceMessages(
        string service,
        Func<int, TBase> newReceived,
        (int Id, string Member)[] events,
        (int Id, string Member)[] calls,
        (int Id, string Member)[] oneWays)
    {
        this.service = service;
        this.events = events;
        this.calls = calls;
        this.oneWays = oneWays;
        deserializers = [.. events.Concat(calls).Select(message => DeserializerOf(message.Id, newReceived))];
    }

    public void Register(IRpcCallManager callManager, RpcCallEventHandler handleEvent)
    {
        foreach (var (id, _) in events)
            callManager.RegisterHandler(id, handleEvent);
        foreach (var (id, _) in calls)
            callManager.RegisterRpcMessageId(id);
        foreach (var (id, member) in events.Concat(calls).Concat(oneWays))
            callManager.RegisterMessageName(id, FullName(member));
        foreach (var ((id, _), deserializer) in events.Concat(calls).Zip(deserializers))
            callManager.RegisterMessageDeserializer(id, deserializer);
    }

    /// <summary>The registered name of a message that the client sends.</summary>
    public string NameOfSent(int messageId)
    {
        foreach (var (id, member) in calls.Concat(oneWays))
            if (id == messageId)
                return FullName(member);
        throw new ArgumentException("Given MessageId is not valid for this Message Processor.", nameof(messageId));
    }

    private static RpcMessageDeserializeHandler DeserializerOf(int messageId, Func<int, TBase> newReceived) => data =>
    {
        var record = newReceived(messageId);
        NetworkUtil.DeserializeThrift(data, record);
        return record;
    };

    private string FullName(string member) => $"{service}.{member}";
}
