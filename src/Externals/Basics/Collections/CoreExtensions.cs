using Engine;

namespace Externals;

/// <summary>What lists and dictionaries lack, mostly removing and looking up the other way round.</summary>
public static class CoreExtensions
{
    /// <summary>Removes in constant time by moving the last element into the gap: the order is not kept.</summary>
    public static void RemoveAtFast<T>(this IList<T> list, int idx)
    {
        var last = list.Count - 1;
        list[idx] = list[last];
        list.RemoveAt(last);
    }

    /// <summary>Removes the first equal element, if any; the order is not kept.</summary>
    public static void RemoveFast<T>(this IList<T> list, T item)
    {
        var index = list.IndexOf(item);
        if (index >= 0) list.RemoveAtFast(index);
    }

    /// <summary>Removes the first entry that has the value, and only that one.</summary>
    public static void RemoveByValue<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TValue value)
    {
        if (TryFindKey(dictionary, value, out var key)) dictionary.Remove(key);
    }

    public static TKey FindKeyByValue<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TValue value)
    {
        ArgumentNullException.ThrowIfNull(dictionary);
        return TryFindKey(dictionary, value, out var key) ? key : throw new Exception("the value is not found in the dictionary");
    }

    public static TKey? FindKeyByValueDefault<TKey, TValue>(
        this IDictionary<TKey, TValue> dictionary, TValue value, TKey? defaultKey = default)
    {
        ArgumentNullException.ThrowIfNull(dictionary);
        return TryFindKey(dictionary, value, out var key) ? key : defaultKey;
    }

    /// <summary>A random item; each has a chance in proportion to its weight, and none when that is 0 or less.</summary>
    /// <param name="weightSelector">Must answer the same whenever it is asked about an item.</param>
    public static T GetRandomByWeight<T>(this IEnumerable<T> items, Func<T, float> weightSelector)
    {
        var all = items.ToList();
        var total = 0f;
        foreach (var item in all) total += Weight(item);
        var random = SharedRandom.Range(0, total);
        var sum = 0f;
        foreach (var item in all)
        {
            sum += Weight(item);
            if (random < sum) return item;
        }
        throw new ArgumentException("Collection count and weights must be greater than 0");

        float Weight(T item) => Math.Max(0, weightSelector(item));
    }

    private static bool TryFindKey<TKey, TValue>(IDictionary<TKey, TValue> dictionary, TValue value, out TKey key)
    {
        foreach (var pair in dictionary)
        {
            if (!EqualityComparer<TValue>.Default.Equals(pair.Value, value)) continue;
            key = pair.Key;
            return true;
        }
        key = default!;
        return false;
    }
}
