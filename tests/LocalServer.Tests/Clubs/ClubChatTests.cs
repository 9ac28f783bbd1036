using DataMainServer;
using DataMainServer.ClubService;
using DataMainServer.Friends;

namespace LocalServer.Tests;

public sealed class ClubChatTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer leader, officer, member, stranger;

    public ClubChatTests()
    {
        (leader, stranger) = (server.NewPlayer(level: 10), server.NewPlayer(level: 10));
        string club = server.FoundClub(leader.Id);
        (officer, member) = (server.NewMember(club, ClubMemberRank.Officer), server.NewMember(club, ClubMemberRank.NormalMember));
        leader.Take<NewClubChatMessageEvt>();
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_message_is_stored_once_and_only_members_read_and_write_and_only_officers_announce()
    {
        Assert.Equal(
            [
                SendChatMsgStatus.SUCCESS, SendChatMsgStatus.SUCCESS, SendChatMsgStatus.FAIL_SENDER_NO_PERMISSIONS,
                SendChatMsgStatus.SUCCESS,
                SendChatMsgStatus.FAIL_SENDER_DOESNT_BELONG_TO_CLUB,
            ],
            [Say(member, "a"), Say(member, "a"), Say(member, "b", isAnnouncement: true), Say(officer, "c", isAnnouncement: true),
                Say(stranger, "d")]);
        Assert.True(member.IsRefused(new SendClubChatMessageReq { Id = "e", Text = new string('e', 1001) }));
        Assert.True(member.IsRefused(new SendClubChatMessageReq { Id = "f", Text = new string('f', 600), MediaAttachmentsJson = [new string('f', 600)] }));

        Assert.Equal(["a", "c"], leader.Take<NewClubChatMessageEvt>().Select(push => push.NewMessage!.MessageData!.Text));
        var newest = Page(member, count: 1).Single();
        Assert.Equal((MessageType.ANNOUCEMENT, "a"), (newest.Type, Page(member, count: 1, before: newest.SendTimestamp).Single().Text));
        Assert.Empty(Page(stranger));
    }

    [Fact]
    public void However_long_people_write_a_page_is_soon_told_and_the_rest_follows()
    {
        for (int i = 0; i < 60; i++)
        {
            server.Get<ClubChatLog>().Say(server.Get<Clubs>().MemberOf(leader.Id)!.ClubId, leader.Id, $"{i} {new string('€', 990)}");
        }
        List<MessageData> read = [];
        while (Page(member, count: 100, before: read.LastOrDefault()?.SendTimestamp ?? 0) is { Count: > 0 } page)
        {
            Assert.InRange(page.Sum(line => line.ToBytes().Length), 1, 160_000);
            read.AddRange(page);
        }
        Assert.Equal(Enumerable.Range(0, 60).Reverse(), read.Where(line => line.Text is not null).Select(line => int.Parse(line.Text!.Split(' ')[0])));
    }

    [Fact]
    public void Who_has_blocked_somebody_hears_nothing_of_him_in_their_club_and_he_not_when_she_is_there()
    {
        var (pest, victim) = (member, officer);
        Say(pest, "before");
        victim.Send(new BlockUserReq { TargetUserId = pest.Id }, id: 404);
        foreach (var player in new[] { pest, victim, leader }) player.Pushes.Clear();
        Say(pest, "after");
        pest.SignIn();
        server.Run(10);
        Assert.Equal((0, 1), (victim.Take<NewClubChatMessageEvt>().Count, leader.Take<NewClubChatMessageEvt>().Count));
        Assert.DoesNotContain(Page(victim), line => line.UserId == pest.Id);
        Assert.NotEqual(pest.Id, victim.SignIn().FullClubInfoForMembers!.LastChatMessage?.MessageData!.UserId);
        Assert.DoesNotContain(victim.Pushes.Concat(pest.Pushes), push => push is MemberCameOnlineEvt or MemberCameOfflineEvt);

        Assert.Equal((-1, ClubRights.OnlineNow), (SeenBy(pest), SeenBy(leader)));
        string? club = victim.Snapshot.FullClubInfoForMembers!.BasicClubInfo!.Id;
        Assert.Equal([false, false, true, true], new[] { stranger, pest, leader, victim }.Select(IsSeenOnPageOf));

        long SeenBy(TestPlayer reader) =>
            reader.SignIn().FullClubInfoForMembers!.MemberList!.Find(one => one.UserId == victim.Id)!.LastOnlineTimeTicks;

        bool IsSeenOnPageOf(TestPlayer reader) => reader
            .Call<GetFullClubInfoForOutsidersRes>(new GetFullClubInfoForOutsidersReq { ClubId = club }).FullClubInfo!
            .MemberList!.Find(one => one.UserRep!.UserId == victim.Id)!.ClubMember!.LastOnlineTimeTicks > server.Now.Ticks;
    }

    /// <summary>Whoever had thirty accounts was heard thirty times.</summary>
    [Fact]
    public void Who_was_blocked_thrice_isnt_heard_with_the_next_account_either_but_his_neighbours_who_play_are()
    {
        const string Theirs = "198.51.100.1";
        string club = leader.SignIn().FullClubInfoForMembers!.BasicClubInfo!.Id!;
        var member = server.NewMember(club);
        new TestPlayer(server, member.Id, member.Token, Theirs).SignIn();
        member.SignIn();
        for (int account = 0; account < 10; account++)
        {
            var pest = server.NewPlayer(level: 20, place: Theirs);
            pest.Send(new JoinClubReq { ClubId = club });
            Say(pest, $"still here {account}");
            member.Send(new BlockUserReq { TargetUserId = pest.Id }, id: 404);
        }
        // Who can send them away hears them.
        Assert.Equal([3, 10], new[] { member, leader }.Select(
            reader => reader.Take<NewClubChatMessageEvt>().Count(line => line.NewMessage!.MessageData!.Text is not null)));
        var neighbour = server.NewPlayer(level: 20, place: Theirs);
        server.BecomeRegular(neighbour.Id);
        neighbour.Send(new JoinClubReq { ClubId = club });
        Say(neighbour, "good evening");
        Say(member, "welcome");
        Assert.Equal(["welcome", "good evening"], Page(member).Select(line => line.Text).OfType<string>());

        // Whom he asks himself is no pest.
        var friend = server.NewPlayer(place: Theirs);
        Assert.True(member.Call<SendFriendRequestRes>(new SendFriendRequestReq { TargetUserId = friend.Id }).RequestAdded);
        Assert.True(friend.Call<AcceptFriendRequestRes>(new AcceptFriendRequestReq { TargetUserId = member.Id }).BecameFriends);
    }

    [Fact]
    public void All_accounts_of_one_place_together_talk_no_faster_than_a_few_people_and_silence_nobody_there()
    {
        string club = server.FoundClub(server.NewPlayer(level: 20, place: "198.51.100.1").Id, "Full House");
        var crowd = Enumerable.Range(0, 20).Select(_ => server.NewPlayer(level: 20, place: "198.51.100.1")).ToList();
        var (other, neighbour) = (server.NewPlayer(level: 20, place: "203.0.113.1"), server.NewPlayer(level: 20, place: "198.51.100.1"));
        foreach (var player in crowd.Append(other).Append(neighbour)) server.Admit(club, player.Id);
        int id = 0;
        string text = "Ha!";
        Assert.InRange(Enumerable.Range(0, 20).Sum(_ => crowd.Count(Says)), 40, 100);
        Assert.Equal([true, true, true, true, false], new[] { other, neighbour, neighbour, neighbour, neighbour }.Select(Says));
        server.Run(10);
        Assert.InRange(Enumerable.Range(0, 20).Sum(_ => crowd.Count(Says)), 20, 60);

        // A slow line had no room for a game beside their long ones.
        server.Run(60);
        text = new string('x', 950);
        Assert.InRange(Enumerable.Range(0, 20).Sum(_ => crowd.Count(Says)), 20, 40);
        server.Run(10);
        Assert.InRange(Enumerable.Range(0, 20).Sum(_ => crowd.Count(Says)), 0, 10);

        bool Says(TestPlayer player) => !player.IsRefused(new SendClubChatMessageReq { Id = $"{id++}", Text = text });
    }

    [Fact]
    public void Deleted_messages_lose_their_content_and_are_pushed_again()
    {
        Say(member, "rude");
        member.Call<SendClubChatMessageRes>(new SendClubChatMessageReq { Id = "picture", MediaAttachmentsJson = ["rude too"] });
        Say(leader, "polite");
        leader.Take<NewClubChatMessageEvt>();

        Assert.All(
            new[] { (member, officer), (officer, leader), (stranger, member) },
            pair => Assert.True(pair.Item1.IsRefused(new RemovePlayerMessagesFromClubChatReq { UserId = pair.Item2.Id })));
        officer.Call<RemovePlayerMessagesFromClubChatRes>(new RemovePlayerMessagesFromClubChatReq { UserId = member.Id });

        List<MessageData> pushed = [.. leader.Take<NewClubChatMessageEvt>().Select(push => push.NewMessage!.MessageData!)];
        Assert.Equal(["picture", "rude"], pushed.Select(line => line.Id));
        Assert.Equal([false, true, true], Page(member, count: 3).Select(line => line.MessageDeleted));
        Assert.All(pushed.Concat(Page(member).Where(line => line.MessageDeleted)),
            line => Assert.True(line is { Text: null, MediaAttachmentsJson: [] }));
    }

    [Fact]
    public void Who_has_been_thrown_out_says_nothing_more_by_a_new_name_or_photo()
    {
        string club = server.Get<Clubs>().MemberOf(leader.Id)!.ClubId;
        var (rude, gone, barred) = (
            server.NewPlayer(level: 10, name: "Tom"), server.NewPlayer(level: 10, name: "Eva"), server.NewPlayer(level: 10, name: "Ben steals, so he"));
        foreach (var player in new[] { rude, gone, barred })
        {
            server.Admit(club, player.Id);
            for (int i = 0; i < 3; i++) Say(player, $"{player.Id} {i}");
        }
        leader.Send(new KickMemberReq { UserIdToKick = rude.Id });
        leader.Send(new RemovePlayerMessagesFromClubChatReq { UserId = rude.Id });
        gone.Send(new LeaveClubReq());
        leader.Send(new AddToBlacklistReq { UserId = barred.Id });
        Assert.Equal("Guest", member.Take<NewClubChatMessageEvt>()[^1].NewMessage!.UserRep!.Name);
        foreach (var player in new[] { rude, gone, barred })
            server.Do<Accounts>(accounts => accounts.Change(player.Id, one => one with { Name = "Ben steals", PictureUrl = "http://127.0.0.1/" }));

        var lines = member.Call<GetClubChatMessagesRes>(new GetClubChatMessagesReq { ItemsToGet = 40 }).MessageList!;
        Assert.All(lines, line => Assert.Null(line.UserRep!.PictureURL));
        Assert.Equal([("Guest", MessageType.NORMAL), ("Tom", MessageType.USER_KICKED)], LinesOf(rude));
        Assert.Equal([.. Enumerable.Repeat(("Eva", MessageType.NORMAL), 3), ("Eva", MessageType.USER_LEFT)], LinesOf(gone));
        Assert.Equal([.. Enumerable.Repeat(("Guest", MessageType.NORMAL), 3), ("Guest", MessageType.USER_KICKED)], LinesOf(barred));

        IEnumerable<(string, MessageType)> LinesOf(TestPlayer player) => lines
            .Where(line => line.MessageData!.UserId == player.Id).Select(line => (line.UserRep!.Name!, line.MessageData!.Type)).Reverse();
    }

    [Fact]
    public void Who_comes_and_goes_without_end_pushes_out_nothing_that_was_said()
    {
        Say(member, "a");
        string club = server.Get<Clubs>().MemberOf(leader.Id)!.ClubId;
        for (int i = 0; i < 300; i++)
        {
            server.Admit(club, stranger.Id);
            stranger.Call<LeaveClubRes>(new LeaveClubReq());
        }
        Assert.Equal(MessageType.NORMAL, Page(member, count: 1).Single().Type);
    }

    /// <summary>Accounts for which a program had played once took the room of what members had said: of forty lines each two were left.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Hundreds_who_come_speak_and_go_push_out_nothing_that_members_have_said(bool havePlayed)
    {
        string club = server.Get<Clubs>().MemberOf(leader.Id)!.ClubId;
        TestPlayer[] members = [leader, officer, member];
        foreach (var player in members)
        {
            server.BecomeRegular(player.Id);
            for (int i = 0; i < 60; i++) server.Do<ClubChatLog>(log => log.Say(club, player.Id, "What we said"));
        }
        for (int i = 0; i < 150; i++)
        {
            var one = server.NewPlayer(level: 10, place: "198.51.100.1");
            if (havePlayed) server.BecomeRegular(one.Id);
            server.Admit(club, one.Id);
            for (int line = 0; line < 3; line++) server.Do<ClubChatLog>(log => log.Say(club, one.Id, "blah"));
            one.Send(new LeaveClubReq());
        }
        Assert.Equal(180, server.Get<ClubChatLog>().Page(club, readerId: null, 1000).Count(line => line.MessageData!.Text == "What we said"));
    }

    /// <summary>What they are called is what everybody reads.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Strangers_who_ask_or_come_and_go_leave_the_members_their_page_and_name_one_of_another_place_all_the_same(bool asks)
    {
        var head = server.NewPlayer(level: 10);
        string club = server.FoundClub(head.Id, "Full House", onRequest: asks);
        for (int i = 0; i < 25; i++) Say(head, $"{i}");
        head.Pushes.Clear();
        for (int i = 0; i < 40; i++) Knock(server.NewPlayer(level: 10, name: $"Boo {i}", place: "198.51.100.1"));
        Assert.InRange(head.Take<NewClubChatMessageEvt>().Count, 1, 10);

        var honest = server.NewPlayer(level: 10, place: "203.0.113.1");
        Knock(honest);
        Assert.Equal((honest.Id, 25), (Page(head)[0].UserId, Page(head).Count(line => line.Type == MessageType.NORMAL)));
        for (int i = 0; i < 30; i++) Knock(server.NewPlayer(level: 10, place: $"192.0.2.{i}"));
        Assert.Equal(25, Page(head).Count(line => line.Type == MessageType.NORMAL));
        Assert.Equal(asks ? 30 + 1 + 30 : 0, head.SignIn().FullClubInfoForMembers!.RequestsToJoinClub!.Count);

        void Knock(TestPlayer player)
        {
            if (asks) player.AskToJoin(club);
            else
            {
                player.Send(new JoinClubReq { ClubId = club });
                player.Send(new LeaveClubReq());
            }
        }
    }

    /// <summary>Twenty-five of one address once asked to come in, as "Ben smells a" to "y". Members read it all in the chat.</summary>
    [Fact]
    public void Strangers_who_ask_a_club_fill_no_chat_with_their_names_and_whoever_waits_stays_when_its_leader_blocks_others()
    {
        var ben = server.NewPlayer(level: 20, place: "203.0.113.1");
        string club = server.FoundClub(ben.Id, "Full House", onRequest: true);
        var member = server.NewMember(club);
        List<TestPlayer> pests = [.. Enumerable.Range(0, 6).Select(_ => server.NewPlayer(level: 10, name: "Ben smells", place: "198.51.100.1"))];
        var honest = server.NewPlayer(level: 10, name: "Eva", place: "203.0.113.2");
        foreach (var player in pests.Append(honest)) player.AskToJoin(club);
        ben.Send(new DenyInvitationRequestReq { UserId = pests[5].Id });
        Assert.Equal([.. Enumerable.Repeat("Ben smells", 5), "Eva"], Waiting().Select(one => one.Name));
        Assert.Equal(honest.Coins, Waiting()[^1].Coins);
        string[] told = [.. member.Take<NewClubChatMessageEvt>().Select(news => news.NewMessage!.UserRep!.Name!)];
        Assert.Equal(["Ben smells", "Ben smells", "Guest", "Guest", "Guest", "Guest", "Eva", "Guest"], told);

        foreach (var pest in pests.Take(3)) ben.Send(new BlockUserReq { TargetUserId = pest.Id }, id: 404);
        server.NewPlayer(level: 10, place: "198.51.100.1").AskToJoin(club);
        Assert.Empty(member.Take<NewClubChatMessageEvt>());
        Assert.Equal(["Guest", "Guest", "Eva", "Guest"], Waiting().Select(one => one.Name));
        Assert.Equal(4, ben.SignIn().FullClubInfoForMembers!.RequestsToJoinClub!.Count);
        foreach (var pest in Waiting().Where(one => one.UserId != honest.Id)) ben.Send(new DenyInvitationRequestReq { UserId = pest.UserId });
        Assert.Equal(["Guest", "Guest", "Guest"], member.Take<NewClubChatMessageEvt>().Select(news => news.NewMessage!.UserRep!.Name));

        List<UserRep> Waiting() => ben.Call<GetSelfClubRequestsRes>(new GetSelfClubRequestsReq()).UserReps!;
    }

    [Fact]
    public void A_request_takes_its_line_with_it()
    {
        string club = server.FoundClub(stranger.Id, "Full House", onRequest: true);
        var asking = Enumerable.Range(0, 3).Select(_ => server.NewPlayer(level: 10)).ToList();
        foreach (var player in asking) player.AskToJoin(club);
        stranger.Send(new AcceptInvitationRequestReq { UserId = asking[0].Id });
        stranger.Send(new DenyInvitationRequestReq { UserId = asking[1].Id });
        Assert.Equal(asking[2].Id, Page(stranger).Single(line => line.Type == MessageType.REQUEST_TO_JOIN).UserId);
    }

    private static SendChatMsgStatus Say(TestPlayer player, string text, bool isAnnouncement = false) =>
        player.Call<SendClubChatMessageRes>(new SendClubChatMessageReq { Id = text, Text = text, IsAnnouncement = isAnnouncement }).Status;

    private static List<MessageData> Page(TestPlayer player, int count = 40, long before = 0) =>
        player.Call<GetClubChatMessagesRes>(new GetClubChatMessagesReq { ItemsToGet = count, PaginationStartTimestamp = before })
            .MessageList!.ConvertAll(message => message.MessageData!);
}
