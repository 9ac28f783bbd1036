using DataMainServer;
using DataMainServer.CustomCodeGameService;
using DataMainServer.FriendsGame;
using DataMainServer.Matchmaking;
using DataMainServer.PrivateChat;
using DataMainServer.Spectation;
using DataMainServer.UserStateSharing;
using static DataMainServer.FriendsGame.InviteFriendResult;
using static DataMainServer.FriendsGame.InviteResponseIntent;
using CodeGameStart = DataMainServer.CustomCodeGameService.GameStartEvt;
using FriendGameStart = DataMainServer.FriendsGame.GameStartEvt;

namespace LocalServer.Tests;

public sealed class PrivateGameTests : IDisposable
{
    /// <summary>For 1,000 coins, and above the level of all three.</summary>
    private const string Room = "room4";

    private readonly TestServer server = new();
    private readonly TestPlayer ann, ben, cleo;

    public PrivateGameTests()
    {
        (ann, ben, cleo) = (server.NewPlayer(coins: 5000), server.NewPlayer(coins: 5000), server.NewPlayer(coins: 5000));
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, ben.Id));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Ready_seats_both_for_the_stake()
    {
        Assert.Equal(SENT_ONLINE_INVITE, Invite(ann, ben.Id));
        ann.Send(new DeclareIntentReq { Intent = READY });
        Assert.Empty(ben.Take<FriendGameStart>());
        ben.Send(new DeclareIntentReq { Intent = ACCEPT });
        ben.Send(new DeclareIntentReq { Intent = READY });

        Assert.Equal([ACCEPT, READY], ann.Take<IntentReceivedEvt>().Select(push => push.Intent));
        Assert.Empty(ben.Take<InvitationCancelledEvt>());
        foreach (var player in new[] { ann, ben }) new TestSeat(server, player.Take<FriendGameStart>().Single().GameStartData!).Ready();
        Assert.Equal((4000, 4000, true), (ann.Coins, ben.Coins, server.Get<Tables>().RunningOf(ann.Id)!.IsPrivate));
    }

    /// <summary>
    /// Whoever let his time pass could else begin with good rolls only. The window of one who has gone for a coffee doesn't get ready.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1000)]
    public void Who_has_seen_dice_plays_for_the_stake_and_nobody_else(bool isThere, int lost)
    {
        Invite(ann, ben.Id);
        server.NextTable(new TableSetup { Dice = [2, 1] });
        ben.Send(new DeclareIntentReq { Intent = READY });
        new TestSeat(server, ben.Take<FriendGameStart>().Single().GameStartData!).Ready();
        var seat = new TestSeat(server, ann.Take<FriendGameStart>().Single().GameStartData!);
        if (isThere) seat.Ready();
        server.Run(200);
        Assert.Equal((5000 - lost, 5000 + lost), (ann.Coins, ben.Coins));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cancel_that_crosses_the_ready_clears_the_table_unless_its_sender_already_sits_there(bool sits)
    {
        Invite(ann, ben.Id);
        ben.Send(new DeclareIntentReq { Intent = READY });
        var guest = new TestSeat(server, ben.Take<FriendGameStart>().Single().GameStartData!);
        guest.Ready();
        if (sits) new TestSeat(server, ann.Take<FriendGameStart>().Single().GameStartData!).Ready();
        ann.Send(new CancelInvitationReq());
        Assert.Equal((sits, sits ? 4000 : 5000), (server.Get<Tables>().LastOf(ben.Id) is not null, ben.Coins));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_says_ready_during_a_search_gets_one_table_and_gives_up_none(bool isMatchFound)
    {
        ben.Send(new StartMatchmakingBetReq { RoomId = "room0", GameMode = GameMode.BACKGAMMON });
        if (isMatchFound) ben.WaitFor<MatchFoundEvt>();
        Invite(ann, ben.Id);
        ben.Send(new DeclareIntentReq { Intent = READY });
        Assert.Equal(isMatchFound ? DECLINE : READY, ann.Take<IntentReceivedEvt>().Single().Intent);

        if (!isMatchFound) server.Run(12);
        Assert.Equal(!isMatchFound, ben.IsRefused(new AcceptMatchReq()));
        Assert.Equal(!isMatchFound, server.Get<Tables>().LastOf(ben.Id)!.IsPrivate);
    }

    [Fact]
    public void An_invitation_needs_a_free_friend_who_is_here_and_a_bet_room()
    {
        Assert.Equal(FAIL_NOT_FRIENDS, Invite(ann, cleo.Id));
        Assert.True(ann.IsRefused(new InviteFriendReq { FriendUserId = ben.Id, BetRoomId = "room0-blitz" }));
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, cleo.Id));
        Invite(ann, ben.Id);
        Assert.Equal((FAIL_EXISTING_INVITE_SELF, FAIL_EXISTING_INVITE_FRIEND), (Invite(ann, cleo.Id), Invite(cleo, ann.Id)));
        ben.Disconnect();
        Assert.Equal(FAIL_NOT_ONLINE, Invite(ann, ben.Id));
    }

    [Fact]
    public void A_challenge_that_waits_for_a_minute_gives_way_to_the_next_unless_it_is_accepted_for_later()
    {
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, cleo.Id));
        Invite(ben, ann.Id);
        server.Run(59);
        Assert.Equal(FAIL_EXISTING_INVITE_FRIEND, Invite(cleo, ann.Id));
        server.Run(1);
        Assert.Equal(SENT_ONLINE_INVITE, Invite(cleo, ann.Id));
        Assert.Equal(DECLINE, ben.Take<IntentReceivedEvt>().Single().Intent);
        ann.Send(new DeclareIntentReq { Intent = ACCEPT });
        server.Run(120);
        Assert.Equal(FAIL_EXISTING_INVITE_FRIEND, Invite(ben, ann.Id));
    }

    [Fact]
    public void A_yes_counts_only_for_the_invitation_that_was_seen()
    {
        ben.Send(new InviteFriendReq { FriendUserId = ann.Id, BetRoomId = "room0" });
        ben.Send(new CancelInvitationReq());
        Invite(ben, ann.Id);
        DeclareIntentReq ready = new() { Intent = READY, SenderUserId = ben.Id, BetRoomId = "room0" };
        ann.Send(ready);
        Assert.Equal((0, 5000), (ann.Take<FriendGameStart>().Count, ann.Coins));
        ready.BetRoomId = Room;
        ann.Send(ready);
        Assert.Single(ann.Take<FriendGameStart>());
    }

    [Theory]
    [InlineData("declined", true, false)]
    [InlineData("cancelled", false, true)]
    [InlineData("host gone", false, true)]
    [InlineData("guest gone", true, false)]
    [InlineData("host too poor", true, true)]
    public void However_an_invitation_ends_nobody_is_left_waiting(string ending, bool hostIsTold, bool guestIsTold)
    {
        Invite(ann, ben.Id);
        switch (ending)
        {
            case "declined": ben.Send(new DeclareIntentReq { Intent = DECLINE }); break;
            case "cancelled": ann.Send(new CancelInvitationReq()); break;
            case "host gone": ann.Disconnect(); break;
            case "guest gone": ben.Disconnect(); break;
            default:
                Impoverish(ann);
                ben.Send(new DeclareIntentReq { Intent = READY });
                break;
        }
        Assert.Equal(hostIsTold ? [DECLINE] : [], ann.Take<IntentReceivedEvt>().Select(push => push.Intent));
        Assert.Equal(guestIsTold ? 1 : 0, ben.Take<InvitationCancelledEvt>().Count);

        // An answer that has crossed the end.
        ben.SignIn();
        ben.Send(new DeclareIntentReq { Intent = READY });
        Assert.Single(ben.Take<InvitationCancelledEvt>());
        Assert.Equal((null, 5000), (server.Get<Tables>().LastOf(ben.Id), ben.Coins));
    }

    [Fact]
    public void A_code_has_one_guest_at_a_time_and_ends_with_its_host_or_his_next_code()
    {
        int former = Create(ann);
        Assert.Equal(JoinGameResult.SUCCESS, Join(cleo, former));
        int code = Create(ann);
        Assert.InRange(code, 100_000, 999_999);
        Assert.Single(cleo.Take<GameDestroyedEvt>());
        Assert.Equal([JoinGameResult.INVALID_CODE, JoinGameResult.INVALID_CODE], [Join(cleo, former), Join(ann, code)]);

        Assert.Equal([JoinGameResult.SUCCESS, JoinGameResult.SOMEONE_ALREADY_JOINED], [Join(cleo, code), Join(ben, code)]);
        Assert.True(ben.IsRefused(new AcceptGameReq()) && ann.IsRefused(new AcceptGameReq()));
        cleo.Disconnect();
        Assert.Null(ann.Take<OpponentChangedEvt>()[^1].OpponentUserRep);
        server.Do((Friendships friendships) => friendships.Block(ann.Id, cleo.Id));
        cleo.SignIn();
        Assert.Equal([JoinGameResult.INVALID_CODE, JoinGameResult.SUCCESS], [Join(cleo, code), Join(ben, code)]);
        ann.Disconnect();
        Assert.Single(ben.Take<GameDestroyedEvt>());
    }

    [Fact]
    public void Who_guesses_at_codes_must_wait_and_no_resident_guesses_for_him()
    {
        int code = Create(ann);
        for (int guess = 1; guess <= Limits.GameCodes.InARow; guess++) Assert.Equal(JoinGameResult.INVALID_CODE, Join(cleo, guess));
        Assert.True(cleo.IsRefused(new JoinGameReq { GameCode = code }));

        string resident = server.Get<Residents>().Awake.Last(resident => resident.IsAwakeAt(server.Now.AddHours(1))).Id;
        server.Do((Friendships friendships) => friendships.Begin(cleo.Id, resident));
        cleo.Send(new SendMessageToUserReq { TargetUserId = resident, Message = $"{code}" });
        server.Run(601);
        Assert.Empty(ann.Take<OpponentChangedEvt>());
        Assert.Equal(JoinGameResult.SUCCESS, Join(cleo, code));
    }

    [Fact]
    public void A_private_game_is_watched_by_friends_unless_a_player_has_blocked_them()
    {
        Join(cleo, Create(ann));
        cleo.Send(new AcceptGameReq());
        foreach (var player in (TestPlayer[])[ann, cleo]) new TestSeat(server, player.WaitFor<CodeGameStart>().GameStartData!).Ready();
        server.RunUntil(() => server.Get<Tables>().RunningOf(ann.Id) is not null, "game");

        Assert.Equal([true, false], [FindsAnn(ben), FindsAnn(server.NewPlayer())]);
        var watcher = server.Watch(ben, ann.Id);
        server.Do((Friendships friendships) => friendships.Block(cleo.Id, ben.Id));
        Assert.False(FindsAnn(ben) || watcher.IsOpen);

        bool FindsAnn(TestPlayer watcher) =>
            watcher.Call<SpectateUserGameRes>(new SpectateUserGameReq { UserId = ann.Id }).Result == SpectateUserGameResult.FOUND;
    }

    [Fact]
    public void A_game_by_code_that_its_host_cannot_pay_is_destroyed_for_both_and_a_guest_who_cannot_leaves_it_to_others()
    {
        int code = Create(ann);
        Join(ben, code);
        Impoverish(ben);
        ben.Send(new AcceptGameReq());
        Assert.Equal((0, 1), (ann.Take<GameDestroyedEvt>().Count, ben.Take<GameDestroyedEvt>().Count));

        Assert.Equal(JoinGameResult.SUCCESS, Join(cleo, code));
        Impoverish(ann);
        cleo.Send(new AcceptGameReq());
        Assert.Equal(
            (1, 1, 0), (ann.Take<GameDestroyedEvt>().Count, cleo.Take<GameDestroyedEvt>().Count, cleo.Take<CodeGameStart>().Count));
    }

    [Fact]
    public void A_resident_joins_a_code_from_the_chat_and_takes_a_challenge_after_its_game()
    {
        string friend = server.Get<Residents>().Awake.Last(resident => resident.IsAwakeAt(server.Now.AddHours(1))).Id;
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, friend));
        ann.Send(new SendMessageToUserReq { TargetUserId = friend, Message = $"Come: {Create(ann)}!" });
        new TestSeat(server, ann.WaitFor<CodeGameStart>().GameStartData!).Ready();
        server.RunUntil(() => server.Get<Tables>().RunningOf(friend) is not null, "game");

        server.Do((Friendships friendships) => friendships.Begin(ben.Id, friend));
        Invite(ben, friend);
        Assert.Equal(ACCEPT, ben.WaitFor<IntentReceivedEvt>().Intent);
        Assert.Equal(friend, ben.WaitFor<FriendGameStart>(seconds: 900).OpponentUserRep!.UserId);
        Assert.True(server.Get<Tables>().LastOf(ann.Id)!.IsOver());
    }

    [Fact]
    public void However_many_are_here_most_of_their_resident_friends_have_time_for_them()
    {
        using var town = new TestServer(lively: true);
        var residents = town.Get<Residents>();
        foreach (var friends in Enumerable.Range(0, 10).SelectMany(_ => residents.Awake.Chunk(6)).ToList())
        {
            var person = town.NewPlayer(level: 12);
            foreach (var friend in friends) town.Do<Friendships>(friendships => friendships.Begin(friend.Id, person.Id));
        }
        town.Run(TimeSpan.FromMinutes(12));
        var engaged = town.Get<Matchmaker>().Engaged();
        Assert.InRange(residents.Awake.Count(resident => engaged.Contains(resident.Id)), 1, residents.Awake.Count / 4);
    }

    [Fact]
    public void A_resident_that_plays_looks_at_its_invitations_at_a_steady_pace()
    {
        string friend = server.Get<Residents>().Awake.Last(resident => resident.IsAwakeAt(server.Now.AddHours(1))).Id;
        server.Do((Friendships friendships) => friendships.Begin(ben.Id, friend));
        server.Do((ResidentTables tables) => tables.Open(friend));
        Assert.Equal(SENT_ONLINE_INVITE, Invite(ben, friend));
        server.Run(7);
        int once = LooksInAMinute();
        for (int i = 0; i < 5; i++)
        {
            ben.Send(new CancelInvitationReq());
            Assert.Equal(SENT_ONLINE_INVITE, Invite(ben, friend));
            server.Run(7);
        }
        Assert.Equal(once, LooksInAMinute());

        int LooksInAMinute()
        {
            var (end, count) = (server.Now.AddMinutes(1), 0);
            server.RunUntil(() => server.Now >= end || count++ < 0, "minute", seconds: 75);
            return count;
        }
    }

    [Fact]
    public void A_resident_that_is_watched_still_comes_to_the_game_that_it_has_promised()
    {
        string friend = server.Get<Residents>().Awake.Last(resident => resident.IsAwakeAt(server.Now.AddHours(1))).Id;
        var watcher = server.NewPlayer();
        foreach (var player in new[] { ben, watcher }) server.Do((Friendships friendships) => friendships.Begin(player.Id, friend));
        watcher.SignIn();
        server.Do((ResidentTables tables) => tables.Open(friend));
        watcher.WaitFor<FriendStateChangedEvt>();
        Assert.Equal(SENT_ONLINE_INVITE, Invite(ben, friend));
        HashSet<string> games = [];
        for (var end = server.Now.AddMinutes(40); server.Now < end && !ben.Pushes.Exists(push => push is FriendGameStart); server.Run(0.7))
            if (watcher.Call<SpectateUserGameRes>(new SpectateUserGameReq { UserId = friend }).SpectateData is { GameId: { } game }) games.Add(game);
        Assert.Equal((1, 1), (games.Count, ben.Take<FriendGameStart>().Count));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_search_finds_no_resident_that_a_friend_waits_for(bool isByCode)
    {
        var accounts = server.Get<Accounts>();
        string friend = server.Get<Residents>().Awake.First(resident => accounts.Get(resident.Id).Level is >= 12 and < 20).Id;
        var other = server.NewPlayer(level: accounts.Get(friend).Level, coins: 5000);
        server.Do((Friendships friendships) =>
        {
            friendships.Begin(ben.Id, friend);
            accounts.Residents().FindAll(one => one.Id != friend).ForEach(one => friendships.Block(other.Id, one.Id));
        });
        Assert.Equal(friend, Found());
        if (isByCode)
        {
            ben.Send(new SendMessageToUserReq { TargetUserId = friend, Message = $"Come: {Create(ben)}!" });
            server.RunUntil(() => server.Get<CodeGames>().HasJoined(friend), "guest");
        }
        else
        {
            Invite(ben, friend);
        }
        Assert.NotEqual(friend, Found());

        string? Found()
        {
            other.Send(new StartMatchmakingAIReq { RoomId = Room });
            string? found = other.WaitFor<MatchFoundEvt>(seconds: 0).OpponentUserRep?.UserId;
            other.Send(new CancelMatchmakingReq());
            return found;
        }
    }

    [Fact]
    public void A_resident_that_somebody_waits_for_plays_no_rematch()
    {
        for (int game = 0; game < 5; game++)
        {
            var (host, other) = (server.NewPlayer(coins: 5000), server.NewPlayer(coins: 5000));
            var seat = server.FindGame(other);
            string friend = server.Get<Tables>().LastOf(other.Id)!.Seats.Single(one => one.UserId != other.Id).UserId!;
            server.Do((Friendships friendships) => friendships.Begin(host.Id, friend));
            Assert.Equal(SENT_ONLINE_INVITE, Invite(host, friend));
            seat.Resign();
            other.Send(new DataMainServer.Rematch.DeclareIntentReq { WantRematch = true });
            Assert.False(other.WaitFor<DataMainServer.Rematch.OpponentIntentChangedEvt>(seconds: 4).WantRematch);
            Assert.Equal(friend, host.WaitFor<FriendGameStart>(seconds: 20).OpponentUserRep!.UserId);
        }
    }

    private static InviteFriendResult Invite(TestPlayer host, string guest) =>
        host.Call<InviteFriendRes>(new InviteFriendReq { FriendUserId = guest, BetRoomId = Room }).Result;

    private static int Create(TestPlayer host) => host.Call<CreateNewGameRes>(new CreateNewGameReq { BetRoomId = Room }).GameCode;

    private static JoinGameResult Join(TestPlayer guest, int code) => guest.Call<JoinGameRes>(new JoinGameReq { GameCode = code }).Result;

    private void Impoverish(TestPlayer player) =>
        server.Do((Ledger ledger) => ledger.TryTakeCoins(player.Id, 4500, CoinChangeReason.ADMIN_MODIFICATION));
}
