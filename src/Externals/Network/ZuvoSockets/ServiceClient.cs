namespace Zuvo.NetworkRpc;

/// <summary>What all generated service clients have in common.</summary>
public abstract class ServiceClient : IService
{
    private readonly ServiceMessages messages;

    protected ServiceClient(IRpcCallManager callManager, ServiceMessages messages)
    {
        this.messages = messages;
        CallManager = callManager;
        messages.Register(callManager, this);
    }

    public IRpcCallManager CallManager { get; set; }

    /// <summary>Reads an event's record and raises the event. Ids of other messages are ignored.</summary>
    public abstract void HandleEvent(int messageId, byte[] data);

    /// <summary>The registered name of a message that the client sends.</summary>
    public string GetNameForMessageId(int messageId) => messages.NameOfSent(messageId);
}
