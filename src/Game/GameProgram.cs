using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Puts the game together in a world: the services of the process, the scenes, and the first of them.</summary>
public static class GameProgram
{
    /// <param name="world">Where it runs.</param>
    /// <param name="server">Where it signs in.</param>
    /// <param name="sockets">Its way to all servers, where that isn't the network.</param>
    public static void Start(World world, ServerAddress server, ZuvoRpcSocketConnectionFactory? sockets = null)
    {
        if (ClosedDataScreen.IsNeeded(server)) ClosedDataScreen.Show(world, server, goOn: () => Start(world, server, sockets));
        else Compose(world, server, sockets).Resolve<SceneTransition>().Load(AuthenticationUI.SceneName);
    }

    /// <summary>Without a server, and straight into a game against the computer: for whoever only wants to see the table.</summary>
    public static void StartAtTable(World world) =>
        Compose(world, ServerAddress.None, sockets: null).Resolve<GameLauncher>().LaunchPlayerVsAI();

    private static Container Compose(World world, ServerAddress server, ZuvoRpcSocketConnectionFactory? sockets)
    {
        Wings.Register();
        var project = new Container(home: world.KeptRoot);
        var scenes = new SceneLoader(world, project);
        foreach (var wing in Wings.All) wing.RegisterScenes(scenes);

        project.BindInstance(world);
        project.BindInstance(scenes);
        project.BindInstance(server);
        if (!server.IsOwn) GameInitialize.KeepApart(server);
        WebContentLoaderDisk.Source = server.IsOwn ? "" : server.Mark;
        ProjectInstaller.InstallBindings(project);
        if (sockets is not null && project.Unbind<ZuvoRpcSocketConnectionFactory>()) project.BindInstance(sockets);
        GameInitialize.Initialize(project);
        project.Start();
        Rehearsal.Begin(world);
        return project;
    }
}
