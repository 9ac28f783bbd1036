/*
 * Registers the shop's services with the container, in one method for each lifetime: the whole
 * program, any scene, the menu and the table. The purchase handlers of the menu and of the table
 * are bound apart, while the global one lives in the project.
 */
using Engine;

namespace Game;

public static class ShopBinder
{
    /// <summary>What lives as long as the program. Those who hear of a purchase hear of it in this order.</summary>
    public static void Bind(Container project)
    {
        project.Bind<IIAPStoreSystem>().To<TestAppStore>();
        // Keep the order of these eager lines. The extras tracker hears of a purchase before the
        // offer tracker, then come the analytics, and the global success handler is last.
        project.BindInterfacesAndSelf<IAPStore>().Eager();
        project.BindInterfacesAndSelf<IAPStore_PurchaseExtrasDataTracker>().Eager();
        project.BindInterfacesAndSelf<IAPStore_OfferParticipationTracker>().Eager();
        project.BindInterfacesAndSelf<InAppPurchaseAnalytics>().Eager();
        project.BindInterfacesAndSelf<IAPSuccessHandlerGlobal>().Eager();
        project.Bind<PricingSegmentRepresentation>();
        project.Bind<PersonalizedPurchaseDeclarationHistory>();
        project.Bind<PersonalizedIAPHelper>();
        project.Bind<StarterPackManager>();
    }

    /// <summary>What every scene has.</summary>
    public static void BindScene(Container scene)
    {
        scene.BindInterfacesAndSelf<WaitForIAPLoadingSpinnerDialogShower>().Eager();
        scene.Bind<StoreDialogLauncher>().ToNewObject();
        scene.Bind<PiggyPurchaseFeedback>();
    }

    public static void BindMenu(Container menu)
    {
        menu.Bind<IAPSuccessHandlerMainMenu>().ToNewObject().Eager();
        menu.Bind<IAPSuccessHandlerScene>().ToNewObject().Eager();
        // Finds the store's button by its id, inactive ones included. The scene must have a Home
        // with an OpenCoinStoreButton below it, or resolving fails.
        menu.Bind<Button>().WithId(StoreMenuLook.ButtonId)
            .ToMethod(static scene => scene.Home!.GetComponentInChildren<OpenCoinStoreButton>(includeInactive: true)!.Button);
        menu.Bind<MiniOfferOrderer>().ToSceneComponent();
        menu.Bind<MenuEventView>().ToSceneComponent();
        menu.BindInterfacesAndSelf<MenuOfferCoordinator>().Eager();
    }

    public static void BindTable(Container table)
    {
        table.BindInterfacesAndSelf<IAPSuccessHandlerGame>().Eager();
        // The menu binds this handler too, so a change to it affects both places.
        table.Bind<IAPSuccessHandlerScene>().ToNewObject().Eager();
    }
}
