/*
 * A developers' list of all friends, with buttons to block, remove, play with or write to each,
 * and a field to send a request to any user id. The rows come from FriendsManager, not from a
 * copy: OnFriendsUpdated rebuilds them, and OnFriendUpdated refreshes the single row concerned.
 * Blocking and removing go through FriendsManager as well, so their success arrives by the same
 * events.
 */
using DataMainServer;
using DataMainServer.Friends;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A friend as developers see him.</summary>
public sealed class FriendListItem : UserRepListItem
{
    public static readonly Template<FriendListItem> Template = new(static () =>
    {
        var row = new FriendListItem { UserView = SocialLook.RowUser() };
        var built = SocialLook.Row(
            "Friend", row.UserView, [row],
            ("Block", row.BlockButton, 44), ("Remove", row.RemoveButton, 44),
            ("Play", row.playButton, 44), ("Write", row.sendMessageButton, 44));
        // The dot is hung on the avatar, so it moves with the face.
        row.online.OnFace().Transform.SetParent(row.UserView.AvatarImage!.Transform, keepWorldPlace: false);
        new ScreenObject("Coins") { Place = (At.BottomLeft, SocialLook.BesideFace + 2, 2, 200, 20), Components = [row.coins] }
            .Transform.SetParent(built.Transform, keepWorldPlace: false);
        return built;
    });

    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private readonly GlazedButton
        playButton = new() { Sign = Signs.Die, Kind = ButtonKind.Sea }, sendMessageButton = new() { Sign = Signs.Chat };
    private readonly PresenceDot online = new();
    private readonly Label coins = Writing.Line("", Theme.Plain(15));

    public GlazedButton BlockButton { get; } = new() { Sign = Signs.Barred };

    public GlazedButton RemoveButton { get; } = new() { Sign = Signs.Bin };

    /// <summary>
    /// Looked up at each read, so it follows the current list and is null once the user is no
    /// longer a friend.
    /// </summary>
    public FriendRep? FriendRep => friendsManager.Get(UserId);

    protected override void OnCreated()
    {
        playButton.Clicked += () => PlayWithFriendsDialog.Open(dialogManager, UserRep);
        sendMessageButton.Clicked += () => dialogManager.CreateDialog<ConversationPanel>(ChatDialog.Path)!.StartConversation(UserRep);
    }

    /// <summary>
    /// Online is not part of UserRep, so it is taken from the friend's entry. Setting the same
    /// UserRep again therefore also updates the dot, and somebody no longer in the list gets the
    /// tone for removed.
    /// </summary>
    protected override void OnUserRepSet(UserRep userRep)
    {
        base.OnUserRepSet(userRep);
        (coins.Text, online.Tone) = ($"{userRep.Coins}", FriendRep is { Online: true } ? PresenceDot.Online : PresenceDot.Removed);
    }
}

/// <summary>For developers: all friends, and a request to anybody by his id.</summary>
public sealed class FriendListDialog(UserListParts parts, TextBox myUserId, TextBox userIdInput, Button sendButton)
    : UserList<FriendListItem>(FriendListItem.Template, parts)
{
    public const string Path = "UI/FriendListDialog";

    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    /// <summary>
    /// Read anew at each refresh. UserRep can't be null here, since FriendsManager admits no friend
    /// without one.
    /// </summary>
    protected override IEnumerable<UserRep> Users => friendsManager.GetAll().Select(static friend => friend.UserRep!);

    public static ScreenObject Build()
    {
        // Inner is the width between the two margins. The input takes Inner - 216, which leaves
        // 200 for the button and a gap of 16.
        const float Side = UserListLook.Side, Inner = UserListLook.Width - (2 * Side);
        var (own, input) = (new TextBox(), new TextBox { Hint = "User id" });
        var send = new GlazedButton { Text = LocText.ADD_FRIEND_BUTTON, Kind = ButtonKind.Lemon };
        return UserListLook.Dialog(
            "FriendList", (LocText.FRIENDS, "", LocText.FRIENDLIST_IS_EMPTY), CafeArt.TwoCups,
            parts => new FriendListDialog(parts, own, input, send),
            foot: 92, more:
            [
                new ScreenObject("OwnId") { Box = (Side, 88, Inner, 40), Components = [own] },
                new ScreenObject("UserId") { Place = (At.BottomLeft, Side, 28, Inner - 216, 48), Components = [input] },
                new ScreenObject("Ask") { Place = (At.BottomRight, -Side, 28, 200, 48), Components = [send] },
            ]);
    }

    protected override void OnStarted()
    {
        myUserId.Text = "My user id: " + userRepStorage.UserRepData?.UserId;
        sendButton.Clicked += SendFriendRequest;
        friendsManager.OnFriendsUpdated += RefreshList;
        friendsManager.OnFriendUpdated += Follow;
        // Shows the friends already known at once. The request scheduled next brings the server's
        // list, which arrives through OnFriendsUpdated, so the subscriptions above have to come
        // first.
        RefreshList();
        friendsManager.ScheduleFriendListRequest();
    }

    /// <summary>
    /// FriendsManager outlives the dialog, so without this it would go on calling a destroyed list.
    /// </summary>
    protected override void OnDestroyed()
    {
        friendsManager.OnFriendsUpdated -= RefreshList;
        friendsManager.OnFriendUpdated -= Follow;
    }

    protected override void Wire(FriendListItem row)
    {
        // The row disappears before the server answers. No callback is needed for success, because
        // FriendsManager then removes the friend and raises OnFriendsUpdated; on failure
        // RefreshList puts the row back.
        row.BlockButton.Clicked += () =>
        {
            Rows.Return(row);
            friendsManager.BlockUser(row.UserId, onComplete: null, RefreshList, this);
        };
        // Works like blocking, but ends in OnFriendRemoved instead of OnUserBlocked.
        row.RemoveButton.Clicked += () =>
        {
            Rows.Return(row);
            friendsManager.RemoveFriend(row.UserId, onComplete: null, RefreshList, this);
        };
    }

    private void Follow(FriendRep friend)
    {
        // FriendsManager has applied the change before this runs, so the row reads the new coins
        // and online state. A friend without a row, such as one whose row was just returned for a
        // removal, is only logged.
        if (Rows.Items.FirstOrDefault(row => row.UserId == friend.UserRep!.UserId) is { } found) found.SetUserRep(friend.UserRep!);
        else LogUtil.Log("Item not found: " + friend.UserRep!.UserId);
    }

    private void SendFriendRequest()
    {
        if (userIdInput.Text is "") return;
        // Off until the answer comes, so that one click sends one request. Both outcomes turn it
        // on again, or a failure would leave it dead.
        sendButton.Interactable = false;
        mainServer.FriendsService.SendFriendRequest(new() { TargetUserId = userIdInput.Text }).SetTarget(this)
            .OnComplete(_ => sendButton.Interactable = true).OnFailed(() => sendButton.Interactable = true);
    }
}
