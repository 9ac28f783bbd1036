/*
 * Helpers for any sequence: comparing its elements, writing them out and numbering them.
 */
namespace Externals;

public static class EnumerableExtensions
{
    /// <summary>
    /// Compares each element with the first and stops at the first that differs. An empty sequence
    /// or a single element gives true; null throws.
    /// </summary>
    public static bool AreAllSame<T>(this IEnumerable<T> sequence)
    {
        if (sequence == null) throw new ArgumentNullException("Parameter is null");
        using var elements = sequence.GetEnumerator();
        if (!elements.MoveNext()) return true;
        var first = elements.Current;
        while (elements.MoveNext())
        {
            if (!EqualityComparer<T>.Default.Equals(first, elements.Current)) return false;
        }
        return true;
    }

    /// <summary>Such as "[1, 2, 3]".</summary>
    public static string ToArrayString<T>(this IEnumerable<T> sequence) => $"[{string.Join(", ", sequence)}]";
}

public static class IEnumerableExtensions
{
    /// <summary>
    /// Counts from 0, and only while the result is being enumerated.
    /// </summary>
    public static IEnumerable<(T Element, int Index)> WithIndex<T>(this IEnumerable<T> sequence) =>
        sequence.Select((element, index) => (element, index));
}
