/*
 * Checks how the server runs as a whole: handlers, timers, errands, the outbox, web routes,
 * restarts and a full disk. The tests put their own code into Probe, an extra feature whose
 * DeleteData runs whatever Handler holds, and then look at what the player received, at Done and
 * at the Faults. Time is that of a test clock, moved by Run, Sleep, Restart or a change of
 * Clock.Now. Give is called within a handler or a Do, so that its coins share the fate of the work
 * around it.
 */
using DataMainServer;
using DataMainServer.DataStorage;
using DataMainServer.DebugService;
using DataMainServer.System;
using DataMainServer.User;
using WireRecords;

namespace LocalServer.Tests;

/// <summary>What every feature relies on: all of a handler or nothing, the order of what leaves, and time that passes in order.</summary>
public sealed class HostTests : IDisposable
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    private readonly TestServer server = new(options: usual => usual with { MoreFeatures = [typeof(Probe)] });
    private readonly TestPlayer player;

    public HostTests() => player = server.NewPlayer();

    /// <summary>
    /// Asked for anew each time, because a restart makes a new Probe. Handler, Failing and Done are
    /// then at their defaults, so a test sets them after Restart, not before.
    /// </summary>
    private Probe Feature => server.Get<Probe>();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_handler_that_throws_leaves_nothing_and_tells_nothing(bool isRefusal)
    {
        var rung = new List<string>();
        // Set before the failing call. The handler cancels it, but the cancelling is undone with
        // the rest, so it still rings.
        var earlier = server.Do((Timers timers) => timers.After(Day, () => rung.Add("earlier")));
        Feature.Handler = caller =>
        {
            Give(1);
            earlier.Cancel();
            server.Get<Timers>().After(Day, () => rung.Add("taken back"));
            server.Get<Errands>().After(Day, new Probe.Chore("taken back"));
            server.Get<Sessions>().SignOut(caller);
            caller.Close();
            throw isRefusal ? new Refusal("No") : new InvalidOperationException();
        };

        Assert.True(player.IsRefused(new DeleteDataReq()));
        server.Run(2 * Day);

        Assert.Equal(1000, player.Call<GetSelfUserRepRes>(new GetSelfUserRepReq()).UserRep!.Coins);
        Assert.Empty(player.Pushes);
        Assert.Equal(["earlier"], rung);
        Assert.Empty(Feature.Done);
        Assert.Equal(isRefusal ? 0 : 1, server.Faults.RemoveAll(_ => true));
    }

    [Fact]
    public void The_answer_leaves_after_what_is_sent_ahead_and_before_the_rest_and_the_closing()
    {
        Feature.Handler = caller =>
        {
            // Close is called first and yet takes effect last. The 2 goes ahead of the answer and
            // the 1 after it, hence one push before the answer.
            caller.Close();
            Give(1);
            server.Get<Outbox>().Ahead(() => Give(2));
        };
        player.Send(new DeleteDataReq());

        Assert.Equal([2, 1], player.Take<CoinsChangedEvt>().Select(change => change.CoinsDiff));
        Assert.Equal((1, false, false), (player.PushesBeforeAnswer, player.IsOpen, server.Get<Sessions>().IsSignedIn(player.Id)));
    }

    [Fact]
    public void Garbage_and_calls_that_nobody_handles_change_nothing_and_are_no_fault()
    {
        Assert.True(player.IsRefused(new GetSelfUserRepReq(), id: 31_999));

        var luck = new Random(7);
        int[] ids = [Messages.Of(typeof(SetAvatarDataReq)).Id, Messages.Of(typeof(AddCoinsReq)).Id, 201, 900, 4, -1];
        var before = player.Account;
        foreach (var socket in new[] { new TestSocket(server), new TestSocket(server, ServerUrls.TablesPath) })
        {
            for (int i = 0; i < 2000; i++)
            {
                if (!socket.IsOpen) socket.Connect();
                // From 0 to 11 bytes. Every fifth time they go out bare, otherwise behind an id
                // from the list, which gets some of them as far as a known call.
                var bytes = new byte[luck.Next(12)];
                luck.NextBytes(bytes);
                socket.SendFrame(i % 5 == 0 ? bytes : Messages.Frame(luck.Pick(ids), bytes));
            }
        }
        Assert.Equal(before, player.Account);
    }

    [Fact]
    public void Developers_calls_are_obeyed_on_staging_only()
    {
        Assert.True(player.IsRefused(new AddCoinsReq { CoinChangeAmount = 5 }));
        server.Options = server.Options with { IsStaging = true };
        server.Restart();
        player.SignIn();
        player.Send(new AddCoinsReq { CoinChangeAmount = 5 });
        Assert.Equal(1005, player.Coins);
    }

    [Theory]
    [InlineData("off")]
    [InlineData("asleep")]
    [InlineData("running")]
    public void Errands_that_fall_due_within_days_are_done_once_and_in_order(string meanwhile)
    {
        var start = server.Now;
        server.Do<Errands>(errands =>
        {
            errands.After(Day, new Probe.Chore("daily", Repeats: true));
            errands.After(Day, new Probe.Chore("moved"));
            // Records are compared by value, so this moves the errand planned above instead of
            // adding another, and Cancel finds its errand in the same way.
            errands.After(2.5 * Day, new Probe.Chore("moved"));
            errands.After(Day, new Probe.Chore("cancelled"));
            errands.Cancel(new Probe.Chore("cancelled"));
        });
        if (meanwhile == "off") server.Restart(after: 3 * Day);
        if (meanwhile == "asleep") server.Sleep(3 * Day);
        // After a pause of three days one minute is enough to catch up. The expected list is the
        // same in each case, as an errand is given the time it was planned for, not that of the
        // doing.
        server.Run(meanwhile == "running" ? 3 * Day : TimeSpan.FromMinutes(1));
        Assert.Equal(
            [("daily", 1), ("daily", 2), ("moved", 2.5), ("daily", 3)],
            Feature.Done.Select(done => (done.Name, (done.Due - start).TotalDays)));

        server.Restart();
        Assert.Empty(Feature.Done);
    }

    [Fact]
    public void Timers_run_in_the_order_of_time_and_messages_go_between_except_after_a_pause()
    {
        List<int> rung = [];
        Set();
        server.Clock.Now += TimeSpan.FromSeconds(10);
        // With no time to spend only the earliest timer runs, and the others wait so that messages
        // can go between. Without a limit all that are due run.
        server.Running.RunDueTimers(TimeSpan.Zero);
        Assert.Equal([1], rung);
        server.Running.RunDueTimers();
        Assert.Equal([1, 2, 3], rung);

        Set();
        // An hour passes where a wait of zero was announced. That counts as a pause, and all due
        // timers run in one go despite the limit.
        server.Running.WillWait(TimeSpan.Zero);
        server.Clock.Now += TimeSpan.FromHours(1);
        server.Running.RunDueTimers(TimeSpan.Zero);
        Assert.Equal([1, 2, 3, 1, 2, 3], rung);

        void Set() => server.Running.Do(() =>
        {
            foreach (int second in (int[])[3, 1, 2]) server.Get<Timers>().After(TimeSpan.FromSeconds(second), () => rung.Add(second));
        });
    }

    [Fact]
    public void An_errand_that_fails_is_kept_and_holds_up_no_other()
    {
        Feature.Failing = "first";
        server.Do<Errands>(errands =>
        {
            errands.After(TimeSpan.FromSeconds(1), new Probe.Chore("first"));
            errands.After(TimeSpan.FromSeconds(2), new Probe.Chore("second"));
        });
        server.Run(10);
        // Within ten seconds the first has failed once and the second is done. The first is tried
        // again in the 600 seconds that follow, so it comes last.
        Feature.Failing = null;
        server.Run(600);

        Assert.Equal(["second", "first"], Feature.Done.Select(done => done.Name));
        Assert.Equal(1, server.Faults.RemoveAll(_ => true));
    }

    [Fact]
    public void Time_goes_on_forwards_when_the_systems_clock_is_set_back()
    {
        server.Do<Ledger>(_ => Give(1));
        server.Clock.Now -= Day;
        server.Do<Ledger>(_ => Give(2));
        server.Restart(after: -Day);
        bool hasRung = false;
        // The clock is two days behind by now, but the timer has to ring after five seconds, not
        // after two days.
        server.Do<Timers>(timers => timers.After(TimeSpan.FromSeconds(5), () => hasRung = true));
        server.Do<Ledger>(_ => Give(3));
        server.Run(5);

        var stamps = server.Get<Ledger>().LogOf(player.Id).Select(line => line.Timestamp).ToList();
        // Newest first. Distinct makes the order strict: of two equal stamps one would be dropped,
        // and the lists would differ.
        Assert.Equal(stamps.Distinct().OrderDescending(), stamps);
        Assert.True(hasRung);
    }

    [Fact]
    public void While_the_disk_is_full_everybody_waits_outside_and_then_goes_on()
    {
        bool hasRoom = false;
        server.Options = server.Options with { HasRoom = () => hasRoom };
        server.Restart();
        player.SignIn();
        var other = server.NewPlayer();
        var (seat, _) = server.Seat(player, other);
        var db = server.Get<Database>();
        // SQLite doesn't set the limit below the present size, so the file merely can't grow, and
        // the million characters of the handler find no room.
        db.Run($"PRAGMA max_page_count = 1");
        Feature.Handler = _ =>
        {
            Give(1);
            server.Get<Shelf<Probe.Load>>().Put(player.Id, new(new string('x', 1_000_000)));
        };
        long coins = player.Coins;
        player.Pushes.Clear();
        player.SendFrame(Messages.Frame(Messages.Of(typeof(DeleteDataReq)).Id, [0, 0, 0, 0]));
        server.Run(3600);
        Assert.Equal((coins, 0, false, 507), (player.Coins, player.Pushes.Count, other.IsOpen, server.Web("/minversion.txt").Status));
        Assert.StartsWith("The disk is full", Assert.Single(server.Faults));
        server.Faults.Clear();

        (hasRoom, _) = (true, db.Run($"PRAGMA max_page_count = 100000"));
        // HasRoom says yes and the file may grow again, so the server goes on without a restart;
        // the seat and the table have outlasted the wait.
        server.Run(5);
        player.SignIn();
        Assert.True(seat.TryJoin() && server.Get<Tables>().RunningOf(player.Id) is not null);
        Feature.Handler = _ => Give(1);
        player.Send(new DeleteDataReq());
        Assert.Equal(coins + 1, player.Coins);
    }

    [Fact]
    public void A_clean_stop_warns_the_players()
    {
        server.Stop();
        Assert.Single(player.Take<ServerUpcomingRestartEvt>());
        Assert.False(player.IsOpen);
    }

    [Theory]
    [InlineData("PUT", "/probe/a%2Fb?more=c+d&name=other", 200, "a/b, c d, 2 bytes")]
    [InlineData("GET", "/probe/a", 404, "There is nothing here.")]
    [InlineData("PUT", "/probe/a/b", 404, "There is nothing here.")]
    [InlineData("PUT", "/probe/refuse", 400, "This is not allowed.")]
    public void A_web_route_gets_the_values_of_its_address(string method, string address, int status, string text)
    {
        // %2F is decoded only after the path is split, so a%2Fb is one value while a/b matches no
        // route. The name in the query doesn't replace that in the path, and a Refusal keeps its
        // own "No" to itself.
        var answer = server.Web(address, method, [1, 2]);
        Assert.Equal((status, text), (answer.Status, System.Text.Encoding.UTF8.GetString(answer.Body)));
    }

    private void Give(long coins) => server.Get<Ledger>().GiveCoins(player.Id, coins, CoinChangeReason.ADMIN_MODIFICATION);

    /// <summary>It answers a call that the game never makes.</summary>
    private sealed class Probe(Errands errands) : Feature, IDataStorageServiceHandler<Session>, IErrandRunner<Probe.Chore>
    {
        public Action<Session> Handler { get; set; } = _ => { };

        public string? Failing { get; set; }

        public List<(string Name, DateTime Due)> Done { get; } = [];

        public DeleteDataRes DeleteData(Session caller, DeleteDataReq request)
        {
            Handler(caller);
            return new DeleteDataRes();
        }

        public void Run(Chore errand, DateTime due)
        {
            // Throws before the entry, so Done holds only what was finished. A repeating errand
            // reckons from its due time, which keeps days 1, 2 and 3 exact however late it is
            // done.
            if (errand.Name == Failing) throw new InvalidOperationException();
            Done.Add((errand.Name, due));
            if (errand.Repeats) errands.At(due + Day, errand);
        }

        public override void Serve(WebRoutes web) => web.Put("/probe/{name}", call =>
            call["name"] == "refuse"
                ? throw new Refusal("No")
                : WebAnswer.Text($"{call["name"]}, {call["more"]}, {call.Body.Length} bytes"));

        [StoredAs("Probe.Chore")]
        public sealed record Chore(string Name, bool Repeats = false);

        [StoredAs("Probe.Load")]
        public sealed record Load(string Text);
    }
}
