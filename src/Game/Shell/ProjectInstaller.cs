using Engine;
using Externals;

namespace Game;

/// <summary>
/// The services that live as long as the program, wing by wing. They are created and initialised in the order in which they are
/// bound, so a later one hears of the same news after an earlier one.
/// </summary>
public static class ProjectInstaller
{
    public static void InstallBindings(Container project, ServerAddress server)
    {
        GameInitialize.InitializeZuvoPlayerPrefs();
        GameInitialize.InitializeTranslator();
        GameInitialize.InitializeHttpClientConfig();
        GameInitialize.InitializeDataStore();

        ExternalsProjectBinder.Bind(project);
        ShellBinder.Bind(project);
        NetworkBinder.Bind(project, server);
        AccountsBinder.Bind(project);
        SocialBinder.Bind(project);
        ChatBinder.Bind(project);
        RewardsBinder.Bind(project);
        EventsBinder.Bind(project);
        ShopBinder.Bind(project);
        CollectionsBinder.Bind(project);
        EconomyBinder.Bind(project);
        TableBinder.Bind(project);
        OnlinePlayBinder.Bind(project);
        CompetitionsBinder.Bind(project);
        RewardGamesBinder.Bind(project);
        ClubsBinder.Bind(project);
        MenuBinder.Bind(project);
        OutreachBinder.Bind(project);
        TutorialBinder.Bind(project);
        DeveloperToolsBinder.Bind(project);
    }
}
