using DataMainServer.InAppPurchase;

namespace Game;

public enum ProductType { Consumable, NonConsumable, Subscription }

public enum IAPProcessingResult { PROCESSED = 0, FAILED = 1 }

public enum PurchaseFailureReason { PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, UserCancelled, PaymentDeclined }

public sealed record IAPStoreSystemProductInfo(string SKU, ProductType ProductType);

public sealed record IAPProductInfo(decimal LocalizedPrice, string LocalizedPriceIsoCurrencyCode, string LocalizedPriceText);

/// <summary>The app store: it asks the player, and takes his order to the server.</summary>
public interface IIAPStoreSystem
{
    void Initialize(IIAPStoreListener listener, List<IAPStoreSystemProductInfo> products);

    /// <summary>Null until the catalogue is there, and for what isn't in it.</summary>
    IAPProductInfo? GetProductInfo(string sku);

    void PurchaseProduct(string sku);
}

/// <summary>Is called on the main thread.</summary>
public interface IIAPStoreListener
{
    /// <summary>The server has answered, whatever it says.</summary>
    event Action? OnPurchaseProcessing;

    event Action? OnPurchaseFailed;

    event Action? OnPurchaseAttemptMade;

    void Initialized();

    void InitializeFailed(string reason);

    void PurchaseFailed(string sku, PurchaseFailureReason reason);

    IAPProcessingResult ProcessPurchase(string sku, string transactionId, ProcessPurchaseRes res);
}
