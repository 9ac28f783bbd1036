/*
 * Plugs the clubs into the game as a wing: Register ties dialog and music paths to the methods
 * that make them, Bind adds the long-lived services to the project's container, and the last two
 * methods add notifications to the menu and the table. The paths join these steps, since the music
 * bound in Bind is borrowed under the path registered in Register.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The player's club, its chat and its clash.</summary>
public sealed class ClubsWing : Wing
{
    public override void Register()
    {
        // Each pair must match: code that creates a dialog by Path expects the component that this
        // Build puts into it, as ClubDialog.Open does.
        Dialog(ClubDialog.Path, ClubDialog.Build);
        Dialog(ClubIntroductionDialog.Path, ClubIntroductionDialog.Build);
        Dialog(ClubFiltersDialog.Path, ClubFiltersDialog.Build);
        Dialog(ClubEditDialog.Path, ClubEditDialog.Build);
        Dialog(EmblemSelectionDialog.Path, EmblemSelectionDialog.Build);
        Dialog(ClubJoinRequestsDialog.Path, ClubJoinRequestsDialog.Build);
        Dialog(ClubBlacklistDialog.Path, ClubBlacklistDialog.Build);
        Dialog(ClubFriendInviteDialog.Path, ClubFriendInviteDialog.Build);
        Dialog(ClubClashPromoDialog.Path, ClubClashPromoDialog.Build);
        Dialog(ClubClashInfoDialog.Path, ClubClashInfoDialog.Build);
        Dialog(ClubClashBuyShieldsDialog.Path, ClubClashBuyShieldsDialog.Build);
        Dialog(ClubClashBattleFoundDialog.Path, ClubClashBattleFoundDialog.Build);
        Dialog(ClubClashBattleEndedDialog.Path, ClubClashBattleEndedDialog.Build);
        Dialog(ClubClashSeasonEndedDialog.Path, ClubClashSeasonEndedDialog.Build);
        Resources.Register(ClashMusic.Path, ClashMusic.Compose);
    }

    public override void Bind(Container project)
    {
        // Bound under its own type too, because classes such as ClubDialog and ClubJoining inject
        // it by class and not by interface.
        project.BindInterfacesAndSelf<ClubInfoRepresentation>().Eager();
        project.Bind<ClubConversationMessagesCache>().Eager();
        project.Bind<ClubChatInvalidator>();
        project.Bind<LastReadClubMessage>();
        project.BindInterfacesAndSelf<FirstClubJoinRewardDisplayer>().Eager();
        project.Bind<ClubClashGeneralFeatureInfoRepStorage>();
        project.BindInterfacesAndSelf<ClubClashMediumInfoRepStorage>().Eager();
        project.BindInterfaces<ClubClashAnalyticReporter>().Eager();
        project.Bind<ClubClashOnStartSeqOpener>();
        // The lambda borrows the clip only when the template is built, by which time
        // ClashMusic.Path must be registered.
        project.Bind<ClubClashMusic>().ToTemplate(new Template<ClubClashMusic>(static () => new SceneObject(nameof(ClubClashMusic))
        {
            Components = [new ClubClashMusic { Music = Resources.Borrow<AudioClip>(ClashMusic.Path) }],
        }));
    }

    /// <summary>
    /// Bound to the menu and, below, to the table rather than to the project, so each of these
    /// containers has its own binding.
    /// </summary>
    public override void BindMenu(Container menu) => menu.BindInterfaces<ClubInGameNotifications>().Eager();

    public override void BindTable(Container table, GameLaunchSettings settings) => table.BindInterfaces<ClubInGameNotifications>().Eager();
}
