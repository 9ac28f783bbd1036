using Zuvo.NetworkRpc;

namespace Game.Tests;

/// <summary>The services of the process that talk to servers, with a main server that says what the test wants.</summary>
public abstract class ServerTest : LibraryTest
{
    protected ServerTest()
    {
        Project = new Container(home: World.KeptRoot);
        Project.Bind<ZuvoRpcSocketConnectionFactory>();
        Project.BindInstance(ServerAddress.None);
        ShellWing.BindNetwork(Project);
        Server = new TestServer(Project.Resolve<MainServerConnection>().SystemService);
    }

    protected Container Project { get; }

    protected TestServer Server { get; }

    public override void Dispose()
    {
        RpcCallExtensions.MainServer = null;
        Project.Dispose();
        base.Dispose();
    }

    protected static void SignIn() => RpcCallExtensions.MainServer = new SignedIn();

    private sealed class SignedIn : IAuthenticatedConnection
    {
        public bool IsAuthenticated => true;
    }
}
