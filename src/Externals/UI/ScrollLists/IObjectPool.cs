namespace Externals;

/// <summary>
/// A list of which only the rows near the visible ones exist. Changes are seen with the next refresh: by itself within half a
/// second, or at once by <see cref="ForceRefreshView"/>.
/// </summary>
public interface IObjectPool<TPoolObject> where TPoolObject : ObjectPoolItem
{
    /// <summary>Adds an item at the end.</summary>
    void PushTail(TPoolObject item);

    /// <summary>Adds an item at the beginning.</summary>
    void PushHead(TPoolObject item);

    IReadOnlyList<TPoolObject> GetAll();

    void ForceRefreshView();

    IRefreshPoolCondition GetRefreshPoolCondition();

    void RemoveAt(int index);

    void Insert(int index, TPoolObject item);

    void Clear();
}
