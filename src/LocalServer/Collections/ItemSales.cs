/*
 * Judges and delivers sales of collectable items. Judge recognises a die of a pack, a single item
 * or a set, in this order, and leaves other sales to other sellers. Deliver gives what Lacking
 * finds, so items of a set that the player already owns are passed over.
 */
using DataMainServer.CollectablesService;
using DataMainServer.InAppPurchase;
using DataMainServer.PersistentNotifications;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer;

/// <summary>Sells single items, the missing items of a set, and the die of a pack. What is declared must fit what is paid.</summary>
public sealed class ItemSales(CollectionRules rules, Collectables collectables, Notifications notifications) : Feature, ISeller
{
    public Verdict Judge(Sale sale)
    {
        // The die must be one that giftboxes can drop and have the very tier that the product
        // sells.
        if (sale is { Product.DiceTier: > 0, DiceId: { } diceId })
            return Fits(
                ItemCatalogue.Find(DiceCollectablesId, diceId) is { CanDropFromGiftbox: true } dice && dice.Tier == sale.Product.DiceTier);
        if (sale.Rewards?.SpecificItemFromCollection is { } one)
        {
            // The product must be the one for the item's tier, and the expected rewards name this
            // item alone. An item that the player already owns is refused.
            return Fits(ItemCatalogue.Find(one.CollectionId, one.CollectableId) is { IsDrawn: true } item && Lacking(sale).Length > 0
                && sale.Is(rules.ProductForItem[item.Tier], new PersonalizedIapRewards { SpecificItemFromCollection = one }));
        }
        if (sale.Rewards?.AllItemsFromSet is not { } set) return Verdict.NotMine;
        // The default set isn't for sale, nor is a collection without a product. The product
        // depends on the collection alone, so it is the same whether one item is missing or all.
        return Fits(set.SetId != DefaultSetId && rules.ProductForSet.TryGetValue(set.CollectionId ?? "", out string? productId)
            && Lacking(sale).Length > 0 && sale.Is(productId, new PersonalizedIapRewards { AllItemsFromSet = set }));
    }

    public void Deliver(Sale sale)
    {
        // The list is fixed before Give, since afterwards nothing would be lacking and the
        // notification couldn't name the die.
        var items = Lacking(sale);
        collectables.Give(
            sale.UserId, items.Select(item => new ItemCards(item.CollectionId, item.Id)),
            sale.Rewards?.AllItemsFromSet is null ? CollectionModifiedReason.DEFAULT : CollectionModifiedReason.IAP_UNLOCK_SET);
        if (sale.Product.DiceTier > 0 && items is [var dice])
            notifications.Leave(sale.UserId, PersistentNotificationType.DiceReceived, new NotificationDiceReceived { DiceId = dice.Id });
    }

    /// <summary>
    /// Used once a sale is known to be of a kind sold here: a mismatch is then refused, not passed
    /// on as NotMine.
    /// </summary>
    private static Verdict Fits(bool fits) => fits ? Verdict.Approved : Verdict.Refused;

    private CatalogueItem[] Lacking(Sale sale)
    {
        var wanted = sale switch
        {
            { Rewards.SpecificItemFromCollection: { } one } =>
                ItemCatalogue.Of(one.CollectionId ?? "").Where(item => item.Id == one.CollectableId),
            { Rewards.AllItemsFromSet: { } set } => ItemCatalogue.OfSet(set.CollectionId ?? "", set.SetId),
            { DiceId: { } diceId } => ItemCatalogue.Of(DiceCollectablesId).Where(item => item.Id == diceId),
            _ => [],
        };
        return [.. wanted.Where(item => !collectables.Owns(sale.UserId, item.CollectionId, item.Id))];
    }
}
