using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

/// <summary>Some days after a break, the next one pays more for a day. There is one such offer after each break.</summary>
public sealed class PerfectTimingPiggy(IAPStore store) : IInitializable, IDisposable
{
    public const string LastBreakKey = "PerfectTimingPiggy_LAST_PIGGY_BREAK", OfferEndKey = "PerfectTimingPiggy_OFFER_END";

    public static double ExtraMultiplier => FirebaseRemote.Double(FirebaseRemoteKeys.PerfectTimingExtraMultiplier, 0.15f);

    public static int ExtraPercent => (int)Math.Round(ExtraMultiplier * 100);

    public void Initialize() => store.OnPurchaseSuccess += OnPurchaseSuccess;

    public void Dispose() => store.OnPurchaseSuccess -= OnPurchaseSuccess;

    /// <summary>The offer begins with the first time that this is asked after the wait, so nobody misses it by being away.</summary>
    public bool ShouldShowOffer(out DateTime end)
    {
        var now = TimeGetter.UtcNow;
        var length = TimeSpan.FromMinutes(FirebaseRemote.Int(FirebaseRemoteKeys.PerfectTimingMinutesAvailable, 1440));
        end = Read(OfferEndKey, DateTime.MinValue);
        if (end != DateTime.MinValue)
        {
            if (end < now + (2 * length)) return end > now;
            // So far ahead only after the clock was set back.
            StoredTime.Write(OfferEndKey, end = DateTime.MinValue);
        }
        var wait = TimeSpan.FromMinutes(FirebaseRemote.Int(FirebaseRemoteKeys.PerfectTimingRequiredMinutesAfterBreak, 7200));
        var lastBreak = Read(LastBreakKey, DateTime.MaxValue);
        if (ExtraMultiplier <= 0 || lastBreak > now || now - lastBreak < wait) return false;
        StoredTime.Write(OfferEndKey, end = now + length);
        return true;
    }

    /// <summary>Records a break.</summary>
    public void RefreshOffer()
    {
        if (ShouldShowOffer(out _)) Analytics.Event("PerfectTimingOfferPurchased");
        StoredTime.Write(LastBreakKey, TimeGetter.UtcNow);
        StoredTime.Write(OfferEndKey, DateTime.MinValue);
    }

    private static DateTime Read(string key, DateTime missing)
    {
        if (StoredTime.Read(key, missing) is { } time) return time;
        LogUtil.LogError($"Could not deserialize prefs time: {ZuvoPlayerPrefs.GetString(key)}");
        return DateTime.MaxValue;
    }

    private void OnPurchaseSuccess(string productId, ProcessPurchaseRes res)
    {
        if (IAPProductIdPrefixes.IsPiggyBreak(productId) && res.PurchasedPiggyBankCoinAmount > 0) RefreshOffer();
    }
}
