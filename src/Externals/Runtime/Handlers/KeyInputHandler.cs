using Engine;

namespace Externals;

public interface IKeyInputHandler
{
    /// <summary>Whether the key was taken; otherwise the next handler is asked.</summary>
    bool KeyDown(Key key);
}

/// <summary>
/// Gives the back key (Escape) to whatever lies on top: the highest priority first, among equals the latest added. An open
/// list, or whatever else takes the key on its screen, comes before them all.
/// </summary>
public sealed class KeyInputHandler : Component, ICancel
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

    public bool OnCancel()
    {
        for (var i = items.Count - 1; i >= 0; i--)
        {
            // A handler that declines may have taken itself out.
            if (i < items.Count && !items[i].IsGone && items[i].Handler.KeyDown(Key.Escape)) return true;
        }
        items.RemoveAll(static item => item.IsGone);
        return false;
    }

    private readonly record struct HandlerItem(IKeyInputHandler Handler, int Priority)
    {
        public bool IsGone => Handler is EngineObject { IsDestroyed: true };
    }
}
