/*
 * Mirrors each pair in two dictionaries, so that a lookup from either side is a single hash
 * lookup. Adding and removing must change both, or one side would still find a pair the other has
 * lost.
 */
using Engine;

namespace Externals;

/// <summary>Pairs that are found from either side, equally fast. Every key and every value occurs once.</summary>
public sealed class BiDictionary<TKey, TValue>
    where TKey : notnull
    where TValue : notnull
{
    private readonly Dictionary<TKey, TValue> keyToValue;
    private readonly Dictionary<TValue, TKey> valueToKey;

    public BiDictionary(int capacity = 0)
    {
        keyToValue = new(capacity);
        valueToKey = new(capacity);
    }

    /// <summary>
    /// Copies the pairs into dictionaries of its own, so later additions and removals on one side
    /// don't show in the other.
    /// </summary>
    public BiDictionary(BiDictionary<TKey, TValue> bidict)
    {
        keyToValue = new(bidict.keyToValue);
        valueToKey = new(bidict.valueToKey);
    }

    public TValue this[TKey key] => keyToValue[key];

    public TKey this[TValue value] => valueToKey[value];

    public void Add(TKey key, TValue value)
    {
        // A known key throws here, before anything has changed. A known value is noticed only
        // after the key went in, so the key is taken out again: with (1, "a") stored, adding (2,
        // "a") throws and leaves just (1, "a").
        keyToValue.Add(key, value);
        if (valueToKey.TryAdd(value, key)) return;
        keyToValue.Remove(key);
        throw new ArgumentException($"The value {value} is stored already.", nameof(value));
    }

    public bool ContainsKey(TKey key) => keyToValue.ContainsKey(key);

    public bool ContainsValue(TValue value) => valueToKey.ContainsKey(value);

    public TValue? GetValueOrDefault(TKey key, TValue? defaultVal = default, bool printError = false)
    {
        if (keyToValue.TryGetValue(key, out var value)) return value;
        if (printError) EngineLog.Error($"Unknown key: {key}");
        return defaultVal;
    }

    public TKey? GetKeyOrDefault(TValue value, TKey? defaultVal = default, bool printError = false)
    {
        if (valueToKey.TryGetValue(value, out var key)) return key;
        if (printError) EngineLog.Error($"Unknown value: {value}");
        return defaultVal;
    }

    public void RemoveKey(TKey key)
    {
        // The removed value is what leads to the entry on the other side. An unknown key changes
        // nothing.
        if (keyToValue.Remove(key, out var value)) valueToKey.Remove(value);
    }

    public void RemoveValue(TValue value)
    {
        if (valueToKey.Remove(value, out var key)) keyToValue.Remove(key);
    }

    public void Remove(TKey key) => RemoveKey(key);

    public void Remove(TValue value) => RemoveValue(value);
}
