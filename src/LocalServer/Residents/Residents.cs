using DataMainServer;
using DataMainServer.PersistentNotifications;
using WireRecords;

namespace LocalServer;

/// <summary>
/// The town. A feature lets a resident act by calling its own handlers with <see cref="SessionOf"/> as the caller: now and then
/// <see cref="WhileWatched"/>, or in answer to what <see cref="Feature.ResidentHears"/>.
/// </summary>
public sealed class Residents(
    Shelf<Resident> shelf,
    Founding founding,
    Accounts accounts,
    Ledger ledger,
    Notifications notifications,
    Presence presence,
    Sessions sessions,
    Errands errands,
    Timers timers,
    ServerClock clock,
    ServerOptions options,
    Random luck,
    Features features) : Feature, IErrandRunner<Residents.Renewal>
{
    /// <summary>A resident who can't pay a stake and a few doubles gets coins, up to this many stakes.</summary>
    private const int FewestStakes = 4, StakesAfterTopUp = 16;

    /// <summary>An opponent is one of so many nearest to the player's level.</summary>
    private const int Neighbours = 10;

    private static readonly TimeSpan RollCall = TimeSpan.FromMinutes(1);

    private Dictionary<string, Resident>? byId;

    public IReadOnlyCollection<Resident> All => ById.Values;

    public List<Resident> Awake => [.. All.Where(resident => resident.IsAwakeAt(clock.Now))];

    private Dictionary<string, Resident> ById => byId ??= shelf.All().ToDictionary();

    public Resident? Find(string? userId) => userId is null ? null : ById.GetValueOrDefault(userId);

    public bool IsResident(string? userId) => Find(userId) is not null;

    public bool IsAwake(string userId) => Find(userId)?.IsAwakeAt(clock.Now) ?? false;

    /// <summary>A session to hand to a handler as the caller.</summary>
    public Session SessionOf(string residentId) => IsResident(residentId)
        ? sessions.Unwired(residentId)
        : throw new ArgumentException("This is no resident.", nameof(residentId));

    /// <summary>Does this work again and again, about once in this time, while a person is signed in.</summary>
    public void WhileWatched(TimeSpan about, Action work)
    {
        if (!options.ResidentsHaveHabits) return;
        timers.After(about * (0.5 + luck.NextDouble()), () =>
        {
            // Each in a turn of its own, so that a refusal of this one doesn't end the habit.
            if (sessions.All.Count > 0) timers.After(TimeSpan.Zero, work);
            WhileWatched(about, work);
        });
    }

    /// <summary>One of about this level who can play in the room, with the coins to do so; null when all are excepted.</summary>
    public Account? FindOpponent(int level, Room room, IEnumerable<string> except)
    {
        var excepted = except.ToHashSet();
        var near = accounts.LevelsOfResidents().Where(account => !excepted.Contains(account.Id))
            .OrderBy(account => account.Level < room.MinLevel)
            .ThenBy(account => Math.Abs(account.Level - level) + (IsAwake(account.Id) ? 0 : 3))
            .Take(Neighbours).ToList();
        if (near.Count == 0) return null;
        string chosen = luck.Pick(near).Id;
        TopUp(chosen, room.Stake);
        return accounts.Get(chosen);
    }

    /// <summary>Sees to it that a resident can pay this a few times over.</summary>
    public void TopUp(string residentId, long stake)
    {
        long owned = accounts.Get(residentId).Coins;
        if (owned < stake * FewestStakes)
            ledger.GiveCoins(residentId, (stake * StakesAfterTopUp) - owned, CoinChangeReason.ADMIN_MODIFICATION);
    }

    public override void Start()
    {
        if (errands.DueOf(new Renewal()) is null) Run(new Renewal(), clock.Now);
        sessions.PushedToAbsent += Hear;
        // Those that they had not yet taken when the server stopped.
        foreach (var (userId, waiting) in notifications.OfResidents()) Take(userId, waiting);
        var calledAt = clock.Now;
        WhileWatched(RollCall, () =>
        {
            foreach (var resident in All.Where(resident => resident.IsAwakeAt(calledAt) != resident.IsAwakeAt(clock.Now)))
                presence.Tell(resident.Id);
            calledAt = clock.Now;
        });
    }

    /// <summary>
    /// At midnight the residents get back the level, the coins and the record with which they came, so the town keeps its beginners and its masters.
    /// </summary>
    public void Run(Renewal errand, DateTime due)
    {
        foreach (var resident in founding.Found()) shelf.Put(resident.Id, resident);
        byId = null;
        errands.At(clock.Now.Date.AddDays(1), errand);
    }

    public override void ResidentHears(Session resident, TBase push)
    {
        if (push is NewNotificationEvt { Notification: { } waiting }) Take(resident.UserId, waiting);
    }

    private void Take(string residentId, PersistentNotification waiting)
    {
        var from = new DateTime(Math.Max(waiting.ScheduledTimestampUTC, clock.Now.Ticks), DateTimeKind.Utc);
        timers.At(from + luck.Seconds(20, 90), () => notifications.RemoveNotification(SessionOf(residentId), new() { Id = waiting.Id }));
    }

    private void Hear(string userId, TBase push)
    {
        if (IsResident(userId)) timers.After(TimeSpan.Zero, () => features.Tell(feature => feature.ResidentHears(SessionOf(userId), push)));
    }

    [StoredAs("Residents.Renewal")]
    public sealed record Renewal;
}
