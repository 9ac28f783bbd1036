namespace BackgammonAI.Tests;

/// <summary>The players as they stand in the assets.</summary>
internal static class Learned
{
    public static Judge Judge { get; } = Judge.Load(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "judge.weights")));

    /// <summary>The same seed misjudges the same way.</summary>
    public static BackgammonAIWeighing Brain(Skill skill, int seed = 1) => new(Judge, skill, new Random(seed).Next);
}
