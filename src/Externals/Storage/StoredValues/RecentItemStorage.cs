namespace Externals;

/// <summary>Remembers items for a while, in memory.</summary>
public sealed class RecentItemStorage<T>(TimeSpan timeToRemoveAfter)
{
    private readonly PriorityQueue<T, DateTime> itemsByAddTime = new();

    public void Add(T item)
    {
        RemoveOldItems();
        itemsByAddTime.Enqueue(item, TimeGetter.UtcNow);
    }

    public bool HasItem(T item)
    {
        RemoveOldItems();
        foreach (var (known, _) in itemsByAddTime.UnorderedItems)
        {
            if (EqualityComparer<T>.Default.Equals(known, item)) return true;
        }
        return false;
    }

    public void RemoveOldItems()
    {
        var now = TimeGetter.UtcNow;
        while (itemsByAddTime.TryPeek(out _, out var addTime) && now - addTime > timeToRemoveAfter) itemsByAddTime.Dequeue();
    }
}
