using BackgammonAI;

namespace LocalServer;

/// <summary>What the computer's players have learned of backgammon. Each makes of it what its level allows.</summary>
public sealed class KnowledgeOfTheGame(DataFiles files, Random luck)
{
    private const string Path = "judge.weights";

    public Judge Judge { get; } = Read(files);

    public BackgammonAIWeighing BrainWith(Skill skill)
    {
        BearOffTable.Prepare();
        return new(Judge, skill, luck.Next);
    }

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
