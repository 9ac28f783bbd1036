/*
 * Shows the blocked users and lets the player unblock them. OnStarted loads the list once from the
 * server into blockedUsers, from which the base class takes its rows through Users. Unblocking
 * goes through FriendsManager, and the local list is shortened without asking the server again.
 */
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed class BlockedUserListItem : UserRepListItem
{
    public static readonly Template<BlockedUserListItem> Template = new(static () =>
    {
        var row = new BlockedUserListItem { UserView = SocialLook.RowUser() };
        return SocialLook.Row("BlockedUser", row.UserView, [row], ("Unblock", row.UnblockButton, 190));
    });

    public GlazedButton UnblockButton { get; } = new() { Text = LocText.UNBLOCK_BUTTON };
}

/// <summary>Whom the player has blocked, as the server knew it when the dialog opened.</summary>
public sealed class BlockedUsersListDialog(UserListParts parts, SceneObject loading)
    : UserList<BlockedUserListItem>(BlockedUserListItem.Template, parts)
{
    public const string Path = "UI/BlockedUsersListDialog";

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;
    private List<UserRep> blockedUsers = [];

    protected override IEnumerable<UserRep> Users => blockedUsers;

    public static ScreenObject Build()
    {
        var loading = SocialLook.Loading();
        return UserListLook.Dialog(
            "BlockedUsers", (LocText.BLOCKED_USERS_DIALOG_TITLE, LocText.BLOCKED_USERS_DIALOG_FOOTER, LocText.NO_USERS_ADDED_TO_BLACKLIST),
            Emblems.Shutter, parts => new BlockedUsersListDialog(parts, loading), more: [loading]);
    }

    /// <summary>
    /// The list is refreshed only when an answer has come; a null list in it counts as nobody
    /// blocked.
    /// </summary>
    protected override void OnStarted() => mainServer.FriendsService.GetBlockedUsers(new()).SetTarget(this)
        .OnComplete(answer => Show(answer.BlockedUsers))
        .OnFailed(() =>
        {
            // An empty list would say that nobody is blocked.
            loading.Active = false;
            SocialToasts.Failed();
        });

    protected override void Wire(BlockedUserListItem row) => row.UnblockButton.Clicked += () =>
    {
        // Kept in a local because the answer comes later, when the returned row may no longer
        // stand for this user.
        string userId = row.UserId;
        Rows.Return(row);
        // The row is gone at once, before the server answers. On success the user is filtered out
        // of blockedUsers; on failure that list is unchanged, so RefreshList brings the row back.
        friendsManager.UnblockUser(userId, _ => Show(blockedUsers.FindAll(user => user.UserId != userId)), RefreshList, this);
    };

    private void Show(List<UserRep>? users)
    {
        (blockedUsers, loading.Active) = (users ?? [], false);
        RefreshList();
    }
}
