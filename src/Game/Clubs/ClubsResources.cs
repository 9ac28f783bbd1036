/*
 * Registers the builders of the club dialogs and the composer of the clash music under their
 * paths, so that other code can ask for them by path alone.
 */
using Engine;
using static Game.DialogResources;

namespace Game;

/// <summary>The clubs' dialogs and music, by path.</summary>
public static class ClubsResources
{
    private static bool isRegistered;

    public static void Register()
    {
        // Makes repeated calls harmless: only the first one registers anything.
        if (isRegistered) return;
        isRegistered = true;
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
        // Hands over the method and not a finished clip; ClubsBinder loads the music by this same
        // path.
        Resources.Register(ClashPageMusic.Path, ClashPageMusic.Compose);
    }
}
