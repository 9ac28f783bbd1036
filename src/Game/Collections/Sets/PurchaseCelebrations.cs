/*
 * Listens for two kinds of finished purchase and celebrates them. A whole set is announced by the
 * collectables service and gets a short animation of its own. A single item is announced by the
 * store and gets the CollectionItemUnlockedDialog, which also puts it on. Both listeners subscribe
 * when started and unsubscribe when destroyed, so they work only while their scene object lives.
 */
using DataMainServer.CollectablesService;
using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Celebrates a set that the server has given for a purchase.</summary>
public sealed class SetIapPurchaseSuccessAnimation : Component
{
    private static readonly Template<SetPurchasedAnimation> Show = new(static () => PurchasedAnimation.Build(new SetPurchasedAnimation()));

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly Container container = null!;

    protected override void OnStarted() => mainServer.CollectablesService.OnCollectionModified += Celebrate;

    protected override void OnDestroyed() => mainServer.CollectablesService.OnCollectionModified -= Celebrate;

    private void Celebrate(CollectionModifiedEvt change)
    {
        // Collections change for other reasons too, and those are not celebrated here.
        if (change.CollectionModifiedReason == CollectionModifiedReason.IAP_UNLOCK_SET) container.Create(Show).StartAnim();
    }
}

public sealed class SetPurchasedAnimation : PurchasedAnimation
{
    /// <summary>
    /// Text and picture are set before playing. Nothing has to follow the animation, hence no
    /// callback.
    /// </summary>
    public void StartAnim()
    {
        (AmountText.Text, Picture.Thing) = (LocText.SET_COMPLETE_TITLE, Things.Crown);
        Play(onDone: null);
    }
}

/// <summary>Celebrates an item that was bought by itself, and puts it on.</summary>
public sealed class SetIndividualItemPurchaseSuccessAnimation : Component
{
    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    protected override void OnStarted() => store.OnPurchaseSuccess += Celebrate;

    protected override void OnDestroyed() => store.OnPurchaseSuccess -= Celebrate;

    private void Celebrate(string productId, ProcessPurchaseRes res)
    {
        // The store reports purchases of other kinds as well. Those without a single item, or
        // without its collection id, are left alone.
        if (res.PersonalizedIapRewards?.SpecificItemFromCollection is not { CollectionId: { } collectionId } item) return;
        // The fireworks come after 1 second. After 3 the item is put on and the dialog fades out,
        // without asking the player.
        dialogManager.CreateDialog<CollectionItemUnlockedDialog>(CollectionItemUnlockedDialog.Path)!.Play(
            collectionId, item.CollectableId, autoSelectItem: true, autoHideAfterAnimation: true, fireworksShowDelay: 1,
            hideOrMoveAfterSeconds: 3);
    }
}
