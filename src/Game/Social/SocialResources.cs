using Engine;
using Externals;

namespace Game;

/// <summary>What friends, private games, watching and gifts load by path.</summary>
public static class SocialResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;

        Dialog(FriendsDialog.Path, FriendsDialog.Build);
        Dialog(FriendListDialog.Path, FriendListDialog.Build);
        Dialog(ConversationListDialog.Path, ConversationListDialog.Build);
        Dialog(FriendRequestsListDialog.Path, FriendRequestsListDialog.Build);
        Dialog(FriendsSentRequestsDialog.Path, FriendsSentRequestsDialog.Build);
        Dialog(BlockedUsersListDialog.Path, BlockedUsersListDialog.Build);
        Dialog(FriendRequestAcceptDialog.Path, FriendRequestAcceptDialog.Build);
        Dialog(ConversationOptionsDialog.Path, ConversationOptionsDialog.Build);
        Dialog(BlockUserDialog.Path, BlockUserDialog.Build);
        Dialog(CleanFriendListDialog.Path, CleanFriendListDialog.Build);
        Dialog(CleanFriendListDialog.SuggestionPath, CleanFriendListDialog.BuildSuggestion);
        Dialog(FacebookFriendsDialog.Path, FacebookFriendsDialog.Build);
        Dialog(FacebookFriendJoinedDialog.Path, FacebookFriendJoinedDialog.Build);

        Dialog(PlayWithFriendsDialog.Path, PlayWithFriendsDialog.Build);
        Dialog(FriendGameInvitationDialog.Path, FriendGameInvitationDialog.Build);
        Dialog(CodeBasedJoiningDialog.Path, CodeBasedJoiningDialog.Build);
        Dialog(SpectateGameDialog.Path, SpectateGameDialog.Build);

        Resources.Register(GiftSpriteList.Path, static () => new GiftSpriteList());
        Dialog(SendGiftDialog.Path, SendGiftDialog.Build);
        Dialog(ClaimGiftDialog.Path, ClaimGiftDialog.Build);
        Dialog(GiftRepayDialog.Path, GiftRepayDialog.Build);
        Dialog(GiftClaimedByFriendDialog.Path, GiftClaimedByFriendDialog.Build);
    }

    private static void Dialog(string path, Func<SceneObject> build) => Resources.Register(path, () => new Template<IDialog>(build));
}
