using DataMainServer.ClubService;
using DataMainServer.User;

namespace LocalServer.Tests;

public sealed class ResidentClubTests
{
    [Fact]
    public void The_town_has_its_clubs_at_their_sizes_with_a_past_and_leaves_a_quarter_free()
    {
        using var server = new TestServer();
        var (clubs, residents) = (server.Get<Clubs>(), server.Get<Accounts>().Residents());

        Assert.All(server.Get<TownClubRules>().Clubs, plan =>
        {
            var members = clubs.MembersOf(server.ClubNamed(plan.Name));
            Assert.Equal(plan.Members, members.Count);
            Assert.Single(members, member => member.Rank == ClubMemberRank.Leader);
        });
        var free = residents.FindAll(account => clubs.MemberOf(account.Id) is null);
        Assert.True(free.Count >= residents.Count / 4 && free.Count(account => account.Level >= ClubRights.OpeningLevel) >= 20);
        var lastWeek = new GetClubLeaderboardsReq { Id = ClubLeaderboardId.WEEKLY_COINS_LAST_WEEK };
        Assert.True(server.NewPlayer(level: 6).Call<GetClubLeaderboardsRes>(lastWeek).Scores!.Count > 12);
    }

    [Fact]
    public void A_club_of_the_town_introduces_itself_in_the_readers_language_until_somebody_has_put_it_differently()
    {
        using var server = new TestServer();
        var (ann, ben) = (server.NewPlayer(level: 8), server.NewPlayer(level: 8));
        ben.Call<SetUserLanguageRes>(new SetUserLanguageReq { LanguageCode = "de" });
        string club = server.ClubNamed("Dolphin Bay");
        Assert.Equal(("Jump in, the water is fine.", "Spring rein, das Wasser ist herrlich."), (Read(ann), Read(ben)));

        server.Do<Clubs>(clubs => clubs.Store(clubs.Get(club) with { Description = "Only for dolphins." }));
        Assert.Equal(("Only for dolphins.", "Only for dolphins."), (Read(ann), Read(ben)));

        string? Read(TestPlayer reader) => reader.Call<GetFullClubInfoForOutsidersRes>(new GetFullClubInfoForOutsidersReq { ClubId = club })
            .FullClubInfo!.BasicClubInfo!.Description;
    }

    /// <summary>Eight addresses with a class each once filled all of them for good.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_clubs_of_the_town_that_ten_addresses_fill_have_seats_for_others_and_above_all_for_who_has_played(bool haveFillersPlayed)
    {
        using var server = new TestServer();
        var clubs = OpenClubs(server).FindAll(club => server.Get<Clubs>().SizeOf(club) < 20);
        var members = clubs.Select((club, i) => NewMember(server, club, $"192.0.2.{i}")).ToList();
        int residents = clubs.Sum(club => server.Get<Clubs>().ResidentsOf(club).Count);
        for (int i = 0; i < 30 * clubs.Count; i++) NewMember(server, clubs[i % clubs.Count], $"198.51.100.{i % 10}", haveFillersPlayed);
        Assert.Equal([true, true, true], new[] { false, false, true }.Select((hasPlayed, i) =>
            clubs.Exists(club => server.Get<Clubs>().MemberOf(NewMember(server, club, $"203.0.113.{i}", hasPlayed).Id) is not null)));
        Assert.All(members, member => Assert.NotNull(server.Get<Clubs>().MemberOf(member.Id)));
        Assert.Equal(residents, clubs.Sum(club => server.Get<Clubs>().ResidentsOf(club).Count));
    }

    /// <param name="daysLater">It is the next class.</param>
    [Theory]
    [InlineData("203.0.113.7", 0)]
    [InlineData("198.51.100.1", 31)]
    public void One_address_leaves_a_class_room_in_the_clubs_of_the_town(string place, int daysLater)
    {
        using var server = new TestServer();
        var clubs = OpenClubs(server).FindAll(club => server.Get<Clubs>().SizeOf(club) < 20);
        for (int i = 0; i < 30 * clubs.Count; i++) NewMember(server, clubs[i % clubs.Count], "198.51.100.1");
        server.Skip(TimeSpan.FromDays(daysLater));
        var pupils = Enumerable.Range(0, 15).Select(i => NewMember(server, clubs[i % clubs.Count], place));
        Assert.All(pupils, pupil => Assert.NotNull(server.Get<Clubs>().MemberOf(pupil.Id)));
    }

