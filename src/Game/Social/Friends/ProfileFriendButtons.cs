/*
 * Decides which of the two buttons a profile offers and what a click on them does. Both stay
 * hidden from OnCreated until Show brings a user and the state of the friendship, and the click
 * handlers then work on that user. Blocking goes through BlockUserDialog, whereas a friend request
 * is sent from here and ends in ShowPending. A block reported by FriendsManager hides both buttons
 * again, whoever was blocked.
 */
using DataMainServer;
using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>In another player's profile: asking him to be a friend, and blocking him.</summary>
public sealed class ProfileFriendButtons : Component
{
    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly FriendSentRequestsManager sentRequests = null!;
    [Inject] private readonly FriendSentRequestsTracker sentRequestsTracker = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private UserRep userRep = new();

    public GlazedButton AddFriendButton { get; } = new()
    {
        Text = LocText.ADD_FRIEND_BUTTON, Sign = Signs.AddPerson, Kind = ButtonKind.Lemon,
    };

    public GlazedButton BlockButton { get; } = new() { Text = LocText.BLOCK_USER_BUTTON, Sign = Signs.Barred };

    public void Show(UserRep user, ProfileFrienshipState state, bool canAdd, bool canBlock)
    {
        userRep = user;
        // For a pending request or a blocked user the button serves as a label: the lines below
        // change its text and turn it off.
        AddFriendButton.SceneObject.Active = canAdd && !sentRequestsTracker.IsConsideredAsSpamming(user.UserId)
            && state is ProfileFrienshipState.NONE or ProfileFrienshipState.SENT_FRIEND_REQUEST_PENDING or ProfileFrienshipState.BLOCKED;
        if (state == ProfileFrienshipState.SENT_FRIEND_REQUEST_PENDING) ShowPending();
        if (state == ProfileFrienshipState.BLOCKED)
            (AddFriendButton.Text, AddFriendButton.Interactable) = (LocText.USER_BLOCKED_INFO, false);
        BlockButton.SceneObject.Active = canBlock && state is not (ProfileFrienshipState.SELF_PLAYER or ProfileFrienshipState.BLOCKED);
    }

    protected override void OnCreated()
    {
        Hide();
        friendsManager.OnUserBlocked += Hide;
        // The field is read at the click, so the dialog gets the user of the latest Show.
        BlockButton.Clicked += () => dialogManager.CreateDialog<BlockUserDialog>(BlockUserDialog.Path)!.SetDialog(userRep);
        AddFriendButton.Clicked += () =>
        {
            // A fake profile is shown as pending at once, and no request is sent.
            if (userRep.IsFakeProfile()) ShowPending();
            else sentRequests.Ask(userRep, AddFriendButton, ShowPending);
        };
    }

    protected override void OnDestroyed() => friendsManager.OnUserBlocked -= Hide;

    private void Hide(string? blockedId = null) => AddFriendButton.SceneObject.Active = BlockButton.SceneObject.Active = false;

    private void ShowPending() => (AddFriendButton.Text, AddFriendButton.Interactable) = (LocText.REQUEST_PENDING_INFO, false);
}
