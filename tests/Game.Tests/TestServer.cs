using LocalServer;
using WireRecords;
using Zuvo.NetworkRpc;

namespace Game.Tests;

/// <summary>Stands at the other end of a connection, without a socket between: it pushes events, and keeps what it is sent.</summary>
public sealed class TestServer : IServiceWriter, IEventReceiver
{
    private readonly RpcCallManager client;

    /// <param name="service">The client of any service of the connection.</param>
    public TestServer(object service)
    {
        client = (RpcCallManager)((IService)service).CallManager;
        client.SetWriter(this);
    }

    public bool CanWrite => true;

    public List<(int Id, byte[] Data)> Received { get; } = [];

    /// <summary>Whatever is added here answers.</summary>
    public MessageRouter<TestServer> Router { get; } = new();

    public void Write(int id, byte[] data)
    {
        Received.Add((id, data));
        if (Router.Handle(this, id, data) is { } answer) client.ProcessMessage(id, answer);
    }

    public void Push(int messageId, TBase e) => client.ProcessMessage(messageId, NetworkUtil.SerializeThrift(e));
}
