using DataMainServer;
using DataMainServer.Leaderboards;
using Engine;
using Externals;

namespace Game;

/// <summary>One board: its best, the player's neighbours and his friends. His own row sticks to the edge over which it is scrolled.</summary>
public sealed partial class LeaderboardDisplay : Component
{
    public const int LeaderboardUserCount = 15, LeaderboardAroundCountHalf = 10;

    private const float LoadingFadeSeconds = 0.4f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly Container container = null!;
    private LeaderboardUser? myPlayerOnTheList;
    private LeaderboardRewards? rewards;
    private bool successfullyLoaded;

    /// <summary>With the time at which the running day ends, in ticks.</summary>
    public event Action<long>? LeaderboardLoaded;

    public required LeaderboardId LeaderboardId { get; init; }

    public required bool CountrySpecific { get; init; }

    public required ScrollList List { get; init; }

    /// <summary>The own row again, at the list's two edges.</summary>
    public required (LeaderboardUser Top, LeaderboardUser Bottom) Pinned { get; init; }

    public required FadeInOut LoadingPanel { get; init; }

    public required SceneObject ErrorPanel { get; init; }

    public required Button RetryButton { get; init; }

    public required LeaderboardsRewardsDisplay RewardsDisplay { get; init; }

    protected override void OnCreated() => RetryButton.Clicked += Load;

    protected override void OnEnabled()
    {
        RewardsDisplay.Show(rewards);
        if (!successfullyLoaded) Load();
    }

    protected override void OnLateUpdated()
    {
        if (myPlayerOnTheList is null) return;
        float own = HeightOf(myPlayerOnTheList);
        Pinned.Top.SceneObject.Active = own > HeightOf(Pinned.Top) + 1;
        Pinned.Bottom.SceneObject.Active = own < HeightOf(Pinned.Bottom) - 1;

        static float HeightOf(LeaderboardUser row) => RectTransformUtils.GetRectCenterScreenPosition(row.Rect).Y;
    }

    private void Load()
    {
        ErrorPanel.Active = false;
        LoadingPanel.FadeIn(0);
        var request = new GetLeaderboardsReq
        {
            Id = LeaderboardId, TopCount = LeaderboardUserCount, AroundCountHalf = LeaderboardAroundCountHalf, IncludeFriends = true,
            Target = CountrySpecific ? GetLeaderboardsCountry.SELF_COUNTRY : GetLeaderboardsCountry.GLOBAL,
        };
        mainServer.LeaderboardsService.GetLeaderboards(request).SetTarget(this).OnComplete(Show).OnFailed(ShowFailure);
    }

    private void Show(GetLeaderboardsRes answer)
    {
        // A list that was hidden and shown again has asked twice.
        if (successfullyLoaded) return;
        if (!IsActive)
        {
            EngineLog.Info($"Ignoring GetLeaderboards rpc becuase {SceneObject.Name} is inactive");
            return;
        }
        successfullyLoaded = true;
        foreach (var item in answer.Scores ?? []) AddRow(item);
        LoadingPanel.FadeOut(LoadingFadeSeconds);
        ErrorPanel.Active = false;
        LeaderboardLoaded?.Invoke(answer.ResetTicksUTC);
        rewards = answer.Rewards;
        RewardsDisplay.Show(rewards);
    }

    private void AddRow(LeaderboardItem item)
    {
        item.User ??= new UserRep { Name = "?", UserId = Guid.Empty.ToString() };
        bool isOwn = item.User.UserId == userRepStorage.UserRepData?.UserId;
        var row = container.Create(isOwn ? LeaderboardUser.OwnTemplate : LeaderboardUser.Template, List.Content);
        row.SetPlayerInfo(item);
        if (!isOwn) return;
        myPlayerOnTheList = row;
        Pinned.Top.SetPlayerInfo(item);
        Pinned.Bottom.SetPlayerInfo(item);
    }

    private void ShowFailure()
    {
        if (!IsActive || successfullyLoaded) return;
        LoadingPanel.FadeOut(LoadingFadeSeconds);
        ErrorPanel.Active = true;
        EngineLog.Error($"Failed to load leaderboard {LeaderboardId} with country specific = {CountrySpecific}");
    }
}
