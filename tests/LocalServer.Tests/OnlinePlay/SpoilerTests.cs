using DataGameServer;
using DataMainServer.Friends;
using DataMainServer.Matchmaking;
using DataMainServer.Rematch;
using DataMainServer.User;

namespace LocalServer.Tests;

/// <summary>People who search for a game only to spoil it, and those who don't want to meet them.</summary>
public sealed class SpoilerTests : IDisposable
{
    private const int BlockUser = 404;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("never accepts")]
    [InlineData("cancels")]
    [InlineData("goes")]
    [InlineData("never sits down")]
    [InlineData("leaves the table")]
    [InlineData("blocks and forgives")]
    public void Who_was_let_down_meets_a_resident_at_once_and_so_does_the_other_for_longer_each_time(string how)
    {
        var (spoiler, places, spoilt) = (server.NewPlayer(place: "198.51.100.1"), 2, server.Now);
        foreach (int pause in new[] { 0, 5, 10, 20 })
        {
            var victim = server.NewPlayer(place: $"203.0.113.{places++}");
            if (pause > 0)
            {
                server.Run(spoilt.AddSeconds(pause - 0.5) - server.Now);
                Assert.False(AreMatched());
                server.Run(0.5);
            }
            Assert.True(AreMatched());
            Spoil(victim);

            spoilt = server.Now;
            victim.Pushes.Clear();
            server.Search(spoiler);
            server.Search(victim);
            Assert.True(victim.WaitFor<MatchFoundEvt>(seconds: 0).OpponentUserRep!.UserId != spoiler.Id);
            victim.Send(new AcceptMatchReq());
            Assert.NotNull(victim.WaitFor<GameStartEvt>().StartData);
            spoiler.Send(new CancelMatchmakingReq());
            spoiler.Pushes.Clear();

            bool AreMatched()
            {
                foreach (var player in new[] { victim, spoiler }) server.Search(player);
                return spoiler.Take<MatchFoundEvt>().Exists(found => found.OpponentUserRep!.UserId == victim.Id);
            }
        }

        void Spoil(TestPlayer victim)
        {
            victim.Send(new AcceptMatchReq());
            if (how == "cancels") spoiler.Send(new CancelMatchmakingReq());
            if (how == "goes") spoiler.SignIn();
            if (how == "never accepts") server.Run(10);
            if (how == "blocks and forgives")
            {
                spoiler.Send(new BlockUserReq { TargetUserId = victim.Id }, BlockUser);
                spoiler.Send(new BlockUserReq { TargetUserId = victim.Id }, BlockUser + 1);
            }
            if (how is "cancels" or "goes" or "never accepts" or "blocks and forgives") return;
            spoiler.Send(new AcceptMatchReq());
            new TestSeat(server, victim.WaitFor<GameStartEvt>().StartData!).Ready();
            var seat = new TestSeat(server, spoiler.WaitFor<GameStartEvt>().StartData!);
            if (how == "never sits down") server.Run(30);
            else seat.Resign();
        }
    }

    /// <summary>Who had gone before the table was called off once counted for no place, and strangers sat there alone without end.</summary>
    [Theory]
    [InlineData("cancels", true)]
    [InlineData("goes", true)]
    [InlineData("goes from the table", false)]
    [InlineData("deletes his account at the table", false)]
    public void More_accounts_of_one_place_spoil_no_more_and_the_others_there_still_get_their_games(string how, bool forOne)
    {
        var victim = server.NewPlayer(place: "203.0.113.1");
        int spoilt = 0;
        for (int account = 0; account < 12; account++)
        {
            if (!forOne) victim = server.NewPlayer(place: $"203.0.113.{account + 1}");
            var spoiler = server.NewPlayer(place: "198.51.100.1");
            server.FindGame(victim).Resign();
            server.Search(spoiler);
            server.Search(victim);
            bool haveMet = victim.WaitFor<MatchFoundEvt>().OpponentUserRep!.UserId == spoiler.Id;
            if (haveMet) spoilt++;
            if (haveMet && how.EndsWith("table", StringComparison.Ordinal))
            {
                foreach (var player in new[] { victim, spoiler }) player.Send(new AcceptMatchReq());
                new TestSeat(server, victim.WaitFor<GameStartEvt>().StartData!).Ready();
            }
            if (how.StartsWith("deletes", StringComparison.Ordinal)) spoiler.Call<GDPRDeleteAccountRes>(new GDPRDeleteAccountReq());
            if (how == "cancels") spoiler.Send(new CancelMatchmakingReq());
            else spoiler.Disconnect();
            if (haveMet && !forOne) server.Run(31);
            victim.Send(new CancelMatchmakingReq());
        }
        Assert.InRange(spoilt, 1, 4);
        server.FindGame(server.NewPlayer(place: "198.51.100.1"));
    }

    /// <summary>To give up ten times at once is no playing, nor is to sit there idle.</summary>
    [Theory]
    [InlineData(1, true, false)]
    [InlineData(90, false, false)]
    [InlineData(90, true, true)]
    public void Who_has_played_at_such_a_place_for_a_while_goes_on_meeting_people(int secondsOfGame, bool plays, bool meetsPeople)
    {
        var regular = server.NewPlayer(coins: 50_000, place: "198.51.100.1");
        for (int game = 0; game < 10; game++)
        {
            var seat = server.FindGame(regular);
            seat.PlaysByItself = plays;
            server.Run(secondsOfGame);
            seat.Resign();
        }
        for (int i = 0; i < 4; i++)
        {
            var spoiler = server.NewPlayer(place: "198.51.100.1");
            server.Search(spoiler);
            server.Search(server.NewPlayer(place: $"203.0.113.{i}"));
            spoiler.WaitFor<MatchFoundEvt>(seconds: 0);
            spoiler.Send(new CancelMatchmakingReq());
        }
        var friendly = server.NewPlayer(place: "203.0.113.77");
        server.Search(friendly);
        server.Search(regular);
        Assert.Equal(meetsPeople, regular.WaitFor<MatchFoundEvt>().OpponentUserRep!.UserId == friendly.Id);
    }

    /// <summary>Three quick turns once made a game of each in which a stranger then sat there idle.</summary>
    [Theory]
    [InlineData(90, true, true)]
    [InlineData(90, false, true)]
    [InlineData(30, true, false)]
    [InlineData(30, false, false)]
    public void When_the_bell_rings_and_pupils_leave_games_that_they_have_played_the_others_of_the_school_still_meet_people(
        int secondsOfGame, bool disconnect, bool meetPeople)
    {
        const string school = "198.51.100.1";
        for (int i = 0; i < 5; i++)
        {
            var pupil = server.NewPlayer(place: school);
            var (seat, other) = server.Seat(pupil, server.NewPlayer(place: $"203.0.113.{i}"));
            seat.PlaysByItself = other.PlaysByItself = true;
            server.Run(secondsOfGame);
            seat.PlaysByItself = false;
            if (disconnect) pupil.Disconnect();
            if (disconnect) seat.Disconnect();
            server.Run(disconnect ? 120 : 180);
            Assert.NotNull(other.Result);
        }
        Assert.Equal(meetPeople, server.Get<Lapses>().MeetsPeople(server.NewPlayer(place: school).Id));
    }

    /// <summary>Who doubled at his first turn, or gave up again and again, once made a whole school or town meet nobody but residents.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void To_give_up_early_or_decline_a_double_keeps_nobody_from_anybody(bool declines)
    {
        var (beginner, other) = (server.NewPlayer(), server.NewPlayer());
        var (seat, others) = server.Seat(beginner, other, new TableSetup { Dice = [6, 5] });
        seat.PlayTurn();
        if (declines) Assert.True(others.Double());
        if (declines) seat.Answer(takes: false);
        else seat.Resign();
        Assert.NotNull(others.Result);
        Assert.All([beginner, other], player => Assert.True(server.Get<Lapses>().MeetsPeople(player.Id)));
    }

    /// <summary>Eight accounts of one address gave up at once against whoever came, 160 times in a minute.</summary>
    [Theory]
    [InlineData(0, "198.51.100.1")]
    [InlineData(62, "198.51.100.1")]
    [InlineData(0, "203.0.113.1")]
    public void Who_had_games_that_were_none_has_the_next_with_others(int secondsUntilTheyGiveUp, string theirs)
    {
        var (victim, regular) = (server.NewPlayer(place: "203.0.113.1"), server.NewPlayer(place: theirs));
        server.Do((Shelf<PlayRecord> records) => records.Change(regular.Id, record => record.LongGames = 10));
        List<TestPlayer> spoilers = [.. Enumerable.Range(0, 3).Select(_ => server.NewPlayer(place: theirs))];
        foreach (var spoiler in spoilers.Take(2))
        {
            Assert.True(MayMeet(victim, spoiler));
            var seat = server.Seat(spoiler, victim).First;
            server.Run(secondsUntilTheyGiveUp);
            seat.Resign();
            Assert.False(MayMeet(victim, spoiler));
        }
        server.Search(spoilers[2]);
        server.Search(victim);
        Assert.DoesNotContain(victim.Take<MatchFoundEvt>(), found => found.OpponentUserRep!.UserId == spoilers[2].Id);
        Assert.All([regular, server.NewPlayer(place: "203.0.113.2")], other => Assert.True(MayMeet(victim, other)));
        Assert.All([server.NewPlayer(place: theirs), server.NewPlayer(place: "203.0.113.2")], other => Assert.True(MayMeet(spoilers[0], other)));
        server.Run(TimeSpan.FromMinutes(31));
        Assert.True(MayMeet(victim, spoilers[2]));

        bool MayMeet(TestPlayer one, TestPlayer other) =>
            !server.Get<Pairings>().KeepApart(server.Get<Rooms>().Find("room0")!, one.Id, other.Id);
    }

    /// <summary>From twelve addresses they once filled a whole town's evening with games in which they sat for a minute and gave up.</summary>
    [Fact]
    public void Whoever_gives_up_at_once_and_from_wherever_he_comes_more_and_more_games_are_played_between()
    {
        var victim = server.NewPlayer(place: "203.0.113.1");
        List<string> opponents = [];
        for (int game = 0; game < 9; game++)
        {
            var spoiler = server.NewPlayer(place: $"198.51.100.{game}");
            server.Search(spoiler);
            server.Search(victim);
            bool isSpoilt = victim.WaitFor<MatchFoundEvt>().OpponentUserRep!.UserId == spoiler.Id;
            opponents.Add(isSpoilt ? "spoiler" : "resident");
            spoiler.Send(isSpoilt ? new AcceptMatchReq() : new CancelMatchmakingReq());
            victim.Send(new AcceptMatchReq());
            var seat = new TestSeat(server, victim.WaitFor<GameStartEvt>().StartData!).Ready();
            if (isSpoilt) new TestSeat(server, spoiler.WaitFor<GameStartEvt>().StartData!).Ready().Resign();
            else seat.Resign();
        }
        Assert.Equal(
            ["spoiler", "spoiler", "resident", "spoiler", "resident", "resident", "spoiler", "resident", "resident"], opponents);
    }

    /// <summary>They once kept him from all people: who was let down twice met residents only.</summary>
    [Fact]
    public void Many_regulars_of_one_place_spoil_a_few_searches_and_he_plays_between_them_and_meets_everybody_else()
    {
        var victim = server.NewPlayer(place: "203.0.113.1");
        List<bool> spoilt = [];
        for (int i = 0; i < 8; i++)
        {
            var spoiler = server.NewPlayer(place: "198.51.100.1");
            server.Do((Shelf<PlayRecord> records) => records.Change(spoiler.Id, record => record.LongGames = 10));
            server.Search(spoiler);
            spoilt.Add(Finds(spoiler));
            spoiler.Send(new CancelMatchmakingReq());
            server.FindGame(victim).Resign();
        }
        Assert.Equal([true, true, true, false, true, false, false, false], spoilt);
        var friendly = server.NewPlayer(place: "198.51.100.77");
        server.Search(friendly);
        Assert.True(Finds(friendly));

        bool Finds(TestPlayer other)
        {
            server.Search(victim);
            return victim.WaitFor<MatchFoundEvt>().OpponentUserRep!.UserId == other.Id;
        }
    }

    /// <summary>The late one may be a stranger who lets everybody wait, or have a slow computer.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_waited_for_long_before_he_leaves_is_as_little_to_blame_as_who_comes_late(bool comes)
    {
        var (first, late) = (server.NewPlayer(place: "203.0.113.1"), server.NewPlayer(place: "198.51.100.1"));
        Search();
        Assert.Equal(late.Id, first.WaitFor<MatchFoundEvt>(seconds: 0).OpponentUserRep!.UserId);
        foreach (var player in new[] { first, late }) player.Send(new AcceptMatchReq());
        var seat = new TestSeat(server, first.WaitFor<GameStartEvt>().StartData!).Ready();
        var lates = new TestSeat(server, late.WaitFor<GameStartEvt>().StartData!);
        server.Run(11);
        if (comes) lates.Ready();
        seat.Send(new LeaveGameReq { Reason = LeaveGameReason.RESIGN_IF_NOT_STARTED });
        Assert.False(lates.IsOpen);
        Assert.Equal([0, 0], new[] { first, late }.Select(player => server.Get<Lapses>().TimesOf(player.Id)));

        // Their next game is one, whoever spoils the others.
        Search();
        foreach (var player in new[] { first, late })
            Assert.NotNull(server.Get<Residents>().Find(player.WaitFor<MatchFoundEvt>().OpponentUserRep!.UserId!));

        void Search()
        {
            foreach (var player in new[] { first, late })
            {
                player.Pushes.Clear();
                server.Search(player);
            }
        }
    }

    [Fact]
    public void Strangers_who_sit_with_the_whole_town_leave_some_of_it_to_the_others()
    {
        List<bool> areNamed = [];
        TestPlayer? last = null;
        for (int i = 0; i < 240; i++) areNamed.Add(IsNamed($"198.51.100.{i % 60}"));
        Assert.InRange(areNamed.Count(isNamed => isNamed), 100, 198);
        Assert.Equal(30, server.Get<Tables>().LastOf(last!.Id)!.Seats.Single(seat => seat.UserId is null).Computer!.Level);
        Assert.Equal([true, true], new[] { "203.0.113.1", "203.0.113.2" }.Select(IsNamed));

        bool IsNamed(string place)
        {
            var player = server.NewPlayer(level: 30, place: place);
            player.Send(new StartMatchmakingAIReq { RoomId = "room0" });
            bool isNamed = player.WaitFor<MatchFoundEvt>(seconds: 0).OpponentUserRep is not null;
            player.Send(new AcceptMatchReq());
            if (!isNamed) last = player;
            return isNamed;
        }
    }

    /// <summary>The same one once was his opponent all evening, with an account for each game.</summary>
    [Theory]
    [InlineData("203.0.113.7", false)]
    [InlineData("203.0.113.8", true)]
    public void Who_blocks_one_opponent_after_another_of_a_place_meets_no_newcomer_from_there(string place, bool meets)
    {
        var (ben, next) = (server.NewPlayer(place: "198.51.100.1"), server.NewPlayer(place: place));
        for (int i = 0; i < 2; i++)
        {
            var pest = server.NewPlayer(place: "203.0.113.7");
            // Everybody has a phone.
            server.ComeFrom("192.0.2.1", pest);
            ben.Send(new BlockUserReq { TargetUserId = pest.Id }, BlockUser);
        }
        server.Search(next);
        server.Search(ben);
        Assert.Equal(meets, ben.WaitFor<MatchFoundEvt>().OpponentUserRep?.UserId == next.Id);
    }

    [Theory]
    [InlineData("before the search")]
    [InlineData("while they wait to accept")]
    [InlineData("before a rematch")]
    public void Who_has_blocked_whom_is_never_seated_with_him(string when)
    {
        var (anna, ben) = (server.NewPlayer(), server.NewPlayer());
        if (when == "before a rematch")
        {
            server.Seat(anna, ben).First.Resign();
            anna.Send(new DeclareIntentReq { WantRematch = true });
            anna.Send(new BlockUserReq { TargetUserId = ben.Id }, BlockUser);
            ben.Send(new DeclareIntentReq { WantRematch = true });
            Assert.All([anna, ben], player => Assert.Empty(player.Take<JoinNewGameEvt>()));
            return;
        }
        if (when == "before the search") anna.Send(new BlockUserReq { TargetUserId = ben.Id }, BlockUser);
        server.Search(ben);
        server.Search(anna);
        if (when != "before the search")
        {
            Assert.Equal(ben.Id, anna.WaitFor<MatchFoundEvt>(seconds: 0).OpponentUserRep!.UserId);
            anna.Send(new BlockUserReq { TargetUserId = ben.Id }, BlockUser);
            Assert.All([anna, ben], player => Assert.Single(player.Take<MatchCancelledEvt>()));
            server.Search(ben);
            server.Search(anna);
        }
        Assert.NotEqual(ben.Id, anna.WaitFor<MatchFoundEvt>().OpponentUserRep!.UserId);
    }
}
