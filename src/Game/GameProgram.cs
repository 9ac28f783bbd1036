using Engine;
using Externals;

namespace Game;

/// <summary>Puts the game together in a world: the services of the process, the scenes, and the first of them.</summary>
public static class GameProgram
{
    public static void Start(World world)
    {
        WidgetResources.Register();
        ShellResources.Register();
        TableResources.Register();
        CollectionsResources.Register();

        var project = new Container(home: world.KeptRoot);
        var scenes = new SceneLoader(world, project);
        project.BindInstance(world);
        project.BindInstance(scenes);
        ProjectInstaller.InstallBindings(project);
        GameInitialize.Initialize(project);
        project.Start();

        scenes.Register("Game", GameSceneLook.Build);
        project.Resolve<SafeMainMenuSceneOpener>().OpenMainMenuOrAuthSceneIfNotAuthenticated();
        Rehearsal.Begin(world);
    }
}
