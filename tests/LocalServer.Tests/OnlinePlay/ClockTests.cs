/*
 * Checks how much time a seated player has before he loses, and what lost lines, offers of a
 * double, sleeps of the machine and restarts do to it. xUnit builds a new instance for each case,
 * so each one starts with its own TestServer and two new players. The clock is simulated: Run,
 * Sleep, Restart and WaitFor carry it on, so a week passes within a test. Most tests seat the two
 * with fixed dice, let a known number of seconds go by, and then read a fresh snapshot after
 * TryJoin, or the result. The bounds are tight: no result at 59 s, and one a second later.
 */
using System.Diagnostics;
using DataGameServer;
using DataMainServer.GameEvents;
using DataMainServer.Quests;

namespace LocalServer.Tests;

public sealed class ClockTests : IDisposable
{
    /// <summary>
    /// In the usual room a turn has 25 s of its own and then eats into a reserve of 120 s. In the
    /// blitz room there is just a reserve, of 180 s. The tests allow 60 s for an absence in both.
    /// </summary>
    private const string Usual = "room0", Blitz = "room0-blitz";

    private readonly TestServer server = new();
    private readonly TestPlayer anna, ben;

    public ClockTests()
    {
        (anna, ben) = (server.NewPlayer(), server.NewPlayer());
        // Cases for both rooms share this set-up, so the blitz event is begun for each of them.
        server.Begin(GameEventId.BLITZ_GAME);
    }

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Each sum is the time in seconds until the loss. A turn in the usual room, for example, is
    /// lost after 2 + 25 + 120 = 147 s, and one in the blitz room after 2 + 180 = 182 s.
    /// </summary>
    [Theory]
    [InlineData(Usual, "the opening", 10 + 3 + 25 + 120)]
    [InlineData(Usual, "a turn", 2 + 25 + 120)]
    [InlineData(Usual, "an absence", 60)]
    [InlineData(Usual, "an offer", 18)]
    [InlineData(Blitz, "the opening", 10 + 3 + 180)]
    [InlineData(Blitz, "the shown opening", 180)]
    [InlineData(Blitz, "a turn", 2 + 180)]
    [InlineData(Blitz, "an offer", 9)]
    public void Who_lets_the_time_pass_loses(string room, string during, int seconds)
    {
        // The 4-4 is a tie, so the 3-1 after it decides who begins. That goes with an opening of
        // 10 + 3 s here, while a 3-1 alone goes with 10 s in the test of the reserve below.
        var (a, b) = server.Seat(anna, ben, new TableSetup { Dice = [4, 4, 3, 1] }, room);
        // Neither a spectator nor the waiting opponent may start the time of who is on turn: with
        // these two messages alone the blitz opening still takes 193 s.
        server.Watch(server.NewPlayer(), anna.Id).Send(new StartBlitzTimeoutCountingMsg());
        b.Send(new StartBlitzTimeoutCountingMsg());
        // When the player on turn says himself that he has seen the opening, his 180 s begin at
        // once and the 13 s before them fall away.
        if (during == "the shown opening") a.Send(new StartBlitzTimeoutCountingMsg());
        // From here on it is b's turn. In the case of a turn he is the one who runs out of time,
        // so seat 0 wins; with an offer he doubles, and a is the one who must answer.
        if (during is "a turn" or "an offer") a.PlayTurn();
        if (during == "an offer") b.Double();
        if (during == "an absence") a.Disconnect();

        // The 600 s are more than the longest case takes, so a missing end shows as a failed wait
        // and not as a wrong sum.
        var began = server.Now;
        var end = b.WaitFor<GameWonEvt>(seconds: 600);
        Assert.Equal((seconds, during == "a turn" ? 0 : 1), ((server.Now - began).TotalSeconds, end.SeatId));
        Assert.Equal(during == "an offer" ? GameWinReason.OPPONENT_DOUBLE_REJECTED : GameWinReason.OPPONENT_RESIGN, end.GameWinReason);
    }

