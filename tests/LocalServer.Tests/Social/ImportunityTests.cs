using System.Diagnostics;
using System.Runtime.CompilerServices;
using DataMainServer.Auth;
using DataMainServer.ClubService;
using DataMainServer.Friends;
using DataMainServer.FriendsGame;
using DataMainServer.GiftPurchase;
using DataMainServer.InAppPurchase;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using DataMainServer.User;
using DataMainServer.UserStateSharing;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer.Tests;

/// <summary>What one person can make another receive, and the server keep, however long he goes on.</summary>
public sealed class ImportunityTests : IDisposable
{
    private const string Coins = "backgammon.gift.coinpack1", School = "203.0.113.9";
    private const int CoinsInGift = 20_000, BlockUser = 404, MostBytesOfSignIn = 1_000_000;

    private readonly TestServer server = new();
    private readonly TestPlayer pest, victim;

    public ImportunityTests()
    {
        (pest, victim) = (server.NewPlayer(place: "198.51.100.1"), server.NewPlayer(coins: 0, place: "203.0.113.1"));
        server.Do((Friendships friendships) => friendships.Begin(pest.Id, victim.Id));
    }

    public void Dispose() => server.Dispose();

    /// <summary>Half a million knocks elsewhere once opened every door again.</summary>
    [Fact]
    public void Who_has_knocked_most_is_remembered_longest() => server.Running.Do(() =>
    {
        var knocks = new Burdens<int>(server.Get<ServerClock>(), server.Get<Database>());
        knocks.Add(0, TimeSpan.FromHours(1));
        for (int i = 1; i < 700_000; i++) knocks.Add(i, TimeSpan.FromSeconds(i % 1000));
        Assert.Equal(TimeSpan.FromHours(1), knocks.Of(0));
        Assert.Equal(TimeSpan.Zero, knocks.Of(1001));
    });

    [Fact]
    public void Gifts_wait_until_there_is_room_others_still_find_some_and_nothing_paid_for_is_lost()
    {
        int sent = Enumerable.Range(0, 50).Count(_ => Gives(pest));
        Assert.InRange(sent, 5, 20);
        var friend = server.NewPlayer();
        server.Do((Friendships friendships) => friendships.Begin(friend.Id, victim.Id));
        Assert.True(Gives(friend));

        victim.SignIn();
        victim.Send(new BlockUserReq { TargetUserId = pest.Id }, BlockUser);
        var waiting = victim.SignIn().PersistentNotifications!.Notifications!;
        Assert.Equal(sent + 1, waiting.Count);
        Assert.Single(waiting, gift => Records.Read<NotificationGiftReceived>(gift.Data!).SenderMessage is not "");
        foreach (var gift in waiting) victim.Send(new RemoveNotificationReq { Id = gift.Id });
        Assert.Equal(waiting.Count * CoinsInGift, victim.Coins);
    }

    /// <summary>All that he has is told each time: megabytes in a second, if sixty clubs invited him and thought better of it.</summary>
    [Fact]
    public void Invitations_that_come_and_go_are_told_together()
    {
        server.Do<ClubViews>(views =>
        {
            for (int i = 0; i < 300; i++) views.TellOutsider(victim.Id);
        });
        Assert.InRange(victim.Take<UserClubInvitationsChangedEvt>().Count, 3, 25);
        server.Run(5);
        Assert.Single(victim.Take<UserClubInvitationsChangedEvt>());
    }

