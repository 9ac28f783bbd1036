/*
 * Sells one locked item at a price that depends on its tier. Build puts the parts together, and
 * Set must then supply the item before anything useful is shown or bought. The product id that Set
 * gives to the price tag is the one Buy orders, so the price shown and the product bought agree.
 * Both Set and Buy first make sure that the player doesn't own the item yet.
 */
using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Sells one item to a player who doesn't want to wait for its cards.</summary>
public sealed class PurchaseCollectableItemDialog : Component
{
    public const string Path = "UI/BuyCollectableDialog";

    [Inject] private readonly Container container = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly PersonalizedIAPHelper personalized = null!;
    private readonly ItemShowcase showcase = new();
    private readonly GlazedButton buy = new() { Kind = ButtonKind.Lemon };
    private readonly Label cardsText = Notice.Text();
    private readonly PriceTag price;
    /// <summary>
    /// An empty item until Set, so Manager must not be used before that.
    /// </summary>
    private Collectable item = new();

    /// <summary>
    /// A field initialiser can't refer to another instance field, so the tag gets its button here.
    /// </summary>
    private PurchaseCollectableItemDialog() => price = new PriceTag { Button = buy };

    private ICollectableManager Manager => container.Resolve<ICollectableManager>(item.CollectionId);

    public static ScreenObject Build()
    {
        var (frame, sale) = (new DialogSimple(), new PurchaseCollectableItemDialog());
        var panel = Notice.Panel(
            "BuyCollectableDialog", 520, sale.showcase.Row(250), Notice.Row(sale.cardsText), Notice.Buttons(sale.buy), Notice.Close(frame));
        sale.buy.SceneObject.Name = "BuyItem";
        foreach (var part in (Component[])[sale, sale.price, new CloseDialogUponAnyPurchaseSuccess()]) panel.AddComponent(part);
        return DialogScreen.Around(frame, panel);
    }

    /// <summary>
    /// Any tier other than Legendary and Rare falls to the lowest price.
    /// </summary>
    public static string ProductOf(SelectableItemTier tier) => tier switch
    {
        SelectableItemTier.Legendary => IAPProductIdList.PersonalizedTier10,
        SelectableItemTier.Rare => IAPProductIdList.PersonalizedTier2,
        _ => IAPProductIdList.PersonalizedTier1,
    };

    public void Set(Collectable collectable)
    {
        item = collectable;
        // Comes before the showcase and the text are filled, as the dialog is already closing for
        // an owned item.
        if (CloseIfOwned()) return;
        showcase.Show(item);
        price.ProductId = ProductOf(item.Tier);
        cardsText.Text = Translator.T(LocKey.BUY_COLLECTABLE_TEXT, Manager.GetCardsToUnlock(item.Id));
    }

    protected override void OnCreated() => buy.Clicked += Buy;

    private void Buy()
    {
        // Asked again, because the item may have been unlocked since the dialog opened.
        if (CloseIfOwned()) return;
        // The product only stands for a price. Which item it buys is told by the rewards declared
        // with it.
        personalized.DeclareAndPurchase(
            new PersonalizedIapRewards { SpecificItemFromCollection = new() { CollectionId = item.CollectionId, CollectableId = item.Id } },
            price.ProductId, $"{nameof(PurchaseCollectableItemDialog)}_{item.CollectionId}");
    }

    /// <summary>
    /// When it returns true it has already logged the error and closed the dialog, so the caller
    /// only has to stop.
    /// </summary>
    private bool CloseIfOwned()
    {
        if (!Manager.IsUnlocked(item.Id)) return false;
        LogUtil.LogError($"You should not try to buy PurchaseCollectableItemDialog for unlocked item ({item.Id}-{item.CollectionId})");
        dialog.CloseDialog();
        return true;
    }
}
