/*
 * Checks how the residents, the server's own characters, fill clubs beside the players: they have
 * clubs of their own, answer requests and invitations, and give up seats when people need them.
 * Each test starts its own server and moves its clock by running or restarting it, since residents
 * act only as time passes. Servers started as lively also let residents move about unasked; the
 * others keep still, so that exact counts hold.
 */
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

        // Each planned club must exist under its name, with exactly the planned number of members
        // and one leader.
        Assert.All(server.Get<TownClubRules>().Clubs, plan =>
        {
            var members = clubs.MembersOf(server.ClubNamed(plan.Name));
            Assert.Equal(plan.Members, members.Count);
            Assert.Single(members, member => member.Rank == ClubMemberRank.Leader);
        });
        var free = residents.FindAll(account => clubs.MemberOf(account.Id) is null);
        // Free residents are the reserve for clubs that players found, and at least 20 of them
        // must have the level at which clubs open to them.
        Assert.True(free.Count >= residents.Count / 4 && free.Count(account => account.Level >= ClubRights.OpeningLevel) >= 20);
        var lastWeek = new GetClubLeaderboardsReq { Id = ClubLeaderboardId.WEEKLY_COINS_LAST_WEEK };
        // The server has only just started, so a filled leaderboard for last week shows that the
        // clubs were given a past.
        Assert.True(server.NewPlayer(level: 6).Call<GetClubLeaderboardsRes>(lastWeek).Scores!.Count > 12);
    }

    /// <summary>
    /// The built-in text is translated for whoever reads it, here English for one and German for
    /// the other. Once the description is changed, both get the new words as they stand.
    /// </summary>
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

    /// <summary>
    /// The request has to outlive the restart, and the answer falls due within the four minutes
    /// that pass with it.
    /// </summary>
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
        // An open club has its founder and four residents, 5 in all; one on request has the
        // founder alone and four requests that wait for her.
        Assert.Equal(onRequest ? (1, 4) : (5, 0), (own.MemberList!.Count, own.RequestsToJoinClub!.Count));
        Assert.Equal(club, own.BasicClubInfo!.Id);
    }

    /// <summary>
    /// Residents accept until the free seats are as many as theirs. Of 30 seats two belong to
    /// people, and the other 28 are split into 14 for residents and 14 free, which makes a size of
    /// 16. Invitations beyond that lapse, whoever sent them.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_invites_them_all_as_many_seats_stay_free_as_they_take(bool isLeader)
    {
        using var server = new TestServer();
        var (clubs, leader) = (server.Get<Clubs>(), server.NewPlayer(level: 12));
        string club = server.FoundClub(leader.Id);
        var member = server.NewMember(club);
        foreach (var one in clubs.FreeResidents()) (isLeader ? leader : member).Send(new SendInvitationToUserReq { TargetUserId = one.Id });
        Assert.True(clubs.InvitationsBy(club).Count > 20);
        server.Run(TimeSpan.FromMinutes(3));
        Assert.Equal((14, 16), (clubs.ResidentsOf(club).Count, clubs.SizeOf(club)));
        Assert.Empty(clubs.InvitationsBy(club));
    }

    [Fact]
    public void Thirty_friends_fit_into_their_club_for_residents_make_room()
    {
        using var server = new TestServer();
        var clubs = server.Get<Clubs>();
        string club = server.FoundClub(server.NewPlayer(level: 12).Id);
        foreach (var resident in clubs.FreeResidents().Take(4)) server.Admit(club, resident.Id);
        // The leader and four residents leave 25 seats, so by the 26th friend at the latest a
        // resident has to go for each newcomer. In the end 1 + 29 people hold all 30 seats.
        for (int friends = 1; friends < 30; friends++)
            Assert.Equal(AddUserStatus.SUCCESS, server.NewPlayer(level: 12).Call<JoinClubRes>(new JoinClubReq { ClubId = club }).Status);
        Assert.Equal(30, clubs.PeopleOf(club).Count);
    }

    [Fact]
    public void A_club_that_residents_had_filled_has_room_again_after_a_start()
    {
        using var server = new TestServer();
        string club = server.FoundClub(server.NewPlayer(level: 12).Id);
        // Stored directly and not through Admit, so that 29 residents and the leader really fill
        // all 30 seats. The start that follows has to make room.
        foreach (var resident in server.Get<Clubs>().FreeResidents().Take(29))
            server.Do<Clubs>(clubs => clubs.Store(new Member(resident.Id, club, ClubMemberRank.NormalMember, server.Now)));
        server.Restart();
        Assert.Equal(AddUserStatus.SUCCESS, server.NewPlayer(level: 12).Call<JoinClubRes>(new JoinClubReq { ClubId = club }).Status);
    }

    /// <summary>
    /// Eight hours of free movement must keep the bounds: only plain members leave, and between a
    /// quarter and half of the residents are without a club at the end.
    /// </summary>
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
        // A club of 12 may shrink to 5, but one that began with 3 may not fall below 3.
        Assert.All(sizes, before => Assert.InRange(clubs.SizeOf(before.Key), Math.Min(before.Value, 5), 30));
        Assert.InRange(residents.Count(account => clubs.MemberOf(account.Id) is null), residents.Count / 4, residents.Count / 2);
    }

    [Fact]
    public void A_player_without_a_club_is_invited_once_and_greeted_when_she_comes()
    {
        using var server = new TestServer(lively: true);
        var (ann, ben) = (server.NewPlayer(level: 12, name: "Ann"), server.NewPlayer(level: 20));
        string bens = server.FoundClub(ben.Id);
        server.Do<Friendships>(friendships => friendships.Begin(ann.Id, ben.Id));
        ben.Send(new SendInvitationToUserReq { TargetUserId = ann.Id });
        // Ben's invitation is taken out here, so that the wait below ends with the one from the
        // town.
        Assert.Single(ann.Take<UserClubInvitationsChangedEvt>());

        var invitations = ann.WaitFor<UserClubInvitationsChangedEvt>(seconds: 600).UserClubInvitationsData!.ClubInvitationsForUser!;
        ann.Send(new DenyInvitationByUserReq { ClubId = Assert.Single(invitations, one => one.ClubId != bens).ClubId });
        server.Run(TimeSpan.FromMinutes(20));
        // Once declined, the town doesn't ask again within 20 minutes, and declining one club
        // leaves Ben's invitation alone.
        Assert.Equal(bens, Assert.Single(server.Get<Clubs>().InvitationsOf(ann.Id)).ClubId);

        var (clubs, residents) = (server.Get<Clubs>(), server.Get<Residents>());
        // A greeting needs somebody awake to give it, so the club must have such a resident as
        // well as nothing that bars Ann.
        var awake = clubs.OfResidents().First(club => clubs.Obstacle(club, ann.Account) == AddUserStatus.SUCCESS
            && clubs.ResidentsOf(club.Id).Exists(member => residents.IsAwake(member.Id)));
        server.Admit(awake.Id, ann.Id);
        server.Run(90);
        // The greeting may be in another language, so it is compared in English, and either phrase
        // will do.
        Assert.Contains(ann.Take<NewClubChatMessageEvt>(), news =>
            server.Get<PhraseBook>()
                .Translate(news.NewMessage!.MessageData!.Text ?? "", "en") is "Welcome to the club!" or "Pull up a chair!");
    }
}
