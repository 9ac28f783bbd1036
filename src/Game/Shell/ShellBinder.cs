/*
 * Fills the project container with the services of the device, sound, scenes, toasts and updates.
 * ShellWing.Bind makes the same bindings and adds the network, which has to be bound separately
 * when this method is used.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What belongs to no feature: the device, sound, scenes, downloads, toasts, updates.</summary>
public static class ShellBinder
{
    public static void Bind(Container project)
    {
        project.BindInstance(ZuvoProjectName.ThisGame);
        project.Bind<ZuvoApplication>().ToNewObject().Eager();
        project.Bind<ScreenSleepController>();
        project.Bind<LocalStatsService>().Eager();
        project.Bind<SettingsService>().Eager();
        project.Bind<SettingsHandler>().Eager();
        project.Bind<GameAudioMixerGroupsData>();
        project.Bind<MusicManager>().ToNewObject().Eager();

        // Bound under an id, so whoever wants the font family must ask for "MultiLanguageFont" as
        // well as for the type.
        project.BindInstance(Theme.Name.Family).WithId("MultiLanguageFont");
        project.BindInterfacesAndSelf<ReadingDirection>();
        project.BindInterfacesAndSelf<SafeAreaHelper>()
            .WithArguments(new[] { ScreenOrientation.LandscapeLeft, ScreenOrientation.LandscapeRight });
        project.Bind<SceneTransition>();
        project.Bind<InGameNotificationManager>().ToNewObject().Eager();
        project.Bind(typeof(NotificationAudioPlayer), typeof(INotificationAudioPlayer)).ToResource(NotificationAudioPlayer.Path);
        // Loaded by path, so that path must be registered before the service is first made;
        // ShellResources.Register and ShellWing.Register both do so.
        project.Bind<NotificationImages>().ToResource(NotificationImages.Path);
        project.Bind<ShowInGameNotificIfAppNotUnfocused>().ToNewObject();
        project.BindInterfacesAndSelf<EventSystemFixer>();
        project.BindInterfacesAndSelf<MobileKeyboardSceneChangeFixer>();
        project.BindInterfacesAndSelf<EventBroadcastSubscriber>();

        WebContentBinder.Bind(project);
        project.Bind<PromptForVersionUpdateRepresentation>();
        project.Bind<VersionCheck>().ToNewObject().Eager();
        // Its constructor takes a ServerAddress, which the container must be able to supply. It
        // can also be asked for as INativeAppStoreUrlOpener.
        project.BindInterfacesAndSelf<ServerPages>();
    }
}
