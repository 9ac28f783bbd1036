/*
 * Lists the acquaintances from the social network who also have a game account, each with a button
 * to ask for friendship. When the dialog is created it sends the network's access token to the
 * server; Show then makes one FacebookFriendElement per answer, and Fail handles a missing token
 * or a failed call. Each row sets its button by the state the server reported and sends requests
 * itself.
 */
using DataMainServer;
using DataMainServer.AuthFacebook;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Somebody whom the player knows from the social network.</summary>
public sealed class FacebookFriendElement : Component
{
    public static readonly Template<FacebookFriendElement> Template = new(static () =>
    {
        var row = new FacebookFriendElement();
        return SocialLook.Row("KnownPerson", row.userView, [row], ("Add", row.addButton, 230));
    });

    [Inject] private readonly FriendSentRequestsManager sentRequests = null!;
    private readonly UserView userView = SocialLook.RowUser();
    private readonly GlazedButton addButton = new() { Text = LocText.ADD_TO_FRIENDS_BUTTON, Kind = ButtonKind.Sea };
    /// <summary>
    /// Replaced by SetUser; the click handler reads the field at the click, so it asks the user
    /// shown at that time.
    /// </summary>
    private UserRep userRep = new();

    public void SetUser(UserRep user, string? fullName, FacebookFriendState state)
    {
        userView.Show(userRep = user);
        // Set after Show, so that the full name from the network is what stands there; without one
        // the line is blank.
        userView.UsernameText!.Text = fullName ?? "";
        // Friends and blocked users get no button. With a request pending in either direction it
        // stays visible, but only as a disabled label.
        addButton.SceneObject.Active = state is not (FacebookFriendState.FRIENDS or FacebookFriendState.BLOCKED);
        if (state == FacebookFriendState.RECEIVED_FRIEND_REQUEST) Wait(LocText.FACEBOOK_FRIEND_WAITING);
        if (state == FacebookFriendState.SENT_FRIEND_REQUEST) Wait(LocText.FACEBOOK_FRIEND_PENDING);
    }

    protected override void OnCreated() => addButton.Clicked += () => sentRequests.Ask(userRep, addButton, () =>
    {
        SocialToasts.Show(LocText.NOTIFICATION_FRIENDREQUESTSENT);
        Wait(LocText.FACEBOOK_FRIEND_PENDING);
    });

    /// <summary>
    /// Nothing in this class enables the button again, so a row can't send a second request after
    /// the first has gone through.
    /// </summary>
    private void Wait(string text) => (addButton.Text, addButton.Interactable) = (text, false);
}

/// <summary>Those of the player's acquaintances who play too.</summary>
public sealed class FacebookFriendsDialog(UserListParts parts, GroupAlpha loading) : Component
{
    public const string Path = "UI/FacebookFriendsDialog";

    private const float FadeSeconds = 0.3f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly Container instantiator = null!;
    [Inject] private readonly ISocialNetwork? network = null;

    public static ScreenObject Build()
    {
        var loading = SocialLook.Loading();
        return UserListLook.Dialog(
            "KnownPeople", (LocText.FB_FRIENDS_TITLE, LocText.FB_FRIENDS_FOOTER, LocText.FB_FRIENDS_NOPLAYING), CafeArt.TwoCups,
            parts => new FacebookFriendsDialog(parts, loading.GetComponent<GroupAlpha>()!), more: [loading]);
    }

    protected override void OnCreated()
    {
        // Covers both a build without a social network and a player who is not logged in.
        if (network?.AccessToken is not { } token)
        {
            Fail("User not logged it with facebook.");
            return;
        }
        // Entries without a UserRep are filtered out here, which Show relies on when it fills the
        // rows. A null list becomes an empty one and leads to the note that nobody plays.
        mainServer.AuthFacebookService.FindFacebookFriends(new() { FacebookToken = token }).SetTarget(this)
            .OnComplete(answer => Show(answer.Friends?.FindAll(static friend => friend.UserRep is not null) ?? []))
            .OnFailed(() => Fail("Failed to load facebook frineds."));
    }

    private void Show(List<FacebookFriend> friends)
    {
        loading.Fade(isShown: false, FadeSeconds);
        foreach (var friend in friends)
            instantiator.Create(FacebookFriendElement.Template, parts.Rows).SetUser(friend.UserRep!, friend.FullName, friend.FriendState);
        if (friends.Count > 0) return;
        var note = parts.Nobody!.GetComponent<GroupAlpha>()!;
        // Starts from invisible, so the note fades in while the loading sign fades out.
        note.Alpha = 0;
        note.Fade(isShown: true, FadeSeconds);
    }

    /// <summary>
    /// The loading sign must go here as well, or it would turn on after the error. The note about
    /// nobody playing stays out, since nothing is known.
    /// </summary>
    private void Fail(string why)
    {
        loading.Fade(isShown: false, FadeSeconds);
        LogUtil.LogError(why);
        SocialToasts.Failed();
    }
}
