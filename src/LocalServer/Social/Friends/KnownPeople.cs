using DataMainServer.AuthFacebook;
using DataMainServer.PersistentNotifications;
using DataMainServer.User;

namespace LocalServer;

/// <summary>On the test network everybody knows those who have come last, and a few residents of his own.</summary>
public sealed class KnownPeople(
    SocialLogins logins, TestNetwork network, FriendRequests requests, Friendships friendships, Renown renown, Accounts accounts,
    Notifications notifications, FriendPushMessages pushes, Timers timers) : Feature, IAuthFacebookServiceHandler<Session>
{
    /// <summary>Profiles can be had for nothing, so what each costs the others has a bound.</summary>
    private const int MostKnown = 50, MostNews = 5;

    private const int KnownResidents = 4;

    public override void Start() => logins.Linked += Announce;

    [Costs(Price.Much)]
    public FindFacebookFriendsRes FindFacebookFriends(Session caller, FindFacebookFriendsReq request)
    {
        string own = logins.Proved(request.FacebookToken);
        var unseen = renown.UnseenBy(caller.UserId);
        var people = logins.Links(MostKnown)
            .Where(link => link.Profile != own && link.UserId != caller.UserId && !friendships.HasBlocked(link.UserId, caller.UserId))
            .Select(link => (Account: accounts.Get(link.UserId), link.Profile)).OrderByDescending(person => person.Account.Level)
            .Select(person => Describe(person.Account, network.NameOf(person.Profile), person.Profile));
        var residents = accounts.Residents()
            .OrderBy(resident => Convert.ToHexString(Luck.HashOf(own + resident.Id)), StringComparer.Ordinal)
            .Take(KnownResidents).Select(resident => Describe(resident, resident.Name, resident.Id));
        return new() { Friends = [.. people, .. residents] };

        FacebookFriend Describe(Account account, string? fullName, string profile) => new()
        {
            FullName = unseen.Contains(account.Id) ? Renown.AnyGuest : fullName, FacebookId = profile,
            UserRep = renown.FaceFor(unseen, account.Id), LastLoginTimestampUTC = account.LastSeenAt.Ticks,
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
        foreach (var (other, _) in logins.Links(MostKnown).Where(link => link.UserId != userId))
            timers.After(TimeSpan.Zero, () => Tell(other, userId, news));
    }

    private void Tell(string readerId, string newcomerId, NotificationFacebookFriendJoined news)
    {
        if (accounts.Find(readerId) is null || accounts.Find(newcomerId) is null || friendships.AreBarred(readerId, newcomerId)) return;
        if (notifications.Of(readerId).Count(waiting => waiting.Type == PersistentNotificationType.FacebookFriendJoined) >= MostNews) return;
        notifications.Leave(readerId, PersistentNotificationType.FacebookFriendJoined, news, sender: newcomerId);
        pushes.TellOfNewcomer(readerId, newcomerId);
    }
}
