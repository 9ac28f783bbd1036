namespace BackgammonAI;

/// <summary>
/// Where all checkers stand, small enough to be copied for every move that is tried. Each side counts the points its own way:
/// from its bar at 24 down to its home board at 5 to 0.
/// </summary>
public struct Position : IEquatable<Position>
{
    /// <summary>As every game begins.</summary>
    public static readonly Position Start = Symmetric((23, 2), (12, 5), (7, 3), (5, 5));

    public Side Own;
    public Side Other;

    public Position(AIInput table)
    {
        for (var point = 0; point < Side.Bar; point++)
            (Own[point], Other[Mirror(point)]) = ((byte)table.MyCheckers[point], (byte)table.OpponentCheckers[point]);
        (Own[Side.Bar], Other[Side.Bar]) = ((byte)table.MyBar, (byte)table.OpponentBar);
    }

    /// <summary>The same checkers as the other side sees them.</summary>
    public readonly Position Turned => new() { Own = Other, Other = Own };

    /// <summary>Whether the sides have still to pass each other.</summary>
    public readonly bool HasContact => Own.Rearmost > Mirror(Other.Rearmost);

    /// <summary>Whether nothing is left but to bear off, side by side.</summary>
    public readonly bool IsBearOff => Own.Rearmost < Side.HomePoints && Other.Rearmost < Side.HomePoints && !HasContact;

    /// <summary>The number by which the other side knows a point.</summary>
    public static int Mirror(int point) => Side.Bar - 1 - point;

    /// <summary>Both sides with so many checkers on these points.</summary>
    public static Position Symmetric(params ReadOnlySpan<(int Point, int Checkers)> points)
    {
        var side = new Side();
        foreach (var (point, checkers) in points) side[point] = (byte)checkers;
        return new() { Own = side, Other = side };
    }

    public readonly bool CanPlay(int from, int die)
    {
        if (Own[from] == 0 || (from != Side.Bar && Own[Side.Bar] > 0)) return false;
        if (from >= die) return Other[Mirror(from - die)] < 2;
        var rearmost = Own.Rearmost;
        return rearmost < Side.HomePoints && (from + 1 == die || from == rearmost);
    }

    public readonly Position After(int from, int die)
    {
        var after = this;
        after.Own[from]--;
        if (from < die) return after;
        after.Own[from - die]++;
        after.Other[Side.Bar] += after.Other[Mirror(from - die)];
        after.Other[Mirror(from - die)] = 0;
        return after;
    }

    public readonly bool Equals(Position other) => Own.Equals(other.Own) && Other.Equals(other.Other);

    public override readonly bool Equals(object? obj) => obj is Position other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(Own, Other);
}
