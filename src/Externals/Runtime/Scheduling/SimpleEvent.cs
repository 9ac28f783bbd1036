namespace Externals;

/// <summary>An event that can be handed over, so that others subscribe to it.</summary>
public sealed class SimpleEvent
{
    private Action? handlers;

    public void Add(Action handler) => handlers += handler;

    public void Remove(Action handler) => handlers -= handler;

    public void Invoke() => handlers?.Invoke();
}
