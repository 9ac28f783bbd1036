using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Puts the game together in a world: the services of the process, the scenes, and the first of them.</summary>
public static class GameProgram
{
    public static void Start(World world)
    {
        ChooseStore();
        Translator.InitializeInstance();
        HttpClientConfiguration.ConfigureZuvoDefaults();
        WidgetResources.Register();
        GameSoundResources.Register();
        GameBoardResources.Register();
        MainThreadDeferer.InitializeInstance();
        var project = new Container(home: world.KeptRoot);
        var scenes = new SceneLoader(world, project);
        project.BindInstance(world);
        project.BindInstance(scenes);
        ExternalsProjectBinder.Bind(project);
        WebContentBinder.Bind(project);
        project.BindInstance(ZuvoProjectName.ThisGame);
        project.BindInterfacesAndSelf<ReadingDirection>();
        project.Bind<ZuvoApplication>().ToNewObject().Eager();
        project.BindInterfacesAndSelf<SafeAreaHelper>().WithArguments(new[] { ScreenOrientation.LandscapeLeft, ScreenOrientation.LandscapeRight });
        project.Bind<GameAudioMixerGroupsData>();
        project.Bind<LocalStatsService>().Eager();
        project.Bind<SettingsService>().Eager();
        project.Bind<MusicManager>().ToNewObject().Eager();
        project.Bind(typeof(InGameAudioPlayer), typeof(IInGameAudioPlayer), typeof(IDialog.IAudioPlayer))
            .ToResource("InGameAudioPlayer").Eager();
        project.Bind<SettingsHandler>().Eager();
        project.Bind<INativeAppStoreUrlOpener>().To<AppStoreUrlOpener>();
        project.Start();

        Analytics.Init();
        SoundManager2D.SetMixerGroup(project.Resolve<GameAudioMixerGroupsData>().GroupGame);
        PlayButtonSoundOnClick.Preload();

        scenes.Register("Terrace", () => [TerraceScreenLook.Build()]);
        scenes.Load("Terrace");
        Rehearsal.Begin(world);
    }

    /// <summary>Who plays on the test servers keeps those values apart from the real ones.</summary>
    private static void ChooseStore() =>
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached(StoredServerKind.Value == ServerKind.STAGING ? "__STAGING__" : null));
}
