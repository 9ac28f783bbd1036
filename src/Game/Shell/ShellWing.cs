/*
 * Supplies the shell's share of the program through the overrides of Wing: resources by path, the
 * update scene, services for the project container and services for a scene's container. Bind
 * relies on paths that Register fills, such as the one of NotificationImages, so these must be
 * registered before such a service is made. State that has to survive a change of scene belongs in
 * Bind, while BindScene holds what is made anew for each scene.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What belongs to no feature: the device, the ways to the servers, scenes, downloads, toasts, updates.</summary>
public sealed class ShellWing : Wing
{
    public override void Register()
    {
        Dialog(ConfirmationDialog.Path, ConfirmationDialog.Build);
        Dialog(PromoCodeDialog.Path, PromoCodeDialog.Build);
        Dialog(UpdateGameDialog.Path, UpdateGameDialog.Build);
        // Registered directly, because its template is of InGameWarning itself and not of a
        // DialogSimple.
        Resources.Register(InGameWarning.Path, static () => new Template<InGameWarning>(InGameWarning.Build));
        Resources.Register(NotificationImages.Path, static () => new NotificationImages());
        NotificationAudioPlayer.Register();
        Dialog(WriteUsDialog.Path, WriteUsDialog.Build);
        Dialog(CreditsPages.Path, CreditsPages.Build);
        Dialog(LoadingDialog.Path, LoadingDialog.Build);
        Dialog(LoadingProgressDialog.Path, LoadingProgressDialog.Build);
    }

    public override void RegisterScenes(SceneLoader scenes) => scenes.Register(AppUpdateUI.SceneName, AppUpdateUI.Build);

    public override void Bind(Container project)
    {
        project.BindInstance(ZuvoProjectName.ThisGame);
        project.Bind<ZuvoApplication>().ToNewObject().Eager();
        project.Bind<ScreenSleepController>();
        project.Bind<LocalStatsService>().Eager();
        project.Bind<SettingsService>().Eager();
        project.Bind<SettingsHandler>().Eager();
        project.Bind<GameAudioMixerGroupsData>();
        project.Bind<MusicManager>().ToNewObject().Eager();

        project.BindInstance(Theme.Name.Family).WithId("MultiLanguageFont");
        project.BindInterfacesAndSelf<ReadingDirection>();
        // The helper gets the two landscape orientations as constructor arguments, since the
        // container has no binding for them.
        project.BindInterfacesAndSelf<SafeAreaHelper>()
            .WithArguments(new[] { ScreenOrientation.LandscapeLeft, ScreenOrientation.LandscapeRight });
        // Remembers a running transition and the last scene, so it must outlive the scenes it
        // replaces. Bound per scene, it would forget both with each change.
        project.Bind<SceneTransition>();
        // Its queue lives here too, so messages that still wait aren't lost when the scene
        // changes.
        project.Bind<InGameNotificationManager>().ToNewObject().Eager();
        project.Bind(typeof(NotificationAudioPlayer), typeof(INotificationAudioPlayer)).ToResource(NotificationAudioPlayer.Path);
        project.Bind<NotificationImages>().ToResource(NotificationImages.Path);
        project.Bind<ShowInGameNotificIfAppNotUnfocused>().ToNewObject();
        project.BindInterfacesAndSelf<EventSystemFixer>();
        project.BindInterfacesAndSelf<MobileKeyboardSceneChangeFixer>();
        project.BindInterfacesAndSelf<EventBroadcastSubscriber>();

        WebContentBinder.Bind(project);
        project.Bind<PromptForVersionUpdateRepresentation>();
        project.Bind<VersionCheck>().ToNewObject().Eager();
        project.BindInterfacesAndSelf<ServerPages>();
        // Kept apart and public, so that the connections can also be bound without the rest of the
        // shell.
        BindNetwork(project);
    }

    public override void BindScene(Container scene)
    {
        scene.Bind<SequenceRunner>().ToNewObject();
        scene.Bind<IOperationSmoothouter>().To<OperationSmoothouter>().ToNewObject();
        scene.Bind<IInstantiationSmoothouter>().To<InstantiationSmoothouter>().ToNewObject();
        // Transient: each one who asks gets a context of his own, whereas the other services here
        // are shared within the scene.
        scene.Bind<RoutineContext>().ToNewObject("RoutineSceneContext").Transient();
        // Without a camera that bears the main tag nothing is bound under this id, so a scene
        // without one mustn't contain services that require it.
        if (FindMainCamera(scene) is { } mainCamera) scene.BindInstance(mainCamera).WithId("MainCamera");
        scene.Bind<IconSpawner>().ToNewObject().Eager();
        scene.Bind<TooltipManager>().ToNewObject().Eager();
        scene.Bind<TooltipWithOptionsManager>().ToNewObject().Eager();
        scene.Bind<ITransformProvider>().To<TransformProvider>();
    }

    /// <summary>The ways to the servers. They need a <see cref="ServerAddress"/>.</summary>
    public static void BindNetwork(Container project)
    {
        // The connections are eager: they are made with the container, without waiting for
        // somebody to ask for them.
        project.Bind<MainServerConnection>().ToNewObject().Eager();
        project.Bind<GameServerConnectionManager>().ToNewObject().Eager();
        project.Bind<ClientServerUtcTimeCorrector>().Eager();
    }

    /// <summary>
    /// Searches the scene's home and all below it, switched-off objects included, and takes the
    /// first camera with the main tag, or null. The container must already have its Home.
    /// </summary>
    private static Camera? FindMainCamera(Container scene) =>
        scene.Home!.GetComponentsInChildren<Camera>(includeInactive: true).FirstOrDefault(camera => camera.SceneObject.Tag == Camera.MainTag);
}
