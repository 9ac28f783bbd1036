namespace Engine;

/// <summary>The one random generator of the process. Seeded, it repeats its numbers.</summary>
public static class SharedRandom
{
    private static Random source = new();

    public static void Seed(int seed) => source = new Random(seed);

    /// <summary>From the smaller number up to, but without, the larger.</summary>
    public static int Range(int from, int below) => from >= below ? from : source.Next(from, below);

    public static float Range(float from, float to) => from + ((to - from) * Value);

    /// <summary>From 0 up to, but without, 1.</summary>
    public static float Value => source.NextSingle();
}
