using Engine;

namespace Game;

/// <summary>Who buys his way out of the advert after a game goes straight on to the menu.</summary>
public sealed class IAPSuccessHandlerGame(IAPSuccessHandlerGlobal purchases, Lazy<GameController> game, SafeMainMenuSceneOpener menuOpener)
    : IPurchaseHandler, IInitializable, IDisposable
{
    private const int Priority = 20;

    public void Initialize() => purchases.Register(Priority, this);

    public void Dispose() => purchases.Unregister(this);

    public bool OnPurchaseSuccess(string productId)
    {
        if (!IAPProductIdPrefixes.IsNoMoreAds(productId) || game.Value.GameState != GameController.State.DONE) return false;
        menuOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
        return true;
    }
}
