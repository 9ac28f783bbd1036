/*
 * Registers, once per process, the factories behind the resources that RewardsBinder binds by type
 * name, and the templates of three dialogs under their own Path.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>What rewards load by path: flights, sounds, and the dialogs in which they are claimed.</summary>
public static class RewardsResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        // Set before the work, so a nested call returns at once; after a registration that throws,
        // later calls do nothing.
        isRegistered = true;
        RewardSoundRecipes.Register();
        Resources.Register(nameof(EarningAnimations), static () => new EarningAnimations());
        Resources.Register(nameof(ImageBasedEarningConfig), static () => new ImageBasedEarningConfig());
        Resources.Register(nameof(EasilyAccessableImages), static () => new EasilyAccessableImages());
        // Build is handed over as a delegate, so registering builds no dialog.
        Resources.Register(ClaimRewardsDialog.Path, static () => new Template<DialogSimple>(ClaimRewardsDialog.Build));
        Resources.Register(LevelUpDialog.Path, static () => new Template<DialogSimple>(LevelUpDialog.Build));
        Resources.Register(LeaderboardYesterdayRankingDialog.Path,
            static () => new Template<DialogSimple>(LeaderboardYesterdayRankingDialog.Build));
    }
}
