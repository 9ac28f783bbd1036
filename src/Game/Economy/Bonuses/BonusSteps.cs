using Externals;

namespace Game;

/// <summary>What the bonuses have to say on entering the menu.</summary>
public static class BonusSteps
{
    public const string WelcomeKey = "WelcomeBonus";

    /// <summary>An advert was watched, and the program ended before its claim went through.</summary>
    public static void FinishMultipliedHourlyClaim(MenuEntry entry)
    {
        if (entry.Get<HourlyBonusClaim>().Tickets < 1) return;
        var info = entry.Get<BonusInfoRepresentation>().HourlyBonusInfo;
        if (info is not { CanClaimNow: true } || info.CurrentStage == info.FinalStageId) return;
        entry.Queue.AddAction(() => entry.Get<HourlyBonusInfoUI>().ClaimHourlyReward(multiplyReward: true));
        entry.Queue.AddDelay(1.5f);
    }

    public static void OfferWelcomeGift(MenuEntry entry) => entry.Limited.AddDialog(
        () => entry.Get<WelcomeBonusMainMenuButton>().ShowDialog(),
        ShowRequestInfo.OncePerLaunch(WelcomeKey, () => MayOfferWelcomeGift(entry), capped: false));

    /// <summary>It waits, and hasn't been shown since the program's start.</summary>
    public static bool GreetsWithWelcomeGift(MenuEntry entry) => MayOfferWelcomeGift(entry)
        && entry.Limited.GetBehaviourInfo(WelcomeKey).LastShowTimeTicks <= entry.Get<MenuVisits>().FirstMenuEntryTime.Ticks;

    public static void OfferAdvert(MenuEntry entry)
    {
        if (!entry.FreshLaunch && !FirebaseRemote.Bool(FirebaseRemoteKeys.WatchAdDialogShowEveryStart, false)) return;
        entry.Limited.AddDialog(
            () => ((DialogFadeTo)entry.Get<DialogManager>().CreateDialog(WatchAdDialog.Path))
                .SetFadeOutTransform(entry.Get<WatchAdEarnCoinsButton>().Rect),
            ShowRequestInfo.EveryEntry("watchAdOffer", () => WatchAdDialog.ShouldShow(entry.Services)));
    }

    private static bool MayOfferWelcomeGift(MenuEntry entry) =>
        entry.Get<WelcomeBonusManager>().CanClaimNext() && !entry.Get<FirstTimeUserExperienceStarter>().AvatarAndNameTutorialScheduled;
}