    /// <summary>As an earlier build has kept them.</summary>
    [Fact]
    public void Whatever_waits_already_the_sign_in_is_small_and_the_rest_comes_as_it_is_read()
    {
        const int Stored = 1500;
        string club = server.FoundClub(server.NewPlayer(level: 6).Id);
        server.Do<Accounts>(accounts => accounts.Change(victim.Id, account => account with { Level = 6 }));
        server.Admit(club, victim.Id);
        server.Do<Notifications>(all =>
        {
            for (int i = 0; i < Stored; i++)
            {
                var gift = new NotificationGiftReceived { SenderMessage = new string('€', 2000) };
                all.Leave(victim.Id, GiftReceived, gift, new() { Coins = 1 });
            }
        });
        server.Do<Database>(db =>
        {
            string lavish = new('€', 256);
            foreach (var stranger in Enumerable.Range(0, Stored).Select(_ => server.Get<Accounts>().Create(guest => guest with { AvatarData = lavish })))
            {
                db.Run($"INSERT INTO friend_requests (asker, asked) VALUES ({stranger.Id}, {victim.Id}), ({victim.Id}, {stranger.Id})");
                db.Run($"INSERT INTO club_requests (user, club) VALUES ({stranger.Id}, {club})");
            }
        });

        Assert.InRange(victim.SignIn().ToBytes().Length, 1, MostBytesOfSignIn);
        Queue<string> waiting = new(victim.Snapshot.PersistentNotifications!.Notifications!.Select(one => one.Id!));
        for (int paid = 1; waiting.TryDequeue(out string? id); paid++)
        {
            victim.Send(new RemoveNotificationReq { Id = id });
            foreach (var next in victim.Take<NewNotificationEvt>()) waiting.Enqueue(next.Notification!.Id!);
            Assert.Equal(paid, victim.Coins);
        }
        Assert.Equal(Stored, victim.Coins);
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
        Assert.Equal(30, Waiting());
        victim.Send(new BlockUserReq { TargetUserId = senders[0] }, BlockUser);
        server.Do<Accounts>(accounts => accounts.Delete(senders[1]));
        Assert.Equal(10, Waiting());

        int Waiting() => server.Get<Notifications>().Of(victim.Id).Count;
    }

    [Fact]
    public void Who_asks_and_takes_it_back_again_and_again_is_heard_a_few_times()
    {
        server.Do((Friendships friendships) => friendships.End(pest.Id, victim.Id));
        victim.Pushes.Clear();
        for (int i = 0; i < 300; i++)
        {
            pest.Send(new SendFriendRequestReq { TargetUserId = victim.Id });
            pest.Send(new CancelFriendRequestReq { TargetUserId = victim.Id });
        }
        Assert.InRange(victim.Take<FriendRequestReceivedEvt>().Count, 1, 5);
        Assert.InRange(victim.Take<FriendRequestCancelledEvt>().Count, 1, 5);
        Assert.Empty(victim.SignIn().FriendsInfo!.FriendRequests!);

        server.Do((Friendships friendships) => friendships.Begin(pest.Id, victim.Id));
        for (int i = 0; i < 300; i++)
        {
            pest.Send(new InviteFriendReq { BetRoomId = "room0", FriendUserId = victim.Id });
            pest.Send(new CancelInvitationReq());
        }
        Assert.InRange(victim.Take<InvitationReceivedEvt>().Count, 1, 10);
        server.Skip(TimeSpan.FromHours(2));
        Assert.Equal(
            InviteFriendResult.SENT_ONLINE_INVITE,
            pest.Call<InviteFriendRes>(new InviteFriendReq { BetRoomId = "room0", FriendUserId = victim.Id }).Result);
    }

    [Fact]
    public void A_whole_class_at_one_address_befriends_its_teacher_and_joins_his_club()
    {
        const string School = "198.51.100.7";
        var teacher = server.NewPlayer(level: 20, place: School);
        string club = server.FoundClub(teacher.Id);
        foreach (var pupil in Enumerable.Range(0, 29).Select(_ => server.NewPlayer(level: 12, place: School)).ToList())
        {
            Assert.True(pupil.Call<SendFriendRequestRes>(new SendFriendRequestReq { TargetUserId = teacher.Id }).RequestAdded);
            teacher.Send(new AcceptFriendRequestReq { TargetUserId = pupil.Id });
            Assert.Equal(AddUserStatus.SUCCESS, pupil.Call<JoinClubRes>(new JoinClubReq { ClubId = club }).Status);
        }
    }

