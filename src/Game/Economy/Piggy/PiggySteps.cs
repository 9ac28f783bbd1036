using Externals;

namespace Game;

/// <summary>When the piggy speaks up by itself, on entering the menu.</summary>
public static class PiggySteps
{
    public static void OfferPerfectTiming(MenuEntry entry)
    {
        if (entry.FreshLaunch && entry.Get<PerfectTimingPiggy>().ShouldShowOffer(out _)) Offer(entry, "PerfectTimingPiggyOffer");
    }

    public static void OfferBreak(MenuEntry entry)
    {
        bool isDue = PiggyBankDialog.ShouldShowPiggyBankDialog(
            entry.Get<UserRepStorage>().UserRepData, entry.Get<PiggyBankInfoRepresentation>(), entry.Get<LocalStatsService>(),
            entry.FreshLaunch, entry.MenuLaunchTimes);
        // The perfect-timing offer is the same piggy, and has just been queued.
        bool isQueued = entry.FreshLaunch && entry.Get<PerfectTimingPiggy>().ShouldShowOffer(out _);
        if (isDue && !isQueued && entry.Get<IAPStore>().IsSupported) Offer(entry, "PiggyBank");
    }

    private static void Offer(MenuEntry entry, string key) =>
        entry.Limited.AddDialog(() => entry.Get<PiggyBankButton>().ShowDialog(nameof(StartSequence)), ShowRequestInfo.EveryEntry(key));
}
