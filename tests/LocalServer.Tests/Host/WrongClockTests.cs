/*
 * Runs a test server through clocks that jump, forwards and backwards, while it is up or between a
 * stop and a start. The tests first build state such as seated players, timers or stored
 * documents, then move the clock by Sleep, Restart or a direct change. Afterwards they look at
 * what players are told and at the rows and errands in the database. Each test has a server of its
 * own, so no clock error carries over to another.
 */
using System.Diagnostics;
using DataMainServer.GameEvents;
using DataMainServer.PrivateChat;
using DataMainServer.User;

namespace LocalServer.Tests;

/// <summary>A machine whose clock is wrong for a while: with an empty battery, a wrong year, or a will of its own.</summary>
public sealed class WrongClockTests
{
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1), Day = TimeSpan.FromDays(1);

    /// <summary>How many hours the clock is off in turn, for ten minutes each. Then it is right.</summary>
    public static TheoryData<string, double[]> Wrongs => new()
    {
        { "an hour ahead", [1] },
        { "wavering by an hour", [1, 0, 1, 0, 1, 0, 1, 0, 1] },
        { "wavering backwards", [-1, 0, -1, 0, -1] },
        { "a day behind", [-24] },
        { "five days ahead", [5 * 24] },
        { "a year ahead", [365 * 24] },
        { "an empty battery", [-6 * 365 * 24] },
        { "an empty battery, then next year, then last week", [-6 * 365 * 24, 365 * 24, -7 * 24] },
        { "three years ahead, then one", [3 * 365 * 24, 365 * 24] },
    };

    [Theory]
    [MemberData(nameof(Wrongs))]
    public void Once_the_clock_is_right_everything_is_within_a_minute(string what, double[] hoursOff) =>
        Assert.All((bool[])[false, true], restarts =>
        {
            using var server = new TestServer(lively: true);
            var (ann, bob) = (server.NewPlayer(level: 20, coins: 100_000), server.NewPlayer(level: 20, coins: 100_000));
            // A paid pass at level 3 is the state that must outlast every jump; it is compared at
            // the end together with the season noted below.
            server.Do<BattlePass>(pass => pass.Change(ann.Id, mine => (mine.HasPass, mine.Level, mine.Points) = (true, 3, 7)));
            server.Run(7654.321);
            var (seat, other) = server.Seat(ann, bob);
            string season = ann.SignIn().BattlePassFullInfo!.PassInfo!.GameEventId!;
            double off = 0;
            // The added 0 is the last step, which puts the clock right.
            foreach (double next in hoursOff.Append(0))
            {
                // Offsets are measured from the right time, but the server is moved by the
                // difference to the last one. For [3 years, 1 year] the moves are +3, -2 and -1
                // years, which add up to none.
                if (restarts) server.Restart(after: (next - off) * Hour);
                else server.Sleep((next - off) * Hour);
                off = next;
                ann.SignIn();
                bob.SignIn();
                Assert.True(seat.TryJoin() && other.TryJoin(), what);
                Assert.NotNull(server.Get<Tables>().RunningOf(ann.Id));
                seat.Resign();
                server.Run(600);
                // The game is ended and the two are seated anew, so that the next offset also
                // begins with a game that can be joined.
                server.FinishGame(ann.Id);
                (seat, other) = server.Seat(ann, bob);
            }

            Assert.Equal(server.Now, server.Get<ServerClock>().Now);
            var told = ann.SignIn();
            Assert.True(told.HourlyBonusInfo!.CanClaimNow, what);
            var pass = told.BattlePassFullInfo!;
            Assert.Equal(
                (season, true, 3), (pass.PassInfo!.GameEventId, pass.UserInfo!.DidPurchasePaidPass, pass.UserInfo.CurrentLevelInfinite));

            // A server that starts at this time and never had a wrong clock gives the events to
            // expect. The battle pass is left out because its season was compared above with the
            // one from before the jumps.
            using var sound = new TestServer(lively: true, start: server.Now);
            Assert.Equal(
                sound.Get<Timetable>().Between(server.Now, server.Now).Select(one => one.Guid),
                told.GameEventsInfo!.ActiveEvents!.Where(one => one.EventId != GameEventId.BATTLE_PASS).Select(one => one.Guid));
            var db = server.Get<Database>();
            // The daily errand must be due at the next midnight. One still planned by a clock a
            // year ahead would be far later, and the rankings would stand still until then.
            Assert.Equal(server.Now.Date + Day, server.Get<Errands>().DueOf(new ClubRankings.CloseDay()));
            Assert.Empty(db.All<string>($"SELECT kind FROM errands WHERE due > {server.Now + (35 * Day)}"));
            // Rows stamped while the clock was ahead must not stay in the future; one second is
            // allowed for rounding.
            Assert.False(db.Any($"SELECT 1 FROM coin_log WHERE at > {server.Now + TimeSpan.FromSeconds(1)}"));
            Assert.False(db.Any($"SELECT 1 FROM winnings WHERE day > {DateOnly.FromDateTime(server.Now).DayNumber + 7}"));
        });

    /// <summary>Two looks in a row at the clock may tell two different times.</summary>
    [Fact]
    public void No_game_is_lost_whenever_the_clock_leaps()
    {
        using var server = new TestServer();
        var (ann, bob) = (server.NewPlayer(level: 20, coins: 100_000), server.NewPlayer(level: 20, coins: 100_000));
        server.Seat(ann, bob);
        // The leap of two hours is put after 0 to 11 looks at the clock, one place per round, so
        // that it also falls between two looks of the same piece of work. The game must still be
        // running after each.
        for (int looks = 0; looks < 12; looks++)
        {
            server.Running.WillWait(TimeSpan.Zero);
            server.Clock.LeapAfter(looks, 2 * Hour);
            for (int i = 0; i < 3; i++) server.Running.RunDueTimers();
            server.Running.WillWait(null);
            Assert.True(server.Get<Tables>().RunningOf(ann.Id) is not null, $"It leapt after {looks} looks.");
        }
    }

    [Fact]
    public void What_a_wrong_clock_has_made_due_is_left_as_soon_as_the_clock_is_right()
    {
        using var server = new TestServer(lively: true);
        bool hasGoneOn = false;
        server.Do((Timers timers) =>
        {
            // This timer comes first and takes 400 days off the clock, as many as the sleep below
            // adds. The one at 300 days is then no longer due and must not run, though the sleep
            // had reached past it.
            timers.After(10 * Day, () => server.Clock.Now -= 400 * Day);
            timers.After(300 * Day, () => hasGoneOn = true);
        });
        server.Sleep(400 * Day);
        Assert.False(hasGoneOn);
        server.Run(60);
        Assert.Equal(server.Now.Date + Day, server.Get<Errands>().DueOf(new ClubRankings.CloseDay()));
    }

    /// <summary>It may have stood on a damaged page.</summary>
    [Fact]
    public void Where_it_is_lost_how_wrong_the_clock_was_the_server_starts_all_the_same()
    {
        using var server = new TestServer();
        server.Restart(after: -Hour);
        // The count of 1 proves that the row was there; without it the restart below would test
        // nothing.
        Assert.Equal(1, server.Do((Database db) => db.Run($"DELETE FROM drawn_stamps WHERE place = 'clock'")));
        server.Restart();
        Assert.NotEmpty(server.NewPlayer().Id);
    }

    /// <summary>They wait in the same documents as the server's own times.</summary>
    [Fact]
    public void Words_that_look_like_times_do_not_keep_the_server_from_starting()
    {
        // It begins like a timestamp, but there is no month 99 or day 99, so reading it as a time
        // fails.
        const string words = "2026-99-99T9";
        using var server = new TestServer();
        var (ann, bob) = (server.NewPlayer(), server.NewPlayer());
        ann.Call<SetFirebaseInstanceIdRes>(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "device" });
        server.Do<Friendships>(all => all.Begin(ann.Id, bob.Id));
        // Ann has to be away, so that the message is kept for her in a stored document. The query
        // below makes sure that it is there before the restart.
        ann.Disconnect();
        bob.Call<SendMessageToUserRes>(new SendMessageToUserReq { TargetUserId = ann.Id, Message = words });
        Assert.True(server.Get<Database>().Any($"SELECT 1 FROM shelves WHERE instr(document, {words})"));
        server.Restart(after: -Hour);
        Assert.NotNull(ann.SignIn());
    }

    [Fact]
    public void Thousands_of_players_with_the_same_document_do_not_keep_the_server_from_starting()
    {
        using var server = new TestServer();
        string document = $$"""{"At":{{server.Now.Ticks}}}""";
        // Makes 20,000 rows, from 'guest 1' to 'guest 20000', which differ in their owner but
        // share one document, time included.
        server.Do((Database db) => db.Run($"""
            WITH RECURSIVE numbers(number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM numbers WHERE number < 20000)
            INSERT INTO shelves SELECT 'guest ' || number, 'gift', {document} FROM numbers
            """));
        server.Restart(after: -Day);
        // Only the second restart is timed. It takes back the day of the first, so the documents
        // must end up exactly as they were written, which the count below checks.
        long began = Stopwatch.GetTimestamp();
        server.Restart(after: Day);
        Assert.InRange(Stopwatch.GetElapsedTime(began).TotalSeconds, 0, 5);
        Assert.Equal(20_000, server.Get<Database>().One<int>($"SELECT count(*) FROM shelves WHERE document = {document}"));
    }

    /// <summary>Some machines put it right every hour, for years.</summary>
    [Fact]
    public void However_often_the_clock_is_put_right_the_memory_does_not_fill()
    {
        using var server = new TestServer();
        // Each round goes an hour forward and eight seconds back, so the clock is put right 30
        // times.
        int[] kept = [.. Enumerable.Range(0, 30).Select(_ =>
        {
            server.Sleep(Hour);
            server.Sleep(TimeSpan.FromSeconds(-8));
            return server.Get<Database>().Statements.Count();
        })];
        // The first ten rounds may fill what is kept for good. The 20 after them may add 50
        // statements at most, fewer than three a round, so a new statement for each correction or
        // more would soon show.
        Assert.InRange(kept[^1] - kept[9], 0, 50);
    }

    [Fact]
    public void After_a_year_away_the_server_is_ready_at_once_and_all_is_caught_up()
    {
        using var server = new TestServer(lively: true, options: options => options with { Time = new SlowTime(options.Time) });
        var ann = server.NewPlayer(level: 20);
        server.Kill();
        // The clock moves while the server is down, so the whole year is met at once by the start.
        server.Clock.Now += 365 * Day;
        long began = Stopwatch.GetTimestamp();
        server.Start();
        // The wait must be above zero straight after the start: a timer already due would mean
        // that catching up was still to be done.
        Assert.True(server.Running.UntilNextTimer > TimeSpan.Zero);
        ann.SignIn();
        // A second or two, on a machine that has nothing else to do. The slow time above has counted the errands.
        Assert.InRange(Stopwatch.GetElapsedTime(began).TotalSeconds, 0, 60);
    }
}
