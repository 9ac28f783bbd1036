using DataGameServer;
using NetworkClient.GameServer;
using WireRecords;
using Zuvo.NetworkRpc;

namespace LocalServer.Tests;

/// <summary>The generated client and the generated server end of one service understand each other.</summary>
public class ServicePairTests
{
    private readonly RpcCallManager manager = new(10);
    private readonly Server server;
    private readonly ServiceInGameChatService client;
    private readonly List<string> log = [];

    public ServicePairTests()
    {
        client = new ServiceInGameChatService(manager);
        client.OnChatMessage += e => log.Add($"event {e.Message!.Data}");
        server = new Server(manager);
        server.Router.Failed += (message, e) => log.Add($"{message} failed: {e.Message}");
        manager.SetWriter(server);
    }

    [Theory]
    [InlineData("hello", "answered", "event hello")]
    [InlineData("", "150 Server.SendChatMessage failed: nothing to say", "refused")]
    public void A_call_is_answered_and_events_arrive(string message, params string[] expected)
    {
        client.SendChatMessage(new SendChatMessageReq { Message = new() { Data = message } })
            .NotSettingTargetOnPurpose()
            .OnComplete(_ => log.Add("answered"))
            .OnFailed(() => log.Add("refused"));
        manager.Update(0.1f);
        manager.Update(0.1f);
        Assert.Equal(expected, log);
    }

    [Theory]
    [InlineData(150, "")]
    [InlineData(150, "07 00")]
    [InlineData(77, "00")]
    public void What_no_service_understands_is_told_and_dropped(int id, string payload)
    {
        Assert.Null(server.Router.Handle(server, id, Convert.FromHexString(payload.Replace(" ", ""))));
        Assert.StartsWith($"{id} ", Assert.Single(log));
    }

    /// <summary>The server of one client, at the other end of no wire at all.</summary>
    private sealed class Server : IServiceWriter, IEventReceiver, IInGameChatServiceHandler<Server>
    {
        private readonly RpcCallManager client;

        public Server(RpcCallManager client)
        {
            this.client = client;
            Router.Add(this);
        }

        public MessageRouter<Server> Router { get; } = new();

        public bool CanWrite => true;

        public void Write(int id, byte[] data)
        {
            if (Router.Handle(this, id, data) is { } answer)
                client.ProcessMessage(id, answer);
        }

        public void Push(int messageId, TBase e) => client.ProcessMessage(messageId, NetworkUtil.SerializeThrift(e));

        public SendChatMessageRes SendChatMessage(Server sender, SendChatMessageReq request)
        {
            if (request.Message!.Data == "")
                throw new InvalidOperationException("nothing to say");
            sender.PushChatMessage(new ChatMessageEvt { Message = request.Message });
            return new SendChatMessageRes();
        }
    }
}
