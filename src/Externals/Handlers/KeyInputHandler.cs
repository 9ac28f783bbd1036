using Engine;

namespace Externals;

public interface IKeyInputHandler
{
    /// <summary>Whether the key was taken; otherwise the next handler is asked.</summary>
    bool KeyDown(Key key);
}

/// <summary>Gives the back key (Escape) to whatever lies on top: the highest priority first, among equals the latest added.</summary>
public sealed class KeyInputHandler : Component
{
    private readonly List<HandlerItem> items = new(10);

    /// <summary>Adds a handler, or moves it to its new priority.</summary>
    public void AddListener(int priority, IKeyInputHandler handler)
    {
        RemoveListener(handler);
        var index = items.Count;
        while (index > 0 && items[index - 1].Priority > priority) index--;
        items.Insert(index, new HandlerItem(handler, priority));
    }

    public void RemoveListener(IKeyInputHandler handler) => items.RemoveAll(item => item.Handler == handler);

    protected override void OnUpdated()
    {
        if (!World.Input.WasPressed(Key.Escape)) return;
        for (var i = items.Count - 1; i >= 0; i--)
        {
            // A handler that declines may have taken itself out.
            if (i < items.Count && !items[i].IsGone && items[i].Handler.KeyDown(Key.Escape)) return;
        }
        items.RemoveAll(static item => item.IsGone);
    }

    private readonly record struct HandlerItem(IKeyInputHandler Handler, int Priority)
    {
        public bool IsGone => Handler is EngineObject { IsDestroyed: true };
    }
}
