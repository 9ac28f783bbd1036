/*
 * Checks which events the calendar lets run on which day, and what clients and features are told
 * when one begins or ends. Most tests call Start, which writes a small calendar into the changed
 * assets and then builds a server that follows it. Witness is added to that server as a feature
 * and notes each beginning and end of the two kinds used here. Time moves by Run while players are
 * connected, or by Restart when the server is to miss something and catch up.
 */
using DataMainServer.GameEvents;
using static DataMainServer.GameEvents.GameEventId;

namespace LocalServer.Tests;

/// <summary>The kinds in here are retired ones, on which no feature acts.</summary>
public sealed class CalendarTests : IDisposable
{
    private const GameEventId Weekly = DEPRECATED___WINTER, Feast = DEPRECATED___VALENTINES;

    /// <summary>
    /// The first begins on Friday the 5th of June and ends with the start of the 7th, then comes
    /// again every seven days. The feast runs from the 13th to the start of the 16th. Both are in
    /// one lane, so the weekly one of the 12th gives way to it. There are no outer brackets, as
    /// further lines may be appended after a comma.
    /// </summary>
    private const string Lines = """
        { "Event": "DEPRECATED___WINTER", "Day": 4, "Days": 2, "Every": 7, "Lane": "one", "Extra": { "Picture": "snow" } },
        { "Event": "DEPRECATED___VALENTINES", "Feast": "06-13", "Days": 3, "Lane": "one" }
        """;

    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    /// <summary>
    /// Outlives the servers: each test disposes of its server when it returns, and xUnit calls
    /// Dispose only after that.
    /// </summary>
    private readonly ChangedAssets assets = new();

    public void Dispose() => assets.Dispose();

    [Fact]
    public void A_client_is_told_of_an_event_a_day_before_at_its_start_and_at_its_end()
    {
        using var server = Start();
        var player = server.NewPlayer();
        var told = new List<string>();
        player.Pushed += push =>
        {
            if (push is not GameEventInfoChangedEvt { Info: { } info }) return;
            string state = info.ActiveEvents!.Exists(IsWeekly) ? "on" : info.UpcomingEvents!.Exists(IsWeekly) ? "soon" : "off";
            // Notes changes only. The state is the first word of the last note, and with no note
            // yet it counts as "off", so repeated pushes and the quiet beginning leave no trace.
            if (state != (told.LastOrDefault() ?? "off").Split(' ')[0]) told.Add($"{state} {server.Now.Day}.{server.Now.Hour}");
        };
        server.Run(2 * Day);
        Assert.Equal("""{ "Picture": "snow" }""", Extra());
        server.Run(Day);
        // The menu announced it yesterday.
        Assert.Equal("""{"Picture":"snow","showAtStart":false,"showEachTime":false}""", Extra());
        server.Run(2 * Day);

        Assert.Equal(["soon 4.0", "on 5.0", "off 7.0"], told);

        // Signs in anew at each call, so the two checks above are two visits on consecutive days.
        string? Extra() => player.SignIn().GameEventsInfo!.ActiveEvents!.Single(IsWeekly).ExtraDataJSON;
    }

    [Fact]
    public void What_ran_while_the_server_was_off_is_told_once_and_in_order_and_a_feast_displaces_its_lane()
    {
        using var server = Start();
        // Brings the clock to the 20th. The list has no weekly event for the 12th, because the
        // feast of the 13th would have met it.
        server.Restart(after: 17 * Day);
        Assert.Equal([(Weekly, 5), (Weekly, -7), (Feast, 13), (Feast, -16), (Weekly, 19)], server.Get<Witness>().Days);

        server.Restart(after: 2 * Day);
        // The restarted server has a new Witness. It holds only what came since, so nothing of the
        // first list is told again.
        Assert.Equal([(Weekly, -21)], server.Get<Witness>().Days);
    }

    /// <summary>When one begins, each of the thousands who are here is told what that means for him, and moves wait meanwhile.</summary>
    [Fact]
    public void What_runs_at_a_moment_is_reckoned_once()
    {
        using var server = Start();
        server.Do<EventCalendar>(calendar =>
        {
            Assert.Same(calendar.Running()[0], calendar.Running()[0]);
            // The kept answer must not survive this: the held event has to be running at the very
            // next question.
            calendar.Hold(Feast);
            Assert.True(calendar.IsRunning(Feast));
        });
    }

    [Fact]
    public void A_day_brings_the_same_whether_it_is_still_far_or_has_been()
    {
        using var server = Start();
        // Made into a list at once, because a lazy query would read the server's clock again after
        // the restart and ask about other days.
        var days = Enumerable.Range(0, 28).Select(day => server.Now.Date + (day * Day)).ToList();
        var planned = DayByDay();
        server.Restart(after: 28 * Day);
        Assert.Equal(planned, DayByDay());

        List<Occurrence> DayByDay() => [.. days.SelectMany(day => server.Get<EventCalendar>().Between(day, day + Day))];
    }

