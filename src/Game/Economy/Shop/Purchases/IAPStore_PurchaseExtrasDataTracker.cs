/*
 * Remembers, for each product, the extra data its purchase began with. IAPStore calls
 * TrackPurchaseExtraData before it orders, and the entry stays in memory and on the device until
 * OnPurchaseSuccess removes it. Initialize has to run first, since it replaces the list with the
 * stored one.
 */
using DataMainServer.InAppPurchase;
using Engine;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Keeps the multipliers that a purchase began with until it succeeds, also across restarts.</summary>
public sealed class IAPStore_PurchaseExtrasDataTracker(IAPStore store) : IInitializable
{
    private const string Key = "PURCHES_DATA_EXTRA_PREF";

    private List<PurchaseExtra> entries = [];

    public void Initialize()
    {
        entries = StoredList.Load<PurchaseExtra>(Key);
        store.OnPurchaseSuccess += (productId, _) =>
        {
            // Writes only if something was removed. From here on GetPurchaseExtraData gives null
            // for this product.
            if (Remove(productId)) StoredList.Save(Key, entries);
        };
    }

    public void TrackPurchaseExtraData(string productId, PurchaseExtraData? extra)
    {
        // Keeps at most one entry for a product: the latest attempt wins.
        Remove(productId);
        entries.Add(new PurchaseExtra(productId, extra is null ? null : NetworkUtil.SerializeThrift(extra)));
        StoredList.Save(Key, entries);
    }

    /// <summary>
    /// Null both for an unknown product and for one that was tracked without extras.
    /// </summary>
    public PurchaseExtraData? GetPurchaseExtraData(string productId) =>
        entries.Find(entry => entry.ProductId == productId)?.ExtraJson is { } bytes
            ? NetworkUtil.TryDeserializeThrift<PurchaseExtraData>(bytes)
            : null;

    private bool Remove(string productId) => entries.RemoveAll(entry => entry.ProductId == productId) > 0;

    /// <summary>A stored format.</summary>
    [StoredAs("PurchaseExtra")]
    private sealed record PurchaseExtra(string ProductId, byte[]? ExtraJson);
}
