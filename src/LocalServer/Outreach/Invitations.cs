using DataMainServer;
using DataMainServer.FriendInvitation;
using DataMainServer.PersistentNotifications;
using static DataMainServer.FriendInvitation.ProcessFriendInviteV2Result;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer;

/// <param name="Gift">For each of the two.</param>
/// <param name="NewcomerDays">An older account makes a friend, and no more.</param>
/// <param name="MostGifts">For one host.</param>
[DataFile("invitations.json")]
public sealed record InvitationRules(Prize Gift, double NewcomerDays, int MostGifts);

/// <summary>
/// Each account has one link. Who follows it becomes a friend, and a newcomer brings both of them a gift. But nobody knows whom a link reaches:
/// it fills half of the places that its host has for friends at most, and fewer with people who hardly play; and of one address it brings a class, and
/// then one a day. The next ones ask him. When he blocks one who came by it, he gets a new one, and whoever follows the former only asks: the same
/// person would be back with the next account.
/// </summary>
[StoredAs("Invitations")]
public sealed class Invitations(
    InvitationRules rules, Database db, Shelf<Invitations.Tally> tallies, Shelf<PlayRecord> records, Accounts accounts, Friendships friendships,
    FriendRequests requests, FriendNews friendNews, Notifications notifications, Knocks knocks, Addresses addresses, ServerClock clock,
    Random luck)
    : Feature, IFriendInvitationServiceHandler<Session>
{
    private const int Room = Friendships.MostFriends / 2;

    /// <summary>What a guest takes of it, and goes on taking for a while when he is no friend any more.</summary>
    private const int OfRegular = 1, OfStranger = 2;

    private static readonly TimeSpan Memory = TimeSpan.FromDays(30);

    public override string[] Schema =>
    [
        """
        CREATE TABLE invitations (
            id TEXT PRIMARY KEY, host TEXT NOT NULL UNIQUE REFERENCES accounts ON DELETE CASCADE, rewarded INTEGER NOT NULL);
        """,
    ];

    /// <summary>All links of one host begin alike, so the server knows whose a former one was.</summary>
    public override void Start() => friendships.Barred += (host, guestId) =>
    {
        if (!tallies.Of(host).Guests.ContainsKey(guestId)) return;
        db.Run($"UPDATE invitations SET id = substr(id, 1, {Luck.IdLength}) || {luck.NewId()} WHERE host = {host}");
    };

    public override void Serve(WebRoutes web) =>
        web.Get("/i/{id}", call => WebAnswer.Redirect(addresses.Web(LinkPage.PathOf("invitationid", call["id"]))));

    public CreateFriendInvitationLinkRes CreateFriendInvitationLink(Session caller, CreateFriendInvitationLinkReq request)
    {
        db.Run($"""
            INSERT INTO invitations VALUES ({luck.NewId()}, {caller.UserId}, {request.ShouldGetRewards})
            ON CONFLICT (host) DO UPDATE SET rewarded = excluded.rewarded
            """);
        return new() { InvitationURL = addresses.Web("/i/" + db.One<string>($"SELECT id FROM invitations WHERE host = {caller.UserId}")) };
    }

    public ProcessFriendInviteV2Res ProcessFriendInviteV2(Session caller, ProcessFriendInviteV2Req request)
    {
        var guest = accounts.Get(caller.UserId);
        if (request.InvitationId is not { Length: >= Luck.IdLength } id || Find(id[..Luck.IdLength]) is not var (newest, host, isRewarded))
            return new() { Result = FAIL };
        if (id != newest || !IsOpenTo(host, guest.Id))
        {
            requests.TryAsk(guest.Id, host);
            return new() { Result = FAIL };
        }
        if (!friendships.Begin(host, guest.Id)) return new() { Result = FAIL };

        tallies.Change(host, his => his.Guests[guest.Id] = clock.Now);
        friendNews.Introduce(host, to: guest.Id);
        friendNews.Introduce(guest.Id, to: host);
        var answer = new ProcessFriendInviteV2Res { Result = SUCCESS_BECAME_FRIENDS, InviterFriend = accounts.RepOf(host) };
        notifications.Leave(
            guest.Id, FriendInvitationProcessed, new NotificationFriendInvitationJoined { FriendUserRep = answer.InviterFriend },
            sender: host);
        bool isNewcomer = !tallies.Of(guest.Id).HasFollowed && clock.Now < guest.CreatedAt.AddDays(rules.NewcomerDays);
        tallies.Change(guest.Id, mine => mine.HasFollowed = true);
        if (!isNewcomer) return answer;

        notifications.Leave(
            host, FriendInvitationJoined, new NotificationFriendInvitationJoined { FriendUserRep = accounts.RepOf(guest) },
            sender: guest.Id);
        if (!isRewarded) return answer;
        LeaveGift(guest.Id);
        if (tallies.Change(host, his => his.Newcomers++).Newcomers <= rules.MostGifts) LeaveGift(host);
        answer.Result = SUCCESS_WILL_GET_BONUS;
        return answer;
    }

    private Invitation? Find(string beginning) =>
        db.One<Invitation>($"SELECT id, host, rewarded FROM invitations WHERE id BETWEEN {beginning} AND {beginning + "g"}");

    private bool IsOpenTo(string host, string guestId)
    {
        var friends = friendships.Of(host).ToHashSet();
        var guests = tallies.Change(host, his => his.Guests = his.Guests
            .Where(guest => friends.Contains(guest.Key) || clock.Now < guest.Value + Memory).ToDictionary()).Guests;
        return !guests.ContainsKey(guestId) && guests.Keys.Sum(id => records.Of(id).IsOfRegular() ? OfRegular : OfStranger) < Room
            && knocks.TryAt(host, guestId, Knock.Link);
    }

    private void LeaveGift(string userId) =>
        notifications.Leave(userId, FriendInvitationBonus, null, rules.Gift, CoinChangeReason.INVITED_FRIEND_JOINED_BONUS);

    [StoredAs("Invitations.Tally")]
    public sealed class Tally
    {
        public bool HasFollowed { get; set; }

        /// <summary>Those whom this account brought while its link promised a gift.</summary>
        public int Newcomers { get; set; }

        /// <summary>Those whom its link has made friends unasked, and when.</summary>
        public Dictionary<string, DateTime> Guests { get; set; } = [];
    }

    private sealed record Invitation(string Id, string Host, bool IsRewarded);
}
