namespace BackgammonAI.Tests;

/// <summary>Positions in the computer's frame: a point is named as often as it has checkers.</summary>
internal static class Positions
{
    public static readonly int[] OwnStart = [23, 23, 12, 12, 12, 12, 12, 7, 7, 7, 5, 5, 5, 5, 5];
    public static readonly int[] OtherStart = [.. OwnStart.Select(point => 23 - point)];

    public static AIInput Of(int[] own, int[] other, int[] dice, int bar = 0, int otherBar = 0) => new()
    {
        MyCheckers = Count(own),
        OpponentCheckers = Count(other),
        DiceRolls = [.. dice],
        MyBar = bar,
        OpponentBar = otherBar,
    };

    /// <summary>Each side names its own points, from 1 to 24 and the bar as 25, as often as it has checkers there.</summary>
    public static Position ByPoints(string own, string other) => new() { Own = SideOf(own), Other = SideOf(other) };

    public static string Describe(IEnumerable<CheckerOperation> plan) =>
        string.Join(", ", plan).Replace("CheckerOperation", "", StringComparison.Ordinal);

    private static Side SideOf(string points)
    {
        var side = new Side();
        foreach (var point in points.Split(' ')) side[int.Parse(point) - 1]++;
        return side;
    }

    private static List<int> Count(int[] points) => [.. Enumerable.Range(0, 24).Select(index => points.Count(point => point == index))];
}
