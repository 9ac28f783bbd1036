/*
 * Keeps one pool of dictionaries and one of sorted dictionaries for each pair of key and value
 * types. Get first hands the number that are out to DictionaryLeaks, which may write to the log,
 * and then borrows from the ObjectPool. Release clears the dictionary before it can be lent again.
 */
using Engine;

namespace Externals;

/// <summary>Lends empty dictionaries, and complains when they don't come back.</summary>
public static class DictionaryPool<TK, TV> where TK : notnull
{
    private static readonly ObjectPool<Dictionary<TK, TV>> pool = new(null, static dictionary => dictionary.Clear());

    public static int ActiveCount => pool.countActive;

    public static Dictionary<TK, TV> Get()
    {
        // Counted before this loan, so the first warning comes when 50 are out and a 51st is asked
        // for.
        DictionaryLeaks.Check<TK, TV>(ActiveCount);
        return pool.Get();
    }

    /// <summary>Also empties the borrower's variable.</summary>
    public static void Release(ref Dictionary<TK, TV>? dictionary) => pool.Release(ref dictionary);
}

/// <inheritdoc cref="DictionaryPool{TK,TV}"/>
public static class SortedDictionaryPool<TK, TV> where TK : notnull
{
    private static readonly ObjectPool<SortedDictionary<TK, TV>> pool = new(null, static dictionary => dictionary.Clear());

    public static int ActiveCount => pool.countActive;

    public static SortedDictionary<TK, TV> Get()
    {
        DictionaryLeaks.Check<TK, TV>(ActiveCount);
        return pool.Get();
    }

    /// <inheritdoc cref="DictionaryPool{TK,TV}.Release"/>
    public static void Release(ref SortedDictionary<TK, TV>? dictionary) => pool.Release(ref dictionary);
}

internal static class DictionaryLeaks
{
    private const int Suspicious = 50;
    private const int Certain = 500;

    public static void Check<TK, TV>(int countActive)
    {
        // Up to 49 is silent, 50 to 499 warns, and 500 or more is an error. The check only logs,
        // so the caller still gets its dictionary.
        if (countActive < Suspicious) return;
        var leak = $"a DictionaryPool leak. {typeof(TK).FullName},{typeof(TV).FullName} - countActive {countActive}";
        if (countActive >= Certain) EngineLog.Error("Definitely " + leak);
        else EngineLog.Warning("Probably " + leak);
    }
}
