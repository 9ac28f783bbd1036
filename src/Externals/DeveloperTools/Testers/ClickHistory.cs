using Engine;

namespace Externals;

/// <summary>What the smart tester has clicked, by the paths of the objects: it leads him on to what is new.</summary>
public sealed class ClickHistory
{
    private const int Capacity = 2000;

    /// <summary>These only lead back.</summary>
    private static readonly string[] WaysOut = ["/Close", "/CloseButton", "/Background"];

    private readonly List<string> newestFirst = [];

    public void Add(string path)
    {
        newestFirst.Insert(0, path);
        if (newestFirst.Count > Capacity) newestFirst.RemoveAt(Capacity);
    }

    /// <summary>One that was never clicked, or else the one that was clicked longest ago.</summary>
    public string Choose(IReadOnlyCollection<string> paths)
    {
        var left = paths.ToList();
        foreach (string clicked in newestFirst)
        {
            if (left.Remove(clicked) && left.Count == 1) return left[0];
        }
        var onward = left.FindAll(static path => !WaysOut.Any(end => path.EndsWith(end, StringComparison.Ordinal)));
        var choice = onward.Count > 0 ? onward : left.Count > 0 ? left : [.. paths];
        return choice[SharedRandom.Range(0, choice.Count)];
    }

    /// <summary>How many different things the latest clicks met; null while there were fewer clicks.</summary>
    public int? DistinctAmong(int clicks) => newestFirst.Count < clicks ? null : newestFirst.Take(clicks).Distinct().Count();
}
