using DataMainServer;
using DataMainServer.ClubService;
using DataMainServer.Friends;
using DataMainServer.FriendsGame;
using DataMainServer.Spectation;
using DataMainServer.User;
using DataMainServer.UserStateSharing;

namespace LocalServer.Tests;

public sealed class FriendshipTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer ann, ben;

    public FriendshipTests() => (ann, ben) = (server.NewPlayer(coins: 5000), server.NewPlayer(coins: 5000));

    public void Dispose() => server.Dispose();

    /// <summary>A stranger's that she left unanswered once kept all residents away.</summary>
    [Fact]
    public void A_resident_asks_beside_others_and_takes_an_unanswered_request_back_after_a_day()
    {
        ben.Send(new SendFriendRequestReq { TargetUserId = ann.Id });
        string asker = server.Get<Residents>().All.First(one => one.Sociability > ResidentFriends.Shy).Id;
        server.Do((ResidentFriends friends) => friends.Run(new ResidentFriends.Ask(asker, ann.Id), server.Now));

        server.Skip(TimeSpan.FromDays(1));
        Assert.Equal([ben.Id, asker], ann.SignIn().FriendsInfo!.FriendRequests!.Select(one => one.UserId));
        server.Skip(TimeSpan.FromHours(7));
        Assert.Equal([ben.Id], ann.SignIn().FriendsInfo!.FriendRequests!.Select(one => one.UserId));
    }

    [Fact]
    public void A_request_outlives_a_restart_and_is_accepted_only_by_the_one_who_was_asked()
    {
        Assert.True(Ask(ann, ben.Id) && Ask(ann, ben.Id));
        Assert.Single(ben.Take<FriendRequestReceivedEvt>());
        Assert.False(Accept(ann, ben.Id).BecameFriends);

        server.Restart();
        Assert.Equal(ben.Id, ann.SignIn().FriendsInfo!.SentFriendRequests!.Single().UserId);
        Assert.Equal(ann.Id, ben.SignIn().FriendsInfo!.FriendRequests!.Single().UserId);
        Assert.True(Accept(ben, ann.Id).FriendRep!.Online);
        Assert.Equal(ben.Id, ann.Take<FriendRequestAcceptedEvt>().Single().Friend!.UserRep!.UserId);
        Assert.Equal((1, 0), (ann.SignIn().FriendsInfo!.Friends!.Count, ann.Snapshot.FriendsInfo!.SentFriendRequests!.Count));
    }

    /// <summary>The game greets a friend who comes, but not one whom it was told has gone a moment ago.</summary>
    [Fact]
    public void Who_comes_back_after_a_restart_has_not_just_come()
    {
        Befriend();
        ben.Send(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "bens-device" });
        server.Restart();
        ann.SignIn();
        Assert.Empty(server.Get<Shelf<PushMessages.Mailbox>>().Of(ben.Id).Waiting);
        ben.SignIn();
        Assert.Equal([false, true], ann.Take<FriendOnlineStateEvt>().Select(static news => news.Online));
        server.Run(120);
        ben.Disconnect();
        server.Run(120);
        ann.Pushes.Clear();
        ben.SignIn();
        Assert.Equal([true], ann.Take<FriendOnlineStateEvt>().Select(static news => news.Online));
    }

    [Fact]
    public void Crossing_requests_make_friends_and_leave_no_request_on_either_side()
    {
        Assert.True(Ask(ann, ben.Id) && Ask(ben, ann.Id));
        Assert.Single(ann.Take<FriendRequestAcceptedEvt>());
        Assert.Single(ben.Take<FriendRequestAcceptedEvt>());
        Assert.Single(ben.Take<FriendRequestCancelledEvt>());
        Assert.Equal(ProfileFrienshipState.ALREADY_FRIENDS, StateOf(ann, ben.Id));
    }

    [Fact]
    public void A_block_ends_friendship_and_invitation_and_bars_both_until_it_is_lifted()
    {
        Befriend();
        ann.Send(new InviteFriendReq { FriendUserId = ben.Id, BetRoomId = "room0" });
        ben.Send(new BlockUserReq { TargetUserId = ann.Id }, id: 404);
        Assert.Equal(ben.Id, ann.Take<FriendRemovedEvt>().Single().UserId);
        Assert.Equal(InviteResponseIntent.DECLINE, ann.Take<IntentReceivedEvt>().Single().Intent);
        Assert.False(Ask(ann, ben.Id) || Ask(ben, ann.Id));
        Assert.Equal((ProfileFrienshipState.BLOCKED, ProfileFrienshipState.NONE), (StateOf(ben, ann.Id), StateOf(ann, ben.Id)));

        ann.Send(new BlockUserReq { TargetUserId = ben.Id }, id: 405);
        Assert.False(Ask(ann, ben.Id));
        ben.Send(new BlockUserReq { TargetUserId = ann.Id }, id: 405);
        Assert.True(Ask(ann, ben.Id));
        ben.Send(new BlockUserReq { TargetUserId = ann.Id }, id: 404);
        Assert.Empty(ben.SignIn().FriendsInfo!.FriendRequests!);
    }

    /// <summary>
    /// Twenty accounts once asked her as "Kim, you smell". She blocked three, and the others were then called "Kim, I know you read". But a class may
    /// be waiting there, too, whose requests a teacher once lost by blocking three trolls.
    /// </summary>
    [Fact]
    public void Strangers_who_ask_say_nothing_by_new_names_and_whoever_waits_stays_when_others_of_his_place_are_blocked()
    {
        const string Flat = "198.51.100.1", Home = "203.0.113.1";
        var kim = server.NewPlayer(place: Home);
        List<TestPlayer> pests = [.. Enumerable.Range(0, 5).Select(_ => server.NewPlayer(name: "Kim, you smell", place: Flat))];
        TestPlayer[] others = [server.NewPlayer(name: "Max", place: Flat), server.NewPlayer(name: "Eva", place: "198.51.100.2"),
            .. Enumerable.Range(0, 3).Select(i => server.NewPlayer(name: $"Leo {i}", place: Home))];
        server.BecomeRegular(others[0].Id);
        string[] honest = ["Max", "Eva", "Leo 0", "Leo 1", "Leo 2"], all = [.. Enumerable.Repeat("Kim, you smell", 5), .. honest];

        Assert.All(pests.Concat(others), one => Assert.True(Ask(one, kim.Id)));
        foreach (var one in pests.Concat(others.Skip(1))) one.Send(new SetDisplayNameReq { Name = "I know you read" });
        Assert.Equal(all, kim.Take<FriendRequestReceivedEvt>().Select(news => news.User!.Name));
        Assert.Equal(all, Waiting());

        foreach (var pest in pests.Take(3)) kim.Send(new BlockUserReq { TargetUserId = pest.Id }, id: 404);
        Assert.Empty(kim.Take<FriendRequestCancelledEvt>());
        Assert.Equal(["Guest", "Guest", .. honest], Waiting());
        kim.Take<FriendRequestReceivedEvt>();
        Assert.False(IsHeard(server.NewPlayer(name: "Kim, and now?", place: Flat), by: kim));
        server.BecomeRegular(pests[3].Id);
        Assert.Equal(["I know you read", "Guest", .. honest, "Guest"], Waiting());
        // The game shows three new ones at each start.
        Assert.Equal(["I know you read", .. honest], kim.SignIn().FriendsInfo!.FriendRequests!.Select(one => one.Name));
        Assert.True(Accept(kim, pests[4].Id).BecameFriends);

        IEnumerable<string?> Waiting() => ListOf(kim).Select(one => one.Name);
    }

    /// <summary>Thirty of one address once asked her, and none was there any more when she blocked him.</summary>
    [Fact]
    public void Who_deletes_his_account_before_she_blocks_him_counts_all_the_same_and_once()
    {
        const string School = "198.51.100.1";
        var (kim, classmate) = (server.NewPlayer(place: "203.0.113.1"), server.NewPlayer(place: School));
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ =>
        {
            var pest = server.NewPlayer(place: School);
            bool isHeard = IsHeard(pest, by: kim);
            pest.Send(new GDPRDeleteAccountReq());
            for (int i = 0; i < 3; i++) Block(pest.Id);
            return isHeard;
        }));
        Assert.Empty(kim.Call<GetBlockedUsersRes>(new GetBlockedUsersReq()).BlockedUsers!);
        Assert.True(Ask(kim, classmate.Id) && Accept(classmate, kim.Id).BecameFriends);
        Assert.True(kim.IsRefused(new BlockUserReq { TargetUserId = "nobody" }, id: 404));

        void Block(string userId) => kim.Call<BlockUserRes>(new BlockUserReq { TargetUserId = userId }, id: 404);
    }

    /// <summary>
    /// One account once blocked thousands who had gone, and whenever it read its club's chat, all of them were read for each author. And what new accounts
    /// block would fill the disk.
    /// </summary>
    [Theory]
    [InlineData(true, 300)]
    [InlineData(false, 30)]
    public void Of_those_who_have_deleted_their_accounts_the_latest_stay_blocked(bool isRegular, int most)
    {
        var kim = server.NewPlayer(place: "203.0.113.1");
        if (isRegular) server.BecomeRegular(kim.Id);
        foreach (int i in Enumerable.Range(0, 310))
        {
            var pest = server.NewPlayer(place: $"198.51.100.{i / 100}");
            pest.Send(new GDPRDeleteAccountReq());
            server.Run(0.01);
            kim.Call<BlockUserRes>(new BlockUserReq { TargetUserId = pest.Id }, id: 404);
        }
        Assert.Equal(most, server.Get<Database>().One<int>($"SELECT count(*) FROM blocked_and_gone"));
        Assert.All(Enumerable.Range(isRegular ? 0 : 3, isRegular ? 4 : 1), i => Assert.False(IsHeard(server.NewPlayer(place: $"198.51.100.{i}"), by: kim)));
    }

    /// <summary>He once sent her some throwaway accounts, and she had blocked so many by then that he was forgotten without a word.</summary>
    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 60)]
    public void Whom_she_has_blocked_stays_so_however_many_new_accounts_follow(bool hasPlayed, int places)
    {
        var (kim, pest) = (server.NewPlayer(place: "203.0.113.1"), server.NewPlayer(place: "198.51.100.1"));
        if (hasPlayed) server.BecomeRegular(pest.Id);
        kim.Call<BlockUserRes>(new BlockUserReq { TargetUserId = pest.Id }, id: 404);
        for (int i = 0; i < 60; i++)
        {
            var throwaway = server.NewPlayer(place: $"192.0.2.{i % places}");
            kim.Call<BlockUserRes>(new BlockUserReq { TargetUserId = throwaway.Id }, id: 404);
            Assert.False(Ask(throwaway, kim.Id));
        }
        Assert.False(Ask(pest, kim.Id));
        Assert.Equal(30, kim.Call<GetBlockedUsersRes>(new GetBlockedUsersReq()).BlockedUsers!.Count);
    }

    /// <summary>Whoever takes a friend's name once he is known stands behind him.</summary>
    [Fact]
    public void Who_has_changed_his_name_stands_last_also_where_an_earlier_build_has_moved_him()
    {
        var ann = server.NewPlayer();
        var friends = Enumerable.Range(0, 4).Select(_ => server.NewPlayer().Id).ToList();
        foreach (string friend in friends)
        {
            server.Run(1);
            server.Do<Friendships>(friendships => friendships.Begin(ann.Id, friend));
        }
        server.Do<Database>(db =>
        {
            db.RunScript("DROP TABLE renamings; DROP TABLE former_names; UPDATE schema_steps SET done = done - 2 WHERE feature = 'Friendships'");
            db.Run($"INSERT OR REPLACE INTO friendships SELECT * FROM friendships WHERE friend = {friends[1]}");
        });
        server.Restart();
        Assert.Equal([friends[0], friends[2], friends[3], friends[1]], server.Get<Friendships>().Of(ann.Id));
        server.Run(1);
        server.Do<Accounts>(accounts => accounts.Change(friends[0], account => account with { Name = "Somebody else" }));
        Assert.Equal([friends[2], friends[3], friends[1], friends[0]], server.Get<Friendships>().Of(ann.Id));
    }

    /// <summary>
    /// A true friend once was "Anna (2)" for good, after a day as "Snow Queen" on which a false one had taken her name. But nobody reserves a name by
    /// having it for a while, or before people knew him.
    /// </summary>
    [Theory]
    [InlineData(10, 1, true), InlineData(10, 12, false), InlineData(-1, 1, false)]
    public void Who_comes_back_to_the_name_by_which_people_know_her_has_kept_it(int daysKnown, int daysAway, bool hasKeptIt)
    {
        string friend = server.NewPlayer().Id, other = server.NewPlayer().Id;
        Rename(friend, "Anna");
        if (daysKnown < 0) server.Skip(TimeSpan.FromDays(10));
        else Meet(friend, daysKnown);
        Rename(friend, "Snow Queen");
        if (daysKnown < 0) Meet(friend, days: 0.1);
        Meet(other, daysAway);
        Rename(other, "Anna");
        server.Run(1);
        Rename(friend, "Ánna");
        Assert.Equal(hasKeptIt ? [friend, other] : [other, friend], server.Get<Friendships>().Of(ann.Id));

        // The next time, too.
        server.Skip(TimeSpan.FromDays(1));
        Rename(friend, "Easter Bunny");
        server.Skip(TimeSpan.FromHours(1));
        Rename(friend, "Anna");
        Assert.Equal(hasKeptIt ? [friend, other] : [other, friend], server.Get<Friendships>().Of(ann.Id));

        void Rename(string id, string name) => server.Do<Accounts>(accounts => accounts.Change(id, account => account with { Name = name }));

        void Meet(string id, double days)
        {
            server.Do<Friendships>(friendships => friendships.Begin(ann.Id, id));
            server.Skip(TimeSpan.FromDays(days));
        }
    }

    [Fact]
    public void A_full_list_takes_nobody_more()
    {
        Assert.True(Ask(ben, ann.Id));
        List<string> many = [.. server.Get<Residents>().All.Select(resident => resident.Id)];
        while (many.Count < Friendships.MostFriends) many.Add(server.NewPlayer().Id);
        server.Do((Friendships friendships) => many.ForEach(other => friendships.Begin(ann.Id, other)));

        Assert.False(Accept(ann, ben.Id).BecameFriends);
        Assert.Single(ben.Take<FriendRequestRejectedEvt>());
        Assert.False(Ask(ben, ann.Id));
    }

    /// <summary>A hundred accounts once threw five pupils out of their teacher's list, and her club's. Programs make regulars, too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_waits_stays_and_a_hundred_of_one_place_leave_room_for_others(bool havePlayed)
    {
        const string School = "203.0.113.7";
        var teacher = server.NewPlayer(level: 20, place: "198.51.100.1");
        string club = server.FoundClub(teacher.Id);
        server.Do<Clubs>(clubs => clubs.Store(clubs.Get(club) with { Entry = MemberAquireMethod.RequestInvitation }));
        var pupils = Come(School, 5);
        Assert.All(pupils, pupil => Assert.Equal((true, true), AskBoth(pupil)));
        var crowd = Come(School, 110);
        if (havePlayed) crowd.ForEach(one => server.BecomeRegular(one.Id));
        Assert.InRange(crowd.Count(one => AskBoth(one) == (true, true)), 20, 28);
        var regular = Come(School, 1)[0];
        server.BecomeRegular(regular.Id);
        Assert.Equal((!havePlayed, !havePlayed), AskBoth(regular));

        var others = Come("203.0.113.8", 12).Concat(Come("203.0.113.9", 5)).ToList();
        Assert.All(others, one => Assert.Equal((true, true), AskBoth(one)));
        var (askers, applicants) = (server.Get<FriendRequests>().AskersOf(teacher.Id), server.Get<Clubs>().RequestsTo(club));
        Assert.All(pupils.Concat(others), one => Assert.Equal((true, true), (askers.Contains(one.Id), applicants.Contains(one.Id))));

        // As soon as one of theirs has his answer, the next may ask.
        Assert.False(Ask(crowd[^1], teacher.Id));
        crowd.Take(20).ToList().ForEach(one => teacher.Send(new RejectFriendRequestReq { TargetUserId = one.Id }));
        Assert.True(Ask(crowd[^1], teacher.Id));

        // Eight places take all that is left. Some of a ninth come in all the same, though all those accounts were there before and after.
        const string Class = "203.0.113.19";
        for (int i = 10; i < 18; i++)
        {
            foreach (var visitor in Come(Class, 30))
            {
                AskBoth(At($"203.0.113.{i}", visitor));
                At(Class, visitor);
            }
        }
        Assert.All(Come(Class, 3), pupil => Assert.Equal((true, true), AskBoth(pupil)));

        TestPlayer At(string place, TestPlayer player)
        {
            var there = new TestPlayer(server, player.Id, player.Token, place);
            there.SignIn();
            return there;
        }

        List<TestPlayer> Come(string place, int count) => [.. Enumerable.Range(0, count).Select(_ => server.NewPlayer(level: 20, place: place))];

        (bool, bool) AskBoth(TestPlayer player) => (
            Ask(player, teacher.Id),
            player.Call<RequestInvitationRes>(new RequestInvitationReq { InvitationRequest = new() { ClubId = club } }).RequestInviationStatus
                == RequestInviationStatus.SUCCESS);
    }

    /// <summary>Residents take nearly everybody.</summary>
    [Fact]
    public void A_resident_befriended_by_hundreds_of_accounts_still_has_room_for_others_and_keeps_its_old_friends()
    {
        var town = server.Get<Residents>().All.Where(one => one.Sociability > ResidentFriends.Shy).ToList();
        string awake = town.First(one => one.IsAwakeAt(server.Now) && one.IsAwakeAt(server.Now.AddMinutes(10))).Id;
        string asleep = town.First(one => !one.IsAwakeAt(server.Now) && one.UntilItComes(server.Now) > TimeSpan.FromHours(2)).Id;
        var (old, newcomer) = (server.NewPlayer(place: "198.51.100.1"), server.NewPlayer(place: "203.0.113.2"));
        server.Do((Friendships friendships) => friendships.Begin(old.Id, awake));
        old.Disconnect();
        server.Skip(TimeSpan.FromHours(1));
        int errands = Errands();

        List<TestPlayer> pests = [.. Enumerable.Range(0, 250).Select(i => server.NewPlayer(level: 20, place: $"198.51.100.{i % 40}"))];
        foreach (var pest in pests.Take(20)) Ask(pest, asleep);
        Assert.True(Ask(newcomer, asleep) && Ask(newcomer, awake));
        foreach (var pest in pests.Skip(20)) Ask(pest, asleep);
        server.Do((Friendships friendships) => pests.ForEach(pest => friendships.Begin(pest.Id, awake)));
        server.Run(60);
        Assert.Equal(awake, newcomer.Take<FriendRequestAcceptedEvt>().Single().Friend!.UserRep!.UserId);
        Assert.Equal(awake, Assert.Single(old.SignIn().FriendsInfo!.Friends!).UserRep!.UserId);
        Assert.InRange(server.Get<Friendships>().Of(awake).Count, Friendships.MostFriends - 10, Friendships.MostFriends + 10);
        Assert.InRange(Errands() - errands, 90, 100);

        server.Run(TimeSpan.FromDays(1));
        Assert.Equal(2, newcomer.SignIn().FriendsInfo!.Friends!.Count);

        int Errands() => server.Get<Database>().One<int>($"SELECT count(*) FROM errands");
    }

    [Fact]
    public void Beginners_of_a_school_keep_a_resident_whom_hundreds_of_regulars_of_one_address_befriend()
    {
        string resident = server.Get<Residents>().All.First().Id;
        var pupils = Enumerable.Range(0, 5).Select(_ => server.NewPlayer(place: "203.0.113.7").Id).ToList();
        server.Do((Friendships friendships) => pupils.ForEach(pupil => friendships.Begin(pupil, resident)));
        for (int i = 0; i < 210; i++)
        {
            string pest = server.NewPlayer(place: "198.51.100.1").Id;
            server.BecomeRegular(pest);
            server.Do((Friendships friendships) => friendships.Begin(pest, resident));
        }
        Assert.Empty(pupils.Except(server.Get<Friendships>().Of(resident)));
    }

    [Fact]
    public void Strangers_from_hundreds_of_places_take_no_resident_from_its_friends_nor_from_anybody_else()
    {
        string resident = server.Get<Residents>().All.First().Id;
        Assert.True(Begins(ann));
        ann.Disconnect();
        server.Skip(TimeSpan.FromHours(10));
        for (int i = 0; i < 230; i++) Begins(server.NewPlayer(place: $"198.51.{i}.1"));
        Assert.True(server.Get<Friendships>().AreFriends(ann.Id, resident));

        const string School = "203.0.113.7";
        var pupils = Enumerable.Range(0, 5).Select(_ => server.NewPlayer(place: School)).ToList();
        Assert.Equal(1, pupils.Count(Begins));
        server.Skip(TimeSpan.FromDays(31));
        Assert.True(Begins(server.NewPlayer(place: School)));
        Assert.True(server.Get<Friendships>().AreFriends(pupils[0].Id, resident));

        bool Begins(TestPlayer player) => server.Do((Friendships friendships) => friendships.Begin(player.Id, resident));
    }

    [Fact]
    public void Friends_and_only_they_hear_of_looks_coins_games_and_leaving()
    {
        Befriend();
        var stranger = server.NewPlayer();
        ann.Send(new SetDisplayNameReq { Name = "Anna" });
        Assert.Equal("Anna", ben.Take<FriendUserRepChangedEvt>().Single().UserRep!.Name);

        // Her own word isn't enough: there would be no table to watch.
        ann.Send(new SetUserStateReq { State = new() { State = UserSceneState.IN_GAME } });
        Assert.Empty(ben.Take<FriendStateChangedEvt>());
        server.FinishGame(ann.Id, wins: true);
        server.Run(1);
        Assert.Equal(ann.Coins, ben.Take<FriendCoinsChangedEvt>()[^1].CoinsAfter);
        ben.Pushes.Clear();
        var (seat, _) = server.Seat(ann, server.NewPlayer(coins: 5000));
        Assert.Equal(UserSceneState.IN_GAME, ben.WaitFor<FriendStateChangedEvt>().State!.State);
        seat.Resign();
        Assert.Equal(UserSceneState.IN_MENUS, ben.WaitFor<FriendStateChangedEvt>().State!.State);

        ann.Disconnect();
        Assert.False(ben.Take<FriendOnlineStateEvt>().Single().Online);
        ann.SignIn();
        ann.Send(new GDPRDeleteAccountReq());
        Assert.Single(ben.Take<FriendRemovedEvt>());
        Assert.DoesNotContain(stranger.Pushes, push => push.GetType().Name.StartsWith("Friend", StringComparison.Ordinal));
    }

    [Fact]
    public void A_resident_answers_when_it_is_awake_and_only_the_shy_decline()
    {
        var town = server.Get<Residents>().All.OrderBy(resident => resident.Sociability).ToList();
        var (shy, open) = (town.First(IsAwake), town.Last(IsAwake));
        var sleeper = town.Last(resident => !IsAwake(resident) && !resident.IsAwakeAt(server.Now.AddHours(1)));
        foreach (var resident in new[] { shy, open, sleeper }) Ask(ann, resident.Id);

        server.Run(60);
        Assert.Equal(open.Id, ann.Take<FriendRequestAcceptedEvt>().Single().Friend!.UserRep!.UserId);
        Assert.Equal(shy.Id, ann.Take<FriendRequestRejectedEvt>().Single().User!.UserId);
        server.Restart(after: TimeSpan.FromDays(1));
        server.Run(1);
        Assert.Equal(2, ann.SignIn().FriendsInfo!.Friends!.Count);
        Assert.InRange(town.Count(resident => resident.Sociability < ResidentFriends.Shy), 1, town.Count / 4);

        bool IsAwake(Resident resident) => resident.IsAwakeAt(server.Now) && resident.IsAwakeAt(server.Now.AddMinutes(2));
    }

    /// <summary>From the thirty-first newcomer of a school on, no resident answered.</summary>
    [Fact]
    public void A_resident_answers_everybody_however_many_of_his_school_have_asked()
    {
        var open = server.Get<Residents>().All.MaxBy(resident => resident.Sociability)!;
        var pupils = Enumerable.Range(0, 40).Select(_ => server.NewPlayer(place: "198.51.100.1")).ToList();
        foreach (var pupil in pupils) Assert.True(Ask(pupil, open.Id));
        server.Skip(TimeSpan.FromDays(1));
        Assert.Empty(server.Get<FriendRequests>().AskersOf(open.Id));
        Assert.All(pupils, pupil => Assert.True(server.Get<Friendships>().AreFriends(pupil.Id, open.Id)));
    }

    [Fact]
    public void A_resident_who_is_shown_playing_can_be_watched_and_is_seen_to_finish()
    {
        string friend = server.Get<Residents>().Awake[0].Id;
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, friend));
        ann.SignIn();
        server.Do((ResidentTables tables) => tables.Open(friend));
        Assert.Equal(UserSceneState.IN_GAME, ann.WaitFor<FriendStateChangedEvt>().State!.State);
        Assert.Equal(SpectateUserGameResult.FOUND, ann.Call<SpectateUserGameRes>(new SpectateUserGameReq { UserId = friend }).Result);
        Assert.Equal(UserSceneState.IN_MENUS, ann.WaitFor<FriendStateChangedEvt>(seconds: 3600).State!.State);
    }

    [Fact]
    public void Residents_make_the_first_move_but_never_pester()
    {
        using var town = new TestServer(lively: true);
        var me = town.NewPlayer(level: 5, coins: 50_000);
        for (int game = 0; game < 40; game++)
        {
            town.FinishGame(me.Id, wins: true);
            town.Run(45);
        }
        Assert.Single(me.Take<FriendRequestReceivedEvt>());

        town.Do((Friendships friendships) => town.Get<Residents>().Awake.ForEach(resident => friendships.Begin(me.Id, resident.Id)));
        town.Run(TimeSpan.FromHours(2));
        Assert.Single(me.Take<InvitationReceivedEvt>());
        Assert.Single(me.Take<InvitationCancelledEvt>());
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Who_is_away_gets_the_push_messages_that_he_wants_if_they_still_hold(bool wantsRequests, bool wantsArrivals)
    {
        var (cleo, dan, eve) = (server.NewPlayer(name: "Cleo"), server.NewPlayer(name: "Dan"), server.NewPlayer(name: "Eve"));
        server.Run(60);
        ann.Send(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "anns-device" });
        ann.Send(new SetPushNotificationConfigReq { Config = new() { FriendRequests = wantsRequests, FriendCameOnline = wantsArrivals } });
        Ask(ann, cleo.Id);
        Ask(ann, dan.Id);
        ann.Disconnect();

        Accept(cleo, ann.Id);
        dan.Send(new RejectFriendRequestReq { TargetUserId = ann.Id });
        Ask(eve, ann.Id);
        Ask(ben, ann.Id);
        ben.Send(new CancelFriendRequestReq { TargetUserId = ann.Id });
        cleo.SignIn();
        cleo.SignIn();
        string[] requests = wantsRequests
            ? ["FRIEND_ACCEPTED_BODY Cleo", "FRIEND_REJECTED_BODY Dan", "FRIEND_REQUEST Eve"]
            : [];
        Assert.Equal(wantsArrivals ? [.. requests, "FRIEND_ONLINE_BODY Cleo"] : requests, WaitingAtSignIn());

        cleo.Disconnect();
        Assert.Equal(requests, WaitingAtSignIn());

        string[] WaitingAtSignIn()
        {
            ann.SignIn();
            return
            [
                .. server.Get<Shelf<PushMessages.Mailbox>>().Of(ann.Id).Waiting
                    .Select(message => $"{message.Text["MAINSERVER_PUSHNOTIFICATION_".Length..]} {message.Values!.Single()}"),
            ];
        }
    }

    /// <summary>Sixty accounts with two hundred friends each once wrote 70 MB a second by signing in again and again.</summary>
    [Fact]
    public void Who_is_away_is_told_of_one_arrival_in_a_while()
    {
        server.Run(60);
        List<TestPlayer> friends = [server.NewPlayer(name: "Cleo"), server.NewPlayer(name: "Dan")];
        ann.Send(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "anns-device" });
        ann.Disconnect();
        server.Do((Friendships friendships) => friends.ForEach(friend => friendships.Begin(friend.Id, ann.Id)));
        Assert.Equal("Cleo", Told());
        server.Run(TimeSpan.FromMinutes(6));
        Assert.Equal("Dan", Told());

        string Told()
        {
            for (int i = 0; i < 3; i++) friends.ForEach(friend => friend.SignIn());
            friends.Reverse();
            return Assert.Single(server.Get<Shelf<PushMessages.Mailbox>>().Of(ann.Id).Waiting).Values!.Single();
        }
    }

    /// <summary>At once, and not only when the list is read.</summary>
    private static bool IsHeard(TestPlayer asker, TestPlayer by)
    {
        Assert.True(Ask(asker, by.Id));
        return by.Take<FriendRequestReceivedEvt>().Count > 0;
    }

    private static List<UserRep> ListOf(TestPlayer asked) => asked.Call<GetFriendRequestsRes>(new GetFriendRequestsReq()).FriendRequests!;

    private static bool Ask(TestPlayer asker, string asked) =>
        asker.Call<SendFriendRequestRes>(new SendFriendRequestReq { TargetUserId = asked }).RequestAdded;

    private static AcceptFriendRequestRes Accept(TestPlayer asked, string asker) =>
        asked.Call<AcceptFriendRequestRes>(new AcceptFriendRequestReq { TargetUserId = asker });

    private static ProfileFrienshipState StateOf(TestPlayer viewer, string other) =>
        viewer.Call<GetProfileInfoRes>(new GetProfileInfoReq { UserId = other }).FrienshipState;

    private void Befriend() => Assert.True(Ask(ann, ben.Id) && Accept(ben, ann.Id).BecameFriends);
}
