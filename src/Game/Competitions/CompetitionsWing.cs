using Engine;
using Externals;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>Where players measure themselves: quests, rankings, the arena and the tournament.</summary>
public sealed class CompetitionsWing : Wing
{
    public override void Register()
    {
        Dialog(LeaderboardsTabsTwo.Path, LeaderboardsTabsTwo.Build);
        Dialog(LeaderboardsTabs.Path, LeaderboardsTabs.Build);
        Dialog(ResumeArenaDialog.Path, ResumeArenaDialog.Build);
        Dialog(ResumeTournamentDialog.Path, ResumeTournamentDialog.Build);
        Dialog(TournamentUnlockedDialog.Path, TournamentUnlockedDialog.Build);
        Dialog(TournamentWeeklyRingDialog.Path, TournamentWeeklyRingDialog.Build);
        Dialog(QuestsDialog.Path, QuestsDialog.Build);
        Dialog(QuestBonusDialog.Path, QuestBonusDialog.Build);
        Dialog(
            InvitationFriendJoinedDialog.JoinedPath, InvitationFriendJoinedDialog.BuildJoined);
        Dialog(
            InvitationFriendJoinedDialog.AddedPath, InvitationFriendJoinedDialog.BuildAdded);
        Resources.Register("Music/Arena", CompetitionsMusic.Arena);
        Resources.Register("Music/Tournament", CompetitionsMusic.Tournament);
        Resources.Register(CompetitionsMusic.QuestsPath, CompetitionsMusic.Quests);
        Resources.Register("Sounds/PointPlace", static () =>
            Varied("Point's place", 0.3f, Loudness.Soft, static sound => sound.Strike(Body.Pebble, 900).Room(0.1f)));
        Resources.Register("Sounds/PageTurn", static () => Varied("Page turned", 0.5f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.22f, 1400, 4200, swell: 0.7f).Breathe(0.2f, 0.16f, 3600, 1200, level: 0.6f, swell: 0.2f).Room(0.08f)));
        Resources.Register("Sounds/PointWon", static () => Melody("Point won", 1.6f, Loudness.Usual, static sound => sound
            .Pluck(A4, lasting: 0.2f, level: 0.8f).Pluck(D5, at: 0.12f, lasting: 1.3f).Room(0.12f)));
    }

    public override void Bind(Container project)
    {
        project.Bind<TournamentRepresentation>();
        project.Bind<TournamentDataProvider>();
        project.Bind<ArenaDataProvider>();
        project.BindInterfacesAndSelf<QuestManager>().Eager();
        project.BindInterfacesAndSelf<InviteFriendToInstallGameQuestHelper>().Eager();
        project.Bind<QuestRefillCost>();
    }

    public override void BindMenu(Container menu)
    {
        menu.Bind<TournamentPanel>().ToSceneComponent();
        menu.Bind<ArenaPanel>().ToSceneComponent();
        menu.Bind<LadderEntry>();
    }
}
