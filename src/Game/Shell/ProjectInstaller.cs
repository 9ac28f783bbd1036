using DataMainServer.AuthFeatures;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The services that live as long as the program. They are created in the order in which they stand here.</summary>
public static class ProjectInstaller
{
    public static void InstallBindings(Container project)
    {
        GameInitialize.InitializeZuvoPlayerPrefs();
        GameInitialize.InitializeTranslator();
        GameInitialize.InitializeHttpClientConfig();
        GameInitialize.InitializeDataStore();
        ExternalsProjectBinder.Bind(project);
        project.BindInstance(Theme.Name.Family).WithId("MultiLanguageFont");
        project.BindInterfacesAndSelf<ReadingDirection>();

        project.Bind<SceneTransition>();
        project.Bind<ZuvoApplication>().ToNewObject().Eager();
        project.Bind<GameAudioMixerGroupsData>();
        project.Bind<MusicManager>().ToNewObject().Eager();
        project.Bind<GameTileAnimationSet>();
        project.Bind<LocalStatsService>().Eager();
        project.Bind<SettingsService>().Eager();
        project.BindInterfacesAndSelf<GameEventsManager>().Eager();
        project.Bind<UserRepStorage>().Eager();
        project.Bind<RoomInfosRepresentation>();
        project.Bind<NetworkGameDataProvider>();
        project.Bind<SingleplayerGameData>();
        project.Bind<TournamentRepresentation>();
        project.Bind<BoardResourceMap>();
        project.Bind<GameSceneSetup>().Eager();
        project.Bind<GameLauncher>();
        project.Bind<AvatarData>();
        project.Bind<FlagLoader>().Eager();
        project.Bind<UserWinCountTracker>().Eager();
        project.BindInterfacesAndSelf<SafeAreaHelper>().WithArguments(new[] { ScreenOrientation.LandscapeLeft, ScreenOrientation.LandscapeRight });
        project.Bind<TextureCache>();
        BindFeatureAuthState(project, static features => features.RoomInfos);
        WebContentBinder.Bind(project);
        project.Bind<AvatarImageProvider>();
        project.BindInterfacesAndSelf<ChargesManager>().Eager();
        project.Bind<DiceViewProvider>().Eager();
        project.Bind<AvatarDataParser>().Eager();
        project.Bind<PipColorChangeForwarder>();
        project.Bind<AvatarPictureRenderManager>().ToNewObject().Eager();
        NetworkBinder.Bind(project);
        project.Bind<AvatarTextureRenderer>().Eager();
        project.Bind(typeof(InGameAudioPlayer), typeof(IInGameAudioPlayer), typeof(IDialog.IAudioPlayer))
            .ToResource("InGameAudioPlayer").Eager();
        project.Bind<SettingsHandler>().Eager();
        project.Bind<INativeAppStoreUrlOpener>().To<AppStoreUrlOpener>();
        project.Bind<SafeMainMenuSceneOpener>();
        project.Bind<InGameNotificationManager>().ToNewObject().Eager();
        project.BindInterfacesAndSelf<ActiveDiceResetter>();
        project.BindInstance(ZuvoProjectName.ThisGame);
        CollectionsResources.Bind(project);
    }

    private static void BindFeatureAuthState<T>(Container project, Func<AuthFeatureStructs, T?> partOf) where T : class =>
        project.BindInterfacesAndSelf<FeatureAuthStateRepStorage<T>>().WithArguments(partOf);
}
