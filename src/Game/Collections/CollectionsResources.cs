using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>What can be collected, by path, and the services that know it.</summary>
public static class CollectionsResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        CollectionItems.Register();
        AnimalEmotes.Register();
        GiftboxResources.Register();
        AddDialog(CollectablePreviewDialog.Path, CollectablePreviewDialog.Build);
        AddDialog(ChargesStoreDialog.Path, ChargesStoreDialog.Build);
        AddDialog(ChargesOfferDialog.Path, ChargesOfferDialog.Build);
        AddDialog(CollectionsDialog.Path, CollectionsDialog.Build);
        AddDialog(CollectionsPromoDialog.Path, CollectionsPromoDialog.Build);
        AddDialog(PurchaseCollectableItemDialog.Path, PurchaseCollectableItemDialog.Build);
        AddDialog(SetRewardCollectedAnimation.Path, SetRewardCollectedAnimation.Build);
        AddDialog(CollectableSelectionDialog.Path, CollectableSelectionDialog.Build);
        AddDialog(DicePurchaseSelectionDialog.Path, DicePurchaseSelectionDialog.Build);
        AddDialog(DicePurchaseReceivedDialog.Path, DicePurchaseReceivedDialog.Build);
        AddDialog(MatchMakingChargesOfferDialog.Path, MatchMakingChargesOfferDialog.Build);
        AddDialog(MatchMakingSelectDiceOfferDialog.Path, MatchMakingSelectDiceOfferDialog.Build);
        AddDialog(DiceStormDialog.Path, DiceStormDialog.Build);
        Resources.Register(BoardAutoUseToggle.Path, static () => new Template<BoardAutoUseToggle>(BoardAutoUseToggle.Build));
    }

    /// <summary>For the whole program.</summary>
    public static void Bind(Container project)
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

    private static void AddDialog(string path, Func<ScreenObject> build) => Resources.Register(path, () => new Template<IDialog>(build));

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
