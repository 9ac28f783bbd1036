using Engine;
using Externals;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>The competitions' dialogs, sounds and music, by path.</summary>
public static class CompetitionsResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Resources.Register(LeaderboardsTabsTwo.Path, static () => new Template<DialogSimple>(LeaderboardsTabsTwo.Build));
        Resources.Register(LeaderboardsTabs.Path, static () => new Template<DialogSimple>(LeaderboardsTabs.Build));
        Resources.Register(ResumeArenaDialog.Path, static () => new Template<DialogSimple>(ResumeArenaDialog.Build));
        Resources.Register(ResumeTournamentDialog.Path, static () => new Template<DialogSimple>(ResumeTournamentDialog.Build));
        Resources.Register(TournamentUnlockedDialog.Path, static () => new Template<DialogSimple>(TournamentUnlockedDialog.Build));
        Resources.Register(TournamentWeeklyRingDialog.Path, static () => new Template<DialogSimple>(TournamentWeeklyRingDialog.Build));
        Resources.Register(QuestsDialog.Path, static () => new Template<DialogSimple>(QuestsDialog.Build));
        Resources.Register(QuestBonusDialog.Path, static () => new Template<DialogSimple>(QuestBonusDialog.Build));
        Resources.Register(
            InvitationFriendJoinedDialog.JoinedPath, static () => new Template<DialogSimple>(InvitationFriendJoinedDialog.BuildJoined));
        Resources.Register(
            InvitationFriendJoinedDialog.AddedPath, static () => new Template<DialogSimple>(InvitationFriendJoinedDialog.BuildAdded));
        Resources.Register("Music/Arena", LadderPlaces.ArenaMusic);
        Resources.Register("Music/Tournament", LadderPlaces.TournamentMusic);
        Resources.Register("Sounds/PointPlace", static () =>
            Varied("Point's place", 0.3f, Loudness.Soft, static sound => sound.Strike(Body.Pebble, 900).Room(0.1f)));
        Resources.Register("Sounds/PageTurn", static () => Varied("Page turned", 0.5f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.22f, 1400, 4200, swell: 0.7f).Breathe(0.2f, 0.16f, 3600, 1200, level: 0.6f, swell: 0.2f).Room(0.08f)));
        Resources.Register("Sounds/PointWon", static () => Melody("Point won", 1.2f, Loudness.Usual, static sound => sound
            .Strike(Body.Bar, G5, level: 0.8f).Strike(Body.Bar, D6, at: 0.09f).Room(0.12f)));
    }
}
