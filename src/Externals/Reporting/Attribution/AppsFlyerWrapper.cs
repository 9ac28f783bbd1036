using System.Globalization;
using Engine;

namespace Externals;

/// <summary>
/// Takes note of the events by which players' coming, staying and buying are measured: those of real players only, not of
/// developers. Like all events they stay on this device.
/// </summary>
public sealed class AppsFlyerWrapper(OfficeIPChecker officeIPChecker)
{
    private const string SEND_EVENT_ONCE_PREFIX = "SEND_EVENT_ONCE_PREFIX_";

    private static readonly Dictionary<string, string> NoValues = [];

    public void SendEvent(string eventName, Dictionary<string, string>? eventValues = null) => officeIPChecker.RunAfterChecked(isInsideOffice =>
    {
        if (isInsideOffice || !ShouldSend())
        {
            EngineLog.Info("AppsFlyerWrapper Office SendEvent " + eventName);
            return;
        }
        EngineLog.Info("AppsFlyerWrapper SendEvent " + eventName);
        EventFile.Add(eventName, eventValues ?? NoValues);
    });

    /// <summary>Only the first time on this device, even if that is a developer's and nothing is noted.</summary>
    public void SendEventOnlyOnce(string eventName, Dictionary<string, string>? eventValues = null)
    {
        if (ZuvoPlayerPrefs.GetBool(SEND_EVENT_ONCE_PREFIX + eventName)) return;
        ZuvoPlayerPrefs.SetBool(SEND_EVENT_ONCE_PREFIX + eventName, true);
        SendEvent(eventName, eventValues);
    }

    public void SendAdViewEvent() => SendEvent("af_ad_view");

    /// <param name="contentId">What was bought.</param>
    /// <param name="contentType">Of what kind it is: "coins".</param>
    /// <param name="localizedPrice">What the player paid; the store's share is taken off.</param>
    /// <param name="isoCurrencyCode">Such as "EUR".</param>
    public void SendPurchaseEvent(string contentId, string contentType, decimal localizedPrice, string isoCurrencyCode)
    {
        // Decimals all the way, so that 0.7 is not 0.699999988.
        var share = (decimal)FirebaseRemote.Float(FirebaseRemoteKeys.AppsFlyer_RevenueMultiplier, 0.7f);
        SendEvent("af_purchase", new()
        {
            ["af_content_id"] = contentId,
            ["af_content_type"] = contentType,
            ["af_revenue"] = (localizedPrice * share).ToString(CultureInfo.InvariantCulture),
            ["af_currency"] = isoCurrencyCode,
        });
    }

    public void SendLevelAchievedEvent(int level) =>
        SendEvent("af_level_achieved", new() { ["af_level"] = level.ToString(CultureInfo.InvariantCulture) });

    public bool ShouldSend() =>
        !BuildFlags.IsDebugBuild && ZuvoDebugCheck.CheckIfProductionDeployment() == ZuvoDebugCheck.ProdCheck.Checked_IsProd;
}
