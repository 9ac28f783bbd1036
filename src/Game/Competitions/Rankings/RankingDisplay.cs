using DataMainServer.Leaderboards;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// One board, of players or of clubs. It is asked for when first shown; the own row sticks to the edge over which it is scrolled.
/// </summary>
public abstract partial class RankingDisplay : Component
{
    public const int LeaderboardItemCount = 15, LeaderboardAroundCountHalf = 10;

    private const float LoadingFadeSeconds = 0.4f, PanelFadeSeconds = 1;

    private LeaderboardRewards? rewards;
    private bool successfullyLoaded;
    private Renewal renewal = null!;

    /// <summary>With the time at which the running board ends, in ticks.</summary>
    public event Action<long>? LeaderboardLoaded;

    public required bool CountrySpecific { get; init; }

    /// <summary>None for a board that stands alone.</summary>
    public LeaderboardsRewardsDisplay? RewardsDisplay { get; init; }

    protected override void OnCreated()
    {
        retryButton.Clicked += Load;
        renewal = SceneObject.AddComponent(new Renewal(() =>
        {
            if (!successfullyLoaded) return;
            successfullyLoaded = false;
            List.Content.SceneObject.DestroyChildren();
            Load();
        }));
    }

    protected override void OnEnabled()
    {
        RewardsDisplay?.Show(rewards);
        if (!successfullyLoaded) Load();
    }

    /// <summary>Hides the board that was shown, and fades in.</summary>
    /// <returns>Itself.</returns>
    internal RankingDisplay TakePlaceOf(RankingDisplay? shown)
    {
        shown?.SceneObject.Active = false;
        SceneObject.Active = true;
        var group = GetComponent<GroupAlpha>()!;
        Tweens.Kill(group);
        group.Alpha = 0;
        group.FadeTo(1, PanelFadeSeconds).Ease(Ease.OutCubic);
        return this;
    }

    /// <summary>Ends in <see cref="Show"/> or <see cref="ShowFailure"/>.</summary>
    protected abstract void Ask();

    /// <param name="resetTicks">When the running board ends.</param>
    /// <param name="prizes">Null for a board without any.</param>
    /// <param name="addRows">Fills the list; answers the own row, if there is one.</param>
    protected void Show(long resetTicks, LeaderboardRewards? prizes, Func<SceneObject?> addRows)
    {
        // A list that was hidden and shown again has asked twice.
        if (successfullyLoaded) return;
        if (!IsActive)
        {
            LogUtil.Log($"Ignoring GetLeaderboards rpc becuase {SceneObject.Name} is inactive");
            return;
        }
        (successfullyLoaded, sticky.Row) = (true, addRows());
        loadingPanel.FadeOut(LoadingFadeSeconds);
        errorPanel.Active = false;
        renewal.At(resetTicks);
        LeaderboardLoaded?.Invoke(resetTicks);
        rewards = prizes;
        RewardsDisplay?.Show(rewards);
    }

    protected void ShowFailure(string board)
    {
        if (!IsActive || successfullyLoaded) return;
        loadingPanel.FadeOut(LoadingFadeSeconds);
        errorPanel.Active = true;
        LogUtil.LogError($"Failed to load {board} with country specific = {CountrySpecific}");
    }

    private void Load()
    {
        errorPanel.Active = false;
        loadingPanel.FadeIn(0);
        Ask();
    }
}
