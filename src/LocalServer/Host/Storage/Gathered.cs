namespace LocalServer;

/// <summary>
/// For what goes through all that strangers have stored, and for which anybody may ask again and again. It is kept until a hundred times as long has
/// passed as it took, so in a small town it is always new, and in the largest it takes a hundredth of the server's time.
/// </summary>
public sealed class Gathered<TKey, TValue>(TimeProvider time) where TKey : notnull
{
    private const int Share = 100;

    private static readonly TimeSpan Longest = TimeSpan.FromMinutes(1);

    private readonly Dictionary<TKey, (TValue Value, long At, TimeSpan Took)> kept = [];

    public TValue Of(TKey key, Func<TValue> gather)
    {
        long now = time.GetTimestamp();
        if (kept.TryGetValue(key, out var known) && time.GetElapsedTime(known.At, now) is var age && age < Longest && age < known.Took * Share)
            return known.Value;
        var value = gather();
        kept[key] = (value, now, time.GetElapsedTime(now));
        return value;
    }

    public void Forget(TKey key) => kept.Remove(key);

    public void Clear() => kept.Clear();
}
