using DataMainServer;
using DataMainServer.GameEvents;

namespace LocalServer.Tests;

/// <summary>
/// The real server on a clock that a test steps, with its database in memory and the same luck in every run. Unless it is told to
/// be lively, no event runs but those that the test begins, and residents do nothing but answer. A fault in the server fails the test.
/// </summary>
public sealed class TestServer : IDisposable
{
    /// <summary>A Wednesday's noon, far from any feast.</summary>
    public static readonly DateTime UsualStart = new(2026, 6, 3, 12, 0, 0, DateTimeKind.Utc);

    public static readonly Uri Address = new("http://127.0.0.1:5002");

    /// <summary>A town is founded once; each test gets a copy.</summary>
    private static readonly Dictionary<(DateTime, bool), Database> Towns = [];

    private readonly Database db;
    private readonly PriorityQueue<Action, DateTime> agenda = new();
    private Server? running;

    /// <param name="staging">Developers' calls are obeyed.</param>
    /// <param name="lively">The calendar follows its rules, and residents their habits.</param>
    /// <param name="start">Of the server's life.</param>
    /// <param name="options">Whatever else shall be different.</param>
    /// <param name="world">What an earlier server has stored, in place of a new town.</param>
    public TestServer(
        bool staging = false, bool lively = false, DateTime? start = null, Func<ServerOptions, ServerOptions>? options = null, Database? world = null)
    {
        Clock = new SteppedTime { Now = start ?? UsualStart };
        var usual =
            new ServerOptions
            {
                Time = Clock, BuiltOn = UsualStart.AddMonths(-5), Log = new(Notes.Add, Faults.Add), FollowsCalendar = lively, ResidentsHaveHabits = lively, SendsReturnGifts = false,
            };
        Options = usual with { IsStaging = staging, Random = new Random(1) };
        Options = options?.Invoke(Options) ?? Options;
        db = world ?? CopyOfTown(usual);
        Start();
    }

    /// <summary>The process has ended without a word to its sockets.</summary>
    public event Action? Killed;

    public SteppedTime Clock { get; }

    public DateTime Now => Clock.Now;

    /// <summary>Hold from the next start on.</summary>
    public ServerOptions Options { get; set; }

    /// <summary>Refusals, with their reasons.</summary>
    public List<string> Notes { get; } = [];

    /// <summary>A test that causes one on purpose clears them.</summary>
    public List<string> Faults { get; } = [];

    public bool IsRunning => running is not null;

    public Server Running => running ?? throw new InvalidOperationException("The server is off.");

    /// <summary>To read from. To change something, see <see cref="Do{T}"/>.</summary>
    public T Get<T>() where T : class => Running.Get<T>();

    /// <summary>As if a handler did it: <c>server.Do&lt;Ledger&gt;(ledger => ledger.GiveCharges(id, 5))</c>.</summary>
    public void Do<T>(Action<T> work) where T : class
    {
        Running.Do(() => work(Get<T>()));
        Running.RunDueTimers();
    }

    /// <summary>The same with a result: <c>server.Do((Notifications waiting) => waiting.Leave(…))</c>.</summary>
    public TResult Do<T, TResult>(Func<T, TResult> work) where T : class
    {
        TResult result = default!;
        Do<T>(service => { result = work(service); });
        return result;
    }

    /// <summary>Signed in, with a face, and with no level-up waiting.</summary>
    /// <param name="address">From where he comes.</param>
    public TestPlayer NewPlayer(
        int level = 1, long? coins = null, int? charges = null, string? name = null, string country = "GR", string? address = null)
    {
        var (id, token) = Do((Accounts accounts) =>
        {
            var made = accounts.Create(guest => guest with
            {
                Name = name ?? guest.Name,
                Level = level,
                Country = country,
                AvatarData = "2\u0001\u00010",
                ConsentAt = Now,
            });
            long missing = coins - made.Coins ?? 0;
            if (missing > 0) Get<Ledger>().GiveCoins(made.Id, missing, CoinChangeReason.ADMIN_MODIFICATION);
            else Get<Ledger>().TryTakeCoins(made.Id, -missing, CoinChangeReason.ADMIN_MODIFICATION);
            accounts.Change(made.Id, account => account with { Charges = charges ?? account.Charges });
            return (made.Id, accounts.NewToken(made.Id));
        });
        var player = new TestPlayer(this, id, token, address);
        player.SignIn();
        return player;
    }

