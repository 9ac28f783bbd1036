using DataMainServer;
using DataMainServer.FriendInvitation;
using DataMainServer.PersistentNotifications;
using static DataMainServer.FriendInvitation.ProcessFriendInviteV2Result;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer;

/// <param name="Gift">What each of the two gets.</param>
/// <param name="NewcomerDays">A guest whose account is older becomes a friend, but brings no gift.</param>
/// <param name="MostGifts">The most gifts that one host gets.</param>
[DataFile("invitations.json")]
public sealed record InvitationRules(Prize Gift, double NewcomerDays, int MostGifts);

/// <summary>Each account has one link. Who follows it becomes a friend, and a newcomer brings both of them a gift.</summary>
[StoredAs("Invitations")]
public sealed class Invitations(
    InvitationRules rules, Database db, Shelf<Invitations.Tally> tallies, Accounts accounts, Friendships friendships, FriendNews friendNews,
    Notifications notifications, ServerUrls urls, ServerClock clock, Random luck) : Feature, IFriendInvitationServiceHandler<Session>
{
    public override string[] Schema =>
    [
        """
        CREATE TABLE invitations (
            id TEXT PRIMARY KEY, host TEXT NOT NULL UNIQUE REFERENCES accounts ON DELETE CASCADE, rewarded INTEGER NOT NULL);
        """,
    ];

    public override void Serve(WebRoutes web) =>
        web.Get("/i/{id}", call => WebAnswer.Redirect(urls.Web(LinkPage.PathOf("invitationid", call["id"]))));

    public CreateFriendInvitationLinkRes CreateFriendInvitationLink(Session caller, CreateFriendInvitationLinkReq request)
    {
        db.Run($"""
            INSERT INTO invitations VALUES ({luck.NewId()}, {caller.UserId}, {request.ShouldGetRewards})
            ON CONFLICT (host) DO UPDATE SET rewarded = excluded.rewarded
            """);
        return new() { InvitationURL = urls.Web("/i/" + db.One<string>($"SELECT id FROM invitations WHERE host = {caller.UserId}")) };
    }

    public ProcessFriendInviteV2Res ProcessFriendInviteV2(Session caller, ProcessFriendInviteV2Req request)
    {
        var guest = accounts.Get(caller.UserId);
        if (db.One<Invitation>($"SELECT host, rewarded FROM invitations WHERE id = {request.InvitationId}") is not var (host, isRewarded)
            || !friendships.Begin(host, guest.Id)) return new() { Result = FAIL };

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
            host, FriendInvitationJoined, new NotificationFriendInvitationJoined { FriendUserRep = accounts.RepOf(guest) }, sender: guest.Id);
        if (!isRewarded) return answer;
        LeaveGift(guest.Id);
        if (tallies.Change(host, his => his.Newcomers++).Newcomers <= rules.MostGifts) LeaveGift(host);
        answer.Result = SUCCESS_WILL_GET_BONUS;
        return answer;
    }

    private void LeaveGift(string userId) =>
        notifications.Leave(userId, FriendInvitationBonus, null, rules.Gift, CoinChangeReason.INVITED_FRIEND_JOINED_BONUS);

    [StoredAs("Invitations.Tally")]
    public sealed class Tally
    {
        public bool HasFollowed { get; set; }

        /// <summary>How many newcomers this account has brought while its link promised a gift.</summary>
        public int Newcomers { get; set; }
    }

    private sealed record Invitation(string Host, bool IsRewarded);
}
