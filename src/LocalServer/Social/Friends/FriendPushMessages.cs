namespace LocalServer;

/// <summary>
/// Push messages about friends, for players who are offline and want them. Those that are no longer true at the next sign-in are taken back.
/// </summary>
public sealed class FriendPushMessages(
    PushMessages pushMessages, OwnChoices choices, Friendships friendships, Presence presence, Accounts accounts, Lazy<Tables> tables,
    ServerClock clock)
    : Feature
{
    /// <summary>A click on a message with this value opens the conversation with that friend.</summary>
    public const string OpenChatKey = "pn_ocwuid";

    /// <summary>The key of the player whom a message is about, if it opens no conversation. It is taken back when he is blocked.</summary>
    private const string PersonKey = "person";

    private const string Texts = "MAINSERVER_PUSHNOTIFICATION_";

    /// <summary>Only the latest friend who has come online is told of, so that there is room for messages from friends.</summary>
    private const string ArrivalTopic = "arrival";

    /// <summary>A player isn't told that a friend has come online if he has played with him within this time.</summary>
    private static readonly TimeSpan AfterGame = TimeSpan.FromMinutes(30);

    public override void Start() => friendships.Blocked += pushMessages.WithdrawAbout;

    public override void Forget(string userId) => friendships.Of(userId).ForEach(friendId => pushMessages.WithdrawAbout(friendId, userId));

    public void TellOfRequest(string askedId, string askerId)
    {
        if (choices.NotificationsOf(askedId).FriendRequests)
            Send(askedId, askerId, "FRIEND_REQUEST_ACCEPT_TITLE", Texts + "FRIEND_REQUEST", RequestTopic(askerId));
    }

    public void TakeBackRequest(string askedId, string askerId) =>
        pushMessages.Withdraw(askedId, message => message.Topic == RequestTopic(askerId));

    public void TellOfAnswer(string askerId, string askedId, bool isAccepted)
    {
        if (!choices.NotificationsOf(askerId).FriendRequests) return;
        string key = Texts + (isAccepted ? "FRIEND_ACCEPTED" : "FRIEND_REJECTED");
        Send(askerId, askedId, key + "_TITLE", key + "_BODY", opensChat: isAccepted);
    }

    public void TellOfNewcomer(string readerId, string newcomerId)
    {
        if (choices.NotificationsOf(readerId).FriendJoined)
            Send(readerId, newcomerId, "FB_FRIEND_JOINED_TITLE", Texts + "FACEBOOK_FRIEND_JOINED");
    }

    public override void SignedIn(Session session)
    {
        string userId = session.UserId;
        pushMessages.Withdraw(userId, message => message.Topic == ArrivalTopic && message.Data[OpenChatKey] is var friendId
            && !(friendships.AreFriends(userId, friendId) && presence.IsOnline(friendId)));

        if (presence.IsGathering) return;
        foreach (string friendId in friendships.Of(userId).Where(friendId => choices.NotificationsOf(friendId).FriendOnline))
            if (!HaveJustPlayed(userId, friendId))
                Send(friendId, userId, Texts + "FRIEND_ONLINE_TITLE", Texts + "FRIEND_ONLINE_BODY", ArrivalTopic, opensChat: true);
    }

    private bool HaveJustPlayed(string userId, string friendId) =>
        tables.Value.LastIdOf(userId) is { } id && id == tables.Value.LastIdOf(friendId)
        && !(tables.Value.Find(id)?.EndedAt < clock.Now - AfterGame);

    private static string RequestTopic(string askerId) => "request of " + askerId;

    private void Send(string readerId, string aboutId, string titleKey, string textKey, string? topic = null, bool opensChat = false) =>
        pushMessages.Tell(
            readerId, titleKey, textKey, [accounts.Get(aboutId).Name], new() { [opensChat ? OpenChatKey : PersonKey] = aboutId }, topic);
}
