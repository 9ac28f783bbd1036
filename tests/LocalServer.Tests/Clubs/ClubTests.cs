using DataMainServer.ClubService;
using DataMainServer.Friends;
using DataMainServer.PersistentNotifications;
using static DataMainServer.ClubService.ClubMemberRank;

namespace LocalServer.Tests;

public sealed class ClubTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer ann, ben;

    public ClubTests() => (ann, ben) = (server.NewPlayer(level: 12, coins: 50_000, name: "Ann"), server.NewPlayer(level: 8, name: "Ben"));

    private Clubs Clubs => server.Get<Clubs>();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("Ab", "", ClubCreateStatus.FAIL_INVALID_NAME)]
    [InlineData("  Ab  ", "", ClubCreateStatus.FAIL_INVALID_NAME)]
    [InlineData("One letter too many!!", "", ClubCreateStatus.FAIL_INVALID_NAME)]
    [InlineData("CAFÉ MELTEMI", "", ClubCreateStatus.FAIL_CLUB_NAME_TAKEN)]
    [InlineData("𝖢𝖺𝖿é Ｍeltemi", "", ClubCreateStatus.FAIL_CLUB_NAME_TAKEN)]
    [InlineData("Cafè-Méltemi", "", ClubCreateStatus.FAIL_CLUB_NAME_TAKEN)]
    [InlineData("Café MeItemiʹ", "", ClubCreateStatus.FAIL_CLUB_NAME_TAKEN)]
    [InlineData("Тһе old harbour", "", ClubCreateStatus.FAIL_CLUB_NAME_TAKEN)]
    [InlineData("Abc", "Ask the admin", ClubCreateStatus.FAIL_INVALID_DESCRIPTION)]
    [InlineData("Abc", "", ClubCreateStatus.SUCCESS)]
    [InlineData("Café Meltemi (4b)", "", ClubCreateStatus.SUCCESS)]
    public void Founding_checks_name_and_description_and_costs_nothing_here(string name, string description, ClubCreateStatus expected)
    {
        var (charter, charges) = (TestClubs.Charter(name, minLevel: 50), ann.Account.Charges);
        charter.BasicClubInfo!.Description = description;

        Assert.Equal(expected, ann.Call<CreateClubRes>(charter).ClubCreateStatus);

        Assert.Equal(expected == ClubCreateStatus.SUCCESS ? Leader : null, Clubs.MemberOf(ann.Id)?.Rank);
        Assert.Equal(charges, ann.Account.Charges);
    }

    [Fact]
    public void Level_five_neither_joins_nor_asks_nor_founds()
    {
        var child = server.NewPlayer(level: 5);

        Assert.Equal(AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS, Join(child, server.FoundClub(ann.Id)));
        Assert.Equal(RequestInviationStatus.FAIL_SENDER_DOESNT_MEET_REQUIREMENTS, child.AskToJoin(server.ClubNamed("Olive Branch")));
        Assert.True(child.IsRefused(TestClubs.Charter("Too Young")));
    }

    [Theory]
    [InlineData("The Old Harbour", AddUserStatus.FAIL_CLUB_FULL)]
    [InlineData("Tavla Kahvesi", AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS)]
    [InlineData("Olive Branch", AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD)]
    [InlineData("Lemon Grove", AddUserStatus.SUCCESS)]
    public void A_club_takes_who_meets_its_terms(string club, AddUserStatus expected) =>
        Assert.Equal(expected, Join(ben, server.ClubNamed(club)));

    [Theory]
    [InlineData("Dolphin Bay", AddUserStatus.SUCCESS)]
    [InlineData("The Old Harbour", AddUserStatus.FAIL_CLUB_FULL)]
    [InlineData("Tavla Kahvesi", AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS)]
    [InlineData("Olive Branch", AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD)]
    [InlineData("Blue Shutters", AddUserStatus.FAIL_TARGET_BLACKLISTED)]
    [InlineData("Lemon Grove", AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB)]
    public void Who_changes_clubs_is_in_the_new_one_or_stays_in_his_own(string club, AddUserStatus expected)
    {
        server.FoundClub(ann.Id);
        ann.Send(new AddToBlacklistReq { UserId = ben.Id });
        string own = server.ClubNamed("Lemon Grove"), other = server.ClubNamed(club);
        Join(ben, own);

        Assert.Equal(expected, Join(ben, other, leaving: own));

        Assert.Equal(expected == AddUserStatus.SUCCESS ? other : own, Clubs.MemberOf(ben.Id)!.ClubId);
    }

    [Fact]
    public void Nobody_leaves_a_club_that_he_leads_or_didnt_agree_to_leave()
    {
        string own = server.FoundClub(ann.Id, onRequest: true), other = server.ClubNamed("Lemon Grove"), third = server.ClubNamed("Dolphin Bay");
        var champion = server.NewPlayer(level: 12);
        string champions = server.FoundClub(champion.Id, "Champions", onRequest: true);
        ben.AskToJoin(own);
        Accept(ann, ben);

        Assert.Equal(AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB, Join(ann, other, leaving: own));
        Assert.Equal(AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB, Join(ben, other, leaving: third));
        Assert.Equal(RequestInviationStatus.FAIL_SENDER_ALREADY_IN_CLUB, ben.AskToJoin(own));
        ann.AskToJoin(champions);
        Accept(champion, ann);
        Assert.Equal(AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB, Join(ann, champions, leaving: own));

        Assert.Equal([own, own], [Clubs.MemberOf(ann.Id)!.ClubId, Clubs.MemberOf(ben.Id)!.ClubId]);
    }

    /// <summary>The other club's leader once took him out of his own when she liked.</summary>
    [Fact]
    public void A_member_who_asks_another_club_is_invited_and_changes_when_he_likes()
    {
        string own = server.ClubNamed("Lemon Grove"), other = server.FoundClub(ann.Id, onRequest: true);
        var officer = server.NewMember(other, Officer_Invites);
        Join(ben, own);

        Assert.Equal(RequestInviationStatus.SUCCESS, ben.AskToJoin(other));
        Assert.Equal(AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD, Join(ben, other, leaving: own));
        Assert.Equal(AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB, Accept(officer, ben).Status);

        Assert.Equal(own, Clubs.MemberOf(ben.Id)!.ClubId);
        var waiting = ben.Take<UserClubInvitationsChangedEvt>()[^1].UserClubInvitationsData!;
        Assert.Equal((null, other), (waiting.ClubIdThatYouHaveARequestFor, Assert.Single(waiting.ClubInvitationsForUser!).ClubId));
        // What an officer has promised holds while he is one; after that he asks again.
        ann.Send(new ChangeMemberRankReq { TargetUserId = officer.Id, NewRank = NormalMember });
        Assert.Equal(AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD, Join(ben, other, leaving: own));
        ben.AskToJoin(other);
        Accept(ann, ben);
        Assert.Equal(AddUserStatus.SUCCESS, Join(ben, other, leaving: own));
        Assert.Equal(other, Clubs.MemberOf(ben.Id)!.ClubId);
        Assert.Empty(Clubs.InvitationsBy(other));
    }

    /// <summary>He once came back between being removed and being blocked, and a member couldn't be blocked.</summary>
    [Fact]
    public void Who_is_blocked_is_removed_in_the_same_step_by_those_who_may_remove_him()
    {
        string club = server.FoundClub(ann.Id);
        var (officer, peer) = (server.NewMember(club, Officer_InvitesExpels), server.NewMember(club, Officer_InvitesExpels));
        Join(ben, club);

        Assert.Equal(AddToBlacklistStatus.FAIL_TARGET_IS_MEMBER, Block(officer, peer));
        Assert.Equal(AddToBlacklistStatus.FAIL_TARGET_IS_MEMBER, Block(ann, ann));
        Assert.Equal(AddToBlacklistStatus.SUCCESS, Block(ann, ben));

        Assert.Equal(AddUserStatus.FAIL_TARGET_BLACKLISTED, Join(ben, club));
        Assert.Equal([ben.Id], Clubs.BlacklistOf(club));
        Assert.Equal([ann.Id, officer.Id, peer.Id], Clubs.MembersOf(club).Select(member => member.UserId));

        static AddToBlacklistStatus Block(TestPlayer who, TestPlayer whom) =>
            who.Call<AddToBlacklistRes>(new AddToBlacklistReq { UserId = whom.Id }).Status;
    }

    [Fact]
    public void An_officer_who_has_filled_the_list_can_still_be_kept_out()
    {
        string club = server.FoundClub(ann.Id);
        var officer = server.NewMember(club, Officer_InvitesExpels);
        for (int i = 0; i < 50; i++)
        {
            string stranger = server.NewPlayer().Id;
            server.Do((Database db) => db.Run($"INSERT INTO club_blacklist VALUES ({club}, {stranger}, 'One')"));
        }
        AddToBlacklistReq request = new() { UserId = ben.Id };
        Assert.Equal(AddToBlacklistStatus.FAIL_MAX_LIST_CAPACITY_REACHED, officer.Call<AddToBlacklistRes>(request).Status);
        Assert.Equal(AddToBlacklistStatus.SUCCESS, ann.Call<AddToBlacklistRes>(new AddToBlacklistReq { UserId = officer.Id }).Status);
    }

    [Fact]
    public void Only_the_first_club_brings_a_gift()
    {
        Join(ben, server.ClubNamed("Lemon Grove"));
        Assert.Equal(AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB, Join(ben, server.ClubNamed("Dolphin Bay")));
        ben.Send(new LeaveClubReq());
        Join(ben, server.ClubNamed("Dolphin Bay"));

        var snapshot = ben.SignIn();
        Assert.Equal(PersistentNotificationType.FirstClubJoin, Assert.Single(snapshot.PersistentNotifications!.Notifications!).Type);
        Assert.True(snapshot.DidEverBelongToClub);
        var badge = snapshot.UserRep!.BasicClubInfo!;
        Assert.Equal(("Dolphin Bay", (sbyte)ClubMemberRank.NormalMember), (badge.ClubName, badge.ClubRank));
    }

    [Fact]
    public void A_change_is_one_push_and_then_its_line_and_who_is_removed_gets_no_club()
    {
        string club = server.FoundClub(ann.Id, onRequest: true);
        ann.Pushes.Clear();

        ben.AskToJoin(club);
        ann.Send(new AcceptInvitationRequestReq { UserId = ben.Id });
        ann.Send(new ChangeMemberRankReq { TargetUserId = ben.Id, NewRank = Officer });
        ann.Send(new KickMemberReq { UserIdToKick = ben.Id });

        var told = ann.Pushes.ConvertAll(push => push is NewClubChatMessageEvt { NewMessage.MessageData: { } line }
            ? (What: $"{line.Type}", Stamp: line.SendTimestamp)
            : (What: "club", Stamp: ((ClubInfoChangedEvt)push).Timestamp));
        Assert.Equal(
            ["club", "REQUEST_TO_JOIN", "club", "USER_JOINED", "club", "USER_PROMOTED", "club", "USER_KICKED"],
            told.Select(push => push.What));
        Assert.Equal(told.Select(push => push.Stamp).Distinct().Order(), told.Select(push => push.Stamp));
        Assert.Null(ben.Take<ClubInfoChangedEvt>()[^1].FullClubInfoForMembers);
    }

    [Theory]
    [InlineData(NormalMember, false, false, false)]
    [InlineData(Officer, false, false, true)]
    [InlineData(Officer_Invites, true, false, true)]
    [InlineData(Officer_Expels, false, true, true)]
    [InlineData(Officer_InvitesExpels, true, true, true)]
    public void Each_rank_may_do_its_own_and_no_more(ClubMemberRank rank, bool handlesRequests, bool expels, bool seesBlacklist)
    {
        string club = server.FoundClub(ann.Id, onRequest: true);
        var (actor, peer, plain) = (server.NewMember(club, rank), server.NewMember(club, rank), server.NewMember(club));
        ben.AskToJoin(club);

        Assert.Equal(handlesRequests, !actor.IsRefused(new GetSelfClubRequestsReq()));
        Assert.Equal(seesBlacklist, !actor.IsRefused(new GetSelfClubBlacklistReq()));
        actor.Send(new AcceptInvitationRequestReq { UserId = ben.Id });
        actor.Send(new AddToBlacklistReq { UserId = server.NewPlayer().Id });
        actor.Send(new ChangeMemberRankReq { TargetUserId = peer.Id, NewRank = Leader });
        actor.Send(new TransferLeaderRankReq { TargetUserId = peer.Id });
        actor.Send(new EditClubBasicInfoReq { CountryCode = "TR", OfficerPowers = Officer });
        actor.Send(new DisbandClubReq());
        foreach (var target in new[] { ann, peer, plain }) actor.Send(new KickMemberReq { UserIdToKick = target.Id });

        Assert.Equal(handlesRequests, Clubs.MemberOf(ben.Id) is not null);
        Assert.Equal(handlesRequests, Clubs.BlacklistOf(club).Count == 1);
        Assert.Equal(expels, Clubs.MemberOf(plain.Id) is null);
        Assert.Equal((Leader, rank, "GR"), (Clubs.MemberOf(ann.Id)!.Rank, Clubs.MemberOf(peer.Id)!.Rank, Clubs.Get(club).Country));
    }

    [Fact]
    public void A_leader_has_no_say_in_another_club()
    {
        server.FoundClub(ann.Id);
        Join(ben, server.ClubNamed("Lemon Grove"));

        ann.Send(new KickMemberReq { UserIdToKick = ben.Id });
        ann.Send(new TransferLeaderRankReq { TargetUserId = ben.Id });

        Assert.Equal(NormalMember, Clubs.MemberOf(ben.Id)!.Rank);
    }

    /// <summary>Two who passed it on to him again and again once kept a third in their club for good.</summary>
    [Fact]
    public void Who_has_passed_the_leadership_on_has_time_to_leave()
    {
        string club = server.FoundClub(ann.Id);
        var cleo = server.NewPlayer(level: 8, name: "Cleo");
        Join(ben, club);
        Join(cleo, club);
        Assert.Equal(
            [TransferLeaderRankStatus.SUCCESS, TransferLeaderRankStatus.SUCCESS, TransferLeaderRankStatus.FAIL_SENDER_NO_PERMISSIONS],
            [HandOver(ann, ben), HandOver(ben, ann), HandOver(ann, ben)]);
        // She had mistaken him for Cleo.
        Assert.Equal(TransferLeaderRankStatus.SUCCESS, HandOver(ann, cleo));
        server.Run(TimeSpan.FromMinutes(6));
        Assert.Equal(TransferLeaderRankStatus.SUCCESS, HandOver(cleo, ben));
        Assert.Equal(RemoveClubMemberStatus.SUCCESS, ann.Call<LeaveClubRes>(new LeaveClubReq()).Status);

        static TransferLeaderRankStatus HandOver(TestPlayer leader, TestPlayer to) =>
            leader.Call<TransferLeaderRankRes>(new TransferLeaderRankReq { TargetUserId = to.Id }).Status;
    }

    /// <summary>Whoever had her in his club could write to the whole town in her name.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_leaders_words_about_the_club_go_with_his_office(bool deletesHisAccount)
    {
        string club = server.FoundClub(ben.Id);
        Join(ann, club);
        server.BecomeRegular(ann.Id);
        if (deletesHisAccount) server.Do<Accounts>(accounts => accounts.Delete(ben.Id));
        else ben.Send(new TransferLeaderRankReq { TargetUserId = ann.Id });
        var page = server.NewPlayer().Call<GetFullClubInfoForOutsidersRes>(new GetFullClubInfoForOutsidersReq { ClubId = club }).FullClubInfo!;
        Assert.Equal((ann.Id, ""), (page.MemberList!.Find(one => one.ClubMember!.Rank == Leader)!.UserRep!.UserId, page.BasicClubInfo!.Description));
    }

    /// <summary>Whoever had tried a full club five times was kept out when somebody made room for him.</summary>
    [Fact]
    public void Whoever_finds_no_seat_has_asked_for_nothing()
    {
        string club = server.FoundClub(ann.Id);
        List<TestPlayer> others = [.. Enumerable.Range(0, server.Get<ClubRules>().MostMembers - 1).Select(_ => server.NewMember(club))];
        for (int i = 0; i < 10; i++) Assert.Equal(AddUserStatus.FAIL_CLUB_FULL, Join(ben, club));
        ann.Send(new KickMemberReq { UserIdToKick = others[0].Id });
        Assert.Equal(AddUserStatus.SUCCESS, Join(ben, club));
    }

    /// <summary>Half of a class read "full" in the open club of a teacher who wasn't there, and could then not ask her either.</summary>
    [Fact]
    public void Whoever_finds_the_seats_of_an_open_club_kept_for_others_can_ask_its_leader()
    {
        var teacher = server.NewPlayer(level: 12, place: "198.51.100.7");
        string club = server.FoundClub(teacher.Id);
        var outside = Enumerable.Range(0, 29).Select(_ => server.NewPlayer(level: 12, place: "203.0.113.9"))
            .Where(pupil => Join(pupil, club) != AddUserStatus.SUCCESS).ToList();
        Assert.InRange(outside.Count, 10, 20);
        for (int i = 0; i < 6; i++)
            Assert.All(outside, pupil => Assert.Equal(AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD, Join(pupil, club)));
        Assert.Equal((MemberAquireMethod.RequestInvitation, MemberAquireMethod.RequestInvitation), EntryFor(outside[0]));
        Assert.Equal((MemberAquireMethod.Join, MemberAquireMethod.Join), EntryFor(ann));

        outside.ForEach(pupil => pupil.AskToJoin(club));
        Assert.Equal(outside.ConvertAll(pupil => pupil.Id), Clubs.RequestsTo(club));
        Assert.All(outside, pupil => Assert.Equal(AddUserStatus.SUCCESS, Accept(teacher, pupil).Status));

        // Now it is full, and nobody need ask.
        Assert.Equal(AddUserStatus.FAIL_CLUB_FULL, Join(ben, club));
        ben.AskToJoin(club);
        Assert.Empty(Clubs.RequestsTo(club));

        (MemberAquireMethod InList, MemberAquireMethod OnPage) EntryFor(TestPlayer reader)
        {
            string name = Clubs.Get(club).Name;
            var found = reader.Call<SearchClubRes>(new SearchClubReq { TextToSearch = name }).ResultList!.Single(one => one.ClubInfo!.Id == club);
            var page = reader.Call<GetFullClubInfoForOutsidersRes>(new GetFullClubInfoForOutsidersReq { ClubId = club }).FullClubInfo!;
            Assert.Equal(GetClubsResItemStatus.CAN_TRY_TO_JOIN, found.Status);
            return (found.ClubInfo!.MemberAquireMethod, page.BasicClubInfo!.MemberAquireMethod);
        }
    }

    [Fact]
    public void Who_asks_to_be_let_in_is_named_to_those_who_can_answer_him_and_to_others_once_they_can()
    {
        string club = server.FoundClub(ann.Id, onRequest: true);
        TestPlayer member = server.NewMember(club), officer = server.NewMember(club, Officer_Invites);
        ben.AskToJoin(club);
        server.Run(10);
        Assert.Equal([1, 0, 1], Told());
        ann.Send(new ChangeMemberRankReq { TargetUserId = member.Id, NewRank = Officer });
        server.Run(10);
        Assert.Equal([1, 1, 1], Told());

        IEnumerable<int> Told() => new[] { ann, member, officer }
            .Select(reader => reader.Take<ClubInfoChangedEvt>()[^1].FullClubInfoForMembers!.RequestsToJoinClub!.Count);
    }

    [Fact]
    public void New_powers_hold_for_all_officers()
    {
        var officer = server.NewMember(server.FoundClub(ann.Id), Officer_InvitesExpels);

        ann.Send(new EditClubBasicInfoReq { CountryCode = "??", OfficerPowers = Officer_Invites });

        Assert.Equal([officer.Id], Assert.Single(officer.Take<ClubInfoChangedEvt>()).RankChangedMemberUserIds);
        Assert.Equal(Officer_Invites, Clubs.MemberOf(officer.Id)!.Rank);
    }

    [Theory]
    [InlineData(NormalMember, false)]
    [InlineData(Officer_Invites, true)]
    public void Invited_by_one_who_handles_requests_a_request_is_granted_at_once(ClubMemberRank inviter, bool isGranted)
    {
        string club = server.FoundClub(ann.Id, onRequest: true);
        var host = server.NewMember(club, inviter);
        server.BecomeRegular(host.Id);
        host.Send(new SendInvitationToUserReq { TargetUserId = ben.Id });

        ben.AskToJoin(club);

        Assert.Equal(isGranted, Clubs.MemberOf(ben.Id) is not null);
        Assert.Equal(isGranted, ben.Take<UserClubInvitationsChangedEvt>()[^1].UserClubInvitationsData!.ClubInvitationsForUser!.Count == 0);
    }

    [Fact]
    public void A_new_request_replaces_the_old_and_heads_the_list_with_the_invitations()
    {
        string club = server.FoundClub(ann.Id, onRequest: true);
        server.BecomeRegular(ann.Id);
        ann.Send(new SendInvitationToUserReq { TargetUserId = ben.Id });
        ben.AskToJoin(server.ClubNamed("Die Würfelrunde"));
        ben.AskToJoin(server.ClubNamed("Gatti del Porto"));

        var listed =
            ben.Call<GetClubsRes>(new GetClubsReq { OnlyNotFull = true, MemberAquireMethod = MemberAquireMethod.Join }).ResultList!;

        Assert.Equal(["Gatti del Porto", "Blue Shutters"], listed.Take(2).Select(item => item.ClubInfo!.ClubName));
        Assert.All(listed.Skip(2), item => Assert.True(item is { MemberAquireMethod: MemberAquireMethod.Join, MembersCurrently: < 30 }));
        Assert.Empty(Clubs.RequestsTo(server.ClubNamed("Die Würfelrunde")));
        Assert.Equal(club, Assert.Single(ben.Call<SearchClubRes>(new SearchClubReq { TextToSearch = "SHÜT." }).ResultList!).ClubInfo!.Id);
    }

    [Theory]
    [InlineData("cafe", "Café Meltemi"), InlineData("WURFEL RUNDE", "Die Würfelrunde"), InlineData("gatti-del", "Gatti del Porto")]
    public void A_club_is_found_without_its_accents_dots_and_gaps(string typed, string name) => Assert.Equal(
        name, Assert.Single(ben.Call<SearchClubRes>(new SearchClubReq { TextToSearch = typed }).ResultList!).ClubInfo!.ClubName);

    [Fact]
    public void However_many_clubs_of_such_a_name_one_address_founds_others_are_found_too()
    {
        for (int i = 0; i < 60; i++)
        {
            if (i % 20 == 0) server.Skip(TimeSpan.FromDays(1));
            server.FoundClub(server.NewPlayer(level: 12, place: "198.51.100.1").Id, $"Sunny {i}");
        }
        string club = server.FoundClub(server.NewPlayer(level: 12, place: "203.0.113.9").Id, "Sunny Readers");
        Assert.Contains(club, ben.Call<SearchClubRes>(new SearchClubReq { TextToSearch = "sunny" }).ResultList!.Select(one => one.ClubInfo!.Id));
    }

    [Fact]
    public void No_club_is_founded_whose_name_differs_in_blanks_from_one_of_years_ago()
    {
        server.Do((Database db) => db.Run($"UPDATE clubs SET name_key = upper(name)"));
        server.Restart();
        ann.SignIn();
        Assert.Equal(ClubCreateStatus.FAIL_CLUB_NAME_TAKEN, ann.Call<CreateClubRes>(TestClubs.Charter("TheOldHarbour")).ClubCreateStatus);
    }

    /// <summary>Fifty clubs whose names had one letter more, and no blanks, once stood before it.</summary>
    [Fact]
    public void A_club_of_just_that_name_is_found_first()
    {
        server.FoundClub(ann.Id, "TheSunnyReaderss");
        server.FoundClub(server.NewPlayer(level: 12).Id, "The Sunny Readers");
        Assert.Equal("The Sunny Readers",
            ben.Call<SearchClubRes>(new SearchClubReq { TextToSearch = "the sunny readers" }).ResultList![0].ClubInfo!.ClubName);
    }

    [Fact]
    public void Who_is_blocked_loses_his_request_and_stays_out_until_he_is_unblocked()
    {
        string club = server.FoundClub(ann.Id, onRequest: true);
        ben.AskToJoin(club);

        ann.Send(new AddToBlacklistReq { UserId = ben.Id });

        Assert.Null(ben.Take<UserClubInvitationsChangedEvt>()[^1].UserClubInvitationsData!.ClubIdThatYouHaveARequestFor);
        Assert.Equal(RequestInviationStatus.FAIL_SENDER_BLACKLISTED, ben.AskToJoin(club));
        ann.Send(new RemoveFromBlacklistReq { UserId = ben.Id });
        Assert.Equal(RequestInviationStatus.SUCCESS, ben.AskToJoin(club));
    }

    [Fact]
    public void Nobody_is_invited_by_strangers_who_have_hardly_played_or_by_former_friends_or_those_whom_he_has_blocked()
    {
        server.FoundClub(ann.Id);
        Assert.Equal(SendInviationStatus.FAIL_SENDER_NO_PERMISSION, Invite());
        foreach (var (remover, other) in new[] { (ben, ann), (ann, ben) })
        {
            server.Do<Friendships>(friendships => friendships.Begin(ann.Id, ben.Id));
            Assert.Equal(SendInviationStatus.SUCCESS, Invite());
            remover.Send(new RemoveFriendReq { TargetUserId = other.Id });
            Assert.Empty(Clubs.InvitationsOf(ben.Id));
        }
        server.BecomeRegular(ann.Id);
        Assert.Equal(SendInviationStatus.SUCCESS, Invite());

        ben.Send(new BlockUserReq { TargetUserId = ann.Id }, id: 404);

        Assert.Empty(ben.Take<UserClubInvitationsChangedEvt>()[^1].UserClubInvitationsData!.ClubInvitationsForUser!);
        Assert.Equal(SendInviationStatus.FAIL_SENDER_NO_PERMISSION, Invite());

        SendInviationStatus Invite() => ann.Call<SendInvitationToUserRes>(new SendInvitationToUserReq { TargetUserId = ben.Id }).Status;
    }

    [Theory]
    [InlineData("joins"), InlineData("asks"), InlineData("has asked"), InlineData("is invited by another")]
    public void Whom_its_leader_has_blocked_comes_into_a_club_by_no_door(string how)
    {
        string club = server.FoundClub(ann.Id, onRequest: how != "joins");
        var officer = server.NewMember(club, Officer_InvitesExpels);
        server.BecomeRegular(officer.Id);
        if (how == "has asked") ben.AskToJoin(club);
        ann.Send(new BlockUserReq { TargetUserId = ben.Id }, id: 404);
        switch (how)
        {
            case "joins": ben.Send(new JoinClubReq { ClubId = club }); break;
            case "asks": ben.AskToJoin(club); break;
            case "is invited by another": officer.Send(new SendInvitationToUserReq { TargetUserId = ben.Id }); break;
        }
        Assert.Equal((null, null, null), (Clubs.MemberOf(ben.Id), Clubs.RequestOf(ben.Id), Clubs.InvitationOf(club, ben.Id)));

        ann.Send(new BlockUserReq { TargetUserId = ben.Id }, id: 405);
        ben.AskToJoin(club);
        ben.Send(new JoinClubReq { ClubId = club });
        Assert.Equal(club, Clubs.MemberOf(ben.Id)?.ClubId ?? Clubs.RequestOf(ben.Id));
    }

    [Fact]
    public void A_deleted_leaders_place_goes_to_an_officer_or_the_longest_serving_person_who_still_comes_and_the_last_one_takes_the_club_along()
    {
        string club = server.FoundClub(ann.Id);
        server.Admit(club, Clubs.FreeResidents()[0].Id);
        var absent = server.NewMember(club);
        server.Do<Accounts>(accounts => accounts.Change(absent.Id, account => account with { LastSeenAt = server.Now.AddDays(-40) }));
        var eldest = server.NewMember(club);
        server.Run(60);
        var (officer, latest) = (server.NewMember(club, Officer), server.NewMember(club));
        ann.Send(new SendInvitationToUserReq { TargetUserId = ben.Id });

        server.Do<Accounts>(accounts => accounts.Delete(ann.Id));

        var seen = latest.Take<ClubInfoChangedEvt>()[^1].FullClubInfoForMembers!;
        Assert.Equal([(officer.Id, Leader)], seen.MemberList!.Where(member => member.Rank != NormalMember)
            .Select(member => (member.UserId!, member.Rank)));
        Assert.Empty(seen.UserIdsInvitedToClub!);
        server.Do<Accounts>(accounts => accounts.Delete(officer.Id));
        Assert.Equal(eldest.Id, Clubs.LeaderOf(club)!.Id);
        foreach (var member in new[] { latest, eldest }) server.Do<Accounts>(accounts => accounts.Delete(member.Id));
        Assert.Equal(absent.Id, Clubs.LeaderOf(club)!.Id);
        server.Do<Accounts>(accounts => accounts.Delete(absent.Id));
        Assert.Null(Clubs.Find(club));
    }

    /// <summary>One person with many accounts once closed each open club in town within seconds.</summary>
    [Fact]
    public void Strangers_of_one_address_leave_seats_in_an_open_club_and_a_class_has_its_teachers_to_itself()
    {
        const string school = "203.0.113.9";
        var teacher = server.NewPlayer(level: 12, place: school);
        string club = server.FoundClub(teacher.Id);
        AddUserStatus JoinFrom(string place) => Join(server.NewPlayer(level: 12, place: place), club);
        Assert.InRange(Enumerable.Range(0, 40).Count(_ => JoinFrom("198.51.100.1") == AddUserStatus.SUCCESS), 10, 15);
        var regular = server.NewPlayer(level: 12, place: "198.51.100.1");
        server.BecomeRegular(regular.Id);
        Assert.Equal(AddUserStatus.SUCCESS, Join(regular, club));

        var (friend, invited) = (server.NewPlayer(level: 12, place: "198.51.100.1"), server.NewPlayer(level: 12, place: "198.51.100.1"));
        server.Do<Friendships>(friendships => friendships.Begin(teacher.Id, friend.Id));
        Assert.Equal(AddUserStatus.SUCCESS, Join(friend, club));
        int free = 30 - Clubs.SizeOf(club);
        Assert.Equal(free, Enumerable.Range(0, 30).Count(_ => JoinFrom(school) == AddUserStatus.SUCCESS));

        // Of a full club, too; the seat is his when somebody goes.
        server.Do<Friendships>(friendships => friendships.Begin(teacher.Id, invited.Id));
        Assert.Equal(SendInviationStatus.SUCCESS, teacher.Call<SendInvitationToUserRes>(new SendInvitationToUserReq { TargetUserId = invited.Id }).Status);
        Assert.Equal(AddUserStatus.FAIL_CLUB_FULL, Join(invited, club));
        friend.Send(new LeaveClubReq());
        Assert.Equal(AddUserStatus.SUCCESS, Join(invited, club));
    }

    /// <summary>Of 25 pupils beside their teacher one came in, and strangers were back on each seat that she cleared.</summary>
    [Theory]
    [InlineData(3, 0)]
    [InlineData(12, 0)]
    [InlineData(3, 36)]
    [InlineData(3, 18)]
    public void Strangers_of_many_addresses_leave_seats_too_and_have_none_that_is_cleared_for_a_class(int addresses, int regulars)
    {
        const string school = "203.0.113.9";
        var teacher = server.NewPlayer(level: 12, place: school);
        string club = server.FoundClub(teacher.Id);
        List<TestPlayer> strangers = [.. Enumerable.Range(0, 36).Select(i => server.NewPlayer(level: 12, place: $"192.0.2.{i % addresses}"))];
        foreach (var one in strangers.TakeLast(regulars)) server.BecomeRegular(one.Id);
        var inside = strangers.FindAll(ComesIn);
        Assert.InRange(inside.Count, 10, 18);

        var outside = Enumerable.Range(0, 25).Select(_ => server.NewPlayer(level: 12, place: school)).Where(pupil => !ComesIn(pupil)).ToList();
        Assert.InRange(outside.Count, 1, inside.Count);
        foreach (var (stranger, pupil) in inside.Zip(outside))
        {
            teacher.Send(new KickMemberReq { UserIdToKick = stranger.Id });
            Assert.DoesNotContain(strangers, ComesIn);
            Assert.True(ComesIn(pupil));
        }

        bool ComesIn(TestPlayer player) => Join(player, club) == AddUserStatus.SUCCESS;
    }

    /// <summary>Else the next stranger who has really played has each seat that she clears for a friend.</summary>
    [Fact]
    public void In_a_full_club_a_seat_that_is_cleared_goes_to_whom_the_leader_has_invited()
    {
        string club = server.FoundClub(ann.Id);
        List<TestPlayer> strangers = [.. Enumerable.Range(0, 35).Select(i => server.NewPlayer(level: 12, place: $"192.0.2.{i}"))];
        strangers.ForEach(one => server.BecomeRegular(one.Id));
        Assert.Equal(29, strangers.Count(one => Join(one, club) == AddUserStatus.SUCCESS));
        server.Do<Friendships>(friendships => friendships.Begin(ann.Id, ben.Id));
        Assert.Equal(SendInviationStatus.SUCCESS, ann.Call<SendInvitationToUserRes>(new SendInvitationToUserReq { TargetUserId = ben.Id }).Status);
        ann.Send(new KickMemberReq { UserIdToKick = strangers[0].Id });
        Assert.Equal(AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD, Join(strangers[^1], club));
        Assert.Equal(AddUserStatus.SUCCESS, Join(ben, club));
        ann.Send(new KickMemberReq { UserIdToKick = strangers[1].Id });
        Assert.Equal(AddUserStatus.SUCCESS, Join(strangers[^1], club));
    }

    /// <summary>Each has a part of what a club can send. Fifteen of one address had so nearly all of it.</summary>
    [Theory]
    [InlineData(15, 5, false)]
    [InlineData(3, 20, true)]
    public void New_members_wipe_out_no_invitation_of_the_leader(int members, int each, bool walk)
    {
        string club = server.FoundClub(ann.Id);
        var friends = Enumerable.Range(0, 10).Select(_ => Invite(ann)).ToList();
        for (int i = 0; i < members; i++)
        {
            var member = server.NewPlayer(level: 12, place: "198.51.100.1");
            Assert.Equal(AddUserStatus.SUCCESS, Join(member, club));
            for (int j = 0; j < each; j++) Invite(walk ? server.ComeFrom($"192.0.2.{(i * each) + j}", member) : member);
        }
        Assert.Equal(Clubs.MostWaiting, Clubs.InvitationsBy(club).Count);
        Assert.All(friends, friend => Assert.NotNull(Clubs.InvitationOf(club, friend)));

        string Invite(TestPlayer host)
        {
            string friend = server.NewPlayer(level: 12).Id;
            server.Do<Friendships>(friendships => friendships.Begin(host.Id, friend));
            Assert.Equal(SendInviationStatus.SUCCESS, host.Call<SendInvitationToUserRes>(new SendInvitationToUserReq { TargetUserId = friend }).Status);
            return friend;
        }
    }

    [Fact]
    public void Members_hear_who_comes_and_goes()
    {
        var member = server.NewMember(server.FoundClub(ann.Id));

        ann.Disconnect();
        Assert.Equal(1, Assert.Single(member.Take<MemberCameOfflineEvt>()).MembersOnlineAfter);
        var own = ann.SignIn().FullClubInfoForMembers!;

        Assert.Equal(2, Assert.Single(member.Take<MemberCameOnlineEvt>()).MembersOnlineAfter);
        Assert.All(own.MemberList!, one => Assert.Equal(ClubRights.OnlineNow, one.LastOnlineTimeTicks));
    }

    [Fact]
    public void A_sleeping_resident_who_was_taken_in_has_been_seen_just_now()
    {
        var club = Clubs.Get(server.FoundClub(ann.Id));
        var asleep = server.Get<Residents>().All.Where(one => !one.IsAwakeAt(server.Now));
        var resident = server.Do((ClubMembership door) => asleep.First(one => door.TryAdmit(club, one.Id) == AddUserStatus.SUCCESS));
        Assert.Equal(server.Now.Ticks, ann.SignIn().FullClubInfoForMembers!.MemberList!.Single(one => one.UserId == resident.Id).LastOnlineTimeTicks);
    }

    [Fact]
    public void The_weeks_best_club_gets_its_trophy_and_only_those_who_won_for_it_get_coins()
    {
        server.Skip(TimeSpan.FromDays(7));
        string club = server.FoundClub(ann.Id);
        var (idler, removed, gone) = (server.NewMember(club), server.NewMember(club), server.NewMember(club));
        server.Do<ClubWinnings>(winnings => winnings.Add(server.ClubNamed("Two Anchors"), removed.Id, server.Now, coins: 1));
        server.Do<ClubWinnings>(winnings => winnings.Add(club, gone.Id, server.Now, coins: 500_000));
        server.Do<Accounts>(accounts => accounts.Delete(gone.Id));
        server.FinishGame(removed.Id, wins: true, room: "room4");
        ann.Send(new KickMemberReq { UserIdToKick = removed.Id });
        server.FinishGame(ann.Id, wins: true, room: "room4");
        server.FinishGame(ann.Id, wins: true, room: "room4", isPrivate: true);
        Assert.Equal(1000, ann.SignIn().FullClubInfoForMembers!.MemberList![0].WeeklyLeaderboardPoints);

        server.Restart(after: TimeSpan.FromDays(7));

        Assert.All([ann, removed], winner => Assert.Single(winner.SignIn().PersistentNotifications!.Notifications!, IsWeeksPrize));
        Assert.DoesNotContain(idler.SignIn().PersistentNotifications!.Notifications!, IsWeeksPrize);
        var own = ann.Snapshot.FullClubInfoForMembers!;
        Assert.Equal((0, 502_000, "clubtrophy_1stplace"), (own.LastWeekRank, own.LastWeekCoins, Assert.Single(own.TrophyList!)));
        var best =
            ann.Call<GetClubLeaderboardsRes>(new GetClubLeaderboardsReq { Id = ClubLeaderboardId.WEEKLY_COINS_LAST_WEEK }).Scores![0];
        Assert.Equal((club, 1), (best.BasicClubInfo!.Id, best.Rank));

        static bool IsWeeksPrize(PersistentNotification waiting) => waiting.Type == PersistentNotificationType.WeeklyClubLeaderboardRank;
    }

    private static AddUserStatus Join(TestPlayer player, string clubId, string? leaving = null) =>
        player.Call<JoinClubRes>(new JoinClubReq { ClubId = clubId, LeavingClubId = leaving }).Status;

    private static AcceptInvitationRequestRes Accept(TestPlayer leader, TestPlayer asker) =>
        leader.Call<AcceptInvitationRequestRes>(new AcceptInvitationRequestReq { UserId = asker.Id });
}
