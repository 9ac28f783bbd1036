/*
 * Changes the player's coins, experience, level, charges, piggy bank, welcome bonus and free store
 * reward. Most actions send a debug request through Ask with one message for success and one for
 * failure. Spending charges and the welcome bonus go through client managers instead. FeedPiggy
 * and AdvanceWelcomeBonus hold the steps that their fixed or typed variants share.
 */
using Externals;

namespace Game;

/// <summary>Coins, levels, charges and bonuses.</summary>
public sealed partial class DebugConsoleProjectOptions
{
    [Option("Debug")] public int CoinsAmount { get; set; } = 1000;

    [Option("Debug")]
    public void AddCoins() => Ask(Server.DebugService.DEBUG_AddCoins(new() { CoinChangeAmount = CoinsAmount }), "Added coins", "Failed to add coins");

    [Option("Debug")] public int ExperienceAmount { get; set; } = 100;

    [Option("Debug")]
    public void AddXP() => Ask(Server.DebugService.DEBUG_AddXP(new() { XPChangeAmount = ExperienceAmount }), "Added XP", "Failed to add XP");

    [Option("Debug")] public int DesiredLevel { get; set; } = 20;

    [Option("Debug")]
    public void SetLevel() => Ask(Server.DebugService.DEBUG_AddLevel(new() { LevelChangeAmount = DesiredLevel }), "Set level", "Failed to set level");

    [Option("Charges")] public int ChargesAmount { get; set; } = 1;

    /// <summary>A negative amount is spent, as in play.</summary>
    [Option("Charges")]
    public void AddCharges()
    {
        // Zero and negative amounts go to the manager with the sign turned: -3 consumes 3. The Max
        // guards the negation, because -int.MinValue overflows back to itself; that input consumes
        // int.MaxValue instead.
        if (ChargesAmount > 0)
            Ask(Server.ChargesService.DEBUG_AddCharge(new() { ChargeCount = ChargesAmount }), "Added charges success", "Failed to add charges");
        else Get<ChargesManager>().ConsumeCharges(-Math.Max(ChargesAmount, -int.MaxValue));
    }

    [Option("PiggyBank")] public int PiggyBankCoins { get; set; } = 10_000;

    [Option("PiggyBank")] public void AddPiggyBankCoins() => FeedPiggy(PiggyBankCoins);

    /// <summary>
    /// Sends the largest long and does no capping on this side, so the bank's limit is not known
    /// here.
    /// </summary>
    [Option("PiggyBank")] public void FillPiggyBankToFull() => FeedPiggy(long.MaxValue);

    [Option("WelcomeBonus")]
    public void ResetWelcomeBonus()
    {
        Get<WelcomeBonusManager>().DEBUG_ResetWelcomeBonus();
        HidePanel();
    }

    [Option("WelcomeBonus")] public void AdvanceWelcomeBonus5s() => AdvanceWelcomeBonus(5);

    [Option("WelcomeBonus")] public void AdvanceWelcomeBonus30s() => AdvanceWelcomeBonus(30);

    /// <summary>
    /// On success the returned info replaces the local one, so the client need not fetch the reward
    /// state again.
    /// </summary>
    [Option("Reset")]
    public void FreeStoreReward() => Ask(
        Server.FreeRewardsService.DEBUG_ResetReward(new()),
        "DEBUG Resetting free store reward.", "DEBUG Resetting free reward failed. This only works on staging.",
        answer => Get<FreeRewardsInfoRepresentation>().SetFreeRewardsInfo(answer.RewardsInfo));

    /// <summary>
    /// Takes a long because filling to full sends long.MaxValue, while the typed amount is an int
    /// and widens without loss.
    /// </summary>
    private void FeedPiggy(long coins) => Ask(
        Server.PiggyBankService.DEBUG_AddPiggyBankCoins(new() { CoinsAmount = coins }),
        "DEBUG Added coins to piggy.", "DEBUG Adding piggy bank coins failed. This only works on staging.");

    /// <summary>
    /// The skip runs first and the panel closes after it, so if the skip throws, the panel stays
    /// open.
    /// </summary>
    private void AdvanceWelcomeBonus(int seconds)
    {
        Get<WelcomeBonusManager>().DEBUG_SkipTimeToNextTier(seconds);
        HidePanel();
    }
}
