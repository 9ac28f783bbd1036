/*
 * Keeps per-frame calls in one list per order number and runs the lists whose order lies in the
 * range given to Update. Registering creates a missing list and marks the sorted view as stale;
 * the next Update rebuilds it before calling anything. Calls may register and unregister others
 * while they run, which is why the loops go by index and each list tracks its position.
 */
using Engine;

namespace Externals;

public delegate void GameUpdateDelegate(float deltaTime);

/// <summary>Calls made once a frame, in groups by their order. Each group has a time scale of its own.</summary>
public sealed class UpdateCallManager
{
    private readonly Dictionary<int, UpdateCallList> updateCallLists = new(100);
    private readonly List<UpdateCallList> sortedCallLists = new(20);
    private bool sortedCallListsDirty = true;

    public void RegisterUpdateCall(int order, GameUpdateDelegate call) => GetList(order).Add(call);

    public void UnregisterUpdateCall(int order, GameUpdateDelegate call)
    {
        // Unregistering creates no group, and an emptied group stays, so its time scale is kept.
        if (updateCallLists.TryGetValue(order, out var list)) list.Remove(call);
    }

    /// <summary>
    /// Works before anything is registered for that order, as the group is created here. At scale 0
    /// its calls still run, with a delta of 0.
    /// </summary>
    public void SetTimescale(int order, float timeScale) => GetList(order).TimeScale = timeScale;

    public int GetUpdateCallCount()
    {
        var count = 0;
        foreach (var list in updateCallLists.Values) count += list.Count;
        return count;
    }

    /// <summary>Calls the groups from the lowest to the highest order, both included.</summary>
    public void Update(float deltaTime, int lowestOrder, int highestOrder)
    {
        if (sortedCallListsDirty)
        {
            sortedCallLists.Clear();
            sortedCallLists.AddRange(updateCallLists.Values);
            sortedCallLists.Sort(static (a, b) => a.UpdateOrder.CompareTo(b.UpdateOrder));
            sortedCallListsDirty = false;
        }
        for (var i = 0; i < sortedCallLists.Count; i++)
        {
            // A group created by a call during this loop isn't in the sorted view yet; it has its
            // first turn in the next Update.
            var list = sortedCallLists[i];
            if (list.UpdateOrder >= lowestOrder && list.UpdateOrder <= highestOrder) list.Call(deltaTime);
        }
    }

    private UpdateCallList GetList(int order)
    {
        if (updateCallLists.TryGetValue(order, out var list)) return list;
        sortedCallListsDirty = true;
        return updateCallLists[order] = new UpdateCallList(order);
    }

    private sealed class UpdateCallList(int updateOrder)
    {
        private readonly List<GameUpdateDelegate> calls = [];
        /// <summary>
        /// Index of the call being run, or -1 between passes, so that a removal then never shifts
        /// it.
        /// </summary>
        private int current = -1;

        public int Count => calls.Count;

        public float TimeScale { get; set; } = 1;

        public int UpdateOrder { get; } = updateOrder;

        public void Add(GameUpdateDelegate call) => calls.Add(call);

        public void Remove(GameUpdateDelegate call)
        {
            // A call added twice runs twice, and this takes out only the first entry.
            var index = calls.IndexOf(call);
            if (index < 0) return;
            calls.RemoveAt(index);
            // A call may take itself out; the next one still has its turn.
            if (index <= current) current--;
        }

        public void Call(float deltaTime)
        {
            // Count is read anew each time, so a call added to this group during the pass still
            // runs in it.
            for (current = 0; current < calls.Count; current++)
            {
                // Caught for each call, so one that throws doesn't keep the rest from their turn.
                try
                {
                    calls[current](deltaTime * TimeScale);
                }
                catch (Exception exception)
                {
                    EngineLog.Exception(exception);
                }
            }
            current = -1;
        }
    }
}
