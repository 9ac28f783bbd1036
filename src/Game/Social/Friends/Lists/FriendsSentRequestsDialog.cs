/*
 * Lists the friend requests that the player has sent, each with a button to take it back. It keeps
 * no copy of its own: RefreshList reads the manager's requests at the start and after each update.
 */
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed class SentFriendRequestListItem : UserRepListItem
{
    public static readonly Template<SentFriendRequestListItem> Template = new(static () =>
    {
        var row = new SentFriendRequestListItem { UserView = SocialLook.RowUser() };
        return SocialLook.Row("SentRequest", row.UserView, [row], ("Withdraw", row.CancelButton, 170));
    });

    public GlazedButton CancelButton { get; } = new() { Text = LocText.CANCEL_BUTTON };
}

/// <summary>Those whom the player has asked. He can take each request back.</summary>
public sealed class FriendsSentRequestsDialog(UserListParts parts)
    : UserList<SentFriendRequestListItem>(SentFriendRequestListItem.Template, parts)
{
    public const string Path = "UI/FriendSentRequestListDialog";

    [Inject] private readonly FriendSentRequestsManager sentRequests = null!;

    protected override IEnumerable<UserRep> Users => sentRequests.GetAll();

    public static ScreenObject Build() => UserListLook.Dialog(
        "SentRequests", (LocText.FRIEND_SENT_REQUESTS_TITLE, LocText.FRIEND_SENT_REQUESTS_FOOTER, LocText.FRIEND_REQUESTS_EMPTY),
        Emblems.Postcard, static parts => new FriendsSentRequestsDialog(parts));

    protected override void OnStarted()
    {
        sentRequests.OnFriendRequestsUpdated += RefreshList;
        RefreshList();
    }

    protected override void OnDestroyed() => sentRequests.OnFriendRequestsUpdated -= RefreshList;

    /// <summary>
    /// Wired once for each pooled row, so the user id is read at the click and not here.
    /// </summary>
    protected override void Wire(SentFriendRequestListItem row) => row.CancelButton.Clicked += () =>
    {
        // Hides the row before the manager is asked. The row keeps its UserRep in the pool, so the
        // id in the next call is still the right one. If cancelling fails, RefreshList shows the
        // request again from what the manager holds.
        Rows.Return(row);
        sentRequests.CancelFriendRequest(row.UserId, onComplete: null, RefreshList, this);
    };
}
