using Engine;

namespace Game;

/// <summary>The ways to the servers, for the whole program.</summary>
public static class NetworkBinder
{
    /// <param name="project">Gets them.</param>
    /// <param name="server">Without one, no socket is ever opened to a main server.</param>
    public static void Bind(Container project, ServerAddress? server = null)
    {
        project.BindInstance(server ?? ServerAddress.None);
        project.Bind<MainServerConnection>().ToNewObject().Eager();
        project.Bind<GameServerConnectionManager>().ToNewObject().Eager();
        project.Bind<ClientServerUtcTimeCorrector>().Eager();
    }
}
