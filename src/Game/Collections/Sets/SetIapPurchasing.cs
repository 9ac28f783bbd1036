/*
 * Sells the missing items of a set in one purchase. SetIapPurchasing decides whether a set is for
 * sale and starts the purchase, and SetIapPurchasingBtn shows the offer and passes the click on.
 * The same test, CanPurchase, governs both whether the offer is visible and whether the purchase
 * goes ahead.
 */
using DataMainServer.CollectablesService;
using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Sells all that a player lacks of a set.</summary>
public interface ISetIapPurchasing
{
    string IapKey { get; }

    bool CanPurchase(string collectionId, int setId);

    void InitializePurchase(string collectionId, int setId, string origin);
}

/// <inheritdoc/>
public sealed class SetIapPurchasing(Container container, PersonalizedIAPHelper personalized) : ISetIapPurchasing
{
    /// <summary>
    /// One product for all sets, however many items are missing.
    /// </summary>
    public string IapKey => IAPProductIdList.PersonalizedTier10;

    /// <summary>
    /// The set must have an id above the default one, its collection must have a manager that
    /// allows buying sets, and something must be missing: 4 of 6 owned can be bought, 6 of 6 or 0
    /// of 0 can't. The last pattern only names the two counts. It comes last, so sets are counted
    /// only where a manager exists.
    /// </summary>
    public bool CanPurchase(string collectionId, int setId) => setId > CollectablesServiceConstants.DefaultSetId
        && container.TryResolve<ICollectableManager>(out var manager, collectionId) && manager.Config is { AllowBuyingSet: true }
        && container.CountSet(collectionId, setId) is var (owned, all) && owned < all;

    public void InitializePurchase(string collectionId, int setId, string origin)
    {
        var wanted = new PersonalizedIapRewards { AllItemsFromSet = new() { CollectionId = collectionId, SetId = setId } };
        // Checked again at the click, since the player's items may have changed after the offer
        // was shown.
        if (CanPurchase(collectionId, setId)) personalized.DeclareAndPurchase(wanted, IapKey, origin);
        else LogUtil.LogError("Cant purchase but tried anyways. Cancelling.");
    }
}

/// <summary>The price of a set, as long as something of it is missing.</summary>
public sealed class SetIapPurchasingBtn : Component
{
    [Inject] private readonly ISetIapPurchasing purchasing = null!;
    [Inject] private readonly IDialog dialog = null!;
    private readonly GlazedButton buy = new() { Kind = ButtonKind.Lemon };
    private readonly PriceTag price;
    /// <summary>
    /// Set overwrites it and the click handler reads it, so a click buys the set given last.
    /// </summary>
    private (string CollectionId, int Id) set;

    private SetIapPurchasingBtn() => price = new PriceTag { Button = buy };

    public static ScreenObject Build()
    {
        var offer = new SetIapPurchasingBtn();
        return new ScreenObject("SetOffer")
        {
            Components = [offer, offer.price],
            Children =
            [
                new ScreenObject("Words")
                {
                    // The lower 64 are kept free for the button, which is 52 high and stands 4
                    // above the edge, leaving 8 between them.
                    Fill = new(0, 0, 0, 64),
                    Components = [BrowsingLook.Words(LocText.UNLOCK_ALL_ITEMS_IN_COLLECTION, Theme.Caption, At.Bottom)],
                },
                new ScreenObject("BuySet") { Place = (At.Bottom, 0, 4, 168, 52), Components = [offer.buy] },
            ],
        };
    }

    /// <summary>Again whenever the player's items change.</summary>
    public void Set(string collectionId, int setId)
    {
        (set, price.ProductId) = ((collectionId, setId), purchasing.IapKey);
        // Hides words and button together. Once hidden, the offer comes back only through another
        // call of Set.
        SceneObject.Active = purchasing.CanPurchase(collectionId, setId);
    }

    /// <summary>
    /// Subscribed once, while Set may run many times, so a click starts just one purchase.
    /// </summary>
    protected override void OnCreated() =>
        buy.Clicked += () => purchasing.InitializePurchase(set.CollectionId, set.Id, dialog.Name + nameof(SetIapPurchasingBtn));
}
