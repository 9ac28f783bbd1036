namespace Engine;

/// <summary>
/// Components called once a frame, in the order they were added. Each knows its slot, so leaving costs nothing;
/// whoever joins during a call has its turn in the next one.
/// </summary>
internal sealed class CallList(Action<Component, int> setSlot, Func<Component, int> slotOf)
{
    private readonly List<Component?> slots = [];
    private int gaps;

    public void Add(Component component)
    {
        if (slotOf(component) >= 0) return;
        setSlot(component, slots.Count);
        slots.Add(component);
    }

    public void Remove(Component component)
    {
        int slot = slotOf(component);
        if (slot < 0) return;
        slots[slot] = null;
        setSlot(component, -1);
        gaps++;
    }

    public void Call(Action<Component> callback)
    {
        int count = slots.Count;
        for (int i = 0; i < count; i++)
        {
            if (slots[i] is { } component) Lifecycle.Guard(component, callback);
        }
        if (gaps > 0) Close();
    }

    private void Close()
    {
        int next = 0;
        for (int i = 0; i < slots.Count; i++)
        {
            if (slots[i] is not { } component) continue;
            setSlot(component, next);
            slots[next++] = component;
        }
        slots.RemoveRange(next, slots.Count - next);
        gaps = 0;
    }
}
