using Engine;

namespace Game;

/// <summary>Where players measure themselves, for the whole program.</summary>
public static class CompetitionsBinder
{
    public static void Bind(Container project)
    {
        project.Bind<TournamentRepresentation>();
        project.Bind<TournamentDataProvider>();
        project.Bind<ArenaDataProvider>();
        project.BindInterfacesAndSelf<QuestManager>().Eager();
        project.BindInterfacesAndSelf<InviteFriendToInstallGameQuestHelper>().Eager();
        project.Bind<QuestRefillCost>();
    }
}
