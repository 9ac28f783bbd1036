/*
 * Joins a dictionary for lookups with a queue that holds the same keys in the order they were
 * added. When full, Add takes the oldest key from the queue and drops its entry. The setter and
 * Remove throw, which keeps the two in step: a key removed elsewhere would linger in the queue.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Externals;

/// <summary>Holds a fixed number of entries. A new one drives out the one that was added first, however often that is read.</summary>
public sealed class DictionaryWithCapacity<TKey, TValue>(int capacity) : IDictionary<TKey, TValue> where TKey : notnull
{
    private readonly Dictionary<TKey, TValue> dictionary = new(capacity);
    private readonly Queue<TKey> keys = new(capacity);

    public int Count => dictionary.Count;

    public bool IsReadOnly => false;

    public ICollection<TKey> Keys => dictionary.Keys;

    public ICollection<TValue> Values => dictionary.Values;

    public TValue this[TKey key]
    {
        get => dictionary[key];
        set => throw new NotImplementedException("An entry can't be changed.");
    }

    public void Add(TKey key, TValue value)
    {
        // With a capacity of 2 and a, b stored, adding c removes a and leaves b and c.
        if (dictionary.Count == capacity) dictionary.Remove(keys.Dequeue());
        dictionary.Add(key, value);
        // Comes after the dictionary's Add, so a key refused as a duplicate isn't queued twice.
        keys.Enqueue(key);
    }

    public void Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    public bool ContainsKey(TKey key) => dictionary.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => dictionary.TryGetValue(key, out value);

    /// <summary>
    /// True only if the key is there with an equal value.
    /// </summary>
    public bool Contains(KeyValuePair<TKey, TValue> item) => dictionary.Contains(item);

    public void Clear()
    {
        dictionary.Clear();
        // Keys left behind would later be dequeued in place of entries that really exist.
        keys.Clear();
    }

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => dictionary.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool Remove(TKey key) => throw new NotImplementedException("Entries leave in the order in which they came.");

    public bool Remove(KeyValuePair<TKey, TValue> item) => Remove(item.Key);

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) => throw new NotImplementedException();
}
