/*
 * Checks how often a player may do something in a row, and how much news and chat the server
 * keeps. The first test works on Quotas with a small limit of its own; the theory then meets the
 * server's limits through real requests, with IsRefused making one try of the chosen kind. Ann and
 * Ben are made friends beforehand, so that messages, challenges and gifts between them aren't
 * refused for want of friendship. The remaining tests overfill notifications and chats and count
 * what is left, or let a whole class act from one address.
 */
using DataMainServer.ClubService;
using DataMainServer.Friends;
using DataMainServer.FriendsGame;
using DataMainServer.GiftPurchase;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer.Tests;

public sealed class LimitTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer ann, ben;

    public LimitTests()
    {
        (ann, ben) = (server.NewPlayer(level: 10), server.NewPlayer(level: 10));
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, ben.Id));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void After_so_many_in_a_row_there_is_one_more_for_each_pause()
    {
        var (quotas, limit) = (server.Get<Quotas>(), new Limit(3, TimeSpan.FromMinutes(1)));
        // Tries ten times and counts the successes, so it also uses up whatever was left.
        int Use(string? who) => Enumerable.Range(0, 10).Count(_ => quotas.TryUse(limit, who));

        // Each name has its own count of three, and without a name nothing is limited, so all ten
        // tries succeed.
        Assert.Equal([3, 3, 10], new[] { "one", "another", null }.Select(Use));
        server.Clock.Now += TimeSpan.FromMinutes(2);
        // Two minutes at one a minute give two more tries.
        Assert.Equal(2, Use("one"));
        server.Clock.Now += TimeSpan.FromHours(1);
        // An hour gives back no more than the full three. Asking for four at once is refused and
        // uses up nothing, since three single tries still succeed after it.
        Assert.Equal((false, 3), (quotas.TryUse(limit, "one", 4), Use("one")));
    }

    [Theory]
    [InlineData("lines to a friend")]
    [InlineData("lines to a club")]
    [InlineData("challenges")]
    [InlineData("requests for friendship")]
    [InlineData("gifts")]
    public void Who_asks_without_end_is_refused_and_his_friend_is_not(string what)
    {
        string club = server.FoundClub(server.NewPlayer(level: 20).Id);
        foreach (var member in new[] { ann, ben }) server.Admit(club, member.Id);
        // Ann and Ben are friends already, so requests for friendship need somebody else to go to.
        string stranger = server.NewPlayer().Id;

        // TakeWhile stops at the first refusal, so count is the number of tries that went through
        // before it.
        int count = Enumerable.Range(0, 1000).TakeWhile(i => !IsRefused(ann, ben, i)).Count();
        Assert.InRange(count, 50, 200);
        // Ben does the same thing in the other direction and must not pay for Ann's excess. The
        // numbers 1000 and 1001 keep the ids of club lines distinct from those used in the count.
        Assert.False(IsRefused(ben, ann, 1000));
        // A single minute must be enough for one more try of whatever kind.
        server.Skip(TimeSpan.FromMinutes(1));
        foreach (var player in new[] { ann, ben }) player.SignIn();
        Assert.False(IsRefused(ann, ben, 1001));

        bool IsRefused(TestPlayer from, TestPlayer to, int i)
        {
            switch (what)
            {
                case "lines to a friend": return from.IsRefused(new SendMessageToUserReq { TargetUserId = to.Id, Message = "Hello" });
                case "lines to a club": return from.IsRefused(new SendClubChatMessageReq { Id = $"{i}", Text = "Hello" });
                case "gifts": return from.IsRefused(new DeclareGiftReq { RecipientUserId = to.Id });
                case "challenges":
                    // Takes back the last challenge first, so that a refusal comes from the limit
                    // and not from an invitation still open.
                    from.Send(new CancelInvitationReq());
                    return from.IsRefused(new InviteFriendReq { FriendUserId = to.Id, BetRoomId = "room1" });
                default:
                    // Withdrawn first, so that each try is a new request and not a repeat of one
                    // still pending.
                    from.Send(new CancelFriendRequestReq { TargetUserId = stranger });
                    return from.IsRefused(new SendFriendRequestReq { TargetUserId = stranger });
            }
        }
    }

    [Fact]
    public void News_without_a_prize_have_a_length_and_go_with_whoever_has_caused_them()
    {
        string[] senders = [ann.Id, server.NewPlayer().Id, server.NewPlayer().Id];
        server.Do<Notifications>(all =>
        {
            // The senders take turns, 150 items in all, so that each has an even share of the
            // hundred that are kept.
            foreach (string sender in Enumerable.Repeat(senders, 50).SelectMany(static some => some))
                all.Leave(ben.Id, GiftClaimed, new NotificationGiftClaimed(), sender: sender);
        });
        Assert.Equal(100, Waiting());
        ben.Send(new BlockUserReq { TargetUserId = senders[0] }, id: 404);
        server.Do<Accounts>(accounts => accounts.Delete(senders[1]));
        // A hundred shared by three in turn is 33 or 34 each, and only the third sender's share is
        // left.
        Assert.InRange(Waiting(), 33, 34);

        int Waiting() => server.Get<Notifications>().Of(ben.Id).Count;
    }

    [Fact]
    public void Both_chats_keep_their_newest_lines()
    {
        var leader = server.NewPlayer(level: 10);
        string club = server.FoundClub(leader.Id);
        for (int i = 0; i < 1100; i++)
        {
            // Sent without a pause, the lines would run into the limit that the theory above meets
            // after 50 to 200 tries.
            server.Clock.Now += TimeSpan.FromSeconds(1);
            leader.Send(new SendClubChatMessageReq { Id = $"{i}", Text = $"line {i}" });
            ann.Send(new SendMessageToUserReq { TargetUserId = ben.Id, Message = $"line {i}" });
        }
        var db = server.Get<Database>();
        // Of 1100 lines the club keeps 500 and the private chat 1000.
        Assert.Equal((500, 1000), (db.One<int>($"SELECT count(*) FROM club_messages WHERE club = {club}"), db.One<int>($"SELECT count(*) FROM private_messages")));
        Assert.Equal("line 1099", leader.SignIn().FullClubInfoForMembers!.LastChatMessage!.MessageData!.Text);
    }

    [Fact]
    public void A_whole_class_at_one_address_befriends_its_teacher_and_joins_his_club()
    {
        const string School = "198.51.100.7";
        var teacher = server.NewPlayer(level: 20, address: School);
        string club = server.FoundClub(teacher.Id);
        // With the teacher that makes 30 people at one address, and not one request or club entry
        // may be refused for it.
        foreach (var pupil in Enumerable.Range(0, 29).Select(_ => server.NewPlayer(level: 12, address: School)).ToList())
        {
            Assert.True(pupil.Call<SendFriendRequestRes>(new SendFriendRequestReq { TargetUserId = teacher.Id }).RequestAdded);
            teacher.Send(new AcceptFriendRequestReq { TargetUserId = pupil.Id });
            Assert.Equal(AddUserStatus.SUCCESS, pupil.Call<JoinClubRes>(new JoinClubReq { ClubId = club }).Status);
        }
    }
}
