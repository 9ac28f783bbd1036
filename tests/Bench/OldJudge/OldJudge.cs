using BackgammonAI;

namespace Bench;

/// <summary>Weighs a position as a club player would, by a handful of rules of thumb. Everything is reckoned in pips.</summary>
internal static class OldJudge
{
    private const double Won = 1000;
    private const double WorthOfTheRoll = 4;

    /// <summary>A hit costs more than the way lost: the other side gains time, and often hits again.</summary>
    private const double FearOfShots = 1.5;

    private const double WorthOfFullBlockade = 16;
    private const double CostOfCheckerInPlay = 2;

    /// <summary>From here on a checker stands in the other side's home board.</summary>
    private const int FarBoard = Side.Bar - Side.HomePoints;

    /// <summary>What holding a point is worth: most in the home board and before it; of the anchors, the advanced ones.</summary>
    private static readonly double[] worthOfPoint =
        [2, 4.5, 7.5, 11, 13.5, 15, 10, 7.5, 5, 4, 3, 1.5, 1, 0.5, 0.5, 0.5, 1, 2, 2, 4, 3.5, 2, 1.5, 1];

    /// <summary>How far the own side is ahead once it has moved, with the other about to roll.</summary>
    public static double Lead(in Position position)
    {
        if (position.Own.Rearmost < 0) return Won;
        if (!position.HasContact) return RaceLength(position.Other) - RaceLength(position.Own) - WorthOfTheRoll;

        return position.Other.Pips - position.Own.Pips - WorthOfTheRoll
            + Standing(position.Own, position.Other) - Standing(position.Other, position.Own)
            - (FearOfShots * OldShots.ExpectedLoss(position, costOfHit: 1.5 + Square(position.Other.ClosedPoints)));
    }

    /// <summary>
    /// The pips, and those that will be wasted: on every checker, more on the lowest points, on gaps, and in coming home.
    /// </summary>
    private static double RaceLength(in Side side)
    {
        var length = side.Pips + (CostOfCheckerInPlay * side.Checkers) + (1.6 * side[0]) + (0.8 * side[1]) + (0.3 * side[2]);
        for (var point = 3; point < Side.HomePoints; point++)
            if (side[point] == 0 && point < side.Rearmost)
                length += 0.7;
        for (var point = Side.HomePoints; point <= Side.Bar; point++) length += 0.6 * side[point] * (point / Side.HomePoints);
        return length;
    }

    private static double Standing(in Side side, in Side other)
    {
        var lastToPass = Position.Mirror(other.Rearmost);
        var blockade = lastToPass < Side.Bar / 2 ? WorthOfFullBlockade * Square(OldShots.Blocked(side, lastToPass)) : 0;
        var keptOnBar = other[Side.Bar] * (2 + (0.9 * Square(side.ClosedPoints)));
        return Points(side, lastToPass) + blockade + keptOnBar - Awkwardness(side) - (CostOfCheckerInPlay * side.Checkers);
    }

    /// <summary>Points count where the other side has yet to come by, and the more when they stand in a row.</summary>
    private static double Points(in Side side, int lastToPass)
    {
        var (worth, prime, longestPrime) = (0.0, 0, 0);
        for (var point = 0; point < Side.Bar; point++)
        {
            var blocks = side[point] > 1 && point > lastToPass;
            prime = blocks ? prime + 1 : 0;
            longestPrime = Math.Max(longestPrime, Math.Min(prime, 6));
            if (blocks || (side[point] > 1 && point < Side.HomePoints)) worth += worthOfPoint[point];
        }
        return worth + (0.45 * Square(longestPrime));
    }

    /// <summary>Towers, checkers played too deep before the others are home, and checkers that have yet to escape.</summary>
    private static double Awkwardness(in Side side)
    {
        var isComingHome = side.Rearmost >= Side.HomePoints;
        var cost = 0.0;
        for (var point = 0; point <= Side.Bar; point++)
        {
            var count = side[point];
            if (count > 3) cost += 0.7 * Square(count - 3);
            if (point < 3 && isComingHome) cost += 1.6 * count * (3 - point);
            if (point >= FarBoard) cost += count * (point >= Side.Bar - 2 ? 7 : 1.5);
        }
        return cost;
    }

    private static double Square(double value) => value * value;
}
