/*
 * Takes a purchase from the button press to the counted result. PurchaseProduct stores the origin
 * and the extras, then hands the order to the app store, which answers later through the
 * explicitly implemented IIAPStoreListener methods. A new purchase goes to Succeed, which runs the
 * handlers, raises the counts and reports the revenue, in that order; failures go through Fail.
 * Prices come from the app store's catalogue, and from the default dollar price where that has
 * none. Counts and item infos are set from outside, and between those calls only Succeed changes
 * the counts.
 */
using System.Globalization;
using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What is sold, at which price, and what the player has bought. Every purchase begins and ends here.</summary>
public sealed class IAPStore : IIAPStoreListener, IPurchaseHistory, IInitializable
{
    private const string PURCHASE_ORIGIN_KEY = "PURCHASE_ORIGIN_KEY";

    [Inject] private readonly IIAPStoreSystem storeSystem = null!;
    /// <summary>
    /// Lazy, like the analytics below, because both of them need this store themselves: resolving
    /// them at once would go round in a circle.
    /// </summary>
    [Inject] private readonly Lazy<IAPStore_PurchaseExtrasDataTracker> extras = null!;
    [Inject] private readonly Lazy<InAppPurchaseAnalytics> analytics = null!;
    [Inject] private readonly ZuvoDebugCheck debugCheck = null!;
    [Inject] private readonly SceneLoader scenes = null!;
    /// <summary>
    /// Keyed by product id. SetPurchaseCounts keeps the very dictionary it is given, and Succeed
    /// writes into it, so the caller shares those changes.
    /// </summary>
    private Dictionary<string, int> purchaseCounts = [];
    private List<PurchaseItemInfo> purchaseInfos = [];

    public delegate void OnPurchaseSuccessHandler(string productId, ProcessPurchaseRes res);

    /// <summary>Its handlers still see the counts of before. The server's pushes may have come already, or be yet to come.</summary>
    public event OnPurchaseSuccessHandler? OnPurchaseSuccess;

    /// <summary>Prices are there, or have changed.</summary>
    public event Action? OnUpdateItems;

    public event Action? OnPurchaseProcessing;

    /// <summary>
    /// Raised for a blocked giftbox, for invalid data and for a failure in the app store, but not
    /// for a purchase that is pending.
    /// </summary>
    public event Action? OnPurchaseFailed;

    public event Action? OnPurchaseAttemptMade;

    public bool IsSupported => true;

    /// <summary>The app store has its catalogue.</summary>
    public bool Initialized { get; private set; }

    public int TotalIAPCount { get; private set; }

    /// <summary>Where giftboxes must not be sold, the server says so.</summary>
    public bool AreGiftboxPurchasesDisabled { get; set; }

    public IEnumerable<PurchaseItemInfo> AllPurchaseInfos => purchaseInfos;

    /// <summary>
    /// Looks at the ids alone, not at their numbers. During OnPurchaseSuccess the product just
    /// bought for the first time is not among them yet.
    /// </summary>
    public bool DidPurchaseAnyStarterPack => purchaseCounts.Keys.Any(IAPProductIdPrefixes.IsStarterPack);

    public bool DidPurchaseAnyOffers => purchaseCounts.Keys.Any(IAPProductIdPrefixes.IsOfferPack);

    public bool DidPurchaseAnyGiftbox => purchaseCounts.Keys.Any(IAPProductIdPrefixes.IsGiftbox);

    /// <summary>Where the last purchase began. It is stored, because a result may come after a restart.</summary>
    public string PurchaseOrigin
    {
        get => ZuvoPlayerPrefs.GetString(PURCHASE_ORIGIN_KEY);
        set
        {
            ZuvoPlayerPrefs.SetString(PURCHASE_ORIGIN_KEY, value);
            ZuvoPlayerPrefs.Save();
        }
    }

    /// <summary>
    /// Registers the ids of each product type with this object as the listener. An exception is
    /// only logged, so the game goes on with Initialized still false and with default prices.
    /// </summary>
    public void Initialize()
    {
        var products = from type in Enum.GetValues<ProductType>()
                       from id in IAPProductIdList.GetAllProductIds(type)
                       select new IAPStoreSystemProductInfo(id, type);
        try
        {
            storeSystem.Initialize(this, [.. products]);
        }
        catch (Exception exception)
        {
            LogUtil.LogWarning($"Error: {exception}");
        }
    }

    public void SetTotalIAPCount(int count) => TotalIAPCount = count;

    /// <summary>
    /// Null keeps the counts there are, whereas null in SetPurchaseInfos empties the list.
    /// </summary>
    public void SetPurchaseCounts(Dictionary<string, int>? counts) => purchaseCounts = counts ?? purchaseCounts;

    public void SetPurchaseInfos(List<PurchaseItemInfo>? infos) => purchaseInfos = infos ?? [];

    public PurchaseItemInfo? GetPurchaseItemInfo(string? productId) => purchaseInfos.Find(info => info.ItemId == productId);

    /// <summary>
    /// Zero for a product that has no entry.
    /// </summary>
    public int GetProductPurchaseCount(string productId) => purchaseCounts.GetValueOrDefault(productId);

    public void UpdateUI() => OnUpdateItems?.Invoke();