    /// <summary>One pupil with many accounts once kept all others of his school from their teacher, for a day.</summary>
    [Fact]
    public void Whoever_asks_too_often_keeps_nobody_else_at_his_address_from_asking()
    {
        const string School = "198.51.100.7";
        server.Do<Accounts>(accounts => accounts.Change(victim.Id, account => account with { Level = 20 }));
        string club = server.FoundClub(server.NewPlayer(level: 6).Id);
        server.Admit(club, victim.Id);
        foreach (var account in Enumerable.Range(0, 40).Select(_ => server.NewPlayer(level: 12, place: School)))
        {
            Ask(account);
            account.Send(new JoinClubReq { ClubId = club });
            account.Send(new LeaveClubReq());
        }
        Assert.InRange(victim.Take<FriendRequestReceivedEvt>().Count, 15, 30);

        var other = server.NewPlayer(level: 12, place: School);
        Assert.Equal((true, AddUserStatus.SUCCESS), (Ask(other), other.Call<JoinClubRes>(new JoinClubReq { ClubId = club }).Status));
        Assert.Empty(victim.Take<FriendRequestReceivedEvt>());
        Assert.Contains(victim.SignIn().FriendsInfo!.FriendRequests!, asker => asker.UserId == other.Id);

        bool Ask(TestPlayer player) => player.Call<SendFriendRequestRes>(new SendFriendRequestReq { TargetUserId = victim.Id }).RequestAdded;
    }

    /// <summary>For friends and for the other members of a club.</summary>
    [Theory]
    [InlineData("name")]
    [InlineData("whereabouts")]
    [InlineData("game")]
    [InlineData("line")]
    [InlineData("terms of the club")]
    [InlineData("blocked player")]
    public void What_one_changes_again_and_again_is_heard_now_and_then_and_in_the_end_as_it_is(string what)
    {
        // Of one who comes again and again, the server soon takes no more sign-ins.
        int times = what == "line" ? 39 : 301;
        server.Run(120);
        server.Do<Accounts>(accounts => accounts.Change(pest.Id, account => account with { Level = 20 }));
        var (club, outsider) = (server.FoundClub(pest.Id), server.NewPlayer(level: 20));
        server.Do<Accounts>(accounts => accounts.Change(victim.Id, account => account with { Level = 20 }));
        server.Admit(club, victim.Id);
        server.Run(120);
        var opponent = server.NewPlayer(coins: 1_000_000);
        TestSeat? seat = null;
        victim.Pushes.Clear();

        for (int i = 0; i < times; i++) Change(isOdd: i % 2 == 1);
        server.Run(10);

        Assert.InRange(victim.Pushes.Count, 1, 90);
        Assert.Empty(outsider.Take<UserClubInvitationsChangedEvt>());
        object? last = what switch
        {
            "name" => victim.Take<FriendUserRepChangedEvt>()[^1].UserRep!.Name,
            "whereabouts" => victim.Take<FriendStateChangedEvt>()[^1].State!.State,
            "game" => victim.Take<FriendStateChangedEvt>()[^1].State!.State,
            "line" => victim.Take<FriendOnlineStateEvt>()[^1].Online,
            "terms of the club" => victim.Take<ClubInfoChangedEvt>()[^1].FullClubInfoForMembers!.BasicClubInfo!.EmblemData,
            _ => victim.Take<ClubInfoChangedEvt>()[^1].FullClubInfoForMembers!.BlackListedUserIds!.Count,
        };
        Assert.Equal(what switch { "name" => "Even", "whereabouts" => UserSceneState.SPECTATING, "game" => UserSceneState.IN_GAME, "line" => server.Get<Sessions>().IsSignedIn(pest.Id), "terms of the club" => 1L, _ => 1 }, last);

        void Change(bool isOdd)
        {
            if (what == "name") pest.Send(new SetDisplayNameReq { Name = isOdd ? "Odd" : "Even" });
            else if (what == "whereabouts")
                pest.Send(new SetUserStateReq { State = new() { State = isOdd ? UserSceneState.IN_MENUS : UserSceneState.SPECTATING } });
            else if (what == "game" && isOdd) seat!.Resign();
            else if (what == "game") seat = server.Seat(pest, opponent).Second;
            else if (what == "line")
            {
                pest.Connect();
                pest.IsRefused(new AuthenticateReq { AuthToken = pest.Token });
            }
            else if (what == "terms of the club")
            {
                pest.Send(new EditClubBasicInfoReq
                {
                    CountryCode = "GR", EmblemData = isOdd ? 2 : 1, MemberAquireMethod = MemberAquireMethod.Join,
                    OfficerPowers = ClubMemberRank.Officer_InvitesExpels,
                });
            }
            else if (isOdd) pest.Send(new RemoveFromBlacklistReq { UserId = outsider.Id });
            else pest.Send(new AddToBlacklistReq { UserId = outsider.Id });
        }
    }

