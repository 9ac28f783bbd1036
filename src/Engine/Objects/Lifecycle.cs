/*
 * Takes components through their callbacks as SceneObject asks. Enable puts a component on the
 * call lists its overrides need and queues it until it has started; StartNew empties that queue,
 * and Update and LateUpdate run the lists. IsCreated and IsStarted keep those two steps from being
 * repeated.
 */
namespace Engine;

/// <summary>Calls the components of one world, each guarded: a failing one is logged and never stops the others.</summary>
internal sealed class Lifecycle
{
    private readonly CallList updated = new(static (c, slot) => c.UpdateSlot = slot, static c => c.UpdateSlot);
    private readonly CallList lateUpdated = new(static (c, slot) => c.LateUpdateSlot = slot, static c => c.LateUpdateSlot);
    private readonly Stack<List<Component>> spare = new();
    private List<Component> unstarted = [];
    private List<Component> starting = [];

    public static void Guard(Component component, Action<Component> callback)
    {
        try
        {
            callback(component);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
    }

    public void Create(Component component)
    {
        if (component.IsCreated || component.IsDestroyed) return;
        component.IsCreated = true;
        Guard(component, static c => c.OnCreated());
    }

    public void Enable(Component component)
    {
        component.IsActive = true;
        var traits = ComponentTraits.Of(component);
        if (traits.Updates) updated.Add(component);
        if (traits.LateUpdates) lateUpdated.Add(component);
        if (!component.IsStarted) unstarted.Add(component);
        // Comes last, so that an OnEnabled which switches its component off finds the slots to
        // clear.
        Guard(component, static c => c.OnEnabled());
    }

    public void Disable(Component component)
    {
        component.IsActive = false;
        updated.Remove(component);
        lateUpdated.Remove(component);
        Guard(component, static c => c.OnDisabled());
    }

    public void StartNew()
    {
        // OnStarted may enable more components; the swap sends them to the other list, and the
        // loop runs until none are left.
        while (unstarted.Count > 0)
        {
            (starting, unstarted) = (unstarted, starting);
            foreach (var component in starting) Start(component);
            starting.Clear();
        }
    }

    public void Update() => updated.Call(static c =>
    {
        // A component enabled after StartNew still gets OnStarted before its first OnUpdated.
        Start(c);
        c.OnUpdated();
    });

    public void LateUpdate() => lateUpdated.Call(static c => c.OnLateUpdated());

    /// <summary>
    /// A callback may activate another object during a wake, so each wake needs its own list.
    /// </summary>
    public List<Component> Rent() => spare.TryPop(out var list) ? list : [];

    public void Return(List<Component> list)
    {
        list.Clear();
        spare.Push(list);
    }

    private static void Start(Component component)
    {
        // One switched off before its turn stays unstarted, and Enable queues it again.
        if (component.IsStarted || !component.IsActive) return;
        component.IsStarted = true;
        Guard(component, static c => c.OnStarted());
    }
}
