using System.Buffers.Binary;
using System.Runtime.CompilerServices;

namespace BackgammonAI;

/// <summary>
/// Tells what a side may expect of a position before it rolls. One net has learned the game while the sides still meet, one the race,
/// and the end of a race is reckoned exactly.
/// </summary>
public sealed class Judge
{
    private const int HiddenOfContact = 128, HiddenOfRace = 64;

    /// <summary>Learning never comes near it, and damaged numbers lie far beyond.</summary>
    private const float MostWeight = 1000;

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
            throw new InvalidDataException("its size isn't that of what the judge learns");
        foreach (var weights in judge.Weights)
        {
            for (var i = 0; i < weights.Length; i++, saved = saved[sizeof(float)..])
            {
                weights[i] = BinaryPrimitives.ReadSingleLittleEndian(saved);
                if (!(Math.Abs(weights[i]) < MostWeight)) throw new InvalidDataException("it is damaged");
            }
        }
        return judge;
    }

    public byte[] Save()
    {
        using var saved = new MemoryStream();
        using var writer = new BinaryWriter(saved);
        foreach (var weight in Weights.SelectMany(weights => weights)) writer.Write(weight);
        return saved.ToArray();
    }

    [SkipLocalsInit, MethodImpl(MethodImplOptions.AggressiveOptimization)]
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
