using System.Numerics;

using BackgammonAI;

namespace Bench;

/// <summary>
/// What the other side's next roll can do, counted over all 36. Points are bits here, with the other side's bar as bit 0.
/// </summary>
internal static class OldShots
{
    private const int Rolls = 36;
    private const uint Bar = 1;

    /// <summary>A second blot that one roll can reach is often, but not always, hit too.</summary>
    private const double SecondHit = 0.35;

    /// <summary>The pips that the own blots lose on average, if a hit costs a checker its way so far and something on top.</summary>
    public static double ExpectedLoss(in Position position, double costOfHit)
    {
        var (blots, blocked, hunters) = (0u, 0u, 0u);
        for (var point = 0; point < Side.Bar; point++)
        {
            if (position.Own[point] == 1) blots |= Bit(point);
            if (position.Own[point] > 1) blocked |= Bit(point);
            if (position.Other[Position.Mirror(point)] > 0) hunters |= Bit(point);
        }
        if (blots == 0) return 0;

        var loss = 0.0;
        for (var high = 1; high <= 6; high++)
            for (var low = 1; low <= high; low++)
            {
                var hits = blots & (high == low
                    ? ReachOfDouble(hunters, position.Other[Side.Bar], blocked, high)
                    : Reach(hunters, position.Other[Side.Bar], blocked, high, low));
                for (var share = high == low ? 1.0 : 2.0; hits != 0; hits &= hits - 1, share *= SecondHit)
                    loss += share * LossAt(BitOperations.TrailingZeroCount(hits) - 1, costOfHit);
            }
        return loss / Rolls;
    }

    /// <summary>
    /// The share of rolls with which a checker of the other side on this point can't be played whole past the own points.
    /// </summary>
    public static double Blocked(in Side own, int point)
    {
        var free = 0;
        for (var high = 1; high <= 6; high++)
            for (var low = 1; low <= high; low++)
                if (IsOpen(own, point + high + low) && (IsOpen(own, point + high) || IsOpen(own, point + low)))
                    free += high == low ? 1 : 2;
        return 1 - ((double)free / Rolls);
    }

    /// <summary>Deep in its own home board a side seldom cares to hit: it would only leave a blot there.</summary>
    private static double LossAt(int point, double costOfHit) => (Side.Bar - point + costOfHit) * (point > 20 ? 0.4 : 1);

    private static uint Reach(uint hunters, int onBar, uint blocked, int one, int other)
    {
        if (onBar > 1) return Step(Bar, one, blocked) | Step(Bar, other, blocked);
        return InOrder(one, other) | InOrder(other, one);

        uint InOrder(int first, int second)
        {
            var landed = Step(onBar > 0 ? Bar : hunters, first, blocked);
            return landed == 0 ? 0 : landed | Step(landed | hunters, second, blocked);
        }
    }

    private static uint ReachOfDouble(uint hunters, int onBar, uint blocked, int die)
    {
        var reach = onBar > 0 ? Step(Bar, die, blocked) : 0;
        if (onBar > 0 && reach == 0) return 0;
        for (var left = 4 - onBar; left > 0; left--) reach |= Step(reach | hunters, die, blocked);
        return reach;
    }

    private static uint Step(uint from, int die, uint blocked) => (from << die) & ~blocked;

    private static uint Bit(int point) => 1u << (point + 1);

    private static bool IsOpen(in Side own, int point) => point >= Side.Bar || own[point] < 2;
}
