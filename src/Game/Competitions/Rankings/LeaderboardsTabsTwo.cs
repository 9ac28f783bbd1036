using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The rankings of today, yesterday and all time, each for the world and for the player's country.</summary>
public sealed partial class LeaderboardsTabsTwo : Component
{
    public const string Path = "UI/LeaderboardsDialog";

    private const float PanelFadeSeconds = 1;

    [Inject] private readonly UserRepStorage userRepresentation = null!;
    [Inject] private readonly CountryNameFinder countryNameFinder = null!;
    [Inject] private readonly FlagLoader flagLoader = null!;
    private LeaderboardDisplay? currentlyVisiblePanel;
    private bool knowsReset;

    public enum TabType { Today, Yesterday, AllTime }

    /// <summary>In the order of <see cref="TabType"/>.</summary>
    public required Tabs BoardTabs { get; init; }

    /// <summary>The world, then the country.</summary>
    public required Tabs ScopeTabs { get; init; }

    /// <summary>By board, then by scope.</summary>
    public required LeaderboardDisplay[][] Panels { get; init; }

    public required Countdown Timer { get; init; }

    /// <summary>The timer with its words.</summary>
    public required SceneObject EndsIn { get; init; }

    /// <summary>The menu's step: a prize for each of yesterday's ranks.</summary>
    public static void ShowYesterdaysRanks(MenuEntry entry)
    {
        if (entry.Level < MainMenuUI.LeaderboardsLevel) return;
        foreach (var notification in entry.Notifications(PersistentNotificationType.DailyLeaderboardsYesterdaysRank))
        {
            if (NetworkUtil.TryDeserializeThrift<NotificationDailyLeaderboardsYesterdaysRank>(notification.Data ?? []) is not { } news) continue;
            var task = entry.Dialog<ClaimCoinsDialog>(ClaimCoinsDialog.Path, dialog =>
            {
                string message = string.IsNullOrEmpty(news.CountryCode)
                    ? Translator.T(LocKey.CLAIM_COINS_YESTERDAY_RANK_GLOBAL, news.Rank)
                    : Translator.T(LocKey.CLAIM_COINS_YESTERDAY_RANK_LOCAL, news.Rank);
                dialog.Set(LocText.CLAIM_COINS_CONGRATULATIONS_TITLE, message, notification);
                if (notification.ClaimableReward is not { } reward) return;
                dialog.OnClaim += () => Analytics.Event("LeaderboardRankClaimCoins", new()
                {
                    ["RewardCoins"] = reward.Coins, ["CurrentCoinAmount"] = entry.Get<UserRepStorage>().UserRepData?.Coins ?? 0,
                });
            });
            entry.Limited.AddDialog(task, ShowRequestInfo.EveryEntry("LeaderboardsYesterdayDialog", capped: false));
        }
    }

    protected override void OnStarted()
    {
        string? country = userRepresentation.UserRepData?.CountryCode;
        ScopeTabs.Names = [LocText.LEADERBOARD_GLOBAL, $"{flagLoader.GetFlag(country)} {countryNameFinder.GetCountryNameInEnglish(country)}"];
        BoardTabs.Changed += _ => ShowPanel();
        ScopeTabs.Changed += _ => ShowPanel();
        foreach (var panel in Panels.SelectMany(scopes => scopes)) panel.LeaderboardLoaded += SetReset;
        ShowPanel();
    }

    private void ShowPanel()
    {
        currentlyVisiblePanel?.SceneObject.Active = false;
        currentlyVisiblePanel = Panels[BoardTabs.Value][ScopeTabs.Value];
        currentlyVisiblePanel.SceneObject.Active = true;
        var group = currentlyVisiblePanel.GetComponent<GroupAlpha>()!;
        Tweens.Kill(group);
        group.Alpha = 0;
        group.FadeTo(1, PanelFadeSeconds).Ease(Ease.OutCubic);
        ShowTimer();
    }

    private void SetReset(long ticks)
    {
        knowsReset = ticks > 0;
        if (knowsReset) Timer.SetTimestampUTC(ticks);
        ShowTimer();
    }

    private void ShowTimer() => EndsIn.Active = knowsReset && (TabType)BoardTabs.Value == TabType.Today;
}
