namespace Externals;

public static class DictionaryExtensions
{
    /// <summary>Adds every pair; a key that is there already ends it with an exception.</summary>
    public static void AddRange<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, IDictionary<TKey, TValue>? range)
    {
        if (range == null) return;
        foreach (var (key, value) in range) dictionary.Add(key, value);
    }
}
