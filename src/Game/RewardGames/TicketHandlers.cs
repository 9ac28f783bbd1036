namespace Game;

/// <summary>Hears of tickets that were bought or granted.</summary>
public interface ITicketPurchaseHandler
{
    /// <returns>Whether they are taken care of, so that nobody else is asked.</returns>
    bool OnTicketPurchased();
}

/// <summary>A claim service's list of those who may use a new ticket. They are asked by priority, the highest first.</summary>
public abstract class TicketHandlers<THandler> where THandler : class
{
    private readonly List<TicketHandler> handlers = [];

    /// <summary>Of two alike, the later is asked first: it lies above the other.</summary>
    public void AddHandler(THandler handler, int priority) => handlers.Insert(0, new TicketHandler(priority, handler));

    public void RemoveHandler(THandler handler) => handlers.RemoveAll(entry => entry.Handler == handler);

    /// <summary>A ticket that nobody takes waits where it is.</summary>
    protected void NotifyHandlers(Func<THandler, bool> takes)
    {
        foreach (var entry in handlers.OrderByDescending(static entry => entry.Prioryty))
        {
            if (takes(entry.Handler)) return;
        }
    }

    private sealed record TicketHandler(int Prioryty, THandler Handler);
}