    /// <summary>
    /// A message that put off the resident's move each time it came would keep him from ever
    /// playing. It is sent every 0.3 s, for 30 s at most, until a turn has ended.
    /// </summary>
    [Fact]
    public void However_often_the_opening_has_been_shown_a_resident_plays_his_turn()
    {
        var player = server.NewPlayer(level: 5, coins: 5000);
        server.NextTable(new TableSetup { FirstPlayersSeat = 0, Dice = [1, 3] });
        var seat = server.FindGame(player, Blitz);
        for (int i = 0; i < 100 && seat.Take<EndTurnEvt>().Count == 0; i++)
        {
            seat.Send(new StartBlitzTimeoutCountingMsg());
            server.Run(0.3);
        }
        // Number 0 is the opening turn, so anything else proves that the resident has finished it.
        Assert.NotEqual(0, server.Get<Tables>().RunningOf(player.Id)!.Turn.Number);
    }

    /// <summary>
    /// Both kinds of time are checked: first that of the turn and its reserve, then the minute of
    /// an absence.
    /// </summary>
    [Fact]
    public void A_machine_that_sleeps_or_a_process_that_stands_takes_nobodys_time()
    {
        var (a, b) = server.Seat(anna, ben, new TableSetup { Dice = [3, 1] });
        server.Run(10 + 5);
        // Had the three minutes counted, the turn's time and the reserve of 120 s would both be
        // gone.
        server.Sleep(TimeSpan.FromMinutes(3));
        Assert.True(a.TryJoin());
        Assert.Equal((15, 120), (a.Snapshot.ActivePlayer!.RemainingSoftTimeout, a.Snapshot.GameSeat0!.RealRemainingHardTimeout));
        // The absence begins before the sleep. The nine hours count for nothing, so the 60 s are
        // made up of the 59 and the 1 that run after it.
        b.Disconnect();
        server.Sleep(TimeSpan.FromHours(9));
        server.Run(59);
        Assert.Null(a.Result);
        server.Run(1);
        Assert.Equal(a.Number, a.Result!.SeatId);
    }

    /// <summary>Its end had fallen due, and a message came before its timer.</summary>
    [Fact]
    public void A_game_that_ends_just_as_the_machine_falls_asleep_is_paid_once()
    {
        // Clock.Now is set by hand here, because the order matters: the clock must pass the end
        // before any timer has been run.
        var (a, b) = server.Seat(anna, ben);
        b.Disconnect();
        server.Run(59.9);
        server.Running.WillWait(TimeSpan.Zero);
        // The absence has now lasted 60.1 s, so its end is due when the next piece of work comes
        // in.
        server.Clock.Now += TimeSpan.FromSeconds(0.2);
        server.Running.Do(static () => { });
        // The minute stands for the sleep. The work after it meets a game that was already due
        // before, and one win in the record shows that it wasn't settled twice.
        server.Clock.Now += TimeSpan.FromMinutes(1);
        server.Running.Do(static () => { });
        Assert.Equal(a.Number, a.Result!.SeatId);
        Assert.Equal(1, server.Get<Shelf<PlayRecord>>().Of(anna.Id).Wins);
    }

    /// <summary>
    /// SlowRiser moves the clock on by 5 s while it is told of the pause. If the server took those
    /// for another pause, it would tell it again, and so on without end.
    /// </summary>
    [Fact]
    public void What_a_pause_costs_the_server_is_no_pause()
    {
        using var busy = new TestServer(options: options => options with { MoreFeatures = [typeof(SlowRiser)] });
        var (a, _) = busy.Seat(busy.NewPlayer(), busy.NewPlayer());
        busy.Running.WillWait(TimeSpan.Zero);
        busy.Clock.Now += TimeSpan.FromHours(1);
        // Several rounds are needed, since a pause wrongly seen would be reported in a later one.
        for (int i = 0; i < 5; i++) busy.Running.RunDueTimers(TimeSpan.Zero);
        Assert.Equal(1, busy.Get<SlowRiser>().Pauses);
        Assert.True(a.TryJoin());
    }

    /// <summary>
    /// BadRiser throws when it is told of the pause. The fault must be noted once, and the table
    /// must still let its player in.
    /// </summary>
    [Fact]
    public void Who_fails_at_a_pause_keeps_nobody_from_playing()
    {
        using var busy = new TestServer(options: options => options with { MoreFeatures = [typeof(BadRiser)] });
        var (a, _) = busy.Seat(busy.NewPlayer(), busy.NewPlayer());
        busy.Sleep(TimeSpan.FromHours(1));
        Assert.True(a.TryJoin());
        Assert.Single(busy.Faults);
        // The fault was expected, so it is taken out before the server is disposed of.
        busy.Faults.Clear();
    }

