using Engine;
using Externals;

namespace Game;

/// <summary>What the player owns besides coins, for the whole program.</summary>
public static class CollectionsBinder
{
    public static void Bind(Container project)
    {
        project.BindInterfacesAndSelf<ChargesManager>().Eager();
        project.Bind<ChargesCostProvider>();
        project.BindInterfacesAndSelf<InstantMarkInitialChargesOfferUsed>().Eager();
        CollectionsResources.Bind(project);
        project.Bind<ISetRewards>().To<SetRewards>();
        project.Bind<ISetsNewMark>().To<SetsNewMark>();
        project.Bind<ISetIapPurchasing>().To<SetIapPurchasing>();
        project.Bind<ItemSources>();
        project.Bind<InitialBoardSwitcher_EnablerSetting>();
        project.BindInterfacesAndSelf<MatchMakingDiceOffers>().Eager();
        GiftboxBinder.Bind(project);
    }

    /// <summary>What every scene has.</summary>
    public static void BindScene(Container scene)
    {
        scene.Bind<ChargesOfferShower>();
        scene.Bind<BoardSwitchEnablerPopup>();
        scene.Bind<SelectableOrCollectableDialogShower>();
    }

    public static void BindMenu(Container menu)
    {
        menu.Bind<DicePurchaseReceivedManager>().ToNewObject().Eager();
        menu.Bind<Button>().WithId(OpenCollectionsButton.TileId).ToMethod(static scene => scene.Home!
            .GetComponentsInChildren<TileButton>(includeInactive: true).First(static tile => tile.Name == OpenCollectionsButton.TileId));
    }

    /// <summary>For an online table, played or watched.</summary>
    public static void BindTable(Container table, bool isWatching)
    {
        table.Bind<BoardSwitchChargesCost>();
        if (isWatching) return;
        table.BindInterfacesAndSelf<NetworkGameSelfDiceRollListener>().Eager();
        table.BindInterfacesAndSelf<NetworkGameDiceChargeReporter>().Eager();
    }
}
