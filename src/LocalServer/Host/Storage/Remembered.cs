namespace LocalServer;

/// <summary>
/// What a feature keeps in memory beside the database. If a call's work is taken back there, so it is here: whoever lets his calls fail at their end
/// could else have games counted that never were.
/// </summary>
internal sealed class Remembered<TKey, TValue>(Database db) where TKey : notnull
{
    private readonly Dictionary<TKey, TValue> values = [];

    public int Count => values.Count;

    public TValue? Of(TKey key) => values.GetValueOrDefault(key);

    public TValue this[TKey key]
    {
        set
        {
            TakeBackLater(key);
            values[key] = value;
        }
    }

    public void Remove(TKey key)
    {
        TakeBackLater(key);
        values.Remove(key);
    }

    /// <summary>For good: whatever has no meaning any more.</summary>
    public void Forget(Func<TValue, bool> isOver)
    {
        foreach (var (key, value) in values)
            if (isOver(value)) values.Remove(key);
    }

    /// <inheritdoc cref="Forget"/>
    public void Clear() => values.Clear();

    private void TakeBackLater(TKey key)
    {
        bool wasKnown = values.TryGetValue(key, out var before);
        db.OnRollback(() =>
        {
            if (wasKnown) values[key] = before!;
            else values.Remove(key);
        });
    }
}
