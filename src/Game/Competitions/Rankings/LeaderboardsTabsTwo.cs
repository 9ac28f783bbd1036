using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The rankings of players by the day and of clubs by the week, each for the world and for one country.</summary>
public sealed partial class LeaderboardsTabsTwo : ZuvoBehaviour
{
    public const string Path = "UI/LeaderboardsDialog";

    private const float BeforeClosing = 0.35f;

    [Inject] private readonly UserRepStorage userRepresentation = null!;
    [Inject] private readonly CountryNameFinder countryNameFinder = null!;
    [Inject] private readonly FlagLoader flagLoader = null!;
    [Inject] private readonly ClubInfoRepresentation clubInfoRepresentation = null!;
    [Inject] private readonly IDialog dialog = null!;
    private readonly Dictionary<TabType, long> resets = [];
    private RankingDisplay? currentlyVisiblePanel;

    public enum TabType { Today, Yesterday, AllTime, ClubCurrentWeek, ClubLastWeek }

    /// <summary>Players, then clubs.</summary>
    public required Tabs SideTabs { get; init; }

    /// <summary>Those of the side, in the order of <see cref="TabType"/>.</summary>
    public required Tabs BoardTabs { get; init; }

    /// <summary>The world, then the country.</summary>
    public required Tabs ScopeTabs { get; init; }

    /// <summary>By board, then by scope.</summary>
    public required RankingDisplay[][] Panels { get; init; }

    public required Countdown Timer { get; init; }

    /// <summary>The timer with its words.</summary>
    public required SceneObject EndsIn { get; init; }

    /// <summary>The club whose neighbours the clubs' boards show.</summary>
    public string? ClubId { get; private set; }

    private bool ShowsClubs => SideTabs.Value == 1;

    private TabType SelectedTab => (ShowsClubs ? TabType.ClubCurrentWeek : TabType.Today) + BoardTabs.Value;

    /// <summary>The menu's step: a prize for each of yesterday's ranks.</summary>
    public static void ShowYesterdaysRanks(MenuEntry entry)
    {
        if (entry.Level < MainMenuUI.LeaderboardsLevel) return;
        foreach (var notification in entry.Notifications(PersistentNotificationType.DailyLeaderboardsYesterdaysRank))
        {
            if (NetworkUtil.TryDeserializeThrift<NotificationDailyLeaderboardsYesterdaysRank>(notification.Data ?? []) is not { } news)
                continue;
            var task = entry.Dialog<ClaimCoinsDialog>(ClaimCoinsDialog.Path, dialog =>
            {
                string message = string.IsNullOrEmpty(news.CountryCode)
                    ? notification.TellOfRank(
                        news.Rank, TimeSpan.FromDays(1), LocKey.CLAIM_COINS_YESTERDAY_RANK_GLOBAL, LocKey.CLAIM_COINS_DAYS_RANK_GLOBAL)
                    : notification.TellOfRank(
                        news.Rank, TimeSpan.FromDays(1), LocKey.CLAIM_COINS_YESTERDAY_RANK_LOCAL, LocKey.CLAIM_COINS_DAYS_RANK_LOCAL);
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

    /// <summary>Before its first frame.</summary>
    /// <param name="clubId">Null for the player's own.</param>
    public void OpenClubPanel(string? clubId) => (ClubId, SideTabs.Value) = (clubId ?? clubInfoRepresentation.SelfClubId, 1);

    protected override void OnStarted()
    {
        SideTabs.Changed += _ => ShowSide();
        BoardTabs.Changed += _ => ShowPanel();
        ScopeTabs.Changed += _ => ShowPanel();
        foreach (var panel in Panels.SelectMany(scopes => scopes))
        {
            (panel as ClubLeaderboardDisplay)?.Set(ClubId, MakeWayForClub);
            panel.LeaderboardLoaded += ticks =>
            {
                resets[panel is ClubLeaderboardDisplay ? TabType.ClubCurrentWeek : TabType.Today] = ticks;
                ShowTimer();
            };
        }
        ShowSide();
    }

    private void ShowSide()
    {
        string? country = (ShowsClubs ? clubInfoRepresentation.SelfClubInfo?.BasicClubInfo?.CountryCode : null)
            ?? userRepresentation.UserRepData?.CountryCode;
        ScopeTabs.Names = [LocText.LEADERBOARD_GLOBAL, $"{flagLoader.GetFlag(country)} {countryNameFinder.GetCountryName(country)}"];
        BoardTabs.Value = 0;
        BoardTabs.Names = ShowsClubs
            ? [LocText.CURRENT_WEEK, LocText.LAST_WEEK]
            : [LocText.LEADERBOARD_BUTTON_TODAY, LocText.LEADERBOARD_BUTTON_YESTERDAY, LocText.LEADERBOARD_BUTTON_ALLTIME];
        ShowPanel();
    }

    private void ShowPanel()
    {
        currentlyVisiblePanel = Panels[(int)SelectedTab][ScopeTabs.Value].TakePlaceOf(currentlyVisiblePanel);
        ShowTimer();
    }

    /// <summary>Only the running boards end.</summary>
    private void ShowTimer()
    {
        long ticks = resets.GetValueOrDefault(SelectedTab);
        EndsIn.Active = ticks > 0;
        if (ticks > 0) Timer.SetTimestampUTC(ticks);
    }

    /// <summary>Rankings and clubs lead to one another, and would pile up without end.</summary>
    private void MakeWayForClub()
    {
        if (World.FindAll<LeaderboardsTabsTwo>().Count() > 1) RunAfter(BeforeClosing, dialog.CloseDialog);
    }
}