    /// <summary>Begins an event now, as its line in the calendar describes it.</summary>
    public Occurrence Begin(GameEventId kind, TimeSpan? length = null) => Do((EventCalendar calendar) => calendar.Hold(kind, length));

    /// <param name="address">Whole, or from its path on.</param>
    public WebAnswer Web(string address, string method = "GET", byte[]? body = null, string? from = null) =>
        Running.Answer(method, new Uri(Address, address).PathAndQuery, body ?? [], from);

    /// <summary>For what a bare connection does by itself: it happens as time passes, outside the server's own work.</summary>
    public void After(TimeSpan delay, Action act) => agenda.Enqueue(act, Now + delay);

    public void Run(double seconds) => Run(TimeSpan.FromSeconds(seconds));

    /// <summary>Lets this much time pass; each timer rings at its own moment.</summary>
    public void Run(TimeSpan time)
    {
        var end = Now + time;
        while (RingNextBy(end))
        {
        }
        Clock.Now = end;
    }

    /// <summary>From timer to timer, until something holds.</summary>
    public void RunUntil(Func<bool> condition, string what, double seconds = 30)
    {
        var end = Now.AddSeconds(seconds);
        while (!condition())
        {
            if (!RingNextBy(end)) Assert.Fail($"After {seconds} s there is still no {what}.\n{string.Join('\n', Faults.Concat(Notes))}");
        }
    }

    /// <summary>Jumps, like a machine that has slept: all that fell due rings at the end. Cheap for any length.</summary>
    public void Skip(TimeSpan time)
    {
        Clock.Now += time;
        running?.RunDueTimers();
        Run(TimeSpan.Zero);
    }

    /// <summary>The machine sleeps, or the process stands: unlike in <see cref="Skip"/>, the server notices.</summary>
    public void Sleep(TimeSpan time)
    {
        Running.WillWait(TimeSpan.Zero);
        Clock.Now += time;
        Running.RunDueTimers();
        Running.WillWait(null);
    }

    public void Stop()
    {
        Running.Stop();
        running = null;
    }

    public void Kill()
    {
        running = null;
        Killed?.Invoke();
    }

    public void Start() => running = new Server(Options, db, new ServerUrls(Address));

    /// <summary>Kills it, and starts it again on what it had stored. Players have to sign in anew.</summary>
    public void Restart(TimeSpan after = default)
    {
        Kill();
        Skip(after);
        Start();
    }

    public void Dispose()
    {
        running = null;
        db.Dispose();
        Assert.True(Faults.Count == 0, $"The server has failed:\n{string.Join('\n', Faults.Take(5))}");
    }

    private static Database CopyOfTown(ServerOptions usual)
    {
        var key = (usual.Time.GetUtcNow().UtcDateTime, usual.FollowsCalendar);
        lock (Towns)
        {
            if (!Towns.TryGetValue(key, out var town))
            {
                // With other luck than the tests have, or they would draw the residents' ids again.
                _ = new Server(usual with { Random = new Random(0) }, town = Database.InMemory(), new ServerUrls(Address));
                Towns[key] = town;
            }
            return town.CopyToMemory();
        }
    }

    private bool RingNextBy(DateTime end)
    {
        if (agenda.TryPeek(out _, out var due) && due <= end && !(Now + running?.UntilNextTimer <= due))
        {
            if (due > Now) Clock.Now = due;
            agenda.Dequeue()();
            return true;
        }
        if (running?.UntilNextTimer is not { } wait || Now + wait > end) return false;
        if (wait > TimeSpan.Zero) Clock.Now += wait;
        running.RunDueTimers();
        return true;
    }
}

/// <summary>A date that moves only when it is told to.</summary>
public sealed class SteppedTime : TimeProvider
{
    private int looks = -1;
    private TimeSpan leap;

    public DateTime Now { get; set; }

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => Now.Ticks;

    public override DateTimeOffset GetUtcNow()
    {
        if (looks-- == 0) Now += leap;
        return Now;
    }

    /// <summary>As if somebody set it just between two of the server's looks at it.</summary>
    public void LeapAfter(int looks, TimeSpan by) => (this.looks, leap) = (looks, by);
}
