using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// The tickets of a game that is sold in tiers, and the tier that this device offers next: one higher after each play, and the
/// lowest again with each new event.
/// </summary>
public abstract class TierLadder(GameEventId eventId, string tierKey, string eventKey) : IInitializable, IDisposable
{
    private const int HighestTier = 6;

    [Inject] private readonly GameEventsManager events = null!;

    public event Action? TierChanged;

    /// <summary>The server has pushed that there are more tickets.</summary>
    public event Action? OnTicketsReceivedFromEvent;

    /// <summary>The one to show, buy and claim.</summary>
    public int CurrentTier => ClampTier(StoredTier);

    /// <summary>By tier, in the server's order.</summary>
    public abstract IReadOnlyDictionary<int, int>? Tickets { get; }

    /// <summary>The first tier of which a ticket is held.</summary>
    public int? WaitingTier => Tickets?.Where(static held => held.Value > 0).Select(static held => (int?)held.Key).FirstOrDefault();

    protected abstract int TierCount { get; }

    [Inject] protected MainServerConnection MainServer { get; private set; } = null!;

    /// <summary>It goes on counting beyond the highest.</summary>
    private int StoredTier
    {
        get => ZuvoPlayerPrefs.GetInt(tierKey);
        set => ZuvoPlayerPrefs.SetInt(tierKey, value);
    }

    public virtual void Initialize() => events.OnGameEventInfoChanged += FollowEvent;

    public virtual void Dispose() => events.OnGameEventInfoChanged -= FollowEvent;

    public int GetTickets(int tier) => Tickets?.GetValueOrDefault(tier) ?? 0;

    public int ClampTier(int tier) =>
        Math.Max(0, Math.Min(tier, Math.Min(FirebaseRemote.Int(FirebaseRemoteKeys.MaxEnabledScratchTier, HighestTier), TierCount - 1)));

    public string? GetCurrentEventString() => events.FindFirstActiveEvent(eventId)?.Guid;

    /// <summary>A tier below the offered one leaves that as it is.</summary>
    public void ClimbFrom(int playedTier)
    {
        // For who has just reached its level the event began without news.
        FollowEvent();
        if (playedTier < StoredTier) return;
        StoredTier++;
        TierChanged?.Invoke();
    }

    public void DEBUG_SetTier(int tier) => StoredTier = Math.Clamp(tier, 0, HighestTier);

    protected void FollowEvent(GameEventsInfo? news = null)
    {
        string running = GetCurrentEventString() ?? "";
        if (running == (ZuvoPlayerPrefs.GetString(eventKey) ?? "")) return;
        ZuvoPlayerPrefs.SetString(eventKey, running);
        StoredTier = 0;
        TierChanged?.Invoke();
    }

    /// <summary>The server pushes spent tickets too, which are no news to anybody.</summary>
    protected void TakePush(Action store)
    {
        var before = Tickets;
        store();
        if (Tickets?.Any(held => held.Value > (before?.GetValueOrDefault(held.Key) ?? 0)) is true) OnTicketsReceivedFromEvent?.Invoke();
    }
}
