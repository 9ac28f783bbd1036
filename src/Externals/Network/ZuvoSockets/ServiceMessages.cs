using System.Globalization;
using WireRecords;

namespace Zuvo.NetworkRpc;

/// <summary>
/// What a service client tells its call manager about its messages. Made once for a service and shared by all its clients;
/// the order given is the order of registration.
/// </summary>
/// <remarks>
/// The game's start waits for nearly three hundred messages to be registered, in code that was never run before. Hence one text
/// instead of lists that must be built, and loops instead of queries: they leave the compiler a fraction of the work.
/// </remarks>
public sealed class ServiceMessages
{
    private readonly string service;
    private readonly Message[] events;
    private readonly Message[] calls;
    private readonly Message[] oneWays;

    /// <param name="service">The service's name, which leads every registered name.</param>
    /// <param name="newReceived">Makes the record that an event or the answer to a call delivers.</param>
    /// <param name="events">Ids and names in turn: "203 AuthenticatedFromAnotherDevice 204 ...". The others look the same.</param>
    /// <param name="calls">What the server answers.</param>
    /// <param name="oneWays">What it doesn't answer.</param>
    public ServiceMessages(string service, Func<int, TBase> newReceived, string events, string calls, string oneWays)
    {
        this.service = service;
        this.events = Parse(events, newReceived);
        this.calls = Parse(calls, newReceived);
        this.oneWays = Parse(oneWays, newReceived);
    }

    public void Register(IRpcCallManager callManager, ServiceClient client)
    {
        foreach (var message in events) callManager.RegisterHandler(message.Id, client.HandleEvent);
        foreach (var message in calls) callManager.RegisterRpcMessageId(message.Id);
        foreach (var message in events) callManager.RegisterMessageName(message.Id, message.Name);
        foreach (var message in calls) callManager.RegisterMessageName(message.Id, message.Name);
        foreach (var message in oneWays) callManager.RegisterMessageName(message.Id, message.Name);
        foreach (var message in events) callManager.RegisterMessageDeserializer(message.Id, message.Deserialize);
        foreach (var message in calls) callManager.RegisterMessageDeserializer(message.Id, message.Deserialize);
    }

    /// <summary>The registered name of a message that the client sends.</summary>
    public string NameOfSent(int messageId) =>
        calls.Concat(oneWays).FirstOrDefault(message => message.Id == messageId)?.Name
        ?? throw new ArgumentException("Given MessageId is not valid for this Message Processor.", nameof(messageId));

    private Message[] Parse(string text, Func<int, TBase> newReceived)
    {
        if (text == "") return [];
        var words = text.Split(' ');
        var messages = new Message[words.Length / 2];
        for (var i = 0; i < messages.Length; i++)
            messages[i] = new Message(int.Parse(words[2 * i], CultureInfo.InvariantCulture), $"{service}.{words[2 * i + 1]}", newReceived);
        return messages;
    }

    private sealed class Message
    {
        private readonly Func<int, TBase> newReceived;

        public Message(int id, string name, Func<int, TBase> newReceived)
        {
            Id = id;
            Name = name;
            this.newReceived = newReceived;
            Deserialize = Read;
        }

        public int Id { get; }

        public string Name { get; }

        public RpcMessageDeserializeHandler Deserialize { get; }

        private TBase Read(byte[] data)
        {
            var record = newReceived(Id);
            NetworkUtil.DeserializeThrift(data, record);
            return record;
        }
    }
}
