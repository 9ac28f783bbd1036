using WireRecords;

namespace LocalServer;

/// <summary>A client as the server sees it: someone to whom events can be pushed.</summary>
public interface IEventReceiver
{
    void Push(int messageId, TBase e);
}