    /// <summary>
    /// It is b's turn when a comes back. After 7 s he has 18 of his 25 left and the whole reserve;
    /// after 65 s the 25 are gone and 40 of the reserve with them, which leaves 80.
    /// </summary>
    [Theory]
    [InlineData(7, 25 - 7, 120)]
    [InlineData(25 + 40, 0, 120 - 40)]
    public void Who_comes_back_sees_as_much_time_as_the_other(int passed, int turn, int reserve)
    {
        var (a, _) = server.Seat(anna, ben, new TableSetup { Dice = [3, 1] });
        a.PlayTurn();
        server.Run(passed);
        Assert.True(a.TryJoin());
        Assert.Equal((turn, reserve), (a.Snapshot.ActivePlayer!.RemainingSoftTimeout, a.Snapshot.GameSeat1!.RealRemainingHardTimeout));
    }

    /// <summary>
    /// An absence renews the 18 s for the answer, but the offer as a whole ends 60 + 18 = 78 s
    /// after it was made.
    /// </summary>
    [Fact]
    public void Who_loses_the_line_while_a_double_is_offered_can_come_back_to_it_but_not_for_ever()
    {
        var (a, b) = server.Seat(anna, ben, new TableSetup { Dice = [3, 1] });
        a.PlayTurn();
        b.Double();
        var offered = server.Now;
        server.Run(10);
        a.Disconnect();
        server.Run(40);
        Assert.True(a.TryJoin());
        // The offer counts as new, though 50 s have passed since it was made.
        Assert.Equal(0, a.Snapshot.ActiveDoublingRequest!.RequestedSecondsAgo);

        // One second of the renewed 18 is left and 67 s have passed since the offer. A full minute
        // for this second absence would last until 127 s; the end comes at 78.
        server.Run(17);
        a.Disconnect();
        var end = b.WaitFor<GameWonEvt>(seconds: 600);
        Assert.Equal((60 + 18, GameWinReason.OPPONENT_DOUBLE_REJECTED), ((server.Now - offered).TotalSeconds, end.GameWinReason));
    }

    [Fact]
    public void The_reserve_is_spent_for_good_stands_during_an_offer_and_runs_during_an_absence()
    {
        var (a, b) = server.Seat(anna, ben, new TableSetup { Dice = [3, 1] });
        // The opening's 10 s and the turn's 25 are free, so 20 s come off the reserve and 100 are
        // left for a's next turn.
        server.Run(10 + 25 + 20);
        a.PlayTurn();
        b.PlayTurn();
        Assert.Equal(100, a.Take<EndTurnEvt>().Single().NextRemainingHardTimeout);

        // Besides the 15 s of the offer, which cost nothing, 37 + 57 = 94 s run in this turn. Of
        // these 52 are free: twice the turn's 25, since the answer starts them anew, and 2 more.
        // The other 42 bring the reserve from 100 down to 58.
        server.Run(2 + 25 + 10);
        a.Double();
        server.Run(15);
        b.Answer(takes: true);
        a.Disconnect();
        server.Run(2 + 25 + 30);
        Assert.True(a.TryJoin());
        Assert.Equal((58, 120), (a.Snapshot.GameSeat0!.RealRemainingHardTimeout, a.Snapshot.GameSeat1!.RealRemainingHardTimeout));
        // The snapshot showed 58 s, and yet the game still runs after 59.
        server.Run(59);
        Assert.Null(a.Result);
    }

    /// <summary>"You win in 57s", said the window each time, until his own time had run out.</summary>
    [Theory]
    [InlineData(Usual, 25 + 20, 100), InlineData(Blitz, 20, 160)]
    public void Nobody_loses_time_while_he_waits_for_who_has_lost_the_line(string room, int passed, int reserve)
    {
        var (a, b) = server.Seat(anna, ben, new TableSetup { Dice = [3, 1] }, room);
        a.PlayTurn();
        server.Run(passed);
        // It is b's turn, and the five absences of his opponent last 270 s together, more than any
        // reserve here. None of it may be taken from him.
        for (int absence = 0; absence < 5; absence++)
        {
            a.Disconnect();
            server.Run(54);
            Assert.True(a.TryJoin());
            Assert.Equal(reserve, a.Snapshot.GameSeat1!.RealRemainingHardTimeout);
        }
        // He is left with hardly any time when a goes for the last time. His clock must stand for
        // the whole minute, or he would lose before he wins.
        server.Run(reserve - 1);
        a.Disconnect();
        server.Run(59);
        Assert.Null(b.Result);
        server.Run(1);
        Assert.Equal(b.Number, b.Result!.SeatId);
    }

