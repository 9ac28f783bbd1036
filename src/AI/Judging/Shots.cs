using System.Numerics;
using System.Runtime.CompilerServices;

namespace BackgammonAI;

/// <summary>
/// How one side's points and blots meet the other's checkers, counted over all 36 rolls. Points are bits here as the first side numbers
/// them, one higher, with the other's bar as bit 0: the other's checkers move up.
/// </summary>
internal readonly struct Shots
{
    private const int Rolls = 36;
    private const int RollsAhead = 12;
    private const uint Bar = 1;

    /// <summary>For all the ways in which the next twelve points can be blocked: the share of rolls that a checker can't play whole.</summary>
    private static readonly float[] blockedShares = [.. Enumerable.Range(0, 1 << RollsAhead).Select(ShareBlocked)];

    private readonly uint blots, blocked, hunters;
    private readonly int onBar;

    public Shots(in Side side, in Side other)
    {
        blocked = side.Made << 1;
        blots = (side.Held << 1) & ~blocked & ~(1u << (Side.Bar + 1));
        hunters = Reversed(other.Held) >> (31 - Side.Bar);
        onBar = other[Side.Bar];
    }

    /// <summary>The share of rolls with which a checker of the other side on this point can't be played whole. Its bar is -1.</summary>
    public float Blocked(int point) => point >= Side.Bar ? 0 : blockedShares[(blocked >> (point + 2)) & ((1 << RollsAhead) - 1)];

    /// <summary>The other side's checkers that are still behind, each as far as it is blocked.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float CountHeldIn(in Side other)
    {
        var sum = 0f;
        for (var behind = hunters & ((1 << (Side.Bar / 2)) - 1); behind != 0; behind &= behind - 1)
        {
            var point = BitOperations.TrailingZeroCount(behind) - 1;
            sum += Blocked(point) * other[Position.Mirror(point)];
        }
        return sum;
    }

    /// <summary>The most points in a row that the other side's checker on this point has still to pass.</summary>
    public int LongestWallBefore(int point)
    {
        var length = 0;
        for (var left = point >= Side.Bar ? 0 : blocked >> (point + 2); left != 0; left &= left >> 1) length++;
        return length;
    }

    /// <summary>The share of rolls that hit, and the pips that are lost so on average.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public (float Chance, float Loss) CountHits()
    {
        // Those that have passed the last blot can't hit.
        if (blots == 0 || BitOperations.TrailingZeroCount(hunters) > BitOperations.Log2(blots)) return default;

        var (targets, chance, loss) = (blots, 0, 0);
        for (var high = 1; high <= 6; high++)
        {
            var afterHigh = Step(onBar > 0 ? Bar : hunters, high);
            Count(ReachOfDouble(afterHigh, high), ways: 1);
            for (var low = 1; low < high; low++)
            {
                var afterLow = Step(onBar > 0 ? Bar : hunters, low);
                Count(afterHigh | afterLow | Then(afterHigh, low) | Then(afterLow, high), ways: 2);
            }
        }
        return ((float)chance / Rolls, (float)loss / Rolls);

        void Count(uint reached, int ways)
        {
            var hits = reached & targets;
            if (hits == 0) return;
            chance += ways;
            loss += ways * (Side.Bar + 1 - BitOperations.TrailingZeroCount(hits));
        }
    }

    private static float ShareBlocked(int ahead)
    {
        var free = 0;
        for (var high = 1; high <= 6; high++)
            for (var low = 1; low <= high; low++)
                if (IsOpen(high + low) && (IsOpen(high) || IsOpen(low)))
                    free += high == low ? 1 : 2;
        return 1 - ((float)free / Rolls);

        bool IsOpen(int distance) => (ahead & (1 << (distance - 1))) == 0;
    }

    private static uint Reversed(uint bits)
    {
        bits = ((bits >> 1) & 0x55555555) | ((bits & 0x55555555) << 1);
        bits = ((bits >> 2) & 0x33333333) | ((bits & 0x33333333) << 2);
        bits = ((bits >> 4) & 0x0F0F0F0F) | ((bits & 0x0F0F0F0F) << 4);
        return System.Buffers.Binary.BinaryPrimitives.ReverseEndianness(bits);
    }

    /// <summary>Where the second die leads once the first has been played: nowhere while another waits on the bar.</summary>
    private uint Then(uint landed, int die) => onBar > 1 || landed == 0 ? 0 : Step(onBar > 0 ? landed | hunters : landed, die);

    private uint ReachOfDouble(uint reach, int die)
    {
        if (reach == 0) return 0;
        for (var left = 4 - Math.Max(onBar, 1); left > 0; left--) reach |= Step(reach | hunters, die);
        return reach;
    }

    private uint Step(uint from, int die) => (from << die) & ~blocked;
}
