using DataMainServer.PersistentNotifications;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What links, reminders and adverts have for a player who enters the menu.</summary>
public static class OutreachSteps
{
    public static void ShowInterstitial(MenuEntry entry)
    {
        if (!entry.FreshLaunch) entry.Get<AdInterstitialHelper>().AddTryShowAdToSequence(entry.Queue, "mainMenuOpen");
    }

    public static void AskForPermission(MenuEntry entry)
    {
        var stats = entry.Get<LocalStatsService>().Stats;
        entry.Limited.AddAction(entry.Get<IPushNotificationPermissionRequester>().TryRequestPermission, ShowRequestInfo.OncePerLaunch(
            "notificationsPermission", () => stats.TotalWinCount > 0 || stats.AppStartCount > 1 || entry.Level > 1, capped: false));
    }

    public static void ConsumeUrlsAndSubscribe(MenuEntry entry) =>
        entry.Get<PromoCodeDeeplinkHandler>().ConsumeUrlsAndSubscribe(entry.Get<StartSequence>());

    public static void ShowInvitationBonuses(MenuEntry entry)
    {
        foreach (var bonus in entry.Notifications(PersistentNotificationType.FriendInvitationBonus))
        {
            entry.Queue.AddDialog(entry.Dialog<ClaimRewardsDialog>(ClaimRewardsDialog.Path, dialog =>
            {
                dialog.Set(LocText.FRIEND_INVITATION_BONUS_TITLE, LocText.FRIEND_INVITATION_BONUS_TEXT, bonus);
                if (bonus.ClaimableReward is not { } reward) return;
                dialog.OnClaim += () => Analytics.Event("FriendInvitationBonusClaimCoins", new()
                {
                    ["RewardCoins"] = reward.Coins, ["CurrentCoinAmount"] = entry.Get<UserRepStorage>().UserRepData?.Coins ?? 0,
                });
            }));
        }
    }
}
