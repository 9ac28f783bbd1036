using Engine;

namespace Externals;

/// <summary>
/// Lets several parties follow one server call. They run in the order in which they were added, and none can keep the others
/// from running.
/// </summary>
public sealed class EventDistributor
{
    private readonly EventDistributor<ValueTuple> inner = new();

    /// <summary>A new action that triggers this distributor: the handler to give to the call.</summary>
    public Action TriggerFunc => Trigger;

    public void AddSubscriber(Action? func) => inner.AddSubscriber(func is null ? null : _ => func());

    public void Trigger() => inner.Trigger(default);
}

/// <inheritdoc cref="EventDistributor"/>
public sealed class EventDistributor<T>
{
    private readonly List<Action<T>?> subscribers = [];

    /// <inheritdoc cref="EventDistributor.TriggerFunc"/>
    public Action<T> TriggerFunc => Trigger;

    public void AddSubscriber(Action<T>? func) => subscribers.Add(func);

    public void Trigger(T argument)
    {
        // A copy, because a subscriber may add another one; that one waits for the next trigger.
        foreach (var subscriber in subscribers.ToArray())
        {
            try
            {
                subscriber?.Invoke(argument);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e);
            }
        }
    }
}
