using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace BackgammonAI;

/// <summary>
/// Where all checkers stand, small enough to be copied for every move that is tried. Each side counts the points its own way:
/// from its bar at 24 down to its home board at 5 to 0.
/// </summary>
public struct Position : IEquatable<Position>
{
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

    /// <summary>The number by which the other side knows a point.</summary>
    public static int Mirror(int point) => Side.Bar - 1 - point;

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

    public readonly bool Equals(Position other) =>
        Own.Counts.SequenceEqual(other.Own.Counts) && Other.Counts.SequenceEqual(other.Other.Counts);

    public override readonly bool Equals(object? obj) => obj is Position other && Equals(other);

    public override readonly int GetHashCode()
    {
        var hash = new HashCode();
        hash.AddBytes(Own.Counts);
        hash.AddBytes(Other.Counts);
        return hash.ToHashCode();
    }
}

/// <summary>How many checkers one side has on each point and on its bar.</summary>
[InlineArray(Bar + 1)]
public struct Side
{
    public const int Bar = 24;
    public const int HomePoints = 6;

    private byte first;

    [UnscopedRef]
    public readonly ReadOnlySpan<byte> Counts => this;

    /// <summary>The checker farthest from home, or -1 when all are borne off.</summary>
    public readonly int Rearmost => Counts.LastIndexOfAnyExcept((byte)0);

    public readonly int Checkers
    {
        get
        {
            var checkers = 0;
            foreach (var count in Counts) checkers += count;
            return checkers;
        }
    }

    public readonly int Pips
    {
        get
        {
            var pips = 0;
            for (var point = 0; point <= Bar; point++) pips += this[point] * (point + 1);
            return pips;
        }
    }

    /// <summary>The points of its home board on which the other side can't enter.</summary>
    public readonly int ClosedPoints
    {
        get
        {
            var closed = 0;
            for (var point = 0; point < HomePoints; point++)
                if (this[point] > 1)
                    closed++;
            return closed;
        }
    }
}
