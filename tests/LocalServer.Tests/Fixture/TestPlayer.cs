using DataMainServer.Auth;

namespace LocalServer.Tests;

/// <summary>A person on a bare connection to the main server.</summary>
public sealed class TestPlayer(TestServer server, string id, string token, string? address = null) : TestSocket(server, address: address)
{
    public TestServer Server { get; } = server;

    public string Id => id;

    public string Token => token;

    /// <summary>Of the latest sign-in.</summary>
    public AuthenticateRes Snapshot { get; private set; } = new();

    /// <summary>As the server has it now.</summary>
    public Account Account => Server.Get<Accounts>().Get(id);

    public long Coins => Account.Coins;

    /// <summary>On a new socket. What was pushed up to the end of it is forgotten.</summary>
    public AuthenticateRes SignIn()
    {
        Connect();
        Snapshot = Call<AuthenticateRes>(new AuthenticateReq { AuthTokenList = [token] });
        Pushes.Clear();
        return Snapshot;
    }
}
