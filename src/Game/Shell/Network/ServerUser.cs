using Externals;

namespace Game;

/// <summary>
/// Knows a server on this machine by the user who runs it: once it has ended, anybody can listen there, and would get what opens the account.
/// The player himself and root are always trusted, somebody else only when he ran it at the first visit.
/// </summary>
public sealed class ServerUser(ServerAddress server)
{
    private const string Key = "ServerUser", Root = "0";

    private volatile string? known = ZuvoPlayerPrefs.GetString(Key, null);

    /// <inheritdoc cref="Engine.PortOwner.IsTrusted"/>
    public bool IsTrusted(Uri address, string user, string? player)
    {
        if (!server.IsNamedBy(address) || user == known) return true;
        if (known is not null) return user == player || user == Root;
        known = user;
        MainThreadDeferer.CallOnEngineThread("Server's user", () =>
        {
            ZuvoPlayerPrefs.SetString(Key, user);
            ZuvoPlayerPrefs.Save();
        }, allowInstantExecution: false);
        return true;
    }
}
