using Externals;

namespace Game;

/// <summary>Lucky box, scratch cards and the pass.</summary>
public sealed partial class DebugConsoleProjectOptions
{
    /// <summary>Only the test servers heed it.</summary>
    [Option("LuckyBox")] public bool ForceLuckyBoxJackpot { get; set; }

    [Option("LuckyBox")] public int LuckyBoxTier { get; set; }

    [Option("LuckyBox")] public void SetLuckyBoxTier() => Get<LuckyBoxRepresentation>().DEBUG_SetTier(LuckyBoxTier);

    [Option("ScratchCards")] public int ScratchCardsTier { get; set; }

    [Option("ScratchCards")] public void SetScratchcardTier() => Get<ScratchCardRepresentation>().DEBUG_SetTier(ScratchCardsTier);
}
