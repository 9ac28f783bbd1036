/*
 * Lets one player pile gifts, news and chat lines on another and checks that what is kept stays
 * bounded, without loss of paid gifts or of what others have said. The constructor makes pest and
 * victim friends directly, so the tests start where pestering is possible. Gives declares and buys
 * one gift, and other steps go through player requests or straight to Notifications, Accounts and
 * the database. One test turns this round: many honest people at a single address must not be held
 * back.
 */
using System.Runtime.CompilerServices;
using DataMainServer.ClubService;
using DataMainServer.Friends;
using DataMainServer.GiftPurchase;
using DataMainServer.InAppPurchase;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer.Tests;

/// <summary>What one person can make another receive, and the server keep, however long he goes on.</summary>
public sealed class ImportunityTests : IDisposable
{
    private const string Coins = "backgammon.gift.coinpack1", School = "203.0.113.9";
    private const int CoinsInGift = 20_000, BlockUser = 404, MostBytesOfSignIn = 1_000_000;

    private readonly TestServer server = new();
    private readonly TestPlayer pest, victim;

    /// <summary>
    /// The two come from different places. The victim starts with no coins, so that his balance
    /// later equals what the gifts have paid.
    /// </summary>
    public ImportunityTests()
    {
        (pest, victim) = (server.NewPlayer(place: "198.51.100.1"), server.NewPlayer(coins: 0, place: "203.0.113.1"));
        server.Do((Friendships friendships) => friendships.Begin(pest.Id, victim.Id));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Gifts_wait_until_there_is_room_others_still_find_some_and_nothing_paid_for_is_lost()
    {
        // Count goes through all 50 tries even after a refusal, so sent is the number of gifts
        // that really got through.
        int sent = Enumerable.Range(0, 50).Count(_ => Gives(pest));
        Assert.InRange(sent, 5, 20);
        var friend = server.NewPlayer();
        server.Do((Friendships friendships) => friendships.Begin(friend.Id, victim.Id));
        // The pest has used up his own share of the room, not the room of others, so another
        // friend's gift still gets in.
        Assert.True(Gives(friend));

        victim.SignIn();
        victim.Send(new BlockUserReq { TargetUserId = pest.Id }, BlockUser);
        var waiting = victim.SignIn().PersistentNotifications!.Notifications!;
        // The block removes no gift, because each one was paid for. With sent = 10 there are 11
        // waiting, and they pay 220,000 coins.
        Assert.Equal(sent + 1, waiting.Count);
        Assert.Single(waiting, gift => Records.Read<NotificationGiftReceived>(gift.Data!).SenderMessage is not "");
        foreach (var gift in waiting) victim.Send(new RemoveNotificationReq { Id = gift.Id });
        Assert.Equal(waiting.Count * CoinsInGift, victim.Coins);
    }

    [Fact]
    public void News_without_a_prize_goes_with_whoever_has_caused_it()
    {
        string[] senders = [pest.Id, server.NewPlayer().Id, server.NewPlayer().Id];
        server.Do<Notifications>(all =>
        {
            foreach (string sender in senders)
            {
                for (int i = 0; i < 50; i++) all.Leave(victim.Id, GiftClaimed, new NotificationGiftClaimed(), sender: sender);
            }
        });
        // Three senders left 50 each, 150 in all, and 10 from each remain. Blocking one sender and
        // deleting another takes away 20 more, which leaves 10.
        Assert.Equal(30, Waiting());
        victim.Send(new BlockUserReq { TargetUserId = senders[0] }, BlockUser);
        server.Do<Accounts>(accounts => accounts.Delete(senders[1]));
        Assert.Equal(10, Waiting());

        int Waiting() => server.Get<Notifications>().Of(victim.Id).Count;
    }

    [Fact]
    public void A_whole_class_at_one_address_befriends_its_teacher_and_joins_his_club()
    {
        const string School = "198.51.100.7";
        var teacher = server.NewPlayer(level: 20, place: School);
        string club = server.FoundClub(teacher.Id);
        // ToList creates the 29 pupils before the first one asks, so the whole class is at the
        // address at once. A limit by address that is too tight would show as a refused request or
        // club entry.
        foreach (var pupil in Enumerable.Range(0, 29).Select(_ => server.NewPlayer(level: 12, place: School)).ToList())
        {
            Assert.True(pupil.Call<SendFriendRequestRes>(new SendFriendRequestReq { TargetUserId = teacher.Id }).RequestAdded);
            teacher.Send(new AcceptFriendRequestReq { TargetUserId = pupil.Id });
            Assert.Equal(AddUserStatus.SUCCESS, pupil.Call<JoinClubRes>(new JoinClubReq { ClubId = club }).Status);
        }
    }

    [Fact]
    public void Both_chats_keep_their_newest_lines_only()
    {
        var leader = server.NewPlayer(level: 10);
        string club = server.FoundClub(leader.Id), longest = new('€', 1000);
        for (int i = 0; i < 1200; i++)
        {
            // The early lines are there for their weight, since € takes 3 bytes in UTF-8: 300
            // private lines of 1000 make 900,000 bytes, of which at most 500,000 may be kept. The
            // later short lines test the limit by number.
            string line = i < 200 ? longest[..500] : $"line {i}";
            leader.Send(new SendClubChatMessageReq { Id = $"{i}", Text = line, MediaAttachmentsJson = [line] });
            pest.Send(new SendMessageToUserReq { TargetUserId = victim.Id, Message = i < 300 ? longest : $"line {i}" });
            if (i is 199) Assert.InRange(Kept("club_messages", "record"), 400_000, 505_000);
            // SQLite's length counts characters in text but bytes in a blob, hence the cast.
            if (i is 299) Assert.InRange(Kept("private_messages", "CAST(text AS BLOB)"), 400_000, 500_000);
        }
        // The length of 1 is 1, so the sum is simply the number of rows.
        Assert.InRange(Kept("club_messages", "1"), 500, 600);
        Assert.InRange(Kept("private_messages", "1"), 900, 1000);
        Assert.Equal("line 1199", leader.SignIn().FullClubInfoForMembers!.LastChatMessage!.MessageData!.Text);

        // Neither who writes more than all others, nor newcomers however many, can wipe out what others have said.
        victim.Send(new SendMessageToUserReq { TargetUserId = pest.Id, Message = "Remember this" });
        leader.Send(new SendClubChatMessageReq { Id = "old", Text = "Remember this" });
        server.Skip(TimeSpan.FromDays(2));
        var newcomers = Enumerable.Range(0, 5).Select(_ => server.NewMember(club)).ToList();
        for (int i = 0; i < 1200; i++)
        {
            pest.Send(new SendMessageToUserReq { TargetUserId = victim.Id, Message = longest });
            // The five take turns and send 240 lines each, so no single newcomer stands out as the
            // one who writes most.
            newcomers[i % 5].Send(new SendClubChatMessageReq { Id = $"new {i}", Text = longest });
        }
        Assert.Equal((1, 1), (
            server.Get<Database>().One<int>($"SELECT count(*) FROM private_messages WHERE sender = {victim.Id}"),
            server.Get<Database>().One<int>($"SELECT count(*) FROM club_messages WHERE id = 'old'")));

        // A table or column name can't be an SQL parameter. The names are therefore put into the
        // text first, and One receives a FormattableString without arguments.
        long Kept(string table, string what) => server.Get<Database>().One<long>(
            FormattableStringFactory.Create($"SELECT sum(length({what})) FROM {table}"));
    }

    /// <summary>
    /// A refused declaration ends it here, so nothing is bought and the try counts as not given.
    /// </summary>
    private bool Gives(TestPlayer giver) =>
        !giver.IsRefused(new DeclareGiftReq { RecipientUserId = victim.Id, Message = "Take this" })
        && giver.Buy(Coins).Result == ProcessPurchaseResult.SUCCESS_NEW_PURCHASE;
}
