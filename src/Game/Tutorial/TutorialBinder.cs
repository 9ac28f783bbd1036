/*
 * Registers the tutorial's objects in the containers of the project, the scene and the first
 * game's table, and starts that game. What is bound on the project is shared by the scenes; the
 * runner, the key guard and the starter are bound per scene. TutorialScene has the starter
 * injected and calls it once the scene has started.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The tutorial's services on each level. Its aids are made when they are first asked for.</summary>
public static class TutorialBinder
{
    public static void Bind(Container project)
    {
        // Has to outlast a scene: TourEndAtTable looks here for a tour that was begun in the menu.
        project.Bind<TutorialState>();
        project.Bind<TutorialStateCleaner>();
        project.Bind<HostessUI>().ToTemplate(TutorialResources.Hostess);
        project.Bind<TutorialHandController>().ToTemplate(TutorialResources.Hand);
        project.Bind<TutorialArrowController>().ToTemplate(TutorialResources.Arrow);
        project.Bind<TutorialBackgroundAreaFade>().ToTemplate(TutorialResources.AreaFade);
        project.Bind<CircleHighlight>().ToTemplate(TutorialResources.Circle);
    }

    public static void BindScene(Container scene)
    {
        scene.BindInterfacesAndSelf<TutorialRunner>();
        // Bound by its interfaces too, as its Initialize, which registers it for the keys, is
        // reached through IInitializable.
        scene.BindInterfacesAndSelf<TutorialBackKeyGuard>();
        scene.BindInterfacesAndSelf<FirstTimeUserExperienceStarter>();
    }

    /// <summary>For the table of the first game.</summary>
    public static void BindTable(Container table)
    {
        table.Bind<TutorialCheckerIndicator>();
        table.Bind<TutorialSkipButton>().ToTemplate(TutorialResources.SkipButton);
        table.Bind<TutorialProgressBar>().ToTemplate(TutorialResources.ProgressBar);
        table.Bind<TutorialFastForwardUI>().ToTemplate(TutorialResources.FastForward);
        // One template carries all three, and Eager has it made at once instead of at the first
        // request.
        table.Bind(typeof(TutorialScanlinesEffect), typeof(TutorialTintController), typeof(TutorialScreenFlasher)).ToTemplate(TutorialResources.Marks).Eager();
    }
}

/// <summary>A scene with nothing in it but the start of the first game.</summary>
public sealed class TutorialScene : Component
{
    [Inject] private readonly FirstTimeUserExperienceStarter starter = null!;

    public static IEnumerable<SceneObject> Build() =>
        [new SceneObject("Tutorial") { Components = [new CommonSceneInstaller(), new TutorialScene()] }, GameViewLook.Floor()];

    protected override void OnStarted() => starter.StartGameTutorial();
}
