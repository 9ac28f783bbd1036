/*
 * Plays friendships through on a test server: players ask, accept, reject, block and leave by
 * sending requests, and the tests read the replies, the pushes, the sign-in data and the mailboxes
 * of waiting push messages. xUnit builds a new object for each test case, so ann, ben and their
 * server start afresh, and Dispose closes the server. Ask, Accept, StateOf and Befriend go the way
 * of player requests, while server.Do reaches services such as Friendships directly where a test
 * needs a state and not the way to it. Pushes pile up on a player, so some tests clear them before
 * a step whose news they want alone.
 */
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

    [Fact]
    public void A_resident_asks_behind_people_and_takes_an_unanswered_request_back_after_a_day()
    {
        string asker = server.Get<Residents>().All.First(one => one.Sociability > ResidentFriends.Shy).Id;
        // The Ask is handed to Run with the current time, so the test doesn't hang on a resident
        // deciding by itself to ask.
        server.Do((ResidentFriends friends) => friends.Run(new ResidentFriends.Ask(asker, ann.Id), server.Now));
        // Ben asks after the resident, so a list in order of arrival would put him second; the
        // check below wants him first.
        ben.Send(new SendFriendRequestReq { TargetUserId = ann.Id });

        server.Skip(TimeSpan.FromDays(1));
        Assert.Equal([ben.Id, asker], ann.SignIn().FriendsInfo!.FriendRequests!.Select(one => one.UserId));
        // 24 hours after asking, the resident's request still stands; 31 hours after, it is gone
        // and Ben's is left. The withdrawal must fall between the two and spare requests from
        // people.
        server.Skip(TimeSpan.FromHours(7));
        Assert.Equal([ben.Id], ann.SignIn().FriendsInfo!.FriendRequests!.Select(one => one.UserId));
    }

    [Fact]
    public void A_request_outlives_a_restart_and_is_accepted_only_by_the_one_who_was_asked()
    {
        // Asking again succeeds as well, but Ben hears of it just once, as the next line checks.
        Assert.True(Ask(ann, ben.Id) && Ask(ann, ben.Id));
        Assert.Single(ben.Take<FriendRequestReceivedEvt>());
        // Ann is the one who asked, so her own acceptance must not make the friendship.
        Assert.False(Accept(ann, ben.Id).BecameFriends);

        server.Restart();
        Assert.Equal(ben.Id, ann.SignIn().FriendsInfo!.SentFriendRequests!.Single().UserId);
        Assert.Equal(ann.Id, ben.SignIn().FriendsInfo!.FriendRequests!.Single().UserId);
        Assert.True(Accept(ben, ann.Id).FriendRep!.Online);
        Assert.Equal(ben.Id, ann.Take<FriendRequestAcceptedEvt>().Single().Friend!.UserRep!.UserId);
        // Tuple parts are evaluated from left to right, so the sign-in comes before the snapshot
        // is read. The accepted request must have left Ann's list of sent ones.
        Assert.Equal((1, 0), (ann.SignIn().FriendsInfo!.Friends!.Count, ann.Snapshot.FriendsInfo!.SentFriendRequests!.Count));
    }

    /// <summary>The game greets a friend who comes, but not one whom it was told has gone a moment ago.</summary>
    [Fact]
    public void Who_comes_back_after_a_restart_has_not_just_come()
    {
        Befriend();
        // With a device registered, Ben could have push messages waiting, so the empty mailbox
        // below says something about Ann's return after the restart.
        ben.Send(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "bens-device" });
        server.Restart();
        ann.SignIn();
        Assert.Empty(server.Get<Shelf<PushMessages.Mailbox>>().Of(ben.Id).Waiting);
        ben.SignIn();
        // Ann is told that Ben is gone and then that he is there, which keeps the game from
        // greeting him as a newcomer.
        Assert.Equal([false, true], ann.Take<FriendOnlineStateEvt>().Select(static news => news.Online));
        server.Run(120);
        ben.Disconnect();
        server.Run(120);
        // Drops the news of Ben's leaving, which would otherwise stand before the single true
        // expected below. Now that he has really been away, no false may come ahead of it.
        ann.Pushes.Clear();
        ben.SignIn();
        Assert.Equal([true], ann.Take<FriendOnlineStateEvt>().Select(static news => news.Online));
    }

    [Fact]
    public void Crossing_requests_make_friends_and_leave_no_request_on_either_side()
    {
        // The second request meets the first and makes the friendship at once, with no Accept; it
        // still counts as added.
        Assert.True(Ask(ann, ben.Id) && Ask(ben, ann.Id));
        Assert.Single(ann.Take<FriendRequestAcceptedEvt>());
        Assert.Single(ben.Take<FriendRequestAcceptedEvt>());
        // Ann asked first, so Ben is the one who had a received request on show, and he must be
        // told to take it off.
        Assert.Single(ben.Take<FriendRequestCancelledEvt>());
        Assert.Equal(ProfileFrienshipState.ALREADY_FRIENDS, StateOf(ann, ben.Id));
    }

    [Fact]
    public void A_block_ends_friendship_and_invitation_and_bars_both_until_it_is_lifted()
    {
        Befriend();
        ann.Send(new InviteFriendReq { FriendUserId = ben.Id, BetRoomId = "room0" });
        // BlockUserReq serves for both directions: sent under id 404 it blocks, under 405 it lifts
        // the block.
        ben.Send(new BlockUserReq { TargetUserId = ann.Id }, id: 404);
        Assert.Equal(ben.Id, ann.Take<FriendRemovedEvt>().Single().UserId);
        // The block also answers the open invitation, so Ann isn't left waiting for a reply.
        Assert.Equal(InviteResponseIntent.DECLINE, ann.Take<IntentReceivedEvt>().Single().Intent);
        Assert.False(Ask(ann, ben.Id) || Ask(ben, ann.Id));
        // Only the one who blocked sees the block; to Ann it looks as if there were simply no
        // friendship.
        Assert.Equal((ProfileFrienshipState.BLOCKED, ProfileFrienshipState.NONE), (StateOf(ben, ann.Id), StateOf(ann, ben.Id)));

        // Ann lifts a block that she never made, and Ben's must hold all the same. It ends when
        // Ben lifts it himself.
        ann.Send(new BlockUserReq { TargetUserId = ben.Id }, id: 405);
        Assert.False(Ask(ann, ben.Id));
        ben.Send(new BlockUserReq { TargetUserId = ann.Id }, id: 405);
        Assert.True(Ask(ann, ben.Id));
        // This time a request from Ann is pending, and the new block must remove it from Ben's
        // list too.
        ben.Send(new BlockUserReq { TargetUserId = ann.Id }, id: 404);
        Assert.Empty(ben.SignIn().FriendsInfo!.FriendRequests!);
    }

    [Fact]
    public void A_full_list_takes_nobody_more()
    {
        // Ben has to ask while Ann's list still has room, because the last line shows that a
        // request to a full list is refused.
        Assert.True(Ask(ben, ann.Id));
        // Residents exist already and are used first; new players fill up what is missing to
        // MostFriends.
        List<string> many = [.. server.Get<Residents>().All.Select(resident => resident.Id)];
        while (many.Count < Friendships.MostFriends) many.Add(server.NewPlayer().Id);
        server.Do((Friendships friendships) => many.ForEach(other => friendships.Begin(ann.Id, other)));

        Assert.False(Accept(ann, ben.Id).BecameFriends);
        // An acceptance that fails for want of room ends the request, and Ben hears of it as a
        // rejection.
        Assert.Single(ben.Take<FriendRequestRejectedEvt>());
        Assert.False(Ask(ben, ann.Id));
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
        // Several changes may have come from one game, so the last one is compared with Ann's
        // balance.
        Assert.Equal(ann.Coins, ben.Take<FriendCoinsChangedEvt>()[^1].CoinsAfter);
        // Without this, WaitFor could find news left from the finished game instead of news about
        // the new table.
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
        // Matching on the start of the type name covers friend events that this test doesn't name.
        // The stranger's pushes were never cleared, so this looks back over the whole test.
        Assert.DoesNotContain(stranger.Pushes, push => push.GetType().Name.StartsWith("Friend", StringComparison.Ordinal));
    }

    [Fact]
    public void A_resident_answers_when_it_is_awake_and_only_the_shy_decline()
    {
        var town = server.Get<Residents>().All.OrderBy(resident => resident.Sociability).ToList();
        // The list runs from the least to the most sociable, so the first one awake is the
        // likeliest to decline and the last one the likeliest to accept.
        var (shy, open) = (town.First(IsAwake), town.Last(IsAwake));
        // Asleep now and still asleep in an hour, so this resident can't answer during the short
        // run below.
        var sleeper = town.Last(resident => !IsAwake(resident) && !resident.IsAwakeAt(server.Now.AddHours(1)));
        foreach (var resident in new[] { shy, open, sleeper }) Ask(ann, resident.Id);

        server.Run(60);
        Assert.Equal(open.Id, ann.Take<FriendRequestAcceptedEvt>().Single().Friend!.UserRep!.UserId);
        Assert.Equal(shy.Id, ann.Take<FriendRequestRejectedEvt>().Single().User!.UserId);
        // A day later the sleeper has had time to answer the request that it was sent before the
        // restart. The two friends are then the open one and the sleeper.
        server.Restart(after: TimeSpan.FromDays(1));
        server.Run(1);
        Assert.Equal(2, ann.SignIn().FriendsInfo!.Friends!.Count);
        // At least one resident must be shy, but no more than a quarter of them, or players would
        // mostly be turned down.
        Assert.InRange(town.Count(resident => resident.Sociability < ResidentFriends.Shy), 1, town.Count / 4);

        // Looks two minutes ahead as well, so that nobody chosen as awake falls asleep before
        // answering.
        bool IsAwake(Resident resident) => resident.IsAwakeAt(server.Now) && resident.IsAwakeAt(server.Now.AddMinutes(2));
    }

    [Fact]
    public void A_resident_who_is_shown_playing_can_be_watched_and_is_seen_to_finish()
    {
        string friend = server.Get<Residents>().Awake[0].Id;
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, friend));
        ann.SignIn();
        // Opening the table directly spares the test from waiting until this resident sits down by
        // itself.
        server.Do((ResidentTables tables) => tables.Open(friend));
        Assert.Equal(UserSceneState.IN_GAME, ann.WaitFor<FriendStateChangedEvt>().State!.State);
        Assert.Equal(SpectateUserGameResult.FOUND, ann.Call<SpectateUserGameRes>(new SpectateUserGameReq { UserId = friend }).Result);
        // The game runs to its end by itself, so the wait may take up to 3600 seconds.
        Assert.Equal(UserSceneState.IN_MENUS, ann.WaitFor<FriendStateChangedEvt>(seconds: 3600).State!.State);
    }

    [Fact]
    public void Residents_make_the_first_move_but_never_pester()
    {
        using var town = new TestServer(lively: true);
        var me = town.NewPlayer(level: 5, coins: 50_000);
        // Forty wins with a run after each give residents many occasions to ask, yet one request
        // in all may come of them.
        for (int game = 0; game < 40; game++)
        {
            town.FinishGame(me.Id, wins: true);
            town.Run(45);
        }
        Assert.Single(me.Take<FriendRequestReceivedEvt>());

        // Every resident now awake becomes a friend who could invite. Over two hours just one
        // invitation may come, and it must be withdrawn when it stays unanswered.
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
        // A request taken back no longer holds, so Ben's name must not turn up in what waits for
        // Ann.
        ben.Send(new CancelFriendRequestReq { TargetUserId = ann.Id });
        cleo.SignIn();
        // Signing in a second time must not add a second message about Cleo's arrival.
        cleo.SignIn();
        string[] requests = wantsRequests
            ? ["FRIEND_ACCEPTED_BODY Cleo", "FRIEND_REJECTED_BODY Dan", "FRIEND_REQUEST Eve"]
            : [];
        Assert.Equal(wantsArrivals ? [.. requests, "FRIEND_ONLINE_BODY Cleo"] : requests, WaitingAtSignIn());

        // Once Cleo has left, the news of her arrival is out of date and must go, while the news
        // about requests stays.
        cleo.Disconnect();
        Assert.Equal(requests, WaitingAtSignIn());

        // Signs Ann in before reading her mailbox, then shortens each message to its key without
        // the common prefix and its one value, as in "FRIEND_REQUEST Eve". Single fails if a
        // message has no value or several.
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

    [Fact]
    public void Who_has_just_played_with_a_friend_is_not_told_that_he_has_sat_down()
    {
        server.Run(60);
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, ben.Id));
        ann.Send(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "anns-device" });
        var (_, loser) = server.Seat(ann, ben);
        loser.Resign();
        ann.Disconnect();
        Assert.Equal(0, Told());
        // Forty minutes after the game, Ben's arrival is news again. The count covers what is
        // still waiting, so 1 means that the first arrival added nothing.
        server.Run(TimeSpan.FromMinutes(40));
        Assert.Equal(1, Told());

        int Told()
        {
            ben.SignIn();
            return server.Get<Shelf<PushMessages.Mailbox>>().Of(ann.Id).Waiting.Count;
        }
    }

    private static bool Ask(TestPlayer asker, string asked) =>
        asker.Call<SendFriendRequestRes>(new SendFriendRequestReq { TargetUserId = asked }).RequestAdded;

    private static AcceptFriendRequestRes Accept(TestPlayer asked, string asker) =>
        asked.Call<AcceptFriendRequestRes>(new AcceptFriendRequestReq { TargetUserId = asker });

    private static ProfileFrienshipState StateOf(TestPlayer viewer, string other) =>
        viewer.Call<GetProfileInfoRes>(new GetProfileInfoReq { UserId = other }).FrienshipState;

    /// <summary>
    /// Fails on the spot if the request or its acceptance is refused, so that a later check isn't
    /// blamed for it.
    /// </summary>
    private void Befriend() => Assert.True(Ask(ann, ben.Id) && Accept(ben, ann.Id).BecameFriends);
}
