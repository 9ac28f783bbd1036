namespace LocalServer;

/// <summary>
/// Push messages about friends, for who is away and wants them. They are read at the next sign-in, so what has ceased to be true by
/// then is taken back.
/// </summary>
public sealed class FriendPushMessages(
    PushMessages pushMessages, OwnChoices choices, Friendships friendships, Presence presence, Accounts accounts)
    : Feature
{
    /// <summary>A click on a message with this value opens the conversation with that friend.</summary>
    public const string OpenChatKey = "pn_ocwuid";

    /// <summary>Whom the message names, where it opens no conversation: it goes when he is blocked.</summary>
    private const string PersonKey = "person";

    private const string Texts = "MAINSERVER_PUSHNOTIFICATION_";

    /// <summary>One for all friends, or a busy evening would crowd their words out of the mailbox.</summary>
    private const string ArrivalTopic = "arrival";

    public override void Start() => friendships.Barred += pushMessages.WithdrawAbout;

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
            Send(friendId, userId, Texts + "FRIEND_ONLINE_TITLE", Texts + "FRIEND_ONLINE_BODY", ArrivalTopic, opensChat: true);
    }

    private static string RequestTopic(string askerId) => "request of " + askerId;

    private void Send(string readerId, string aboutId, string titleKey, string textKey, string? topic = null, bool opensChat = false) =>
        pushMessages.Tell(
            readerId, titleKey, textKey, [accounts.Get(aboutId).Name], new() { [opensChat ? OpenChatKey : PersonKey] = aboutId }, topic);
}