    [Fact]
    public void Whoever_has_been_asked_by_many_others_are_asked_as_quickly()
    {
        long began = Stopwatch.GetTimestamp();
        server.Do<Knocks>(knocks =>
        {
            for (int i = 0; i < 200_000; i++) knocks.TryAt($"{i}", pest.Id, Knock.Friendship);
        });
        // Else it takes many minutes.
        Assert.InRange(Stopwatch.GetElapsedTime(began).TotalSeconds, 0, 60);
    }

    [Fact]
    public void New_accounts_without_number_crowd_out_no_request_of_a_player()
    {
        var player = server.NewPlayer();
        player.Send(new SendFriendRequestReq { TargetUserId = victim.Id });
        for (int i = 0; i < 150; i++)
        {
            server.NewPlayer(level: 20, place: $"198.51.100.{i}").Send(new SendFriendRequestReq { TargetUserId = victim.Id });
        }
        var waiting = victim.SignIn().FriendsInfo!.FriendRequests!;
        Assert.Equal(151, waiting.Count);
        Assert.Contains(waiting, asker => asker.UserId == player.Id);

        for (int i = 0; i < 50; i++) server.NewPlayer(place: "192.0.2.1").Send(new SendFriendRequestReq { TargetUserId = player.Id });
        Assert.InRange(player.Take<FriendRequestReceivedEvt>().Count, 15, 30);
    }

    /// <summary>Accounts of a few addresses, or one each of a hundred, once hid all of a class from their teacher for good.</summary>
    [Theory]
    [InlineData(false, 50, 10, true), InlineData(true, 50, 10, false)]
    [InlineData(false, 240, 1, false), InlineData(false, 240, 1, true)]
    public void Strangers_hide_nobody_who_has_asked_before_or_asks_after_them(bool hasClassPlayed, int addresses, int ofEach, bool havePlayed)
    {
        string club = server.FoundClub(server.NewPlayer(level: 6).Id, onRequest: true);
        List<string> pupils = [.. AskAll(15, "203.0.113.1", hasClassPlayed)];
        for (int i = 0; i < addresses; i++) _ = AskAll(ofEach, $"198.51.100.{i}", havePlayed).Count();
        pupils.AddRange(AskAll(15, "203.0.113.2", hasClassPlayed));
        Assert.InRange(pupils.Count, 16, 30);
        Assert.Empty(pupils.Except(victim.SignIn().FriendsInfo!.FriendRequests!.Select(asker => asker.UserId)));
        Assert.Empty(pupils.Except(server.Get<Clubs>().AskersOf(club).Select(asker => asker.UserId)));

        IEnumerable<string> AskAll(int count, string place, bool havePlayed)
        {
            for (int i = 0; i < count; i++)
            {
                var player = server.NewPlayer(level: 6, place: place);
                if (havePlayed) server.BecomeRegular(player.Id);
                bool isHeard = player.Call<SendFriendRequestRes>(new SendFriendRequestReq { TargetUserId = victim.Id }).RequestAdded;
                if (isHeard & player.AskToJoin(club) == RequestInviationStatus.SUCCESS) yield return player.Id;
            }
        }
    }

