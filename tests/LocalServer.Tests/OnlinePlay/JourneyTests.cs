/*
 * Plays whole games through the messages that players and spectators exchange with the server,
 * from the search to the rematch, and compares what each of them was told. The first test makes
 * the moves of two people by hand, with fixed dice, and checks three boards against the server's
 * own after each step. The others deal with residents: how they behave over many games, when their
 * games are really played, and whether there is something to watch beside tables that aren't on
 * show. BoardText turns a board into text for these comparisons.
 */
using DataGameServer;
using DataMainServer;
using DataMainServer.Matchmaking;
using DataMainServer.Rematch;
using DataMainServer.Spectation;

namespace LocalServer.Tests;

public sealed class JourneyTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// The same game is played from both seats, so that nothing depends on the first player having
    /// seat 0.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Two_people_meet_play_and_play_again_while_a_third_watches(int annasSeat)
    {
        var (anna, ben, cleo) = (server.NewPlayer(), server.NewPlayer(), server.NewPlayer());
        server.NextTable(new TableSetup { Dice = [3, 3, 2, 1, 5, 4], FirstPlayersSeat = annasSeat });
        anna.Send(new StartMatchmakingBetReq { RoomId = "room0", RequestUID = 7 });
        // Ben's side of the match is handled by the helper, which returns a function for his seat,
        // as there is none before the game starts. He mustn't play by himself, for his moves are
        // made below.
        var bensSeat = server.AwaitOpponent(ben, playsByItself: false);
        var found = anna.WaitFor<MatchFoundEvt>();
        Assert.Equal((7, ben.Id), (found.RequestUID, found.OpponentUserRep!.UserId));
        anna.Send(new AcceptMatchReq());
        var a = new TestSeat(server, anna.WaitFor<GameStartEvt>().StartData!).Ready();
        var start = a.WaitFor<StartGameEvt>();
        var (b, c) = (bensSeat()!, server.Watch(cleo, anna.Id));
        // Two rolls are told: the tie of 3-3 and the 2-1 that lets Anna begin.
        Assert.Equal((annasSeat, annasSeat, 2), (a.Number, start.StartingSeatId, start.Rolls!.Count));
        Assert.Equal((950, 950), (anna.Coins, ben.Coins));

        // Anna leaves two blots, which Ben's roll hits both.
        Together(() => a.Move(16, 19, 2, 1), a.Undo, () => a.Move(0, 2, 2), () => a.Move(18, 19, 1), a.EndTurn);
        // The next roll is told to Ben, whose turn it is, while a spectator gets none, since he
        // could pass it on.
        Assert.Equal([5, 4], b.Take<EndTurnEvt>().Single().NextScheduledDiceRoll!);
        Assert.Null(c.Take<EndTurnEvt>().Single().NextScheduledDiceRoll);
        Assert.Equal(120, a.Take<EndSelfTurnEvt>().Single().NextRemainingHardTimeout);

        Assert.True(b.Double());
        Assert.All([a, c], told => Assert.Equal(2, told.Take<DoubleRequestedEvt>().Single().RequestedDoubleValue));
        a.Answer(takes: true);
        Assert.All([b, c], told => Assert.True(told.Take<DoubleResponseEvt>().Single().Accepted));
        // Taking the double raises the stake from 50 to 100, and Ben's time starts anew, as it is
        // still his turn.
        Assert.All([a, b, c], told => Assert.Equal((100, b.Number), (told.Stake, told.Take<SoftTimeoutResetEvt>().Single().SeatId)));

        // Each player counts the points from his own side: Anna's blots on 19 and 2 are Ben's 4
        // and 21, each pair adding up to 23.
        Together(b.Roll, () => b.Move(0, 4, 4));
        Assert.Equal(1, c.Board.Seats[a.Number].Bar);
        // The undo must bring the hit checker back from the bar, or there would be three hits in
        // the end and not two.
        Together(b.Undo, () => b.Move(16, 21, 5), () => b.Move(0, 4, 4));
        Assert.Equal(2, a.Board.Seats[a.Number].Bar);

        b.Say("SORRY_1");
        c.Say("SPECTATOR_LAUGHING", ChatMessageType.SPECTATOR_REACTION);
        // A spectator's message carries seat 0 as well, which is also a player's number, so the
        // user given with it tells the two apart.
        Assert.All([a, b, c], told => Assert.Equal(
            [(b.Number, null), (0, cleo.Id)],
            told.Take<ChatMessageEvt>()
                .Select(e => (e.SenderSeatId, e.SpectatorUserRep is { } rep ? Records.Read<UserRep>(rep).UserId : null))));

        while (a.Result is null) Together(() => Assert.True(a.Step() || b.Step()));
        // The loop above lets b step when a has nothing to do, and fails if neither has, so a game
        // that is stuck can't run on for ever.
        var (winner, loser) = a.Result.SeatId == a.Number ? (anna, ben) : (ben, anna);
        Assert.All([b, c], told => Assert.Equal(a.Result.ToBytes(), told.Result!.ToBytes()));
        // Each paid 50 at the start and 50 for the double. The winner gets the 200: 1000 - 100 +
        // 200 = 1100.
        Assert.Equal((1100, 900), (winner.Coins, loser.Coins));
        Assert.Equal([200, 0], new[] { a.Result.SeatId, 1 - a.Result.SeatId }.Select(seat => a.Result.PerSeatData![seat].CoinEarnings));
        // The newest entry comes first.
        Assert.Equal(
            [(200, CoinChangeReason.BET_GAME_WIN), (-50, CoinChangeReason.BET_GAME_DOUBLE_BET), (-50, CoinChangeReason.BET_GAME_START)],
            server.Get<Ledger>().LogOf(winner.Id, 3).Select(entry => (entry.CoinsDiff, entry.Reason)));

        // The request names another opponent and another room. The rematch is still with Ben and
        // for 50, so neither is taken from the message.
        anna.Send(new DeclareIntentReq { WantRematch = true, OpponentUserId = cleo.Id, RematchInfo = new() { RoomId = "room9" } });
        Assert.True(ben.Take<OpponentIntentChangedEvt>().Single().WantRematch);
        ben.Send(new DeclareIntentReq { WantRematch = true });
        // Leaving the old table after both have agreed mustn't reach Ben as a change of mind.
        a.Disconnect();
        var again = new TestSeat(server, anna.WaitFor<JoinNewGameEvt>().GameStartData!).Ready();
        Assert.Empty(ben.Take<OpponentIntentChangedEvt>());
        Assert.Equal((GameWinReason.BEAROFF_ALL_CHECKERS, 50), (PlayOut(again).GameWinReason, again.Stake));
        Assert.Equal(2000, anna.Coins + ben.Coins);

        GameWonEvt PlayOut(TestSeat seat)
        {
            seat.WaitFor<StartGameEvt>();
            // The rematch has a new seat for Ben, so it is asked for again and then left to play
            // by itself.
            bensSeat()!.PlaysByItself = true;
            return seat.PlayToEnd();
        }

        void Together(params Action[] steps)
        {
            foreach (var step in steps)
            {
                step();
                // The server's board is read anew after each step, so that a difference shows at
                // the step that caused it.
                var truth = server.Get<Tables>().Find(a.JoinData.GameId)!.Board;
                Assert.All([a, b, c], seat => Assert.Equal(truth.Describe(), seat.Board.Describe()));
            }
        }
    }

    /// <summary>
    /// Residents act by chance, so the bounds are wide: over 24 games each habit must show at least
    /// once and at most 72 times, and the answers to a rematch must include both yes and no.
    /// </summary>
    [Fact]
    public void A_lone_player_meets_residents_who_double_talk_a_little_and_mostly_play_again()
    {
        using var lively = new TestServer(lively: true);
        var player = lively.NewPlayer(level: 20, coins: 100_000);
        var (doubles, phrases, emotes, visits, yeses) = (0, 0, 0, 0, 0);
        const int Games = 24;
        for (int game = 0; game < Games; game++)
        {
            var seat = lively.FindGame(player);
            Assert.NotEqual(GameWinReason.OPPONENT_RESIGN, seat.PlayToEnd().GameWinReason);
            var said = seat.Take<ChatMessageEvt>().ToLookup(e => e.Message!.MessageType);
            Assert.InRange(said[ChatMessageType.EMOTICON].Count(), 0, 3);
            doubles += seat.Take<DoubleRequestedEvt>().Count;
            phrases += said[ChatMessageType.PREDEFINED_TEXT].Count();
            emotes += said[ChatMessageType.EMOTICON].Count();
            visits += seat.Take<SpectatorCountChangedEvt>().Count(e => e.NewSpectatorUserRep is not null);

            player.Send(new DeclareIntentReq { WantRematch = true });
            bool isYes = player.WaitFor<OpponentIntentChangedEvt>(seconds: 4).WantRematch;
            // A yes must bring the new game with it, and a no must bring none.
            Assert.Equal(isYes, player.Take<JoinNewGameEvt>().Count == 1);
            yeses += isYes ? 1 : 0;
        }
        Assert.All([doubles, phrases, emotes, visits], count => Assert.InRange(count, 1, 3 * Games));
        Assert.InRange(yeses, 4, Games - 1);
    }

    /// <summary>
    /// The list offers games that are under way, but their steps are played only for a watcher or
    /// caught up when somebody asks.
    /// </summary>
    [Fact]
    public void Residents_play_for_whoever_watches_and_cost_nothing_otherwise()
    {
        var watcher = server.NewPlayer();
        var games = watcher.Call<GetGamesToSpectateRes>(new GetGamesToSpectateReq { GameCount = 16 }).Games!;
        Assert.InRange(games.Count, 4, 6);
        var players = games.SelectMany(game => new[] { game.Seat0!.UserRep!.UserId!, game.Seat1!.UserRep!.UserId! }).ToList();
        // No resident may appear in two games of the list.
        Assert.Equal(players.Count, players.Distinct().Count());

        // Nobody waits to take a step, which would be due within seconds.
        Assert.True(server.Running.UntilNextTimer > TimeSpan.FromSeconds(10));

        // Whoever reads the list for a while still finds the game that he has chosen.
        server.Run(40);
        var seat = new TestSeat(server, games[^1].SpectateData!);
        Assert.True(seat.Snapshot.TurnNumber > 0);
        seat.WaitFor<GameWonEvt>(seconds: 3600);
        Assert.Equal(server.Get<Tables>().Find(seat.Snapshot.GameId)!.Board.Describe(), seat.Board.Describe());

        // The others have ended meanwhile, which shows as soon as somebody asks.
        server.Skip(TimeSpan.FromHours(1));
        // The question comes before the look at the tables, because it is what brings the ended
        // games up to date.
        Assert.All(players, id => Assert.Equal(
            SpectateUserGameResult.NO_ACTIVE_GAME, watcher.Call<SpectateUserGameRes>(new SpectateUserGameReq { UserId = id }).Result));
        Assert.Empty(server.Get<Tables>().Seated());
        // Everybody would wait while dozens of them are played after the fact.
        Assert.All(players.SkipLast(2), id => Assert.Equal(GameWinReason.OPPONENT_RESIGN, server.Get<Tables>().LastOf(id)!.Result!.GameWinReason));
    }

    /// <summary>Games that nobody else may watch, and tables at which nobody gets ready, are many on a busy evening.</summary>
    [Fact]
    public void However_many_tables_are_not_on_show_there_are_games_to_watch()
    {
        // The game between two people is opened first, so that looking at the newest tables alone
        // would miss it.
        var watcher = server.NewPlayer();
        server.Seat(server.NewPlayer(), server.NewPlayer());
        server.Do((Seating seating) =>
        {
            var room = server.Get<Rooms>().Find(TestGames.FirstRoom)!;
            for (int i = 0; i < 3 * Tables.MostOnShow; i++)
            {
                var (one, other) = (new Entrant(server.Get<Accounts>().Create().Id), new Entrant(server.Get<Accounts>().Create().Id));
                // The tables take turns: one against a bot, one private, and one at which nobody
                // gets ready.
                var (seat, _) = seating.Open(room, one, i % 3 == 0 ? Entrant.Bot() : other, isPrivate: i % 3 == 1);
                if (i % 3 == 2) continue;
                server.Get<Tables>().Change(seat.GameId, table =>
                {
                    server.Get<Referee>().Ready(table, 0);
                    server.Get<Referee>().Ready(table, 1);
                    // Makes sure that these games do run, so that it isn't a missing start that
                    // keeps them off the list.
                    Assert.Equal(TablePhase.Running, table.Phase);
                });
            }
            return 0;
        });
        // The 4 to 6 games of residents, as in the test above, and the one between people.
        Assert.InRange(watcher.Call<GetGamesToSpectateRes>(new GetGamesToSpectateReq { GameCount = 16 }).Games!.Count, 5, 7);
    }
}

/// <summary>
/// Lists the points, the bar and the checkers borne off for each seat, so boards are compared by
/// content and a failure shows where they differ.
/// </summary>
internal static class BoardText
{
    public static string Describe(this TableBoard board) =>
        string.Join(" | ", board.Seats.Select(seat => $"{string.Join(' ', seat.Points)} bar {seat.Bar} off {seat.Off}"));
}
