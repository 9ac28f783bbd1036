using DataMainServer.ClubService;
using DataMainServer.PersistentNotifications;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>What clubs have to say when the player enters the menu.</summary>
public static class ClubSteps
{
    public static void Introduce(MenuEntry entry) => entry.Limited.AddDialog(ClubIntroductionDialog.Path, ShowRequestInfo.OncePerLaunch(
        "clubIntroductionDialog", () => ClubIntroductionDialog.ShouldShow(entry.Services, entry.Get<LocalStatsService>().AppStartCount),
        capped: false));

    public static void ShowFirstJoinGift(MenuEntry entry)
    {
        foreach (var gift in entry.Notifications(PersistentNotificationType.FirstClubJoin))
        {
            var task = entry.Dialog<ClaimRewardsDialog>(ClaimRewardsDialog.Path, dialog => FirstClubJoinRewardDisplayer.Fill(dialog, gift));
            entry.Limited.AddDialog(task, ShowRequestInfo.EveryEntry("clubFirstJoin", capped: false));
        }
    }

    public static void ShowLastWeeksRank(MenuEntry entry)
    {
        if (entry.Level < ClubRights.OpeningLevel) return;
        foreach (var prize in entry.Notifications(PersistentNotificationType.WeeklyClubLeaderboardRank))
        {
            if (NetworkUtil.TryDeserializeThrift<NotificationWeeklyClubLeaderboardsLastWeekRank>(prize.Data ?? []) is not { } news)
                continue;
            var task = entry.Dialog<ClaimCoinsDialog>(ClaimCoinsDialog.Path, dialog => dialog.Set(
                LocText.CLAIM_COINS_CONGRATULATIONS_TITLE,
                prize.TellOfRank(
                    news.Rank, TimeSpan.FromDays(7), LocKey.CLAIM_COINS_LAST_WEEK_CLUB_RANK_GLOBAL, LocKey.CLAIM_COINS_WEEKS_CLUB_RANK_GLOBAL),
                prize, news.EarnedClubTrophy));
            entry.Limited.AddDialog(task, ShowRequestInfo.EveryEntry("ClubLeaderboardsRewards", capped: false));
        }
    }
}
