using System.Globalization;
using Engine;
using Externals;

namespace Game;

/// <summary>Says when an advert may be watched for coins, by the device's local clock, and remembers those that aren't paid yet.</summary>
public sealed class WatchAdEarnCoinsManager(IAPStore store)
{
    public const string
        LastAdKey = "LAST_AD_DISPLAY_TIME_KEY", OffsetKey = "LAST_AD_UTC_OFFSET_KEY", CountKey = "WATCHED_ADS_TODAY_COUNT_KEY",
        UnpaidKey = "WATCHED_ADS_UNPAID_KEY", TokenKey = "WATCHED_AD_TOKEN_KEY";

    private const int DAILY_LIMIT_DEFAULT = 24;

    public event Action? OnAdWatched;

    /// <summary>Where the next coins set out, for as long as it exists.</summary>
    public RectTransform? OverrideEarningSource { get => field.OrNull(); private set; }

    /// <summary>An advert waits for its coins.</summary>
    public bool WatchedAd => ZuvoPlayerPrefs.GetInt(UnpaidKey) > 0;

    /// <summary>Under which the waiting advert is reported. Kept, so that a report whose answer was lost isn't paid twice.</summary>
    public long? Token
    {
        get => long.TryParse(ZuvoPlayerPrefs.GetString(TokenKey), CultureInfo.InvariantCulture, out long token) ? token : null;
        set
        {
            ZuvoPlayerPrefs.SetString(TokenKey, value?.ToString(CultureInfo.InvariantCulture) ?? "");
            ZuvoPlayerPrefs.Save();
        }
    }

    public TimeSpan TimeSpanToNextAd =>
        TimeSpan.FromMinutes(Math.Max(0, FirebaseRemote.Int(FirebaseRemoteKeys.FreeCoinsIntervalMinutes, 60)));

    /// <summary>In the device's present time zone, so that it doesn't lie in the future after a journey to the west.</summary>
    public DateTime LastAdDisplayTime
    {
        get
        {
            var stored = StoredTime.Read(LastAdKey, DateTime.MinValue) ?? DateTime.MinValue;
            long moved = (Offset - ZuvoPlayerPrefs.GetInt(OffsetKey, Offset)) * TimeSpan.TicksPerMinute;
            return new DateTime(Math.Clamp(stored.Ticks + moved, 0, DateTime.MaxValue.Ticks));
        }
    }

    /// <summary>A run of adverts ends a day after its last.</summary>
    public int AdsWatchedTodayCount => DidWatchAdToday() ? ZuvoPlayerPrefs.GetInt(CountKey) : 0;

    public TimeSpan RemainingTimeForAd
    {
        get
        {
            var now = Now;
            var interval = TimeSpanToNextAd - (now - LastAdDisplayTime);
            bool isSpent = AdsWatchedTodayCount >= FirebaseRemote.Int(FirebaseRemoteKeys.WatchAdEarnCoinsDailyAdLimit, DAILY_LIMIT_DEFAULT);
            // In the small hours that midnight has passed, and only the interval counts.
            var daily = isSpent ? now.AddHours(-5).Date.AddDays(1) - now : TimeSpan.Zero;
            return TimeSpan.FromTicks(Math.Max(0, Math.Max(interval.Ticks, daily.Ticks)));
        }
    }

    private static DateTime Now => TimeGetter.LocalNow;

    /// <summary>Of the local clock from UTC, in minutes.</summary>
    private static int Offset => (int)TimeGetter.Source.GetLocalNow().Offset.TotalMinutes;

    public bool DidWatchAdToday() => LastAdDisplayTime > Now.AddDays(-1) && LastAdDisplayTime <= Now;

    public bool CanShow() => store.IsSupported && RemainingTimeForAd == TimeSpan.Zero;

    /// <param name="source">Where its coins shall set out.</param>
    public void AdWatched(RectTransform? source = null)
    {
        OverrideEarningSource = source;
        ZuvoPlayerPrefs.SetInt(CountKey, AdsWatchedTodayCount + 1);
        ZuvoPlayerPrefs.SetInt(UnpaidKey, ZuvoPlayerPrefs.GetInt(UnpaidKey) + 1);
        ZuvoPlayerPrefs.SetInt(OffsetKey, Offset);
        StoredTime.Write(LastAdKey, Now);
        OnAdWatched?.Invoke();
    }

    public void AdWatchRewardProcessed()
    {
        ZuvoPlayerPrefs.SetInt(UnpaidKey, Math.Max(0, ZuvoPlayerPrefs.GetInt(UnpaidKey) - 1));
        Token = null;
    }

    public void Reset_DEBUG()
    {
        ZuvoPlayerPrefs.DeleteKey(LastAdKey);
        ZuvoPlayerPrefs.DeleteKey(CountKey);
        ZuvoPlayerPrefs.Save();
    }
}
