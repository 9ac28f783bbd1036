using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

/// <summary>A new level changes the whole menu, so it is built anew, and the new one shows the pack.</summary>
public sealed class IAPSuccessHandlerMainMenu : ZuvoBehaviour, IPurchaseHandler, IGiftboxTicketHandler
{
    private const int Priority = 100, GiftboxPriority = 4;
    private const float BeforeReload = 0.5f;

    [Inject] private readonly IAPSuccessHandlerGlobal purchases = null!;
    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly SafeMainMenuSceneOpener menuOpener = null!;
    [Inject] private readonly GiftboxManager giftboxManager = null!;
    private bool willReloadMainMenu, didReceiveStarterPackPurchase;

    public bool IsAboutToRestartMainMenuSoon => willReloadMainMenu || didReceiveStarterPackPurchase;

    public bool OnPurchaseSuccess(string productId)
    {
        // A pack that comes late may raise nobody any more; no new menu would show it.
        bool isBoost = IAPProductIdPrefixes.IsStarterPack(productId)
            && purchases.GetPurchasesToShow()[^1].PurchaseRes.UserLevelBoostedTo > 0;
        didReceiveStarterPackPurchase |= isBoost;
        return isBoost;
    }

    /// <summary>The new menu opens the pack's giftboxes.</summary>
    public bool OnTicketReceived() => IsAboutToRestartMainMenuSoon;

    protected override void OnStarted()
    {
        purchases.Register(Priority, this);
        store.OnPurchaseSuccess += ReloadAfterBoost;
        giftboxManager.AddHandler(this, GiftboxPriority);
    }

    protected override void OnDestroyed()
    {
        purchases.Unregister(this);
        store.OnPurchaseSuccess -= ReloadAfterBoost;
        giftboxManager.RemoveHandler(this);
    }

    private void ReloadAfterBoost(string productId, ProcessPurchaseRes res)
    {
        if (res.UserLevelBoostedTo <= 0) return;
        willReloadMainMenu = true;
        RunAfter(BeforeReload, () =>
        {
            menuOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
            willReloadMainMenu = false;
        });
    }
}
