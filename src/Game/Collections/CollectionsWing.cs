using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>What the player owns besides coins: boards, dice, emotes, frames, charges and giftboxes.</summary>
public sealed class CollectionsWing : Wing
{
    public override void Register()
    {
        CollectionItems.Register();
        AnimalEmotes.Register();
        GiftboxSounds.Register();
        Dialog(CollectablePreviewDialog.Path, CollectablePreviewDialog.Build);
        Dialog(ChargesStoreDialog.Path, ChargesStoreDialog.Build);
        Dialog(ChargesOfferDialog.Path, ChargesOfferDialog.Build);
        Dialog(CollectionsDialog.Path, CollectionsDialog.Build);
        Dialog(CollectionsPromoDialog.Path, CollectionsPromoDialog.Build);
        Dialog(PurchaseCollectableItemDialog.Path, PurchaseCollectableItemDialog.Build);
        Dialog(SetRewardCollectedAnimation.Path, SetRewardCollectedAnimation.Build);
        Dialog(CollectableSelectionDialog.Path, CollectableSelectionDialog.Build);
        Dialog(DicePurchaseSelectionDialog.Path, DicePurchaseSelectionDialog.Build);
        Dialog(DicePurchaseReceivedDialog.Path, DicePurchaseReceivedDialog.Build);
        Dialog(MatchMakingChargesOfferDialog.Path, MatchMakingChargesOfferDialog.Build);
        Dialog(MatchMakingSelectDiceOfferDialog.Path, MatchMakingSelectDiceOfferDialog.Build);
        Dialog(DiceStormDialog.Path, DiceStormDialog.Build);
        Resources.Register(BoardAutoUseToggle.Path, static () => new Template<BoardAutoUseToggle>(BoardAutoUseToggle.Build));

        Dialog(GiftboxOpeningDialog.Path, GiftboxOpeningDialog.Build);
        Dialog(GiftboxExtraRewardsDialog.Path, GiftboxExtraRewardsDialog.Build);
        Dialog(WildCardDialog.Path, WildCardDialog.Build);
        Dialog(GiftboxChancesDialog.Path, GiftboxChancesDialog.Build);
        Dialog(GiftboxSellOfferDialog.V1Path, static () => GiftboxSellOfferDialog.Build(hasHostess: false));
        Dialog(GiftboxSellOfferDialog.V2Path, static () => GiftboxSellOfferDialog.Build(hasHostess: true));
        Dialog(NewCollectableUnlockedDialog.Path, NewCollectableUnlockedDialog.Build);
        Dialog(CollectionItemUnlockedDialog.Path, CollectionItemUnlockedDialog.Build);
    }

    public override void Bind(Container project)
    {
        project.BindInterfacesAndSelf<ChargesManager>().Eager();
        project.Bind<ChargesCostProvider>();
        project.BindInterfacesAndSelf<InstantMarkInitialChargesOfferUsed>().Eager();
        BindCollections(project);
        project.Bind<ISetRewards>().To<SetRewards>();
        project.Bind<ISetsNewMark>().To<SetsNewMark>();
        project.Bind<ISetIapPurchasing>().To<SetIapPurchasing>();
        project.Bind<ItemSources>();
        project.Bind<InitialBoardSwitcher_EnablerSetting>();
        project.BindInterfacesAndSelf<MatchMakingDiceOffers>().Eager();

        project.BindInterfacesAndSelf<GiftboxManager>().Eager();
        project.Bind<GiftboxList>();
        project.Bind<GiftboxChancesCache>();
        project.Bind<GiftboxOpeningObserver>();
        project.Bind<GiftboxFollowUps>();
        project.Bind<GiftReceivedObserver>();
    }

    public override void BindScene(Container scene)
    {
        scene.Bind<ChargesOfferShower>();
        scene.Bind<BoardSwitchEnablerPopup>();
        scene.Bind<SelectableOrCollectableDialogShower>();
    }

    public override void BindMenu(Container menu)
    {
        menu.Bind<DicePurchaseReceivedManager>().ToNewObject().Eager();
        menu.Bind<Button>().WithId(OpenCollectionsButton.TileId).ToMethod(static scene => scene.Home!
            .GetComponentsInChildren<TileButton>(includeInactive: true).First(static tile => tile.Name == OpenCollectionsButton.TileId));

        menu.BindInterfacesAndSelf<BoardCostNotice>().Eager();
        menu.BindInterfacesAndSelf<MainMenuGiftboxTicketHandler>().Eager();
        menu.BindInterfacesAndSelf<GiftboxStopper>();
        menu.BindInterfacesAndSelf<GiftReceivedNotificationShower>().Eager();
    }

    public override void BindTable(Container table, GameLaunchSettings settings)
    {
        table.BindInterfacesAndSelf<GiftReceivedNotificationShower>().Eager();
        if (settings.IsMultiplayer) table.Bind<BoardSwitchChargesCost>();
        if (!settings.IsPlayedOnline) return;
        table.BindInterfacesAndSelf<NetworkGameSelfDiceRollListener>().Eager();
        table.BindInterfacesAndSelf<NetworkGameDiceChargeReporter>().Eager();
    }

    /// <summary>Boards, emotes, frames and dice, without what surrounds them.</summary>
    public static void BindCollections(Container project)
    {
        BindCollection<SelectableManager, SelectableStatsMap>(project, CollectablesServiceConstants.BoardsCollectablesId);
        BindCollection<SelectableManager_ClientOnlyServer, SelectableStatsMap>(project, CollectablesServiceConstants.EmotesCollectablesId);
        BindCollection<SelectableManagerAvatarFrames, SelectableStatsMap>(project, CollectablesServiceConstants.AvatarFramesCollectablesId);
        BindCollection<DiceSelectableManager, DiceStatsMap>(project, CollectablesServiceConstants.DiceCollectablesId);
        project.Bind<CollectableProvider>();
        project.Bind<SelectableProvider>();
        project.Bind<AllCollectionResolver>();
        project.Bind<ClaimedSetsInfoRepStorage>();
        project.Bind<CollectableManagerAuthInfoProvider>().Eager();
        project.Bind<SelectableManagerAuthInfoProvider>();
    }

    /// <summary>What each collection has of its own is found by the collection's id.</summary>
    private static void BindCollection<TManager, TTracker>(Container project, string collectionId)
    {
        BindOwn<CollectableList>();
        BindOwn<CollectionSets>();
        BindOwn<SelectableConfig>();
        BindOwn<CollectableConfig>();
        BindOwn<TTracker>();
        BindOwn<TManager>();
        BindOwn<CollectionGiftboxTracker>();
        project.Bind<LastSeenUnlockedDialogTimeProvider>().WithId(collectionId);

        void BindOwn<T>() => project.BindInterfacesAndSelf<T>().WithId(collectionId).WithArguments(collectionId).Eager();
    }
}
