using DataMainServer.Auth;
using Engine;
using Engine.Tests;
using MainServer;

namespace ServiceClients.Tests;

public class ConnectionServicesTests
{
    [Fact]
    public void Calls_of_all_services_go_their_way_once_a_frame()
    {
        using var test = new TestWorld();
        var services = new SceneObject("connection").AddComponent<Connection>();
        test.Put(services.SceneObject);
        var clients = typeof(ConnectionServices).GetProperties().Where(property => property.PropertyType.IsInterface).ToList();
        Assert.Equal(56, clients.Count);
        Assert.All(clients, client => Assert.Equal($"Service{client.Name}", client.GetValue(services)?.GetType().Name));

        // Nothing is connected, so the frame that would send the call fails it.
        var failed = false;
        services.AuthService.NewGuest(new NewGuestReq()).NotSettingTargetOnPurpose().OnFailed(() => failed = true);
        Assert.False(failed);
        test.Frames(2);
        Assert.True(failed);
    }

    private sealed class Connection : ConnectionServices;
}
