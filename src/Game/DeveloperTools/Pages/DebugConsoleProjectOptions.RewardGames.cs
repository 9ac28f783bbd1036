using Externals;

namespace Game;

/// <summary>Lucky box, scratch cards and the pass.</summary>
public sealed partial class DebugConsoleProjectOptions
{
    /// <summary>Only the test servers heed it.</summary>
    [Option("LuckyBox")] public bool ForceLuckyBoxJackpot { get; set; }
}
