namespace Board.Tests;

/// <summary>
/// The rules told a second time, without a board: each checker is a number, its distance from home in pips. One about to enter
/// is 25 away. Everything is tried, nothing is clever; what the game offers must be what is found here.
/// </summary>
/// <param name="Own">The distances of the checkers of the side to move.</param>
/// <param name="Others">Where the other side's stand, by the same distances.</param>
internal sealed record BruteForce(List<int> Own, List<int> Others)
{
    public const int Bar = 25;
    private const int Home = 0;

    /// <summary>One checker's way: each of the dice played in turn.</summary>
    public sealed record Way(int From, int To, int[] Dice)
    {
        public bool Equals(Way? other) => other != null && (From, To) == (other.From, other.To) && Dice.AsSpan().SequenceEqual(other.Dice);

        public override int GetHashCode() => HashCode.Combine(From, To, Dice.Length);

        public override string ToString() => $"{From}/{To} by {string.Join('+', Dice)}";
    }

    public (List<Way> Legal, List<Way> Illegal) MovesOnBoard(int[] dice)
    {
        var ways = Own.Distinct().OrderDescending().SelectMany(from => WaysFrom(from, dice)).ToList();
        return ways.DistinctBy(way => way.From).Count() > 1 ? Judge(ways, dice) : (ways, []);
    }

    /// <summary>One that waits behind another on the bar can only watch: the first stops where it enters.</summary>
    public List<Way> Entries(int[] dice)
    {
        if (Own.Count(IsOnBar) > 1) return [.. WaysFrom(Bar, dice).Where(way => way.Dice.Length == 1)];
        var ways = WaysFrom(Bar, dice).ToList();
        return ways.Count > 1 ? Judge(ways, dice).Legal : ways;

        static bool IsOnBar(int distance) => distance == Bar;
    }

    /// <summary>Of two different dice both must be played, if any way allows it.</summary>
    private (List<Way> Legal, List<Way> Illegal) Judge(List<Way> ways, int[] dice)
    {
        if (dice is not [var first, var second] || first == second) return (ways, []);
        var wasteful = ways.Where(way => way.Dice is [var die] && !After(way).CanStep(die == first ? second : first)).ToHashSet();
        return wasteful.Count < ways.Count
            ? ([.. ways.Where(way => !wasteful.Contains(way))], [.. ways.Where(wasteful.Contains)])
            : (ways, []);
    }

    private bool CanStep(int die) => Own.Exists(from => WaysFrom(from, [die]).Any());

    private IEnumerable<Way> WaysFrom(int from, int[] dice)
    {
        List<Way> ways = [];
        Go(from, [], dice);

        // A checker needs only one way home: the first that fits exactly, or else, for the last of all, the first die that is too large.
        var waysHome = ways.Where(way => way.To == Home).ToList();
        if (waysHome.Count == 0 && Own.Max() == from && dice.Any(die => die > from))
            waysHome = [new Way(from, Home, [dice.First(die => die > from)])];
        return ways.Where(way => way.To != Home).Concat(waysHome.Take(1));

        void Go(int at, int[] played, int[] left)
        {
            foreach (var die in left.Distinct())
            {
                var to = at - die;
                if (to < Home || (to == Home && Own.Max() > 6)) continue;
                var met = Others.Count(other => other == to);
                if (met > 1) continue;
                int[] dice = [.. played, die];
                ways.Add(new Way(from, to, dice));
                if (met == 0 && to > Home) Go(to, dice, Without(left, die));
            }
        }
    }

    private BruteForce After(Way way)
    {
        List<int> own = [.. Own];
        own.Remove(way.From);
        if (way.To > Home) own.Add(way.To);
        return new BruteForce(own, [.. Others.Where(other => other != way.To)]);
    }

    private static int[] Without(int[] dice, int played)
    {
        var left = dice.ToList();
        left.Remove(played);
        return [.. left];
    }
}
