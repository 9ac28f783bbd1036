using DataMainServer.AuthFacebook;
using DataMainServer.PersistentNotifications;
using DataMainServer.User;

namespace LocalServer;

/// <summary>On the test network everybody knows all other profiles, and a few residents of his own.</summary>
public sealed class KnownPeople(
    SocialLogins logins, TestNetwork network, FriendRequests requests, Friendships friendships, Accounts accounts,
    Notifications notifications, FriendPushMessages pushes) : Feature, IAuthFacebookServiceHandler<Session>
{
    private const int KnownResidents = 4, MostKnown = 100;

    public override void Start() => logins.Linked += Announce;

    public FindFacebookFriendsRes FindFacebookFriends(Session caller, FindFacebookFriendsReq request)
    {
        string own = logins.Proved(request.FacebookToken);
        var people = logins.Links().Where(link => link.Profile != own && link.UserId != caller.UserId)
            .Select(link => (Account: accounts.Get(link.UserId), link.Profile)).OrderByDescending(person => person.Account.Level)
            .Take(MostKnown).Select(person => Describe(person.Account, network.NameOf(person.Profile), person.Profile));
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
        foreach (var (other, _) in logins.Links().Where(link => link.UserId != userId && !friendships.AreBarred(link.UserId, userId)))
        {
            notifications.Leave(other, PersistentNotificationType.FacebookFriendJoined, news, sender: userId);
            pushes.TellOfNewcomer(other, userId);
        }
    }
}