    [Fact]
    public void A_club_of_the_town_that_is_nearly_full_parts_with_who_has_long_been_away()
    {
        using var server = new TestServer();
        string club = server.ClubNamed("Dolphin Bay");
        var (gone, faithful) = (NewMember(server, club, "203.0.113.1"), NewMember(server, club, "203.0.113.2"));
        server.Skip(TimeSpan.FromDays(121));
        faithful.SignIn();
        server.Run(TimeSpan.FromHours(1));
        Assert.NotNull(server.Get<Clubs>().MemberOf(gone.Id));
        for (int i = 0; i < 30; i++) NewMember(server, club, "198.51.100.1");
        server.Run(TimeSpan.FromHours(3));
        Assert.Equal((null, club), (server.Get<Clubs>().MemberOf(gone.Id)?.ClubId, server.Get<Clubs>().MemberOf(faithful.Id)?.ClubId));
    }

    /// <summary>Who is sent away at once would else have lost both.</summary>
    [Theory]
    [InlineData("203.0.113.7", false)]
    [InlineData("203.0.113.8", true)]
    public void Nobody_gives_up_his_club_for_one_of_the_town_that_his_place_has_filled(string place, bool comesIn)
    {
        using var server = new TestServer();
        string club = server.ClubNamed("Dolphin Bay");
        foreach (string filled in (string[])[server.ClubNamed("Lemon Grove"), club])
            for (int i = 0; i < 30; i++) NewMember(server, filled, "203.0.113.7", hasPlayed: true);
        string former = server.FoundClub(server.NewPlayer(level: 40).Id);
        var player = server.NewPlayer(level: 40, place: place);
        server.BecomeRegular(player.Id);
        server.Admit(former, player.Id);
        player.Send(new JoinClubReq { ClubId = club, LeavingClubId = former });
        server.Run(1);
        Assert.Equal(comesIn ? club : former, server.Get<Clubs>().MemberOf(player.Id)?.ClubId);
    }

    /// <summary>Each of them once counted himself, and so they could leave their club for none that was nearly full.</summary>
    [Fact]
    public void One_of_two_from_a_house_changes_to_a_club_of_the_town_that_is_nearly_full()
    {
        using var server = new TestServer();
        var (former, club) = (server.ClubNamed("Lemon Grove"), server.ClubNamed("Dolphin Bay"));
        for (int i = 0; i < 30; i++) NewMember(server, club, "198.51.100.1");
        var (one, _) = (NewMember(server, former, "203.0.113.7"), NewMember(server, former, "203.0.113.7"));
        one.Send(new JoinClubReq { ClubId = club, LeavingClubId = former });
        Assert.Equal(club, server.Get<Clubs>().MemberOf(one.Id)?.ClubId);
    }

    /// <summary>Sixteen strangers from eight addresses once emptied a club of a class.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_class_keeps_its_seats_in_a_club_of_the_town_whoever_comes(bool havePlayed)
    {
        using var server = new TestServer();
        string club = server.ClubNamed("Dolphin Bay");
        var pupils = Enumerable.Range(0, 15).Select(_ => NewMember(server, club, "203.0.113.7", havePlayed)).ToList();
        for (int i = 0; i < 30; i++) NewMember(server, club, $"198.51.100.{i}", hasPlayed: true);
        server.Run(TimeSpan.FromHours(2));
        Assert.Empty(pupils.Select(pupil => pupil.Id).Except(server.Get<Clubs>().PeopleOf(club)));
    }

