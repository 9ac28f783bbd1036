using DataMainServer;
using DataMainServer.FriendInvitation;
using DataMainServer.PersistentNotifications;
using static DataMainServer.FriendInvitation.ProcessFriendInviteV2Result;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer;

/// <param name="Gift">For each of the two.</param>
/// <param name="NewcomerDays">An older account makes a friend, and no more.</param>
/// <param name="MostGifts">For one host.</param>
/// <param name="MostStrangers">More than a club has members, and far fewer than anybody may have friends.</param>
[DataFile("invitations.json")]
public sealed record InvitationRules(Prize Gift, double NewcomerDays, int MostGifts, int MostStrangers);

/// <summary>
/// Each account has one link. Who follows it becomes a friend, and a newcomer brings both of them a gift. But nobody knows whom a link reaches:
/// where it has brought many who hardly play, or one who was blocked, the next ones ask the host first.
/// </summary>
[StoredAs("Invitations")]
public sealed class Invitations(
    InvitationRules rules, Database db, Shelf<Invitations.Tally> tallies, Shelf<PlayRecord> records, Accounts accounts, Friendships friendships,
    FriendRequests requests, FriendNews friendNews, Notifications notifications, Addresses addresses, ServerClock clock, Random luck)
    : Feature, IFriendInvitationServiceHandler<Session>
{
    /// <summary>One whom the host has removed, or who has left him, counts for a while as so many strangers.</summary>
    private const int WeightOfLost = 5;

    private static readonly TimeSpan Memory = TimeSpan.FromDays(30);

    public override string[] Schema =>
    [
        """
        CREATE TABLE invitations (
            id TEXT PRIMARY KEY, host TEXT NOT NULL UNIQUE REFERENCES accounts ON DELETE CASCADE, rewarded INTEGER NOT NULL);
        """,
    ];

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

    [Costs(Price.Word)]
    public ProcessFriendInviteV2Res ProcessFriendInviteV2(Session caller, ProcessFriendInviteV2Req request)
    {
        var guest = accounts.Get(caller.UserId);
        if (db.One<Invitation>($"SELECT host, rewarded FROM invitations WHERE id = {request.InvitationId}") is not var (host, isRewarded))
            return new() { Result = FAIL };
        if (!IsOpenTo(host, guest.Id))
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

    private bool IsOpenTo(string host, string guestId)
    {
        var (friends, blocked) = (friendships.Of(host).ToHashSet(), friendships.BlockedBy(host));
        var guests = tallies.Change(host, his => his.Guests = his.Guests
            .Where(guest => friends.Contains(guest.Key) || clock.Now < guest.Value + Memory).ToDictionary()).Guests;
        return !guests.ContainsKey(guestId) && guests.Keys.Sum(WeightOf) < rules.MostStrangers;

        int WeightOf(string id) =>
            blocked.Contains(id) ? rules.MostStrangers
            : !friends.Contains(id) ? WeightOfLost
            : records.Of(id).IsOfRegular() ? 0 : 1;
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

    private sealed record Invitation(string Host, bool IsRewarded);
}
