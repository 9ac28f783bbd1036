using DataGameServer;
using DataMainServer.Friends;
using NetworkClient.GameServer;
using NetworkClient.MainServer;
using Zuvo.NetworkRpc;

namespace ServiceClients.Tests;

public class ServiceClientTests
{
    private readonly RecordingCallManager manager = new();

    [Fact]
    public void A_client_registers_its_messages_in_the_order_written()
    {
        _ = new ServiceGameService(manager);

        Assert.Equal([41, 43, 45, 100, 101, 102, 103, 104, 111, 105, 106, 107, 108, 109, 110, 120, 121, 130, 131, 132], manager.Handlers.Keys);
        Assert.Equal([20, 21, 31, 32, 140], manager.CallIds);
        Assert.Equal([.. manager.Handlers.Keys, .. manager.CallIds, 1, 2, 3, 4, 5, 6, 40, 42, 44, 141, 199], manager.Names.Select(name => name.Id));
        Assert.Equal([.. manager.Handlers.Keys, .. manager.CallIds], manager.Deserializers.Keys);
        Assert.Equal(["GameService.EndTurn", "GameService.EndTurn"], manager.Names.Where(name => name.Id is 2 or 101).Select(name => name.Name));
    }

    [Fact]
    public void The_main_servers_clients_share_one_connection()
    {
        var clients = typeof(ServiceAuthService).Assembly.GetTypes()
            .Where(type => type.Namespace == "NetworkClient.MainServer" && type.IsAssignableTo(typeof(IService)))
            .Select(type => Activator.CreateInstance(type, manager))
            .ToList();

        Assert.Equal((56, 228, 53), (clients.Count, manager.CallIds.Count, manager.Handlers.Count));
        Assert.Equal(228 + 53, manager.Names.DistinctBy(name => name.Id).Count());
    }

    [Fact]
    public void A_method_sends_its_record_under_its_id()
    {
        new ServiceFriendsService(manager).UnblockUser(new BlockUserReq());
        new ServiceGameService(new RecordingCallManager()).EndTurn(new EndTurnMsg());
        Assert.IsType<BlockUserReq>(Assert.Single(manager.Sent, sent => sent.Id == 405).Record);
    }

    [Fact]
    public void An_event_reaches_its_subscribers_as_a_record()
    {
        var client = new ServiceGameService(manager);
        var data = NetworkUtil.SerializeThrift(new SeatReadyEvt { SeatId = 1 });

        manager.Handlers[107](107, data);
        SeatReadyEvt? received = null;
        client.OnSeatReady += e => received = e;
        client.HandleEvent(107, data);
        client.HandleEvent(2, []);

        Assert.Equal(1, received?.SeatId);
        Assert.Equal("SeatReadyEvt(SeatId: 1)", manager.Deserializers[107](data).ToString());
        Assert.ThrowsAny<Exception>(() => client.HandleEvent(106, []));
    }

    [Fact]
    public void Only_what_a_client_sends_has_a_name_there()
    {
        var client = new ServiceGameService(manager);
        Assert.Equal("GameService.EndTurn", client.GetNameForMessageId(2));
        Assert.Equal("GameService.LeaveGame", client.GetNameForMessageId(ServiceGameService.Ids.LeaveGame));
        var error = Assert.Throws<ArgumentException>(() => client.GetNameForMessageId(ServiceGameService.Ids.OnEndTurn));
        Assert.StartsWith("Given MessageId is not valid for this Message Processor.", error.Message);
    }
}
