/*
 * Sets logging and an artificial delay on both server connections at startup. A debug build gets
 * them at once, and others may get them when the office check reports back; staging turns on the
 * logging alone.
 */
using Engine;
using Externals;
using static Zuvo.NetworkRpc.RpcCallManager;

namespace Game;

/// <summary>Developers see their calls in the log, and at every second start feel the line of a player who lives far away.</summary>
public sealed class SetServerConnectionSettingsForDevelopers(
    OfficeIPChecker officeIPChecker, GameServerConnectionManager gameServers, MainServerConnection mainServer) : IInitializable
{
    /// <summary>
    /// Set at the first try, whatever the draw brings. Both the debug build and the office check
    /// may ask, and two draws would raise the chance of a delay from a half to three quarters.
    /// </summary>
    private bool triedToEnableRpcDelay;

    public void Initialize()
    {
        officeIPChecker.RunAfterChecked(isInsideOffice =>
        {
            if (!isInsideOffice) return;
            TryEnableRpcDelay();
            EnableLogging();
        });
        if (BuildFlags.IsDebugBuild) TryEnableRpcDelay();
        if (BuildFlags.IsDebugBuild || MainServerConnection.TargetServerKind == ServerKind.STAGING) EnableLogging();
    }

    private void TryEnableRpcDelay()
    {
        if (triedToEnableRpcDelay) return;
        triedToEnableRpcDelay = true;
        if (SharedRandom.Value <= 0.5f) return;
        LogUtil.LogWarning("Enabling 100 MSEC rpc delay. This will emulate the way a user in USA West experiences the game.");
        gameServers.DebugMode = mainServer.DebugMode = RpcDebugMode.DELAY_SENDS_BY_100MSEC;
        EnableLogging();
    }

    private void EnableLogging() => gameServers.LogMode = mainServer.LogMode = RpcLogMode.LOG_RPC_CALLS_AND_SENDS_ONLY;
}
