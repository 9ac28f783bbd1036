/*
 * Offers friendship to the opponent at the table, in one of two designs. Refresh works out from
 * the friend and request lists whether the button shows and what it says, and runs again whenever
 * one of them changes. A click goes through Confirm, which asks the player, to Add, which accepts,
 * pretends or sends. AddFriendButtonVersionSelector picks the design by a remote number, and its
 * caller then assigns the player to the one returned.
 */
using System.Numerics;
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>At the table: asks the opponent to be a friend, or accepts his request. It is seen only while that makes sense.</summary>
public sealed class AddFriendButton : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly FriendSentRequestsManager sentRequests = null!;
    [Inject] private readonly FriendRequestsManager requests = null!;
    [Inject] private readonly FriendSentRequestsTracker sentRequestsTracker = null!;
    private UserRep? userRep;
    /// <summary>
    /// The first is worked out by Refresh and read by Confirm and Add. The second stands in for a
    /// request to a fake profile, which is not sent to the server.
    /// </summary>
    private bool hasRequestFromUser, fakeFriendRequestSent;

    public required GlazedButton Button { get; init; }

    public bool HasWords { get; init; }

    public void AssignPlayer(UserRep user)
    {
        userRep = user;
        // OnStarted refreshes as well, so the player may be assigned before or after it.
        Refresh();
    }

    protected override void OnStarted()
    {
        Button.Clicked += Confirm;
        friendsManager.OnFriendsUpdated += Refresh;
        sentRequests.OnFriendRequestsUpdated += Refresh;
        requests.OnFriendRequestsUpdated += Refresh;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        friendsManager.OnFriendsUpdated -= Refresh;
        sentRequests.OnFriendRequestsUpdated -= Refresh;
        requests.OnFriendRequestsUpdated -= Refresh;
    }

    private void Refresh()
    {
        string? id = userRep?.UserId;
        hasRequestFromUser = requests.IsFriendRequested(id);
        // Any refresh also frees a button that a request had switched off.
        Button.Interactable = true;
        // It is the button's object that is switched, while the selector switches the one this
        // component sits on. The spam check is skipped when the opponent has asked, so that
        // accepting stays possible.
        Button.SceneObject.Active =
            !string.IsNullOrEmpty(id) && id != userRepStorage.UserRepData?.UserId && !friendsManager.IsYourFriend(id)
            && !sentRequests.IsFriendRequested(id) && !fakeFriendRequestSent
            && (hasRequestFromUser || !sentRequestsTracker.IsConsideredAsSpamming(id));
        Button.Kind = hasRequestFromUser ? ButtonKind.Sea : ButtonKind.Plaster;
        if (HasWords) Button.Text = hasRequestFromUser ? LocText.ACCEPT_FRIEND_BUTTON : LocText.ADD_FRIEND_BUTTON;
        Button.GetComponent<PulseScale>()!.Enabled = hasRequestFromUser;
        if (!hasRequestFromUser) return;
        // A punch still running is finished first, so that quick refreshes don't pile up on the
        // scale.
        Tweens.Complete(Transform);
        Transform.PunchScale(new Vector3(0.4f), 0.2f);
    }

    private void Confirm()
    {
        var question = dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.Set(
            LocText.CONFIRM_ADD_FRIEND_TITLE, hasRequestFromUser ? LocText.CONFIRM_ACCEPT_FRIEND_TEXT : LocText.CONFIRM_ADD_FRIEND_TEXT,
            onLeftClick: null, LocText.NO_BUTTON, Add, LocText.YES_BUTTON, cancelable: true,
            leftButtonColor: ConfirmationDialog.ButtonColor.GREY, rightButtonColor: ConfirmationDialog.ButtonColor.GREEN);
        question.Picture.Thing = CafeArt.TwoCups;
    }

    private void Add()
    {
        // Read anew after the dialog: if the opponent's request came in while it was open, yes
        // accepts that instead of sending another.
        if (hasRequestFromUser)
        {
            Button.Interactable = false;
            requests.AcceptRequest(userRep!.UserId!, SocialToasts.IfRefused, () => Button.Interactable = true, this);
        }
        else if (userRep!.IsFakeProfile())
        {
            fakeFriendRequestSent = true;
            Refresh();
        }
        else
        {
            sentRequests.Ask(userRep!, Button);
        }
    }
}

/// <summary>A remote value says which of two designs is shown.</summary>
public sealed record AddFriendButtonVersionSelector(AddFriendButton Old, AddFriendButton New)
{
    private const string Key = "AddFriendButtonVersion";

    public AddFriendButton SelectVersion()
    {
        // 2 picks the new design; any other number, like the default 1, picks the old one.
        int version = FirebaseRemote.Int(Key, 1);
        (Old.SceneObject.Active, New.SceneObject.Active) = (version != 2, version == 2);
        // The event waits for Firebase, but the choice doesn't; it reports the number read above,
        // thus what is really shown.
        FirebaseInitializer.Instance?.RunAfterInitialized(
            () => Analytics.Event("p13n_choice", new() { ["p13n_name"] = Key, ["choice"] = version }));
        return version == 2 ? New : Old;
    }
}