    /// <summary>
    /// Without the stop, 4 of b's 25 s would be gone when a comes back.
    /// </summary>
    [Fact]
    public void Time_stands_while_the_opponent_has_lost_his_line()
    {
        var (a, _) = server.Seat(anna, ben, new TableSetup { Dice = [3, 1] });
        a.PlayTurn();
        a.Disconnect();
        server.Run(4);
        Assert.True(a.TryJoin());
        Assert.Equal(25, a.Snapshot.ActivePlayer!.RemainingSoftTimeout);
    }

    /// <summary>
    /// Here it is the player on turn who is away, for less than his 25 s, and he keeps the right to
    /// double before he rolls.
    /// </summary>
    [Theory]
    [InlineData(4), InlineData(20)]
    public void Who_comes_back_after_an_outage_may_double(int seconds)
    {
        var (a, b) = server.Seat(anna, ben, new TableSetup { Dice = [3, 1] });
        a.PlayTurn();
        b.Disconnect();
        server.Run(seconds);
        Assert.True(b.TryJoin());
        Assert.True(b.Double());
    }

    /// <summary>"Wait 52s to win", said the window, and 10 s later the stake was lost to who had doubled and gone.</summary>
    [Theory]
    [InlineData(Usual, 25 - 10), InlineData(Blitz, 0)]
    public void A_double_goes_with_who_has_offered_it_and_wins_no_time(string room, int turn)
    {
        var (a, b) = server.Seat(anna, ben, new TableSetup { Dice = [3, 1] }, room);
        a.PlayTurn();
        // These 10 s are b's own. An offer that is withdrawn gives him back the 15 he had left,
        // not a new 25; in the blitz room the turn has no time of its own, hence 0.
        server.Run(10);
        b.Double();
        b.Disconnect();
        server.Run(2);
        // An absence of 2 s leaves the offer standing, while one of 5 s takes it back.
        Assert.True(b.TryJoin() && a.IsAsked);
        b.Disconnect();
        server.Run(5);
        Assert.False(a.IsAsked);
        Assert.True(a.TryJoin());
        Assert.Equal(turn, a.Snapshot.ActivePlayer!.RemainingSoftTimeout);
        server.Run(40);
        Assert.True(b.TryJoin());
        Assert.True(b.Double());
        // The second offer goes with him as well, so a wins by the absence and isn't made to lose
        // by an answer that he never gave.
        b.Disconnect();
        var end = a.WaitFor<GameWonEvt>(seconds: 60);
        Assert.Equal((a.Number, GameWinReason.OPPONENT_RESIGN), (end.SeatId, end.GameWinReason));
    }

    /// <summary>He went because the win was promised to him, and lost 10 s after the other had come back.</summary>
    [Fact]
    public void Who_goes_second_has_his_minute_from_the_return_of_who_went_first()
    {
        var (a, b) = server.Seat(anna, ben, new TableSetup { Dice = [3, 1] });
        a.PlayTurn();
        a.Disconnect();
        server.Run(5);
        b.Disconnect();
        // Now a has been away for 55 s and b for 50. The minute of b starts when a returns, so a
        // is told 60 s and not 10.
        server.Run(50);
        Assert.True(a.TryJoin());
        Assert.Equal(60, a.Take<SeatDisconnectedEvt>().Single().RemainingSecondsBeforeDisconnectionTimeout);
        // Only from the first: a poor line doesn't keep him waiting for ever.
        server.Run(20);
        a.Disconnect();
        server.Run(20);
        Assert.True(a.TryJoin());
        server.Run(19);
        Assert.Null(a.Result);
        server.Run(1);
        Assert.Equal(a.Number, a.Result!.SeatId);
    }