    public void PurchaseProduct(string productId, string? analyticsOrigin, PurchaseExtraData? extra = null)
    {
        if (AreGiftboxPurchasesDisabled && productId.Contains("giftbox", StringComparison.OrdinalIgnoreCase))
        {
            Tell(LocText.NOTIFICATION_IAP_NOT_SUPPORTED);
            OnPurchaseFailed?.Invoke();
            return;
        }
        PurchaseOrigin = $"{scenes.Current?.Name}://{analyticsOrigin}";
        LogUtil.Log("PurchaseOrigin: " + PurchaseOrigin);
        // Called even when extra is null: it then replaces what an earlier attempt at the same
        // product left behind.
        extras.Value.TrackPurchaseExtraData(productId, extra);
        // Comes before the call to the app store, so listeners know of the attempt before any
        // answer to it can arrive.
        OnPurchaseAttemptMade?.Invoke();
        storeSystem.PurchaseProduct(productId);
    }

    /// <summary>A round price is a cent less.</summary>
    public double GetDefaultUSDPriceOfProduct(string productId)
    {
        // Decimal, so that the test for whole tenths isn't upset by binary fractions. A product
        // without an info counts as 1 dollar.
        decimal price = (decimal)(GetPurchaseItemInfo(productId)?.DefaultUSDPrice ?? 1);
        // Whole tenths lose a cent: 5 gives 50, an integer, and becomes 4.99; 2.5 gives 25 and
        // becomes 2.49. But 4.99 gives 49.9 and stays as it is.
        return (double)(decimal.IsInteger(price * 10) ? price - 0.01m : price);
    }

    /// <summary>
    /// The fallback is written with the invariant culture, so it has a point and not a comma on
    /// every device, as in "$4.99".
    /// </summary>
    public string GetLocalizedPriceOfProduct(string productId) => storeSystem.GetProductInfo(productId)?.LocalizedPriceText
        ?? string.Create(CultureInfo.InvariantCulture, $"${FallbackPrice(productId)}");

    public decimal GetPriceOfProduct(string productId) =>
        storeSystem.GetProductInfo(productId)?.LocalizedPrice ?? (decimal)FallbackPrice(productId);

    void IIAPStoreListener.Initialized()
    {
        Initialized = true;
        UpdateUI();
    }

    void IIAPStoreListener.InitializeFailed(string reason) => LogUtil.LogError($"IStoreListener.OnInitializeFailed {reason}");

    void IIAPStoreListener.PurchaseFailed(string sku, PurchaseFailureReason reason)
    {
        LogUtil.LogWarning($"IStoreListener.OnPurchaseFailed {sku} {reason}");
        // A pending purchase may still succeed, so the player is told to wait and OnPurchaseFailed
        // stays silent.
        if (reason == PurchaseFailureReason.ExistingPurchasePending) Tell(LocText.NOTIFICATION_IAP_PENDING);
        else Fail();
    }

    /// <summary>
    /// Called with the server's answer. The processing event comes first, whatever the result; a
    /// result other than the three below does nothing more. The app store is told PROCESSED in each
    /// case.
    /// </summary>
    IAPProcessingResult IIAPStoreListener.ProcessPurchase(string sku, string transactionId, ProcessPurchaseRes res)
    {
        OnPurchaseProcessing?.Invoke();
        if (res.Result == ProcessPurchaseResult.SUCCESS_NEW_PURCHASE) Succeed(sku, res);
        else if (res.Result == ProcessPurchaseResult.PURCHASE_PENDING) Tell(LocText.NOTIFICATION_IAP_PENDING);
        else if (res.Result == ProcessPurchaseResult.INVALID_DATA) Fail();
        return IAPProcessingResult.PROCESSED;
    }

    private static void Tell(string text)
    {
        // Clears the older messages first, so that the new one stands alone.
        InGameNotificationManagerSingleton.HideAllNotifications();
        InGameNotificationManagerSingleton.DisplayNotification(text);
    }

    private void Succeed(string productId, ProcessPurchaseRes res)
    {
        // Read before the handlers run, and handed to the analytics at the end. It is null when
        // the catalogue lacks the product.
        var price = storeSystem.GetProductInfo(productId);
        // One view that throws must not keep the purchase from the others.
        foreach (var handler in Delegate.EnumerateInvocationList(OnPurchaseSuccess))
            ZuvoRun.TryRun(nameof(OnPurchaseSuccess), () => handler(productId, res));

        if (debugCheck.IsDebug()) LogUtil.Log($"Increasing totalIAPCount to {TotalIAPCount}");
        // Both counts must rise after the handlers, which rely on the old ones, and before
        // ReportRevenue, which knows the first purchase by a total of 1.
        TotalIAPCount++;
        purchaseCounts[productId] = GetProductPurchaseCount(productId) + 1;
        analytics.Value.ReportRevenue(productId, price);
    }

    private void Fail()
    {
        Tell(LocText.NOTIFICATION_IAP_FAILED);
        OnPurchaseFailed?.Invoke();
    }

    private double FallbackPrice(string productId)
    {
        // Only release builds warn.
        if (!BuildFlags.IsDebugBuild) LogUtil.LogWarning($"No localized price for IAP product id: {productId}");
        return GetDefaultUSDPriceOfProduct(productId);
    }
}