    [Fact]
    public void A_request_is_answered_within_minutes_even_across_a_restart()
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level: 6);
        ann.AskToJoin(server.ClubNamed("Olive Branch"));

        server.Restart(after: TimeSpan.FromMinutes(4));

        Assert.Equal("Olive Branch", ann.SignIn().FullClubInfoForMembers!.BasicClubInfo!.ClubName);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Four_residents_come_to_a_new_club_within_the_hour(bool onRequest)
    {
        using var server = new TestServer(lively: true);
        var ann = server.NewPlayer(level: 6);
        string club = server.FoundClub(ann.Id, onRequest: onRequest);

        server.Restart(after: TimeSpan.FromHours(1));

        var own = ann.SignIn().FullClubInfoForMembers!;
        Assert.Equal(onRequest ? (1, 4) : (5, 0), (own.MemberList!.Count, own.RequestsToJoinClub!.Count));
        Assert.Equal(club, own.BasicClubInfo!.Id);
    }

    /// <summary>A club once stayed without residents, and so without battles, for good.</summary>
    [Fact]
    public void They_also_come_when_others_fill_it_by_day_and_go_before_midnight()
    {
        using var server = new TestServer(lively: true);
        string club = server.FoundClub(server.NewPlayer(level: 6).Id);
        for (int day = 0; day < 3; day++)
        {
            var strangers = Enumerable.Range(0, 4).Select(_ => server.NewMember(club)).ToList();
            for (int hour = 0; hour < 12; hour++) server.Skip(TimeSpan.FromHours(1));
            // Now and then one comes by himself.
            if (day == 0) Assert.InRange(server.Get<Clubs>().SizeOf(club), 5, 7);
            strangers.ForEach(stranger => stranger.Send(new LeaveClubReq()));
            server.Skip(TimeSpan.FromHours(12));
        }
        Assert.InRange(server.Get<Clubs>().SizeOf(club), 5, 10);
    }

    [Fact]
    public void None_takes_a_seat_from_a_class_that_founds_its_club()
    {
        using var server = new TestServer(lively: true);
        string club = server.FoundClub(server.NewPlayer(level: 6).Id);
        for (int i = 1; i < 30; i++)
        {
            server.NewMember(club);
            server.Run(10);
        }
        Assert.Equal((30, 0), (server.Get<Clubs>().SizeOf(club), server.Get<Clubs>().ResidentsOf(club).Count));
    }

    /// <summary>A false member once had all of them in within minutes, and the leader's friends found the club full.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_invites_them_all_as_many_seats_stay_free_as_they_take(bool isLeader)
    {
        using var server = new TestServer();
        var (clubs, leader) = (server.Get<Clubs>(), server.NewPlayer(level: 12));
        string club = server.FoundClub(leader.Id);
        var member = server.NewMember(club);
        server.Do<Shelf<PlayRecord>>(records => records.Change(member.Id, record => record.Losses = 10));
        server.Do<Shelf<PlayRecord>>(records => records.Change(leader.Id, record => record.Losses = 10));
        foreach (var one in clubs.FreeResidents()) (isLeader ? leader : member).Send(new SendInvitationToUserReq { TargetUserId = one.Id });
        Assert.True(clubs.InvitationsBy(club).Count > 20);
        server.Run(TimeSpan.FromMinutes(3));
        Assert.Equal((14, 16), (clubs.ResidentsOf(club).Count, clubs.SizeOf(club)));
        Assert.Empty(clubs.InvitationsBy(club));
    }

    /// <summary>The leader of a club can't leave it, and whoever founded one next once waited for him alone.</summary>
    [Fact]
    public void Of_a_club_that_is_given_up_the_residents_go_to_a_new_one_but_for_the_one_who_leads_it()
    {
        using var server = new TestServer(lively: true);
        var clubs = server.Get<Clubs>();
        var founder = server.NewPlayer(level: 20, place: "203.0.113.1");
        string former = server.FoundClub(founder.Id);
        clubs.FreeResidents().Take(2).ToList().ForEach(one => server.Admit(former, one.Id));
        founder.Send(new TransferLeaderRankReq { TargetUserId = clubs.ResidentsOf(former)[0].Id });
        server.Skip(TimeSpan.FromDays(8));
        foreach (var one in clubs.ResidentsOf(former)) server.Do<Accounts>(all => all.Change(one.Id, account => account with { Level = 90 }));

        string club = server.FoundClub(server.NewPlayer(level: 90, place: "203.0.113.2").Id, "Red Shutters", minLevel: 90);
        server.Run(TimeSpan.FromHours(2));
        Assert.Single(clubs.ResidentsOf(club));
    }

    [Fact]
    public void Residents_come_and_go_but_leave_every_club_its_leader_and_its_quorum_and_a_quarter_stay_free()
    {
        using var server = new TestServer(lively: true);
        server.NewPlayer();
        var (clubs, residents) = (server.Get<Clubs>(), server.Get<Accounts>().Residents());
        var sizes = clubs.All().ToDictionary(club => club.Id, club => clubs.SizeOf(club.Id));
        List<Member> came = [], went = [];
        server.Get<ClubMembership>().Joined += came.Add;
        server.Get<ClubMembership>().Left += went.Add;

        server.Run(TimeSpan.FromHours(8));

        Assert.NotEmpty(came);
        Assert.NotEmpty(went);
        Assert.All(went, member => Assert.Equal(ClubMemberRank.NormalMember, member.Rank));
        Assert.All(sizes, before => Assert.InRange(clubs.SizeOf(before.Key), Math.Min(before.Value, 5), 30));
        Assert.InRange(residents.Count(account => clubs.MemberOf(account.Id) is null), residents.Count / 4, residents.Count / 2);
    }

    /// <summary>An invitation that she let wait once kept all others away.</summary>
    [Fact]
    public void A_player_without_a_club_is_invited_once_and_greeted_when_she_comes()
    {
        using var server = new TestServer(lively: true);
        var (ann, ben) = (server.NewPlayer(level: 12, name: "Ann"), server.NewPlayer(level: 20));
        string bens = server.FoundClub(ben.Id);
        server.Do<Friendships>(friendships => friendships.Begin(ann.Id, ben.Id));
        ben.Send(new SendInvitationToUserReq { TargetUserId = ann.Id });
        Assert.Single(ann.Take<UserClubInvitationsChangedEvt>());

        var invitations = ann.WaitFor<UserClubInvitationsChangedEvt>(seconds: 600).UserClubInvitationsData!.ClubInvitationsForUser!;
        ann.Send(new DenyInvitationByUserReq { ClubId = Assert.Single(invitations, one => one.ClubId != bens).ClubId });
        server.Run(TimeSpan.FromMinutes(20));
        Assert.Equal(bens, Assert.Single(server.Get<Clubs>().InvitationsOf(ann.Id)).ClubId);

        var (clubs, residents) = (server.Get<Clubs>(), server.Get<Residents>());
        var awake = clubs.OfResidents().First(club => clubs.Obstacle(club, ann.Account) == AddUserStatus.SUCCESS
            && clubs.ResidentsOf(club.Id).Exists(member => residents.IsAwake(member.Id)));
        server.Admit(awake.Id, ann.Id);
        server.Run(90);
        Assert.Contains(ann.Take<NewClubChatMessageEvt>(), news =>
            server.Get<PhraseBook>()
                .Translate(news.NewMessage!.MessageData!.Text ?? "", "en") is "Welcome to the club!" or "Pull up a chair!");
    }

    /// <summary>A stranger once made them officers of "Hanna stinks", and they invited the whole town.</summary>
    [Fact]
    public void Residents_invite_nobody_to_a_club_that_a_person_has_named()
    {
        using var server = new TestServer(lively: true);
        server.Do<Clubs>(clubs => clubs.All().ForEach(club => clubs.Store(club with { MinLevel = 100 })));
        string club = server.FoundClub(server.NewPlayer(level: 20).Id);
        foreach (var one in server.Get<Clubs>().FreeResidents().FindAll(one => server.Get<Residents>().IsAwake(one.Id)).Take(5))
            server.Do<ClubMembership>(members => members.TryAdmit(server.Get<Clubs>().Get(club), one.Id, ClubMemberRank.Officer_Invites));
        var ann = server.NewPlayer(level: 12);
        server.Run(TimeSpan.FromMinutes(10));
        Assert.True(server.Get<Clubs>().SizeOf(club) > 5);
        Assert.Empty(server.Get<Clubs>().InvitationsOf(ann.Id));
    }

    private static List<string> OpenClubs(TestServer server) =>
        [.. server.Get<Clubs>().All().Where(club => club is { Entry: MemberAquireMethod.Join, RequiredLevel: <= 40 }).Select(club => club.Id).Take(5)];

    private static TestPlayer NewMember(TestServer server, string club, string place, bool hasPlayed = false)
    {
        var player = server.NewPlayer(level: 40, place: place);
        if (hasPlayed) server.BecomeRegular(player.Id);
        player.Send(new JoinClubReq { ClubId = club });
        return player;
    }
}