    /// <summary>
    /// The table is compared before and after, byte by byte, once in the middle of a turn and once
    /// with an offer open.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_week_after_it_was_killed_the_server_gives_back_the_same_table_and_pays_once(bool duringOffer)
    {
        var (a, b) = server.Seat(anna, ben, new TableSetup { Dice = [3, 1] });
        a.PlayTurn();
        b.Double();
        a.Answer(takes: true);
        server.Run(40);
        b.PlayTurn();
        server.Run(9);
        if (duringOffer) a.Double();
        else Assert.True(a.Step() && a.Step());
        server.Run(5);
        Assert.True(a.TryJoin());
        var before = a.Snapshot;

        server.Restart(after: TimeSpan.FromDays(7));
        // An hour without anybody signed in costs nothing. The minute for b starts with anna's
        // sign-in, so 40 s are left 20 s later.
        server.Run(3600);
        anna.SignIn();
        server.Run(20);
        Assert.True(a.TryJoin());
        Assert.Equal(40, a.Take<SeatDisconnectedEvt>().Single().RemainingSecondsBeforeDisconnectionTimeout);
        var after = a.Snapshot;
        // Since b isn't back yet, his seat must differ. That and the fields that depend on the
        // passing time are set alike, so that the rest can be compared whole.
        Assert.False(after.GameSeat1!.Ready);
        after.GameSeat1.Ready = true;
        (after.DataStructCreationTimeTicksUtc, after.GameCreatedSecsAgo, after.GameStartedSecsAgo, after.GameSeat1.Connected) =
            (before.DataStructCreationTimeTicksUtc, before.GameCreatedSecsAgo, before.GameStartedSecsAgo, true);
        Assert.Equal(before.ToBytes(), after.ToBytes());

        Assert.True(b.TryJoin());
        b.PlaysByItself = true;
        a.PlayToEnd();
        // Paying again after another restart would show in the coins. The stake of 50 was doubled
        // once to 100, and to 200 where the open offer is taken too.
        server.Restart(after: TimeSpan.FromHours(1));
        Assert.True(a.TryJoin());
        Assert.Equal((2000, duringOffer ? 200 : 100), (anna.Coins + ben.Coins, Math.Abs(anna.Coins - 1000)));
    }

    /// <summary>
    /// The first restart catches the resident with one die played. He has played no more after an
    /// hour, and ends his turn within 4 s once anna sits again.
    /// </summary>
    [Fact]
    public void After_a_restart_a_resident_waits_for_the_sign_in_and_then_a_minute()
    {
        server.NextTable(new TableSetup { Dice = [1, 3] });
        var seat = server.FindGame(anna);
        seat.WaitFor<CheckerMovedEvt>();
        server.Restart();
        server.Run(3600);
        Assert.True(seat.TryJoin());
        Assert.Single(seat.Snapshot.ActivePlayer!.ConsumedDiceRolls!);
        seat.WaitFor<EndTurnEvt>(seconds: 4);

        server.Restart();
        // Signing in isn't enough: she doesn't sit down, so the resident wins after 60 s.
        anna.SignIn();
        server.Run(59);
        Assert.NotNull(server.Get<Tables>().RunningOf(anna.Id));
        server.Run(1);
        Assert.True(seat.TryJoin());
        Assert.Equal((1, GameWinReason.OPPONENT_RESIGN), (seat.Result!.SeatId, seat.Result.GameWinReason));
    }

    /// <summary>
    /// A game that waits for its player mustn't tie up the resident, so he may sit at two tables
    /// once that player returns.
    /// </summary>
    [Fact]
    public void After_a_restart_a_resident_is_free_for_others_until_his_player_is_back()
    {
        var seat = server.FindGame(anna);
        string resident = server.Get<Tables>().LastOf(anna.Id)!.Seats.Single(one => one.Computer is not null).UserId!;
        Assert.Contains(resident, server.Get<Matchmaker>().Engaged());

        server.Restart();
        Assert.DoesNotContain(resident, server.Get<Matchmaker>().Engaged());
        ben.SignIn();
        var room = server.Get<Rooms>().Find(TestGames.FirstRoom)!;
        server.Do((Seating seating) => seating.Open(room, new(ben.Id), new(resident)));
        anna.SignIn();
        Assert.True(seat.TryJoin());
        Assert.Contains(resident, server.Get<Matchmaker>().Engaged());
        seat.PlayToEnd();
    }

