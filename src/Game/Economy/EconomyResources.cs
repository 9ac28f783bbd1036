/*
 * Makes the dialogs and sounds of bonuses and piggies available under their paths and names.
 * Register hands over builders rather than finished dialogs, so what a dialog shows is settled
 * when its builder runs. A static flag lets the work through once, however many callers ask.
 */
using Externals;
using Zuvo.Localization;
using static Game.DialogResources;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>The dialogs and sounds of the bonuses and of the piggies.</summary>
public static class EconomyResources
{
    private static bool isRegistered;

    public static void Register()
    {
        // The flag is raised before the work begins, so a call that comes in while the first is
        // still registering also returns at once.
        if (isRegistered) return;
        isRegistered = true;
        // One builder serves both paths; the path asked for decides whether there is a choice.
        Dialog(HourlyBonusDialog.ChoicePath, static () => HourlyBonusDialog.Build(hasChoice: true));
        Dialog(HourlyBonusDialog.NoChoicePath, static () => HourlyBonusDialog.Build(hasChoice: false));
        Dialog(WatchAdEarnCoinsDialog.Path, WatchAdEarnCoinsDialog.Build);
        Dialog(WatchAdDialog.Path, WatchAdDialog.Build);
        Dialog(WatchAdToDoubleDialog.Path, WatchAdToDoubleDialog.Build);
        Dialog(WelcomeBonusDialog.Path, WelcomeBonusDialog.Build);

        Dialog(PiggyBankDialog.Path, PiggyBankDialog.Build);
        Dialog(PiggyBankDialog.FullPath, PiggyBankDialog.BuildFull);
        Dialog(PiggyBankDialog.InfoPath, PiggyBankDialog.BuildInfo);
        Dialog(PerfectTimingPiggyDialog.Path, PerfectTimingPiggyDialog.Build);
        Dialog(SecretPiggyEventDialog.Path, SecretPiggyEventDialog.Build);
        Dialog(PiggyBankBreakingDialog.Path, static () => PiggyBankBreakingDialog.Build(Piggies.Plain));
        Dialog(PiggyBankBreakingDialog.SecretPath, static () => PiggyBankBreakingDialog.Build(Piggies.Secret, LocText.PIGGY_SECRET_FOUND));
        foreach (var tier in PremiumPiggyTiers.All)
        {
            // Each pass of the loop has its own tier, so a builder that runs much later still gets
            // the tier it was registered with.
            Dialog(tier.PiggyDialogTemplate, () => PremiumPiggyDialog.Build(tier));
            Dialog(tier.PiggyBreakingDialogTemplate, () => PiggyBankBreakingDialog.Build(tier.Piggy));
        }

        RewardSoundRecipes.Add("PiggyRattles", 1, Loudness.Usual, static sound => sound
            .Rattle(Body.Coin, 1500, 0, 0.7f, knocks: 16, level: 0.7f).Rattle(Body.Pebble, 700, 0.02f, 0.7f, knocks: 7).Room(0.06f));
        // The three bar strikes rise in even steps of 0.12, at 0.3, 0.42 and 0.54.
        RewardSoundRecipes.Add("PiggyBreaks", 2, Loudness.Strong, static sound => sound
            .Strike(Body.Box, 180).Rattle(Body.Pebble, 1900, 0, 0.3f, knocks: 14)
            .Rattle(Body.Coin, 2300, 0.12f, 1.1f, knocks: 34, level: 0.6f)
            .Strike(Body.Bar, G4, at: 0.3f, level: 0.6f).Strike(Body.Bar, D5, at: 0.42f, level: 0.6f).Strike(Body.Bar, G5, at: 0.54f)
            .Room(0.1f));
    }
}
