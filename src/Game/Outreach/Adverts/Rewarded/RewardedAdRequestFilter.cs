using System.Globalization;
using Externals;

namespace Game;

public interface IRewardedAdRequestFilter
{
    bool ShouldRequest();

    void RewardedShown();

    /// <summary>-1 when there was none.</summary>
    int DaysSinceLastRewardedAd();
}

/// <summary>Adverts are loaded beforehand only for a player who has watched one lately.</summary>
public sealed class RewardedAdRequestFilter : IRewardedAdRequestFilter
{
    private const int NOT_SET = -1, DAYS_TO_STOP_PRELOADING = 7;
    private const string LAST_REWARDED_AD = "LAST_REWARDED_AD";

    public bool ShouldRequest() => DaysSinceLastRewardedAd() is not NOT_SET and var days
        && days <= FirebaseRemote.Int(FirebaseRemoteKeys.RewardedAd_DaysToStopPreloading, DAYS_TO_STOP_PRELOADING);

    public void RewardedShown()
    {
        ZuvoPlayerPrefs.SetString(LAST_REWARDED_AD, TimeGetter.UtcNow.Ticks.ToString(CultureInfo.InvariantCulture));
        ZuvoPlayerPrefs.Save();
    }

    public int DaysSinceLastRewardedAd() => long.TryParse(ZuvoPlayerPrefs.GetString(LAST_REWARDED_AD), out long ticks) && ticks >= 0
        ? TimeSpan.FromTicks(TimeGetter.UtcNow.Ticks - ticks).Days
        : NOT_SET;
}
