using Engine;
using Externals;

namespace Game;

/// <summary>Owns the table's connection, and leads back to the table when it drops.</summary>
public sealed class GameServerDisconnectHandler : IInitializable, IDisposable
{
    [Inject] private readonly GameServerConnectionManager connectionManager = null!;
    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject] private readonly GameLaunchSettings launchSettings = null!;
    [Inject] private readonly SceneTransition sceneTransition = null!;
    private bool isReleased;

    /// <summary>False once there is nothing to come back to.</summary>
    public bool ReconnectWhenDisconnected { get; set; } = true;

    public void Initialize()
    {
        if (gameServer.IsConnected) gameServer.OnConnectionStateChanged += Follow;
        else Run.NextFrame(Rejoin);
    }

    public void Dispose()
    {
        gameServer.OnConnectionStateChanged -= Follow;
        DisconnectWithoutReconnect();
        connectionManager.RemoveConnection(gameServer);
    }

    public void DisconnectWithoutReconnect()
    {
        isReleased = true;
        if (gameServer.IsConnected) gameServer.Disconnect();
    }

    /// <summary>Joins the game anew, and so gets the server's own picture of it.</summary>
    public void Rejoin()
    {
        if (isReleased || !ReconnectWhenDisconnected) return;
        gameServer.PauseEventCallbacks();
        sceneTransition.Load(GameReconnect.SceneName, scene => scene.BindInstance(launchSettings));
    }

    private void Follow(bool connected)
    {
        if (!connected) Rejoin();
    }
}
