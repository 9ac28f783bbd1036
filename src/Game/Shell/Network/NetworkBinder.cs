using Engine;

namespace Game;

/// <summary>The ways to the servers, for the whole program.</summary>
public static class NetworkBinder
{
    public static void Bind(Container project)
    {
        project.Bind<MainServerConnection>().ToNewObject().Eager();
        project.Bind<GameServerConnectionManager>().ToNewObject().Eager();
        project.Bind<ClientServerUtcTimeCorrector>().Eager();
    }
}
