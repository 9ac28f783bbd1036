/*
 * Adds the tutorial to the game through the hooks of Wing: first its resources and scene, then its
 * services. Bindings to templates name paths from TutorialResources, which Register must have made
 * known before a container creates them. Aids bound to the project outlive a single table, while
 * the skip button, progress bar and the like belong to one tutorial table.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The lesson and the tours. Their aids are made when they are first asked for.</summary>
public sealed class TutorialWing : Wing
{
    public override void Register() => TutorialResources.Register();

    public override void RegisterScenes(SceneLoader scenes) => scenes.Register(TutorialResources.SceneName, TutorialScene.Build);

    public override void Bind(Container project)
    {
        project.Bind<TutorialState>();
        project.Bind<TutorialStateCleaner>();
        project.Bind<HostessUI>().ToTemplate(TutorialResources.Hostess);
        project.Bind<TutorialHandController>().ToTemplate(TutorialResources.Hand);
        project.Bind<TutorialArrowController>().ToTemplate(TutorialResources.Arrow);
        project.Bind<TutorialBackgroundAreaFade>().ToTemplate(TutorialResources.AreaFade);
        project.Bind<CircleHighlight>().ToTemplate(TutorialResources.Circle);
    }

    public override void BindScene(Container scene)
    {
        scene.BindInterfacesAndSelf<TutorialRunner>();
        scene.BindInterfacesAndSelf<TutorialBackKeyGuard>();
        scene.BindInterfacesAndSelf<FirstTimeUserExperienceStarter>();
    }

    public override void BindTable(Container table, GameLaunchSettings settings)
    {
        // Stands before the return below, because it depends on multiplayer alone and not on the
        // type of game.
        if (settings.IsMultiplayer) table.BindInterfaces<TourEndAtTable>().Eager();
        if (settings.GameType != GameType.TUTORIAL) return;
        table.Bind<TutorialCheckerIndicator>();
        table.Bind<TutorialSkipButton>().ToTemplate(TutorialResources.SkipButton);
        table.Bind<TutorialProgressBar>().ToTemplate(TutorialResources.ProgressBar);
        table.Bind<TutorialFastForwardUI>().ToTemplate(TutorialResources.FastForward);
        // One template answers for all three types, so its object must carry the tint controller
        // and the flasher beside the scanlines effect that Register names.
        table.Bind(typeof(TutorialScanlinesEffect), typeof(TutorialTintController), typeof(TutorialScreenFlasher)).ToTemplate(TutorialResources.Marks).Eager();
    }
}
