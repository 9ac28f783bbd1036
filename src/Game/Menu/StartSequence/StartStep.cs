using Externals;

namespace Game;

/// <summary>One feature's turn to queue what it has for the player. It shows nothing itself.</summary>
/// <param name="Name">Stands before its error in the log.</param>
/// <param name="Queue">A method of the feature.</param>
public sealed record StartStep(string Name, Action<MenuEntry> Queue)
{
    /// <summary>A step that fails is left out, and keeps none of the others from their turn.</summary>
    public static void Run(IEnumerable<StartStep> steps, MenuEntry entry)
    {
        foreach (var step in steps.TakeWhile(_ => !entry.EarlyQuit)) ZuvoRun.TryRun(step.Name, () => step.Queue(entry));
    }
}
