/*
 * Lends lists from one ObjectPool per element type. Release clears a list before it is stacked, so
 * Get, GetWithCapacity and Clone all start from an empty one.
 */
namespace Externals;

/// <summary>Lends empty lists, which keep the capacity they have grown to.</summary>
public static class ListPool<T>
{
    private static readonly ObjectPool<List<T>> pool = new(null, static list => list.Clear());

    public static int ActiveCount => pool.countActive;

    public static List<T> Get() => pool.Get();

    public static List<T> GetWithCapacity(int capacity)
    {
        var list = pool.Get();
        // Only ever grows the list: one that is already larger keeps its capacity.
        list.EnsureCapacity(capacity);
        return list;
    }

    public static List<T> Clone(IReadOnlyCollection<T> source)
    {
        var list = GetWithCapacity(source.Count);
        list.AddRange(source);
        return list;
    }

    /// <summary>
    /// The caller's variable still points to the list afterwards and must not be used. Null is
    /// logged as an error and not pooled.
    /// </summary>
    public static void Release(List<T>? list) => pool.Release(list);

    /// <summary>Also empties the borrower's variable.</summary>
    public static void Release(ref List<T>? list) => pool.Release(ref list);
}
