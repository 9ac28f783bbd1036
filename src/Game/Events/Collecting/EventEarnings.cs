using DataMainServer.CollectForRewardsEvent;
using DataMainServer.GameEvents;
using Engine;

namespace Game;

/// <inheritdoc cref="IEventEarnings"/>
public sealed class EventEarnings(UniversalEventManager[] managers) : IEventEarnings, IInitializable, IDisposable
{
    private readonly Dictionary<GameEventId, int> earnings = [];
    private readonly List<(UniversalEventManager Manager, Action<EventUserState> Handler)> handlers = [];

    public event Action? OnItemEarned;

    public int GetEarningsForEvent(GameEventId eventId) => earnings.GetValueOrDefault(eventId);

    public void Initialize()
    {
        foreach (var manager in managers) handlers.Add((manager, _ => Count(manager.GameEventId)));
        foreach (var (manager, handler) in handlers) manager.OnCollectionItemReceived += handler;
    }

    public void Dispose()
    {
        foreach (var (manager, handler) in handlers) manager.OnCollectionItemReceived -= handler;
    }

    private void Count(GameEventId kind)
    {
        earnings[kind] = GetEarningsForEvent(kind) + 1;
        OnItemEarned?.Invoke();
    }
}
