/*
 * Lists the players whom the caller may know by their linked profiles, and announces a newly
 * linked profile to such players. Both ways go through KnownTo, which takes the links and leaves
 * out the player himself and anybody with a block between them. FindFacebookFriends adds a few
 * residents to the list; Announce runs on the Linked event and leaves each known player a
 * notification and a push message.
 */
using DataMainServer.AuthFacebook;
using DataMainServer.PersistentNotifications;
using DataMainServer.User;

namespace LocalServer;

/// <summary>The friends that a player has on the test network: those who have joined it last, and a few residents.</summary>
public sealed class KnownPeople(
    SocialLogins logins, TestNetwork network, FriendRequests requests, Friendships friendships, Accounts accounts,
    Notifications notifications, FriendPushMessages pushes) : Feature, IAuthFacebookServiceHandler<Session>
{
    private const int MostKnown = 100, KnownResidents = 4;

    public override void Start() => logins.Linked += Announce;

    public FindFacebookFriendsRes FindFacebookFriends(Session caller, FindFacebookFriendsReq request)
    {
        string own = logins.Proved(request.FacebookToken);
        // KnownTo leaves out the caller's account; this also leaves out the proved profile if it
        // is linked to another account.
        var people = KnownTo(caller.UserId).Where(link => link.Profile != own)
            .Select(link => Describe(accounts.Get(link.UserId), network.NameOf(link.Profile), link.Profile));
        // The order depends on the caller's profile and the resident's id rather than on luck, so
        // a caller meets the same residents again as long as the residents stay the same.
        var residents = accounts.Residents()
            .OrderBy(resident => Convert.ToHexString(Luck.HashOf(own + resident.Id)), StringComparer.Ordinal)
            .Take(KnownResidents).Select(resident => Describe(resident, resident.Name, resident.Id));
        return new() { Friends = [.. people, .. residents] };

        FacebookFriend Describe(Account account, string? fullName, string profile) => new()
        {
            FullName = fullName, FacebookId = profile, UserRep = accounts.RepOf(account), LastLoginTimestampUTC = account.LastSeenAt.Ticks,
            FriendState = requests.StateOf(caller.UserId, account.Id) switch
            {
                ProfileFrienshipState.ALREADY_FRIENDS => FacebookFriendState.FRIENDS,
                ProfileFrienshipState.RECEIVED_FRIEND_REQUEST => FacebookFriendState.RECEIVED_FRIEND_REQUEST,
                ProfileFrienshipState.SENT_FRIEND_REQUEST_PENDING => FacebookFriendState.SENT_FRIEND_REQUEST,
                ProfileFrienshipState.BLOCKED => FacebookFriendState.BLOCKED,
                _ => FacebookFriendState.NOT_FRIENDS,
            },
        };
    }

    private void Announce(string userId, string profile)
    {
        var news = new NotificationFacebookFriendJoined
        {
            FacebookName = network.NameOf(profile), FacebookId = profile, UserRep = accounts.RepOf(userId),
        };
        foreach (var (other, _) in KnownTo(userId))
        {
            notifications.Leave(other, PersistentNotificationType.FacebookFriendJoined, news, sender: userId);
            pushes.TellOfNewcomer(other, userId);
        }
    }

    /// <summary>
    /// The limit applies before the filter, so fewer can come back: of 100 links, with the player's
    /// own and one blocked player among them, 98 remain.
    /// </summary>
    private IEnumerable<(string UserId, string Profile)> KnownTo(string userId) =>
        logins.Links(MostKnown).Where(link => link.UserId != userId && !friendships.IsBlockBetween(link.UserId, userId));
}
