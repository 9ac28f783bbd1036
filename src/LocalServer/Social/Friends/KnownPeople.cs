using DataMainServer.AuthFacebook;
using DataMainServer.PersistentNotifications;
using DataMainServer.User;

namespace LocalServer;

/// <summary>On the test network everybody knows a few of each place, those who have played before others, and a few residents of his own.</summary>
public sealed class KnownPeople(
    SocialLogins logins, TestNetwork network, FriendRequests requests, Friendships friendships, Renown renown, Accounts accounts,
    Notifications notifications, FriendPushMessages pushes, Timers timers) : Feature, IAuthFacebookServiceHandler<Session>
{
    /// <summary>Profiles can be had for nothing, and say whatever their owners like. So what each costs the others has a bound.</summary>
    private const int MostKnown = 50, MostOfPlace = 3, MostLookedAt = 200, MostNews = 5;

    private const int KnownResidents = 4;

    public override void Start() => logins.Linked += Announce;

    public FindFacebookFriendsRes FindFacebookFriends(Session caller, FindFacebookFriendsReq request)
    {
        string own = logins.Proved(request.FacebookToken);
        var reader = renown.CircleOf(caller.UserId);
        var people = KnownTo(caller.UserId).Where(link => link.Profile != own)
            .Select(link => Describe(accounts.Get(link.UserId), network.NameOf(link.Profile), link.Profile));
        var residents = accounts.Residents()
            .OrderBy(resident => Convert.ToHexString(Luck.HashOf(own + resident.Id)), StringComparer.Ordinal)
            .Take(KnownResidents).Select(resident => Describe(resident, resident.Name, resident.Id));
        return new() { Friends = [.. people, .. residents] };

        FacebookFriend Describe(Account account, string? fullName, string profile) => new()
        {
            FullName = reader.Blocked.Contains(account.Id) ? Renown.AnyGuest : fullName, FacebookId = profile,
            UserRep = renown.FaceFor(reader, account.Id), LastLoginTimestampUTC = account.LastSeenAt.Ticks,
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
        foreach (var (other, _) in KnownTo(userId)) timers.After(TimeSpan.Zero, () => Tell(other, userId, news));
    }

    /// <summary>Who has played comes first, among those of his place and among all.</summary>
    private IEnumerable<(string UserId, string Profile)> KnownTo(string userId) => logins.Links(MostLookedAt)
        .Where(link => link.UserId != userId && !friendships.HasBlocked(link.UserId, userId))
        .Select(link => (link.UserId, link.Profile, link.Place, HasPlayed: renown.IsKnownToAll(accounts.Get(link.UserId))))
        .GroupBy(link => link.Place).SelectMany(links => links.OrderByDescending(link => link.HasPlayed).Take(MostOfPlace).Index())
        .OrderByDescending(one => one.Item.HasPlayed).ThenBy(one => one.Index).Take(MostKnown)
        .Select(one => (one.Item.UserId, one.Item.Profile));

    private void Tell(string readerId, string newcomerId, NotificationFacebookFriendJoined news)
    {
        if (accounts.Find(readerId) is null || accounts.Find(newcomerId) is null || friendships.HasBlocked(newcomerId, readerId)
            || friendships.Shuns(readerId, newcomerId)) return;
        if (notifications.Of(readerId).Count(waiting => waiting.Type == PersistentNotificationType.FacebookFriendJoined) >= MostNews) return;
        notifications.Leave(readerId, PersistentNotificationType.FacebookFriendJoined, news, sender: newcomerId);
        pushes.TellOfNewcomer(readerId, newcomerId);
    }
}
