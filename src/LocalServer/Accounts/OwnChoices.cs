/*
 * Lets a player read and replace his notification choices, kept on a shelf under his user id, and
 * delete his account. Each request acts on the caller's own id, taken from his session.
 */
using DataMainServer.User;

namespace LocalServer;

/// <summary>What a player decides about the account: which notifications come, and its end.</summary>
public sealed class OwnChoices(Accounts accounts, Shelf<OwnChoices.NotificationChoices> shelf) : Feature, IUserServiceHandler<Session>
{
    /// <summary>
    /// Whoever has stored no choices gets all five kinds; reading them stores nothing.
    /// </summary>
    public NotificationChoices NotificationsOf(string userId) => shelf.Find(userId) ?? new(true, true, true, true, true);

    public GetPushNotificationConfigRes GetPushNotificationConfig(Session caller, GetPushNotificationConfigReq request)
    {
        var chosen = NotificationsOf(caller.UserId);
        return new()
        {
            Config = new()
            {
                PrivateMessage = chosen.Messages, FriendRequests = chosen.FriendRequests, FacebookFriendJoined = chosen.FriendJoined,
                FriendCameOnline = chosen.FriendOnline, ClubClash = chosen.ClubClash,
            },
        };
    }

    public SetPushNotificationConfigRes SetPushNotificationConfig(Session caller, SetPushNotificationConfigReq request)
    {
        // Refused before anything is stored, so the earlier choices stay as they were.
        var sent = request.Config ?? throw new Refusal("The choices are missing");
        // Replaces all five choices at once. They are passed by position and are all bool, so the
        // compiler wouldn't notice two that were swapped: keep the record's order.
        shelf.Put(
            caller.UserId, new(sent.PrivateMessage, sent.FriendRequests, sent.FacebookFriendJoined, sent.FriendCameOnline, sent.ClubClash));
        return new();
    }

    public GDPRDeleteAccountRes GDPRDeleteAccount(Session caller, GDPRDeleteAccountReq request)
    {
        accounts.Delete(caller.UserId);
        return new();
    }

    [StoredAs("OwnChoices.NotificationChoices")]
    public sealed record NotificationChoices(bool Messages, bool FriendRequests, bool FriendJoined, bool FriendOnline, bool ClubClash);
}
