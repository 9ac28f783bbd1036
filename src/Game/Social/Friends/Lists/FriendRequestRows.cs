/*
 * Lists the friend requests that the player has received, in a dialog with all of them and in a
 * strip with just the first. The shared base works on its own copy of the manager's requests, so
 * that an answered row can go before the answer is even sent. An update from the manager replaces
 * the copy if the two differ, and a failed answer puts the request back into it. Both paths end in
 * RefreshList, which reads Users and fills the rows.
 */
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The requests that wait for the player. One that he answers goes at once, and comes back last if the answer fails.</summary>
public abstract class FriendRequestRows(Template<FriendRequestListItem> itemTemplate, UserListParts parts)
    : UserList<FriendRequestListItem>(itemTemplate, parts)
{
    [Inject] private readonly FriendRequestsManager friendRequestsManager = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;
    private List<UserRep> friendRequests = [];

    protected override IEnumerable<UserRep> Users => friendRequests;

    protected override void OnStarted()
    {
        friendRequestsManager.OnFriendRequestsUpdated += FollowRequests;
        Refill();
    }

    protected override void OnDestroyed() => friendRequestsManager.OnFriendRequestsUpdated -= FollowRequests;

    protected override void Wire(FriendRequestListItem row)
    {
        // Arguments are evaluated from left to right before the call: the id is read, then TakeOut
        // removes the row, and only then is the request made. What TakeOut returns is the failure
        // callback.
        row.AcceptButton.Clicked += () => friendRequestsManager.AcceptRequest(row.UserId, SocialToasts.IfRefused, TakeOut(row), this);
        row.RejectButton.Clicked += () => friendRequestsManager.RejectRequest(row.UserId, onComplete: null, TakeOut(row), this);
        row.BlockButton.Clicked += () => friendsManager.BlockUser(row.UserId, onComplete: null, TakeOut(row), this);
    }

    private static string? IdOf(UserRep user) => user.UserId;

    /// <summary>What stands below moves with them. The player's own answers have taken their rows already.</summary>
    private void FollowRequests()
    {
        // Compares ids in order. If the player accepts B of A, B, C, the copy is already A, C, and
        // the manager's later A, C changes nothing. The same ids in another order do count as a
        // change.
        if (friendRequestsManager.GetAll().Select(IdOf).SequenceEqual(friendRequests.Select(IdOf))) return;
        World.Input.Interrupt(SceneObject.Parent!);
        Refill();
    }

    private void Refill()
    {
        // A copy, because TakeOut removes entries and must not touch the manager's own list.
        friendRequests = [.. friendRequestsManager.GetAll()];
        RefreshList();
    }

    /// <returns>What puts him back.</returns>
    private Action TakeOut(FriendRequestListItem row)
    {
        var user = row.UserRep;
        friendRequests.Remove(user);
        // The row must leave the pool's items before RefreshList, which returns all shown rows for
        // further use.
        Rows.Discard(row);
        RefreshList();
        return () =>
        {
            // The request may have ended meanwhile, or a Refill may have brought it back already,
            // so both are checked to avoid a stale or double entry.
            if (friendRequestsManager.IsFriendRequested(user.UserId) && !friendRequests.Contains(user)) friendRequests.Add(user);
            RefreshList();
        };
    }
}

public sealed class FriendRequestsListDialog(UserListParts parts) : FriendRequestRows(FriendRequestListItem.Template, parts)
{
    public const string Path = "UI/FriendRequestListDialog";

    public static ScreenObject Build() => UserListLook.Dialog(
        "FriendRequests", (LocText.FRIEND_REUQESTS_DIALOG_TITLE, LocText.FRIEND_REUQESTS_DIALOG_FOOTER, LocText.FRIEND_REQUESTS_EMPTY),
        Things.Letter, static parts => new FriendRequestsListDialog(parts));
}

/// <summary>Above the conversations: the first of the requests, which leads to all.</summary>
public sealed class ConversationListFriendRequests(UserListParts parts, SceneObject strip)
    : FriendRequestRows(ConversationListFriendRequest.Template, parts)
{
    [Inject] private readonly DialogManager dialogManager = null!;

    /// <summary>
    /// The copy below still holds them all: of A, B, C only A is shown, and once A is answered the
    /// refresh brings B.
    /// </summary>
    protected override IEnumerable<UserRep> Users => base.Users.Take(1);

    /// <summary>It has no height while nobody asks.</summary>
    public static ScreenObject Build()
    {
        var strip = new ScreenObject("Strip")
        {
            Active = false,
            Components = [new Well { Tone = Theme.Bloom }, new ColumnLayout { Padding = new(10, 8, 6, 0), ExpandWidth = true }],
            Children =
            [
                new ScreenObject("Title")
                {
                    Components =
                    [
                        Writing.Line(LocText.FRIEND_REQUEST_ACCEPT_TITLE, Theme.Strong(16, Theme.BloomDeep)),
                        new LayoutElement { PreferredHeight = 22 },
                    ],
                },
            ],
        };
        // The list sits on the outer object, so it stays active itself when it switches the strip
        // off.
        return new ScreenObject("FriendRequests")
        {
            Components = [new ColumnLayout { ExpandWidth = true }, new ConversationListFriendRequests(new(strip.Transform), strip)],
            Children = [strip],
        };
    }

    public override void RefreshList()
    {
        base.RefreshList();
        // Must follow the base call, which adds the first rows at once, so the count already tells
        // whether anybody asks.
        strip.Active = Rows.Items.Count > 0;
    }

    protected override void Wire(FriendRequestListItem row)
    {
        base.Wire(row);
        row.GetComponent<RowGround>()!.Alpha = 0;
        ((ConversationListFriendRequest)row).ItemButton.Clicked += () => dialogManager.CreateDialog(FriendRequestsListDialog.Path);
    }
}
