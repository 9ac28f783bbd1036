using Engine;

namespace Externals;

/// <summary>Offers an event to handlers, the lowest priority number first, until one of them takes it.</summary>
public sealed class HandlerList : PrioritizedHandlers<HandlerList.HandlerDelegate>
{
    /// <returns>Whether the handler took the event.</returns>
    public delegate bool HandlerDelegate();

    public bool TryHandle() => TryHandle(static handler => handler());
}

/// <inheritdoc cref="HandlerList"/>
/// <typeparam name="T">What the event tells.</typeparam>
public sealed class HandlerList<T> : PrioritizedHandlers<HandlerList<T>.HandlerDelegate>
{
    /// <returns>Whether the handler took the event.</returns>
    public delegate bool HandlerDelegate(T argument);

    public bool TryHandle(T argument) => TryHandle(handler => handler(argument));
}

/// <summary>What both kinds of handler list share.</summary>
public abstract class PrioritizedHandlers<THandler> where THandler : Delegate
{
    private readonly SortedList<int, THandler> registeredHandlersSorted = [];

    /// <summary>Takes the wanted priority, or the next higher one that is free.</summary>
    public void Register(int priority, THandler handler)
    {
        while (registeredHandlersSorted.ContainsKey(priority)) priority++;
        registeredHandlersSorted.Add(priority, handler);
    }

    public void Unregister(THandler handler)
    {
        var index = registeredHandlersSorted.IndexOfValue(handler);
        if (index >= 0) registeredHandlersSorted.RemoveAt(index);
    }

    /// <summary>Whether a handler took the event. One that declines must not have changed the list.</summary>
    protected bool TryHandle(Func<THandler, bool> call)
    {
        foreach (var handler in registeredHandlersSorted.Values)
        {
            try
            {
                if (call(handler)) return true;
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
        }
        return false;
    }
}
