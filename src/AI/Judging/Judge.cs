using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace BackgammonAI;

/// <summary>
/// Tells what a side may expect of a position before it rolls. One net has learned the game while the sides still meet, one the race,
/// and the end of a race is reckoned exactly.
/// </summary>
public sealed class Judge
{
    private const int HiddenOfContact = 128, HiddenOfRace = 64;

    private readonly NeuralNet contact = new(HiddenOfContact), race = new(HiddenOfRace);

    private Judge()
    {
    }

    private IEnumerable<float[]> Weights => [.. contact.Weights, .. race.Weights];

    /// <summary>One that has yet to learn everything but the end.</summary>
    public static Judge Untaught(Random random)
    {
        var judge = new Judge();
        foreach (var weights in judge.Weights)
            foreach (ref var weight in weights.AsSpan()) weight = (random.NextSingle() - 0.5f) / 5;
        return judge;
    }

    /// <exception cref="InvalidDataException">This is nothing that <see cref="Save"/> has written for such a judge.</exception>
    public static Judge Load(ReadOnlySpan<byte> saved)
    {
        var judge = new Judge();
        if (saved.Length != judge.Weights.Sum(weights => weights.Length * sizeof(float)))
            throw new InvalidDataException("it has not the size of what the judge learns");
        foreach (var weights in judge.Weights)
        {
            saved[..(weights.Length * sizeof(float))].CopyTo(MemoryMarshal.AsBytes(weights.AsSpan()));
            saved = saved[(weights.Length * sizeof(float))..];
        }

        // Weights for other inputs would be as many, and judge like dice.
        if (judge.Expect(Position.Start) is not { Win: > 0.45f and < 0.6f, WinGammon: > 0.05f and < 0.25f })
            throw new InvalidDataException("the judge has learned something else than this game");
        return judge;
    }

    public byte[] Save() => [.. Weights.SelectMany(weights => MemoryMarshal.AsBytes(weights.AsSpan()).ToArray())];

    [SkipLocalsInit]
    public Chances Expect(in Position position)
    {
        if (position.Other.Rearmost < 0) return Chances.OfWinnerOver(position.Own).Turned;
        if (position.IsBearOff) return BearOffTable.Shared.Judge(position);
        var inputs = new PositionInputs(position, stackalloc int[PositionInputs.Most], stackalloc float[PositionInputs.Most]);
        return NetFor(position).Judge(inputs);
    }

    /// <summary>Moves what it expects of a position towards what it should have expected. Several threads may teach it at once.</summary>
    [SkipLocalsInit]
    public void Learn(in Position position, in Chances target, float rate)
    {
        var inputs = new PositionInputs(position, stackalloc int[PositionInputs.Most], stackalloc float[PositionInputs.Most]);
        NetFor(position).Learn(inputs, target, rate);
    }

    private NeuralNet NetFor(in Position position) => position.HasContact ? contact : race;
}
