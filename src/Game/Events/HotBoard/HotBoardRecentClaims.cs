using DataMainServer.HotBoard;
using Engine;
using Externals;

namespace Game;

/// <summary>The faces of those who have just reached one rung of the ladder.</summary>
public sealed class HotBoardRecentClaims(int winsNumber)
    : Ticker<HotBoardStateWithUserRep>(GetClaimedRewardBroadcastChannel(winsNumber), recentCount: 4)
{
    private readonly RecentItemStorage<string> recentUserPictureUrls = new(TimeSpan.FromSeconds(30));

    /// <summary>Tells how many players have each best run by now.</summary>
    public event Action<Dictionary<int, int>?>? OnLiveItem;

    public static string GetClaimedRewardBroadcastChannel(int wins) =>
        $"hotBoardRewardClaimed{Math.Clamp(wins, 1, HotBoard.WinsToGetMaxRewards)}";

    protected override Component? ViewOf(HotBoardStateWithUserRep item)
    {
        if (item is not { HotBoardState: { } state, UserRep: { UserId.Length: > 0 } user }) return null;
        if (Math.Clamp(state.SelfTopWins, 0, HotBoard.WinsToGetMaxRewards) != winsNumber) return null;
        if (user.PictureURL is { Length: > 0 } address)
        {
            if (recentUserPictureUrls.HasItem(address)) return null;
            recentUserPictureUrls.Add(address);
        }
        return Create(RecentClaimUserItem.FaceTemplate).Show(user, coins: 0);
    }

    protected override void OnNews(HotBoardStateWithUserRep item) => OnLiveItem?.Invoke(item.HotBoardState!.AllPlayerWinsByTopWinAmount);
}