    [Fact]
    public void Games_that_wait_make_no_return_and_no_search_slow()
    {
        server.FindGame(anna);
        var table = server.Get<Tables>().LastOf(anna.Id)!;
        var alone = Took();
        server.Do((Database db) =>
        {
            // Each new account gets a copy of anna's table, with the account's id as the key, so
            // the rows don't collide.
            string document = db.One<string>($"SELECT document FROM game_tables WHERE id = {table.Id}")!;
            for (int i = 0; i < 5000; i++)
            {
                string id = server.Get<Accounts>().Create().Id;
                db.Run($"INSERT INTO game_tables VALUES ({id}, NULL, {document}, 0)");
                db.Run($"INSERT INTO last_tables VALUES ({id}, {id})");
            }
        });
        // Work that read each waiting table would grow with the 5000 of them, while a ratio of up
        // to 5 leaves room for noise.
        Assert.InRange(Took() / alone, 0, 5);

        // The quickest of some, since others use the machine as well.
        TimeSpan Took() => Enumerable.Range(0, 20).Min(_ => server.Do((Tables tables) =>
        {
            long began = Stopwatch.GetTimestamp();
            tables.CallBack(table);
            server.Get<Matchmaker>().Engaged();
            return Stopwatch.GetElapsedTime(began);
        }));
    }

    /// <summary>Who was back first the next morning once took the other's stake, and later still the cup that they had played for.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Who_isnt_back_in_time_after_the_server_was_off_or_slept_has_lost_nothing(bool sits, bool onlySlept)
    {
        var (a, b) = server.Seat(anna, ben);
        server.DealQuests(anna.Id, (QuestType.USE_EMOTICONS, 0, 1));
        anna.SignIn();
        // The emoticon completes the quest, so there is progress from this game that has to be
        // undone with it.
        a.Say("HAPPY_1", ChatMessageType.EMOTICON);
        Assert.True(anna.Call<SetSlotProgressRes>(new SetSlotProgressReq { SlotNo = 1, Progress = 1 }).Completed);
        for (int turn = 0; turn < 4; turn++) (a.IsOnTurn ? a : b).PlayTurn();
        if (onlySlept)
        {
            // Both go after the sleep here. An absence that began before a sleep does cost the
            // game, as the test with the nine hours shows.
            server.Sleep(TimeSpan.FromHours(12));
            a.Disconnect();
            b.Disconnect();
        }
        else server.Restart(after: TimeSpan.FromHours(12));
        anna.SignIn();
        if (sits) Assert.True(a.TryJoin());
        // This is well past the minute, so the game is closed. Stakes, records and the quest are
        // then as they were before it.
        server.Run(300);
        Assert.Null(server.Get<Tables>().RunningOf(anna.Id));
        Assert.Equal((1000, 1000), (anna.Coins, ben.Coins));
        Assert.All(new[] { anna, ben }, one => Assert.Empty(server.Get<Shelf<PlayRecord>>().Of(one.Id).History));
        Assert.Equal(0, server.QuestsOf(anna.Id).Single().ProgressCurrent);
    }

    /// <summary>
    /// By looking for another game ben gives up the old one, so anna is paid though she hasn't sat
    /// down again. His resignation elsewhere has no part in her coins.
    /// </summary>
    [Fact]
    public void Who_plays_elsewhere_after_a_restart_has_given_up_his_game()
    {
        server.Seat(anna, ben);
        server.Restart(after: TimeSpan.FromHours(12));
        anna.SignIn();
        ben.SignIn();
        server.FindGame(ben).Resign();
        Assert.InRange(anna.Coins, 1001, 2000);
    }

    /// <summary>
    /// Stands for a feature that fails when it hears of a pause.
    /// </summary>
    public sealed class BadRiser : Feature
    {
        public override void Paused(DateTime from, DateTime until) => throw new InvalidOperationException("It can't be woken");
    }

    /// <summary>
    /// Needs the options to reach the server's clock, which must be a SteppedTime for the cast to
    /// hold.
    /// </summary>
    public sealed class SlowRiser(ServerOptions options) : Feature
    {
        public int Pauses { get; private set; }

        public override void Paused(DateTime from, DateTime until)
        {
            Pauses++;
            ((SteppedTime)options.Time).Now += TimeSpan.FromSeconds(5);
        }
    }
}
