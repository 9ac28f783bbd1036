using Engine;
using Externals;
using static Zuvo.NetworkRpc.RpcCallManager;

namespace Game;

/// <summary>Owns the connections with game servers, and keeps them going from scene to scene.</summary>
public sealed class GameServerConnectionManager : ZuvoBehaviour
{
    private readonly List<GameServerConnection> connections = new(2), updated = new(2);
    [Inject] private readonly Container container = null!;

    /// <summary>For all connections, present and future; as is the next.</summary>
    public RpcDebugMode DebugMode { get; set; }

    public RpcLogMode LogMode { get; set; }

    public GameServerConnection CreateConnection()
    {
        var connection = container.Create<GameServerConnection>();
        connections.Add(connection);
        return connection;
    }

    public void RemoveConnection(GameServerConnection connection)
    {
        if (connections.Remove(connection)) connection.Dispose();
    }

    protected override void OnUpdated()
    {
        // Who hears an event may remove a connection.
        updated.Clear();
        updated.AddRange(connections);
        foreach (var connection in updated)
        {
            (connection.DebugMode, connection.LogMode) = (DebugMode, LogMode);
            connection.Update();
        }
    }

    protected override void OnDestroyed() => connections.ForEach(static connection => connection.Dispose());
}
