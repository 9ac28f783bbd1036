using BackgammonAI;

namespace LocalServer;

/// <summary>What the computer's players have learned of backgammon. Each makes of it what its level allows.</summary>
public sealed class KnowledgeOfTheGame(DataFiles files, Random luck)
{
    private const string Path = "judge.weights";

    private Task? preparation;

    public Judge Judge { get; } = Read(files);

    public BackgammonAIWeighing BrainWith(Skill skill) => new(Judge, skill, luck.Next);

    /// <summary>
    /// Chooses a first move in the background, while the players still sit down: that one takes a hundred times as long as any later.
    /// </summary>
    public void Prepare() => preparation ??= Task.Run(() =>
    {
        new BackgammonAIWeighing(Judge, Skill.Best, new Random(1).Next).Choose(Position.Start, [2, 1]);
        _ = BearOffTable.Shared;
    });

    private static Judge Read(DataFiles files)
    {
        try
        {
            return Judge.Load(files.Bytes(Path));
        }
        catch (InvalidDataException e)
        {
            throw new StartFailure($"assets/server/{Path} can't be used: {e.Message}.", e);
        }
    }
}
