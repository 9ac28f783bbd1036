/*
 * Sends club requests as test players to a test server and checks the answers, the stored clubs
 * and the pushes that other players receive. Mostly Ann founds and leads a club while Ben joins,
 * asks, is invited or is removed. Open clubs take a player at once; clubs on request want an
 * accepted request or an invitation from somebody with the right to give one. xUnit builds the
 * class anew for each test case, so each starts with its own server and players. Pushes pile up
 * per player, which is why tests look at the last one or clear them first.
 */
using DataMainServer.ClubService;
using DataMainServer.Friends;
using DataMainServer.PersistentNotifications;
using static DataMainServer.ClubService.ClubMemberRank;

namespace LocalServer.Tests;

public sealed class ClubTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer ann, ben;

    /// <summary>
    /// The levels matter below: Ben's 8 is enough for Lemon Grove but too low for Tavla Kahvesi,
    /// while Ann's 12 lets her found clubs.
    /// </summary>
    public ClubTests() => (ann, ben) = (server.NewPlayer(level: 12, coins: 50_000, name: "Ann"), server.NewPlayer(level: 8, name: "Ben"));

    private Clubs Clubs => server.Get<Clubs>();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Length counts without outer spaces, so "  Ab  " is still two letters and fails, as do 21
    /// characters. A name is taken even when written in capitals or in look-alike Unicode letters,
    /// but a longer name that merely begins like another is free.
    /// </summary>
    [Theory]
    [InlineData("Ab", "", ClubCreateStatus.FAIL_INVALID_NAME)]
    [InlineData("  Ab  ", "", ClubCreateStatus.FAIL_INVALID_NAME)]
    [InlineData("One letter too many!!", "", ClubCreateStatus.FAIL_INVALID_NAME)]
    [InlineData("CAFÉ MELTEMI", "", ClubCreateStatus.FAIL_CLUB_NAME_TAKEN)]
    [InlineData("𝖢𝖺𝖿é Ｍeltemi", "", ClubCreateStatus.FAIL_CLUB_NAME_TAKEN)]
    [InlineData("Abc", "Ask the admin", ClubCreateStatus.FAIL_INVALID_DESCRIPTION)]
    [InlineData("Abc", "", ClubCreateStatus.SUCCESS)]
    [InlineData("Café Meltemi (4b)", "", ClubCreateStatus.SUCCESS)]
    public void Founding_checks_name_and_description_and_costs_nothing_here(string name, string description, ClubCreateStatus expected)
    {
        // The club asks for level 50 and Ann has 12: a founder isn't held to the terms she sets
        // for others. The charges are read beforehand to compare them afterwards.
        var (charter, charges) = (TestClubs.Charter(name, minLevel: 50), ann.Account.Charges);
        charter.BasicClubInfo!.Description = description;

        Assert.Equal(expected, ann.Call<CreateClubRes>(charter).ClubCreateStatus);

        // A refused founding must leave no membership behind, hence null for each status but
        // SUCCESS.
        Assert.Equal(expected == ClubCreateStatus.SUCCESS ? Leader : null, Clubs.MemberOf(ann.Id)?.Rank);
        Assert.Equal(charges, ann.Account.Charges);
    }

    /// <summary>
    /// Level 5 is too low whatever the club itself asks for. Joining and asking answer with a
    /// status of their own, while founding is only checked for being refused.
    /// </summary>
    [Fact]
    public void Level_five_neither_joins_nor_asks_nor_founds()
    {
        var child = server.NewPlayer(level: 5);

        Assert.Equal(AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS, Join(child, server.FoundClub(ann.Id)));
        Assert.Equal(RequestInviationStatus.FAIL_SENDER_DOESNT_MEET_REQUIREMENTS, child.AskToJoin(server.ClubNamed("Olive Branch")));
        Assert.True(child.IsRefused(TestClubs.Charter("Too Young")));
    }

    /// <summary>
    /// Each club stands for one outcome for a player of level 8 without a club: full, level too
    /// high, on request only, and open.
    /// </summary>
    [Theory]
    [InlineData("The Old Harbour", AddUserStatus.FAIL_CLUB_FULL)]
    [InlineData("Tavla Kahvesi", AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS)]
    [InlineData("Olive Branch", AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD)]
    [InlineData("Lemon Grove", AddUserStatus.SUCCESS)]
    public void A_club_takes_who_meets_its_terms(string club, AddUserStatus expected) =>
        Assert.Equal(expected, Join(ben, server.ClubNamed(club)));

    /// <summary>
    /// Changing clubs is all or nothing: the old seat is given up only if the new club takes the
    /// player. The refusals are the same as for a first join, and naming the club he is already in,
    /// Lemon Grove, counts as being in a club.
    /// </summary>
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
        // Needed for the case "Blue Shutters", which is the name that Ann's club gets when none is
        // given.
        ann.Send(new AddToBlacklistReq { UserId = ben.Id });
        string own = server.ClubNamed("Lemon Grove"), other = server.ClubNamed(club);
        Join(ben, own);

        Assert.Equal(expected, Join(ben, other, leaving: own));

        Assert.Equal(expected == AddUserStatus.SUCCESS ? other : own, Clubs.MemberOf(ben.Id)!.ClubId);
    }

    /// <summary>
    /// LeavingClubId is the player's consent, and it has to name the club he is really in. Ben is
    /// in Ann's club but names a third, so he stays. A leader can't leave this way even with the
    /// right club named.
    /// </summary>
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
        // With her request accepted, nothing on the side of the other club holds Ann back, so the
        // refusal comes from her being a leader.
        ann.AskToJoin(champions);
        Accept(champion, ann);
        Assert.Equal(AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB, Join(ann, champions, leaving: own));

        Assert.Equal([own, own], [Clubs.MemberOf(ann.Id)!.ClubId, Clubs.MemberOf(ben.Id)!.ClubId]);
    }

    /// <summary>
    /// Accepting the request of somebody who has a club doesn't move him. It turns his request into
    /// an invitation, which he uses later by joining with his own club named as the one he leaves.
    /// </summary>
    [Fact]
    public void A_member_who_asks_another_club_is_invited_and_changes_when_he_likes()
    {
        string own = server.ClubNamed("Lemon Grove"), other = server.FoundClub(ann.Id, onRequest: true);
        var officer = server.NewMember(other, Officer_Invites);
        Join(ben, own);

        Assert.Equal(RequestInviationStatus.SUCCESS, ben.AskToJoin(other));
        Assert.Equal(AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD, Join(ben, other, leaving: own));
        // The status says that he is in a club already, yet the acceptance has an effect: the push
        // checked below has no request left and one invitation instead.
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
        // Joining uses the invitation up, so it can't let him in a second time.
        Assert.Empty(Clubs.InvitationsBy(other));
    }

    /// <summary>
    /// Blocking a member also expels him, so it needs the right to expel that very member. An
    /// officer can't do it to another of the same rank, nor a leader to herself; both then remain
    /// members.
    /// </summary>
    [Fact]
    public void Who_is_blocked_is_removed_in_the_same_step_by_those_who_may_remove_him()
    {
        string club = server.FoundClub(ann.Id);
        var (officer, peer) = (server.NewMember(club, Officer_InvitesExpels), server.NewMember(club, Officer_InvitesExpels));
        Join(ben, club);

        Assert.Equal(AddToBlacklistStatus.FAIL_TARGET_IS_MEMBER, Block(officer, peer));
        Assert.Equal(AddToBlacklistStatus.FAIL_TARGET_IS_MEMBER, Block(ann, ann));
        Assert.Equal(AddToBlacklistStatus.SUCCESS, Block(ann, ben));

        // The club is open and Ben meets its terms, so only the blacklist can keep him out.
        Assert.Equal(AddUserStatus.FAIL_TARGET_BLACKLISTED, Join(ben, club));
        Assert.Equal([ben.Id], Clubs.BlacklistOf(club));
        // The comparison minds the order too: leader first, then the two officers as they came.
        Assert.Equal([ann.Id, officer.Id, peer.Id], Clubs.MembersOf(club).Select(member => member.UserId));

        static AddToBlacklistStatus Block(TestPlayer who, TestPlayer whom) =>
            who.Call<AddToBlacklistRes>(new AddToBlacklistReq { UserId = whom.Id }).Status;
    }

    /// <summary>
    /// Two successful joins must leave a single FirstClubJoin notification. The join in between
    /// fails because it names no club to leave, so Ben has to leave Lemon Grove before Dolphin Bay
    /// takes him.
    /// </summary>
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

    /// <summary>
    /// Four actions give Ann eight pushes: for each, first the new state of the club and then the
    /// chat line that tells of it. A client can thus rely on knowing the member when the line about
    /// him arrives.
    /// </summary>
    [Fact]
    public void A_change_is_one_push_and_then_its_line_and_who_is_removed_gets_no_club()
    {
        string club = server.FoundClub(ann.Id, onRequest: true);
        // Drops what the founding itself has pushed, so that the list below starts with the
        // request.
        ann.Pushes.Clear();

        ben.AskToJoin(club);
        ann.Send(new AcceptInvitationRequestReq { UserId = ben.Id });
        ann.Send(new ChangeMemberRankReq { TargetUserId = ben.Id, NewRank = Officer });
        ann.Send(new KickMemberReq { UserIdToKick = ben.Id });

        // Anything that is neither a chat line with data nor a club change fails the cast and with
        // it the test, so no other push can slip in unnoticed.
        var told = ann.Pushes.ConvertAll(push => push is NewClubChatMessageEvt { NewMessage.MessageData: { } line }
            ? (What: $"{line.Type}", Stamp: line.SendTimestamp)
            : (What: "club", Stamp: ((ClubInfoChangedEvt)push).Timestamp));
        Assert.Equal(
            ["club", "REQUEST_TO_JOIN", "club", "USER_JOINED", "club", "USER_PROMOTED", "club", "USER_KICKED"],
            told.Select(push => push.What));
        // Equal only if the stamps strictly rise: 5, 6, 6 would shrink to 5, 6 and differ. Each
        // push, chat line or not, thus needs a later stamp than the one before.
        Assert.Equal(told.Select(push => push.Stamp).Distinct().Order(), told.Select(push => push.Stamp));
        // Whoever is out gets the change as well, but without the club's data, which tells him
        // that he has none.
        Assert.Null(ben.Take<ClubInfoChangedEvt>()[^1].FullClubInfoForMembers);
    }

    /// <summary>
    /// Inviting and expelling are separate powers. Blacklisting a stranger goes with the power to
    /// handle requests, while seeing the blacklist is open to each officer rank, even one with
    /// neither power.
    /// </summary>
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
        // The actor tries everything without a look at the answers; what counts is the state at
        // the end. Kicks come last, so that the attempts to promote the peer still find him in the
        // club.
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
        // One look covers several attempts: Ann still leads, so neither the transfer nor the kick
        // worked; the peer is neither promoted nor gone; the club exists with its old country, so
        // it was neither edited nor disbanded.
        Assert.Equal((Leader, rank, "GR"), (Clubs.MemberOf(ann.Id)!.Rank, Clubs.MemberOf(peer.Id)!.Rank, Clubs.Get(club).Country));
    }

    /// <summary>
    /// Rights end at the leader's own club. Both orders name a member of another club, and he must
    /// keep both seat and rank there.
    /// </summary>
    [Fact]
    public void A_leader_has_no_say_in_another_club()
    {
        server.FoundClub(ann.Id);
        Join(ben, server.ClubNamed("Lemon Grove"));

        ann.Send(new KickMemberReq { UserIdToKick = ben.Id });
        ann.Send(new TransferLeaderRankReq { TargetUserId = ben.Id });

        Assert.Equal(NormalMember, Clubs.MemberOf(ben.Id)!.Rank);
    }

    /// <summary>
    /// Ann and MostMembers - 1 others fill the club. Ten refused tries must leave nothing that
    /// stands in Ben's way once a seat is free, so the next one succeeds.
    /// </summary>
    [Fact]
    public void Whoever_finds_no_seat_has_asked_for_nothing()
    {
        string club = server.FoundClub(ann.Id);
        List<TestPlayer> others = [.. Enumerable.Range(0, server.Get<ClubRules>().MostMembers - 1).Select(_ => server.NewMember(club))];
        for (int i = 0; i < 10; i++) Assert.Equal(AddUserStatus.FAIL_CLUB_FULL, Join(ben, club));
        ann.Send(new KickMemberReq { UserIdToKick = others[0].Id });
        Assert.Equal(AddUserStatus.SUCCESS, Join(ben, club));
    }

    /// <summary>
    /// Officer powers belong to the club, not to the single officer: changing them rewrites the
    /// rank of those already in office, and one push names whose rank has changed.
    /// </summary>
    [Fact]
    public void New_powers_hold_for_all_officers()
    {
        var officer = server.NewMember(server.FoundClub(ann.Id), Officer_InvitesExpels);

        ann.Send(new EditClubBasicInfoReq { CountryCode = "??", OfficerPowers = Officer_Invites });

        Assert.Equal([officer.Id], Assert.Single(officer.Take<ClubInfoChangedEvt>()).RankChangedMemberUserIds);
        Assert.Equal(Officer_Invites, Clubs.MemberOf(officer.Id)!.Rank);
    }

    /// <summary>
    /// An invitation from a plain member doesn't open a club on request; it stays listed beside the
    /// request. One from an officer who handles requests already is the consent, so asking makes
    /// Ben a member and uses the invitation up.
    /// </summary>
    [Theory]
    [InlineData(NormalMember, false)]
    [InlineData(Officer_Invites, true)]
    public void Invited_by_one_who_handles_requests_a_request_is_granted_at_once(ClubMemberRank inviter, bool isGranted)
    {
        string club = server.FoundClub(ann.Id, onRequest: true);
        var host = server.NewMember(club, inviter);
        host.Send(new SendInvitationToUserReq { TargetUserId = ben.Id });

        ben.AskToJoin(club);

        Assert.Equal(isGranted, Clubs.MemberOf(ben.Id) is not null);
        Assert.Equal(isGranted, ben.Take<UserClubInvitationsChangedEvt>()[^1].UserClubInvitationsData!.ClubInvitationsForUser!.Count == 0);
    }

    /// <summary>
    /// A player has one request at a time, so the second withdraws the first. The club he has asked
    /// comes first in the list, then the one that invites him, even though Blue Shutters is on
    /// request and the filter wants open clubs; the filter holds from the third entry on.
    /// </summary>
    [Fact]
    public void A_new_request_replaces_the_old_and_heads_the_list_with_the_invitations()
    {
        string club = server.FoundClub(ann.Id, onRequest: true);
        ann.Send(new SendInvitationToUserReq { TargetUserId = ben.Id });
        ben.AskToJoin(server.ClubNamed("Die Würfelrunde"));
        ben.AskToJoin(server.ClubNamed("Gatti del Porto"));

        var listed =
            ben.Call<GetClubsRes>(new GetClubsReq { OnlyNotFull = true, MemberAquireMethod = MemberAquireMethod.Join }).ResultList!;

        Assert.Equal(["Gatti del Porto", "Blue Shutters"], listed.Take(2).Select(item => item.ClubInfo!.ClubName));
        Assert.All(listed.Skip(2), item => Assert.True(item is { MemberAquireMethod: MemberAquireMethod.Join, MembersCurrently: < 30 }));
        Assert.Empty(Clubs.RequestsTo(server.ClubNamed("Die Würfelrunde")));
        // A part of the name is enough, and case, umlaut and full stop don't count: "SHÜT." is
        // found in "Blue Shutters".
        Assert.Equal(club, Assert.Single(ben.Call<SearchClubRes>(new SearchClubReq { TextToSearch = "SHÜT." }).ResultList!).ClubInfo!.Id);
    }

    /// <summary>
    /// Gaps are ignored on both sides: "WURFEL RUNDE" has one that the name lacks, and "gatti-del"
    /// has a hyphen where the name has a space.
    /// </summary>
    [Theory]
    [InlineData("cafe", "Café Meltemi"), InlineData("WURFEL RUNDE", "Die Würfelrunde"), InlineData("gatti-del", "Gatti del Porto")]
    public void A_club_is_found_without_its_accents_dots_and_gaps(string typed, string name) => Assert.Equal(
        name, Assert.Single(ben.Call<SearchClubRes>(new SearchClubReq { TextToSearch = typed }).ResultList!).ClubInfo!.ClubName);

    /// <summary>
    /// Without gaps the first name contains the second, so both clubs match the search. The exact
    /// name must win although its club was founded later; the extra "s" keeps the two from being
    /// the same name.
    /// </summary>
    [Fact]
    public void A_club_of_just_that_name_is_found_first()
    {
        server.FoundClub(ann.Id, "TheSunnyReaderss");
        server.FoundClub(server.NewPlayer(level: 12).Id, "The Sunny Readers");
        Assert.Equal("The Sunny Readers",
            ben.Call<SearchClubRes>(new SearchClubReq { TextToSearch = "the sunny readers" }).ResultList![0].ClubInfo!.ClubName);
    }

    /// <summary>
    /// Blocking withdraws a pending request, and unblocking doesn't bring it back: Ben has to ask
    /// again.
    /// </summary>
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

    /// <summary>
    /// Here the leader blocks the player personally and not through the club's blacklist, and it
    /// must close the club all the same, even when an officer is the one who invites.
    /// </summary>
    [Theory]
    [InlineData("joins"), InlineData("asks"), InlineData("has asked"), InlineData("is invited by another")]
    public void Whom_its_leader_has_blocked_comes_into_a_club_by_no_door(string how)
    {
        string club = server.FoundClub(ann.Id, onRequest: how != "joins");
        var officer = server.NewMember(club, Officer_InvitesExpels);
        if (how == "has asked") ben.AskToJoin(club);
        ann.Send(new BlockUserReq { TargetUserId = ben.Id }, id: 404);
        // "has asked" has no case, for there the request came before the block, and it is the
        // block that must remove it.
        switch (how)
        {
            case "joins": ben.Send(new JoinClubReq { ClubId = club }); break;
            case "asks": ben.AskToJoin(club); break;
            case "is invited by another": officer.Send(new SendInvitationToUserReq { TargetUserId = ben.Id }); break;
        }
        Assert.Equal((null, null, null), (Clubs.MemberOf(ben.Id), Clubs.RequestOf(ben.Id), Clubs.InvitationOf(club, ben.Id)));

        // The same request sent again lifts the block, after which the club is open to Ben as its
        // terms say.
        ann.Send(new BlockUserReq { TargetUserId = ben.Id }, id: 405);
        ben.AskToJoin(club);
        ben.Send(new JoinClubReq { ClubId = club });
        // The open club has him as a member, the ones on request hold his request; either shows
        // that the door is open again.
        Assert.Equal(club, Clubs.MemberOf(ben.Id)?.ClubId ?? Clubs.RequestOf(ben.Id));
    }

    /// <summary>
    /// People come before residents, whatever the order in which they joined, and among people the
    /// one seen last comes first. Here the line goes from the latest member to the one absent for
    /// 40 days and only then to the resident, who joined before both.
    /// </summary>
    [Fact]
    public void A_deleted_leaders_place_goes_to_the_person_who_was_here_last_and_the_last_member_takes_the_club_along()
    {
        string club = server.FoundClub(ann.Id), resident = Clubs.FreeResidents()[0].Id;
        server.Admit(club, resident);
        var (absent, latest) = (server.NewMember(club), server.NewMember(club));
        server.Do<Accounts>(accounts => accounts.Change(absent.Id, account => account with { LastSeenAt = server.Now.AddDays(-40) }));
        ann.Send(new SendInvitationToUserReq { TargetUserId = ben.Id });

        server.Do<Accounts>(accounts => accounts.Delete(ann.Id));

        var seen = latest.Take<ClubInfoChangedEvt>()[^1].FullClubInfoForMembers!;
        Assert.Equal([(latest.Id, Leader)], seen.MemberList!.Where(member => member.Rank != NormalMember)
            .Select(member => (member.UserId!, member.Rank)));
        // Ann's open invitation to Ben goes with her account.
        Assert.Empty(seen.UserIdsInvitedToClub!);
        foreach (string next in new[] { absent.Id, resident })
        {
            server.Do<Accounts>(accounts => accounts.Delete(Clubs.LeaderOf(club)!.Id));
            Assert.Equal(next, Clubs.LeaderOf(club)!.Id);
        }
        server.Do<Accounts>(accounts => accounts.Delete(resident));
        // With the last member gone there is no one to lead, so the club itself must be gone.
        Assert.Null(Clubs.Find(club));
    }

    /// <summary>
    /// The number in the push already includes the change: 1 once Ann has gone, 2 once she is back.
    /// Members who are online carry the marker OnlineNow instead of a time.
    /// </summary>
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
        // Some residents may be refused, so sleeping ones are tried in turn until the club takes
        // one.
        var resident = server.Do((ClubMembership door) => asleep.First(one => door.TryAdmit(club, one.Id) == AddUserStatus.SUCCESS));
        Assert.Equal(server.Now.Ticks, ann.SignIn().FullClubInfoForMembers!.MemberList!.Single(one => one.UserId == resident.Id).LastOnlineTimeTicks);
    }

    /// <summary>
    /// Winnings stay with the club and with the player who made them: the removed member gets his
    /// prize and his 1000 still count for the club, while a member who never won gets none.
    /// </summary>
    [Fact]
    public void The_weeks_best_club_gets_its_trophy_and_only_those_who_won_for_it_get_coins()
    {
        server.Skip(TimeSpan.FromDays(7));
        string club = server.FoundClub(ann.Id);
        var (idler, removed) = (server.NewMember(club), server.NewMember(club));
        server.FinishGame(removed.Id, wins: true, room: "room4");
        ann.Send(new KickMemberReq { UserIdToKick = removed.Id });
        server.FinishGame(ann.Id, wins: true, room: "room4");
        server.FinishGame(ann.Id, wins: true, room: "room4", isPrivate: true);
        // Ann has won twice but has 1000 points, because the private game doesn't count.
        Assert.Equal(1000, ann.SignIn().FullClubInfoForMembers!.MemberList![0].WeeklyLeaderboardPoints);

        server.Restart(after: TimeSpan.FromDays(7));

        Assert.All([ann, removed], winner => Assert.Single(winner.SignIn().PersistentNotifications!.Notifications!, IsWeeksPrize));
        Assert.DoesNotContain(idler.SignIn().PersistentNotifications!.Notifications!, IsWeeksPrize);
        var own = ann.Snapshot.FullClubInfoForMembers!;
        // The club's 2000 are Ann's 1000 and the removed member's 1000. LastWeekRank counts from
        // 0, whereas the leaderboard below gives the same place as 1.
        Assert.Equal((0, 2000, "clubtrophy_1stplace"), (own.LastWeekRank, own.LastWeekCoins, Assert.Single(own.TrophyList!)));
        var best =
            ann.Call<GetClubLeaderboardsRes>(new GetClubLeaderboardsReq { Id = ClubLeaderboardId.WEEKLY_COINS_LAST_WEEK }).Scores![0];
        Assert.Equal((club, 1), (best.BasicClubInfo!.Id, best.Rank));

        static bool IsWeeksPrize(PersistentNotification waiting) => waiting.Type == PersistentNotificationType.WeeklyClubLeaderboardRank;
    }

    /// <summary>
    /// Without a club to leave this is a plain join, which fails for anyone who already has one.
    /// </summary>
    private static AddUserStatus Join(TestPlayer player, string clubId, string? leaving = null) =>
        player.Call<JoinClubRes>(new JoinClubReq { ClubId = clubId, LeavingClubId = leaving }).Status;

    private static AcceptInvitationRequestRes Accept(TestPlayer leader, TestPlayer asker) =>
        leader.Call<AcceptInvitationRequestRes>(new AcceptInvitationRequestReq { UserId = asker.Id });
}
