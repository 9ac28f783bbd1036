/*
 * Shows one friend request in a prompt and lets the player accept or reject it. Build puts the
 * prompt together, and Set must then name the user, since the buttons and FollowRequest work on
 * the userId that it stores. A click hands the answer to FriendRequestsManager and closes the
 * dialog without waiting for the result. While the dialog is open, an update of the requests makes
 * it withdraw if this one is no longer among them.
 */
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>One request that came while the player was away. The dialog doesn't wait for the server, and goes with the request.</summary>
public sealed class FriendRequestAcceptDialog : Component
{
    public const string Path = "UI/FriendRequestAcceptDialog";

    [Inject] private readonly FriendRequestsManager friendRequestsManager = null!;
    [Inject] private readonly IDialog dialog = null!;
    private readonly UserView userView = SocialLook.HeroUser(30);

    /// <summary>Not the yellow of a next step, which Enter presses: it came by itself.</summary>
    private readonly GlazedButton
        acceptButton = new() { Text = LocText.ACCEPT_BUTTON, Kind = ButtonKind.Sea },
        rejectButton = new() { Text = LocText.REJECT_BUTTON };
    private string userId = "";

    public static ScreenObject Build()
    {
        var prompt = new FriendRequestAcceptDialog();
        return SocialLook.Prompt(
            "FriendRequest", new DialogSimple(), prompt, prompt.userView, Theme.Bloom,
            Notice.Row(Notice.Text($"{LocText.FRIEND_REQUEST_ACCEPT_CONTENT_TOP}\n{LocText.FRIEND_REQUEST_ACCEPT_CONTENT_BOTTOM}")),
            Notice.Buttons(prompt.rejectButton, prompt.acceptButton));
    }

    public void Set(UserRep user)
    {
        userId = user.UserId ?? "";
        userView.Show(user);
    }

    protected override void OnCreated()
    {
        friendRequestsManager.OnFriendRequestsUpdated += FollowRequest;
        acceptButton.Clicked += () =>
        {
            // Both callbacks belong to SocialToasts and not to this dialog, so they don't need it
            // to be open when the result comes.
            friendRequestsManager.AcceptRequest(userId, SocialToasts.IfRefused, SocialToasts.Failed);
            dialog.CloseDialog();
        };
        rejectButton.Clicked += () =>
        {
            friendRequestsManager.RejectRequest(userId, onFail: SocialToasts.Failed);
            dialog.CloseDialog();
        };
    }

    /// <summary>
    /// Undoes the subscription of OnCreated, or the manager would go on calling a destroyed dialog.
    /// </summary>
    protected override void OnDestroyed() => friendRequestsManager.OnFriendRequestsUpdated -= FollowRequest;

    private void FollowRequest()
    {
        if (!friendRequestsManager.IsFriendRequested(userId)) dialog.Withdraw();
    }
}
