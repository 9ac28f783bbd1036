/*
 * Registers under their paths the builders of the shop's dialogs and of the animations shown after
 * a purchase, then lets OfferResources add its own. Only the first call to Register does anything.
 */
using Engine;
using static Game.DialogResources;

namespace Game;

/// <summary>The dialogs of the store and of its offers.</summary>
public static class ShopResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Dialog(TestPurchaseDialog.Path, TestPurchaseDialog.Build);
        Dialog(WaitForIAPLoadingSpinnerDialog.Path, WaitForIAPLoadingSpinnerDialog.Build);
        Dialog(StoreDialog.Path, StoreDialog.Build);
        Dialog(NotEnoughChipsDialog.Path, NotEnoughChipsDialog.Build);
        Dialog(SegmentedStoreDialog.Path, SegmentedStoreDialog.Build);
        // Each pass has its own pack variable, so every builder keeps the pack it was registered
        // with.
        foreach (var pack in StarterPackManager.StarterPackItems) Dialog(pack.DialogName, () => StarterPackLook.Dialog(pack));
        Purchased<CoinsPurchasedAnimation>(CoinsPurchasedAnimation.Path);
        Purchased<ChargesPurchasedAnimation>(ChargesPurchasedAnimation.Path);
        Purchased<ClubShieldsPurchasedAnimation>(ClubShieldsPurchasedAnimation.Path);
        OfferResources.Register();
    }

    /// <summary>
    /// The type argument alone decides what is built, so the lambdas capture nothing, and each
    /// build starts from a new T.
    /// </summary>
    private static void Purchased<T>(string path) where T : PurchasedAnimation, new() =>
        Resources.Register(path, static () => new Template<T>(static () => PurchasedAnimation.Build(new T())));
}
