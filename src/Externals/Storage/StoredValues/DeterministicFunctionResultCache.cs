namespace Externals;

/// <summary>Remembers the latest results of a function that answers the same whenever it is asked the same.</summary>
/// <param name="getKeyHash">Arguments with equal keys count as the same.</param>
public sealed class DeterministicFunctionResultCache<TArg, TResult>(
    Func<TArg, TResult> function, Func<TArg, long> getKeyHash, int maxCacheSize)
{
    private readonly Dictionary<long, TResult> cache = [];
    private readonly Queue<long> keys = [];

    public TResult Get(TArg argument)
    {
        var key = getKeyHash(argument);
        if (cache.TryGetValue(key, out var known))
        {
            if (BuildFlags.IsDebugBuild) Verify(argument, known);
            return known;
        }
        var result = function(argument);
        cache.Add(key, result);
        keys.Enqueue(key);
        if (keys.Count > maxCacheSize) cache.Remove(keys.Dequeue());
        return result;
    }

    private void Verify(TArg argument, TResult known)
    {
        var again = function(argument);
        if (again?.ToString() != known?.ToString())
            LogUtil.LogError("Function might not be determininstic verification: {0} result {1}", args: [again, known]);
    }
}
