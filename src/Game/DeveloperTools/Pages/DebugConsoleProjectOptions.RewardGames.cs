/*
 * Drives the reward games from the console. A tier is typed into its property first and reaches
 * the game only when the matching Set method hands it to the feature's representation. Pass points
 * go through the server instead, and the answer's user info replaces what the local representation
 * holds.
 */
using DataMainServer.BattlePassService;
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

    [Option("BattlePass")] public int BPPoints { get; set; } = 500;

    [Option("BattlePass")]
    public void AddBPPoints()
    {
        // Goes out first and its answer is not awaited, so only the order of these two calls puts
        // it ahead of the points.
        AskToBeBelieved();
        Ask(
            Server.BattlePassService.EarnPoints(new() { Points = BPPoints, AllowInfiniteLevelUps = true }),
            answer => Get<BattlePassRepresentation>().Set(answer.UserInfo));
    }

    [Option("BattlePass")]
    public void ClaimAllUnlockedRewards()
    {
        const int Levels = 100;
        var pass = Get<BattlePassHelper>();
        // Tries levels 0 to 99, and CanClaim skips what can't be taken.
        for (int level = 0; level < Levels; level++)
        {
            if (pass.CanClaim(level, isPremium: true, out _, out _)) pass.ClaimReward(level, PassType.PAID, watchedAd: false);
            if (pass.CanClaim(level, isPremium: false, out _, out _)) pass.ClaimReward(level, PassType.FREE, watchedAd: false);
        }
        BattlePassUncollectedRewardsDialog.ClaimAllRewards(Container);
    }
}