    [Fact]
    public void Both_chats_keep_their_newest_lines_only()
    {
        var leader = server.NewPlayer(level: 10);
        string club = server.FoundClub(leader.Id), longest = new('€', 1000);
        for (int i = 0; i < 1200; i++)
        {
            string line = i < 200 ? longest[..500] : $"line {i}";
            leader.Send(new SendClubChatMessageReq { Id = $"{i}", Text = line, MediaAttachmentsJson = [line] });
            pest.Send(new SendMessageToUserReq { TargetUserId = victim.Id, Message = i < 300 ? longest : $"line {i}" });
            if (i is 199) Assert.InRange(Kept("club_messages", "record"), 400_000, 505_000);
            if (i is 299) Assert.InRange(Kept("private_messages", "CAST(text AS BLOB)"), 400_000, 500_000);
        }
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
            newcomers[i % 5].Send(new SendClubChatMessageReq { Id = $"new {i}", Text = longest });
        }
        Assert.Equal((1, 1), (
            server.Get<Database>().One<int>($"SELECT count(*) FROM private_messages WHERE sender = {victim.Id}"),
            server.Get<Database>().One<int>($"SELECT count(*) FROM club_messages WHERE id = 'old'")));

        long Kept(string table, string what) => server.Get<Database>().One<long>(
            FormattableStringFactory.Create($"SELECT sum(length({what})) FROM {table}"));
    }

    /// <summary>Three of the class's own address once took all that the class had said in its club.</summary>
    [Theory]
    [InlineData("198.51.100.7", 12, true)]
    [InlineData(School, 3, true)]
    [InlineData(School, 20, false)]
    public void Those_of_one_place_who_have_hardly_played_wipe_out_nobodys_lines_however_long_they_are_members(string place, int count, bool stay)
    {
        string club = server.FoundClub(server.NewPlayer(level: 10, place: School).Id);
        var friends = NewMembers(5, School);
        var crowd = NewMembers(count, place);
        if (!stay) crowd.ForEach(one => one.Send(new LeaveClubReq()));
        server.Skip(TimeSpan.FromDays(2));
        server.Do<ClubChatLog>(log =>
        {
            for (int i = 0; i < 200; i++) log.Say(club, friends[i % 5].Id, "Remember this");
            for (int i = 0; i < 900; i++) log.Say(club, crowd[i % count].Id, "Forget that");
        });
        var left = server.Get<ClubChatLog>().Page(club, readerId: null, count: 1000);
        Assert.Equal(200, left.Count(line => line.MessageData!.Text == "Remember this"));

        List<TestPlayer> NewMembers(int number, string from) => [.. Enumerable.Range(0, number).Select(_ =>
        {
            var member = server.NewPlayer(level: 12, place: from);
            server.Admit(club, member.Id);
            return member;
        })];
    }

    [Fact]
    public void No_friend_crowds_out_what_others_have_written_to_one_who_is_away()
    {
        var friend = server.NewPlayer();
        server.Do((Friendships friendships) => friendships.Begin(friend.Id, victim.Id));
        victim.Send(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "his-device" });
        victim.Disconnect();
        friend.Send(new SendMessageToUserReq { TargetUserId = victim.Id, Message = "See you tonight" });
        for (int i = 0; i < 50; i++) pest.Send(new SendMessageToUserReq { TargetUserId = victim.Id, Message = $"line {i}" });
        string[] waiting = [.. server.Get<Shelf<PushMessages.Mailbox>>().Of(victim.Id).Waiting.Select(message => message.Text)];
        Assert.Equal((20, "See you tonight", "line 49"), (waiting.Length, waiting[0], waiting[^1]));
    }

    [Fact]
    public void Strangers_who_ask_for_friendship_crowd_out_no_news_of_the_game()
    {
        victim.Send(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "his-device" });
        victim.Disconnect();
        server.Do((PushMessages messages) => messages.Tell(victim.Id, "MAINSERVER_PUSHNOTIFICATION_WEEK_AWAY"));
        for (int i = 0; i < 30; i++) server.NewPlayer(place: $"{i}").Send(new SendFriendRequestReq { TargetUserId = victim.Id });
        var waiting = server.Get<Shelf<PushMessages.Mailbox>>().Of(victim.Id).Waiting;
        Assert.Equal((20, 0), (waiting.Count, waiting[0].Data.Count));
    }

    private bool Gives(TestPlayer giver) =>
        !giver.IsRefused(new DeclareGiftReq { RecipientUserId = victim.Id, Message = "Take this" })
        && giver.Buy(Coins).Result == ProcessPurchaseResult.SUCCESS_NEW_PURCHASE;
}
