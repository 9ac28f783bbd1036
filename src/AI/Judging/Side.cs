using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace BackgammonAI;

/// <summary>
/// How many checkers one side has on each point and on its bar. There is room for 32 counts, which the processor looks at at once.
/// </summary>
[InlineArray(32)]
public struct Side : IEquatable<Side>
{
    public const int Bar = 24;
    public const int HomePoints = 6;

    /// <summary>From here on a checker stands in the other side's home board.</summary>
    public const int FarHome = Bar - HomePoints;

    public const int CheckersAtStart = 15;

    private byte first;

    /// <summary>The checker farthest from home, or -1 when all are borne off.</summary>
    public readonly int Rearmost => 31 - BitOperations.LeadingZeroCount(Held);

    public readonly int Checkers => Vector256.Sum(Counts);

    public readonly int Pips
    {
        get
        {
            var pips = 0;
            for (var held = Held; held != 0; held &= held - 1)
            {
                var point = BitOperations.TrailingZeroCount(held);
                pips += this[point] * (point + 1);
            }
            return pips;
        }
    }

    /// <summary>The points of its home board on which the other side can't enter.</summary>
    public readonly int ClosedPoints => BitOperations.PopCount(Made & ((1 << HomePoints) - 1));

    /// <summary>A bit for each point that has a checker.</summary>
    public readonly uint Held => Vector256.GreaterThan(Counts, Vector256<byte>.Zero).ExtractMostSignificantBits();

    /// <summary>A bit for each point that has two or more.</summary>
    public readonly uint Made => Vector256.GreaterThan(Counts, Vector256<byte>.One).ExtractMostSignificantBits();

    private readonly Vector256<byte> Counts => Unsafe.BitCast<Side, Vector256<byte>>(this);

    public readonly bool Equals(Side other) => Counts == other.Counts;

    public override readonly bool Equals(object? obj) => obj is Side other && Equals(other);

    public override readonly int GetHashCode()
    {
        var parts = Counts.AsUInt64();
        var mixed = (parts[0] * 0x9E3779B97F4A7C15) ^ (parts[1] * 0xC2B2AE3D27D4EB4F) ^ (parts[2] * 0x165667B19E3779F9) ^ parts[3];
        return (int)(mixed >> 32) ^ (int)mixed;
    }
}