    [Fact]
    public void Staging_holds_an_event_out_of_season_once_and_its_rival_gives_way()
    {
        assets.Write("staging.json", """{ "Events": [ "DEPRECATED___VALENTINES" ] }""");
        using var server = Start();
        server.Run(2 * Day);
        // The staging file is there from the start, but without IsStaging it has no effect.
        Assert.False(server.Get<EventCalendar>().IsRunning(Feast));

        server.Options = server.Options with { IsStaging = true };
        server.Restart();
        // On the 5th the weekly event is under way and has to end before the feast begins in its
        // lane. Its end is reported with the day on which it was due, the 7th.
        Assert.Equal([(Weekly, -7), (Feast, 5)], server.Get<Witness>().Days);
        server.Restart(after: Day);
        // The hold outlasts the restart without beginning a second time.
        Assert.Empty(server.Get<Witness>().Days);
        // Its next date would be the 12th, but that one still yields to the feast's regular days
        // from the 13th.
        Assert.Equal(19, server.Get<EventCalendar>().RunningOrNext(Weekly)!.Start.Day);
    }

    /// <summary>
    /// 2038 has the latest date possible, the 25th of April. In 2049 and 2076 the simple reckoning
    /// arrives at the 25th and 26th of April, and the Gregorian exceptions bring it a week forward.
    /// </summary>
    [Theory]
    [InlineData(2026, 4, 5)]
    [InlineData(2027, 3, 28)]
    [InlineData(2038, 4, 25)]
    [InlineData(2049, 4, 18)]
    [InlineData(2076, 4, 19)]
    public void Easter_moves(int year, int month, int day)
    {
        // Starts two days before Easter: for the 5th of April 2026 that is the 3rd.
        var rule = new CalendarRule { Event = Feast, Feast = "Easter", Day = -2, Days = 4 };
        Assert.Equal(new DateTime(year, month, day).AddDays(-2), rule.Between(new(year, 1, 1), new(year, 12, 31)).Single().Start);
    }

    [Fact]
    public void Two_of_one_lane_that_meet_by_their_cycles_stop_the_start()
    {
        // Day 5 is the second day of the weekly event, which covers days 4 and 5. A feast may
        // displace a cycle, but two cycles that meet are an error in the calendar and keep the
        // server from starting.
        const string Rival = """{ "Event": "DEPRECATED___EASTER", "Day": 5, "Days": 1, "Lane": "one" }""";
        var failure = Assert.Throws<StartFailure>(() => Start($"{Lines}, {Rival}"));
        Assert.Contains("it meets DEPRECATED___WINTER in the lane \"one\"", failure.Message);
    }

    [Fact]
    public void No_day_is_empty_for_a_beginner()
    {
        GameEventId[] kinds =
        [
            DICE_MADNESS_COLLECTION, LUCKY_SEVEN_COLLECTION, DOUBLE_BLAST_COLLECTION, BLITZ_GAME, HYPERGAMMON, SPINNING_FRENZY,
        ];
        // They take in only those who qualify on their first day.
        GameEventId[] ranked = [BOARD_BRAWL, PEACE_AND_ROLL];
        // Built without Start, so the calendar is the usual one and not the two lines above.
        using var server = new TestServer(lively: true);
        var calendar = server.Get<EventCalendar>();
        // Each of the 28 days needs one event open at level 5 or below. A ranked kind counts only
        // until a day after its start.
        Assert.All(Enumerable.Range(0, 28).Select(day => server.Now.AddDays(day)), time => Assert.Contains(
            calendar.RunningAt(time), running => running.RequiredLevel <= 5
                && (kinds.Contains(running.Event) || (ranked.Contains(running.Event) && running.Start.AddDays(1) > time))));
    }

    private static bool IsWeekly(GameEvent running) => running.EventId == Weekly;

    /// <summary>On Wednesday, the third of June.</summary>
    private TestServer Start(string lines = Lines)
    {
        // The calendar has to be written before the server is built, since a faulty one must
        // already fail there.
        assets.SetCalendar(lines);
        return new TestServer(options: usual => assets.Use(usual) with { FollowsCalendar = true, MoreFeatures = [typeof(Witness)] });
    }

    private sealed class Witness : Feature
    {
        /// <summary>Of the month; an end is negative.</summary>
        public List<(GameEventId, int)> Days { get; } = [];

        public override void EventBegan(Occurrence occurrence) => Note(occurrence.Event, occurrence.Start.Day);

        public override void EventEnded(Occurrence occurrence) => Note(occurrence.Event, -occurrence.End.Day);

        private void Note(GameEventId kind, int day)
        {
            // Leaves out other kinds, so that the lists compared above hold these two alone.
            if (kind is Weekly or Feast) Days.Add((kind, day));
        }
    }
}
