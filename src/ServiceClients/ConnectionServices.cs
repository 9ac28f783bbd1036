using Externals;
using Zuvo.NetworkRpc;
using static Zuvo.NetworkRpc.RpcCallManager;

namespace MainServer;

/// <summary>
/// Everything that the game can ask of the main server, on one connection: a client for each service of the schema, written with them.
/// They live as long as the process.
/// </summary>
public abstract partial class ConnectionServices : ZuvoBehaviour
{
    private const float CallTimeoutSeconds = 10;

    public RpcDebugMode DebugMode
    {
        get => CallManager.DebugMode;
        set => CallManager.DebugMode = value;
    }

    public RpcLogMode LogMode
    {
        get => CallManager.LogMode;
        set => CallManager.LogMode = value;
    }

    protected RpcCallManager CallManager { get; } = new(CallTimeoutSeconds);

    protected override void OnUpdated() => CallManager.Update(World.Time.Delta);
}
