using DataMainServer.InAppPurchase;
using Engine;

namespace Game;

public interface IPurchaseHandler
{
    /// <returns>True keeps the purchase from the handlers below.</returns>
    bool OnPurchaseSuccess(string productId);
}

/// <summary>Keeps every purchase until some scene has shown it, for it may succeed while scenes change.</summary>
public sealed class IAPSuccessHandlerGlobal(IAPStore store) : IInitializable
{
    private readonly List<SuccessfulPurchase> purchaseStack = [];
    private readonly List<HandlerItem> handlers = [];

    public void Initialize() => store.OnPurchaseSuccess += Dispatch;

    /// <param name="priority">The highest is asked first.</param>
    public void Register(int priority, IPurchaseHandler handler) => handlers.Add(new HandlerItem(priority, handler));

    public void Unregister(IPurchaseHandler handler) => handlers.RemoveAll(item => item.PurchaseHandler == handler);

    /// <summary>The oldest first.</summary>
    public List<SuccessfulPurchase> GetPurchasesToShow() => [.. purchaseStack];

    public void RemovePurchaseToShow(SuccessfulPurchase purchase) => purchaseStack.Remove(purchase);

    private void Dispatch(string productId, ProcessPurchaseRes res)
    {
        purchaseStack.Add(new SuccessfulPurchase(productId, res));
        foreach (var item in handlers.OrderByDescending(static item => item.Priority).ToList())
            if (item.PurchaseHandler.OnPurchaseSuccess(productId)) return;
    }

    /// <summary>No record: two purchases of the same thing are two.</summary>
    public sealed class SuccessfulPurchase(string productId, ProcessPurchaseRes purchaseRes)
    {
        public string ProductId => productId;

        public ProcessPurchaseRes PurchaseRes => purchaseRes;
    }

    private sealed record HandlerItem(int Priority, IPurchaseHandler PurchaseHandler);
}
