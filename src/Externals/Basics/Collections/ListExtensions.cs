namespace Externals;

public static class ListExtensions
{
    /// <summary>The same generator state gives the same order.</summary>
    public static void Shuffle<T>(this IList<T> list, Random rng)
    {
        for (var n = list.Count; n > 1;)
        {
            var k = rng.Next(n--);
            (list[k], list[n]) = (list[n], list[k]);
        }
    }

    public static int[] FindAllIndiciesOf<T>(this IEnumerable<T> values, T val) =>
        [.. values.WithIndex().Where(item => EqualityComparer<T>.Default.Equals(item.Element, val)).Select(item => item.Index)];

    /// <summary>
    /// The place of each number when sorted from the largest: that is 1, equal numbers share a rank, and none is left
    /// out.
    /// </summary>
    public static List<int> Rank(this IList<int> list)
    {
        var distinct = list.Distinct().OrderDescending().ToList();
        return [.. list.Select(number => distinct.IndexOf(number) + 1)];
    }

    /// <summary>
    /// Runs a curve over the numbers, stretched so that the smallest is 0 and the largest 1. When all are equal, each
    /// is 1.
    /// </summary>
    public static List<float> RemapAll(this IList<int> list, Func<float, float> curve)
    {
        double min = list.Min(), max = list.Max();
        if (min == max) min--;
        return [.. list.Select(number => curve((float)((number - min) / (max - min))))];
    }

    /// <summary>Like <see cref="RemapAll"/>, scaled so that the results add up to a sum.</summary>
    public static List<float> RemapAllToAchieveDesiredCummulativeSum(this IList<int> list, Func<float, float> curve, float desiredSum)
    {
        var values = list.RemapAll(curve);
        var sum = values.Sum();
        var multiplier = sum == 0 ? desiredSum : desiredSum / sum;
        return [.. values.Select(value => value * multiplier)];
    }

    /// <summary>One after the other; null counts as empty.</summary>
    public static IEnumerable<T> MergeCollections<T>(this IEnumerable<T>? collection1, IEnumerable<T>? collection2) =>
        (collection1 ?? []).Concat(collection2 ?? []);

    public static bool HasIndex<T>(this IList<T> list, int index) => index >= 0 && index < list.Count;

    /// <summary>Begins anew after the last element.</summary>
    public static T GetRoundRobin<T>(this IList<T> list, int index)
    {
        if (list.Count == 0) throw new InvalidOperationException("List is empty.");
        if (index < 0) throw new ArgumentOutOfRangeException(nameof(index), "Index cannot be negative.");
        return list[index % list.Count];
    }
}
