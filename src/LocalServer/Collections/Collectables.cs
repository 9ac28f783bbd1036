/*
 * Keeps the number of cards that players hold of each item, and derives from it what they own.
 * Gifts, draws and the debug calls all reach the private Change, which edits a copy, stores it if
 * it differs and pushes the collection to the player. GiveDrawn adds the exchange of spare cards
 * for charges, and GiveLackingCard chooses a card and hands it to GiveDrawn. Mark can also take
 * cards away, and then raises CardsTaken so that listeners can react.
 */
using DataMainServer.Auth;
using DataMainServer.CollectablesService;
using DataMainServer.Giftboxes;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer;

/// <summary>
/// The keys of the first three tables but ProductForSet's are item tiers or collection ids:
/// charges, weights and ProductForItem go by tier, ProductForSet by collection.
/// </summary>
[DataFile("collections.json")]
public sealed record CollectionRules(
    Dictionary<int, int> ChargesForSpareCard, Dictionary<int, double> WildCardWeights, double BegunItemWeight,
    Dictionary<int, string> ProductForItem, Dictionary<string, string> ProductForSet) : IChecked
{
    /// <summary>
    /// Tiers 1 to 3 are looked up later by plain indexing, which throws on a missing key. A missing
    /// number reads as 0 here, so one test catches both absent and non-positive values.
    /// </summary>
    public void Check(DataCheck check)
    {
        int[] tiers = [1, 2, 3];
        check.That(tiers.All(tier => ChargesForSpareCard.GetValueOrDefault(tier) > 0), nameof(ChargesForSpareCard),
            "tiers 1 to 3 need charges");
        check.That(tiers.All(tier => WildCardWeights.GetValueOrDefault(tier) > 0), nameof(WildCardWeights), "tiers 1 to 3 need a weight");
        check.That(tiers.All(ProductForItem.ContainsKey), nameof(ProductForItem), "tiers 1 to 3 need a product");
        check.That(BegunItemWeight >= 1, nameof(BegunItemWeight), "it can't be below 1");
    }
}

/// <summary>The cards that a player holds, by collection and item.</summary>
[StoredAs("HeldCards")]
public sealed class HeldCards
{
    /// <summary>
    /// A missing item means no cards. The counts that Collectables writes run from 1 to the number
    /// that unlocks an item.
    /// </summary>
    public Dictionary<string, Dictionary<int, int>> ByCollection { get; init; } = [];
}

/// <summary>Who has which cards. Nobody holds more of an item than unlock it, and every change is pushed before its answer.</summary>
public sealed class Collectables(
    Shelf<HeldCards> shelf, CollectionRules rules, Ledger ledger, Sessions sessions, Outbox outbox, Random luck)
    : Feature, IItemKeeper, ICollectablesServiceHandler<Session>
{
    private const int Whole = ItemCatalogue.CardsToUnlock;

    /// <summary>A player has lost cards. Only developers' calls do that.</summary>
    public event Action<string>? CardsTaken;

    /// <summary>How many cards of each item the player has. Items without cards are left out.</summary>
    public Dictionary<int, int> CardsOf(string userId, string collectionId) =>
        shelf.Of(userId).ByCollection.GetValueOrDefault(collectionId) ?? [];

    /// <summary>
    /// An item that the catalogue doesn't know is never owned, whatever cards are stored. One that
    /// is unlocked by default is owned without cards, and others need the full number.
    /// </summary>
    public bool Owns(string userId, string collectionId, int itemId) => ItemCatalogue.Find(collectionId, itemId) is { } item
        && (item.IsUnlockedByDefault || CardsOf(userId, collectionId).GetValueOrDefault(itemId) >= Whole);

    /// <summary>The items that the player has collected, without those that everybody has.</summary>
    public List<int> Collected(string userId, string collectionId) =>
        [.. CardsOf(userId, collectionId).Where(cards => cards.Value >= Whole).Select(cards => cards.Key).Order()];

    public void GiveCards(string userId, ItemCards cards) => Give(userId, [cards], CollectionModifiedReason.DEFAULT);

    /// <summary>Spare cards are dropped. Each collection that changes is pushed once.</summary>
    public void Give(string userId, IEnumerable<ItemCards> cards, CollectionModifiedReason reason)
    {
        foreach (var collection in cards.GroupBy(card => card.Collection))
        {
            // The catalogue lookup can refuse in the middle of the loop. As the loop works on a
            // copy, this collection then stays as it was, but collections handled before it keep
            // their new cards.
            Change(userId, collection.Key, reason, held =>
            {
                foreach (var (_, id, count) in collection)
                {
                    var item = ItemCatalogue.Find(collection.Key, id) ?? throw new Refusal($"{collection.Key} has no item {id}");
                    // The count is capped before the addition as well, so a huge one can't
                    // overflow the sum. If 10 cards unlocked an item, 7 held and 5 given would
                    // make 10. Zero and negative counts change nothing.
                    if (count > 0 && !item.IsUnlockedByDefault)
                        held[id] = Math.Min(Whole, held.GetValueOrDefault(id) + Math.Min(Whole, count));
                }
            });
        }
    }

    /// <summary>Gives cards that were drawn: spare ones turn into charges.</summary>
    /// <returns>What the client turns over.</returns>
    public BoxRewardItem GiveDrawn(string userId, CatalogueItem item, int count, CollectionModifiedReason reason)
    {
        // This has to be worked out before Give, which caps the holding and so hides what was
        // spare. If 10 cards unlocked an item, 8 held and 5 drawn would leave 3 spare; at 20
        // charges for a card of that tier they turn into 60.
        int spare = Math.Max(0, CardsOf(userId, item.CollectionId).GetValueOrDefault(item.Id) + count - Whole);
        int charges = spare * rules.ChargesForSpareCard[item.Tier], earned = 0;
        Give(userId, [new ItemCards(item.CollectionId, item.Id, count)], reason);
        // The answer below reads earned at once, so it relies on Ahead having run this action by
        // the time it returns. The client is told both the calculated charges and the amount that
        // the ledger reports.
        outbox.Ahead(() => earned = ledger.GiveFreeCharges(userId, charges));
        return new BoxRewardItem
        {
            Type = GiftboxRewardType.COLLECTABLE, CollectionId = item.CollectionId, TypeItemId = $"{item.Id}", Count = count,
            DuplicateCardsCount = spare, DuplicateCardsConvertedChargesCount = charges, ActuallyEarnedCharges = earned,
        };
    }

    public List<BoxRewardItem> GiveWildCard(string userId) => GiveLackingCard(userId, CollectionModifiedReason.DEFAULT);

    /// <summary>One card of something that the player lacks, as long as there is such a thing.</summary>
    public List<BoxRewardItem> GiveLackingCard(string userId, CollectionModifiedReason reason)
    {
        var held = shelf.Of(userId).ByCollection;
        CatalogueItem[] drawn = [.. ItemCatalogue.CollectionIds.SelectMany(ItemCatalogue.Of).Where(item => item.IsDrawn)];
        var lacking = Array.FindAll(drawn, item => Held(item) < Whole);
        // When nothing is lacking, any drawn item may come up. Its card is then spare, and
        // GiveDrawn turns it into charges.
        var card = luck.Pick(lacking.Length > 0 ? lacking : drawn, Weight);
        return [GiveDrawn(userId, card, 1, reason)];

        // With a tier weight of 5 and a begun weight of 3, an item with some cards weighs 15 and
        // an untouched one 5. If all items are complete, the factor applies to all alike and only
        // the tiers matter.
        double Weight(CatalogueItem item) => rules.WildCardWeights[item.Tier] * (Held(item) > 0 ? rules.BegunItemWeight : 1);

        // A collection without any entry and an item without cards both count as 0.
        int Held(CatalogueItem item) => held.GetValueOrDefault(item.CollectionId)?.GetValueOrDefault(item.Id) ?? 0;
    }

    public CollectablesAuthInfo AllOf(string userId) => new()
    {
        Collections = [.. ItemCatalogue.CollectionIds
            .Select(id => new CollectionUserState { CollectionId = id, UserState = StateOf(userId, id) })],
    };

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        snapshot.CollectablesAuthInfo = AllOf(account.Id);
        // The dice are sent a second time inside ChargesInfo, which must already be in the
        // snapshot when this runs.
        snapshot.ChargesInfo!.OwnedDicesState = new() { DiceIdToOwnedCardCount = CardsOf(account.Id, DiceCollectablesId) };
    }

    /// <summary>Anybody's: profiles show them.</summary>
    public GetCollectionRes GetCollection(Session caller, GetCollectionReq request) =>
        StateOf(string.IsNullOrEmpty(request.UserId) ? caller.UserId : request.UserId, request.CollectionId ?? "");

    public GetAllUserCollectionsStateRes GetAllUserCollectionsState(Session caller, GetAllUserCollectionsStateReq request) => new()
    {
        Collections = [.. ItemCatalogue.CollectionIds
            .Select(id => new CollectionInfoWithUserState { Info = InfoOf(id), UserState = StateOf(caller.UserId, id) })],
    };

    public DEBUG_MarkAsCollectedRes DEBUG_MarkAsCollected(Session caller, DEBUG_MarkAsCollectedReq request) =>
        new() { StateAfter = Mark(caller.UserId, request.CollectionId, item => item.Id == request.ItemId, isCollected: true) };

    public DEBUG_MarkAsUncollectedRes DEBUG_MarkAsUncollected(Session caller, DEBUG_MarkAsUncollectedReq request) =>
        new() { StateAfter = Mark(caller.UserId, request.CollectionId, item => item.Id == request.ItemId, isCollected: false) };

    /// <summary>
    /// A negative set id means the whole collection; otherwise only the items of that set are
    /// marked.
    /// </summary>
    public DEBUG_MarkAllAsCollectedRes DEBUG_MarkAllAsCollected(Session caller, DEBUG_MarkAllAsCollectedReq request) => new()
    {
        StateAfter = Mark(caller.UserId, request.CollectionId, item => request.SetId < 0 || item.SetId == request.SetId, isCollected: true),
    };

    public DEBUG_MarkAllAsUncollectedRes DEBUG_MarkAllAsUncollected(Session caller, DEBUG_MarkAllAsUncollectedReq request) =>
        new() { StateAfter = Mark(caller.UserId, request.CollectionId, _ => true, isCollected: false) };

    private static CollectionInfo InfoOf(string collectionId) => new()
    {
        Id = collectionId,
        PiecesRequiredToUnlockItem = Whole,
        CollectableItems = [.. ItemCatalogue.Of(collectionId).Select(item => new CollectableItemInfo
        {
            Id = item.Id, Tier = item.Tier, SetId = item.SetId, CanDropInGiftbox = item.CanDropFromGiftbox,
            IsUnlockedByDefault = item.IsUnlockedByDefault, BoundSeasonPassNumber = item.BoundSeasonPassNumber,
        })],
    };

    private GetCollectionRes StateOf(string userId, string collectionId) => new() { OwnedPiecesByItemId = CardsOf(userId, collectionId) };

    /// <summary>
    /// Sets the chosen items to complete or removes their cards, and returns the state afterwards.
    /// Items unlocked by default are passed over, as they need no cards and can't be lost.
    /// </summary>
    private GetCollectionRes Mark(string userId, string? collectionId, Func<CatalogueItem, bool> isMeant, bool isCollected)
    {
        collectionId ??= "";
        Change(userId, collectionId, CollectionModifiedReason.ADMIN_MODIFICATION, held =>
        {
            foreach (var item in ItemCatalogue.Of(collectionId).Where(item => !item.IsUnlockedByDefault && isMeant(item)))
            {
                if (isCollected) held[item.Id] = Whole;
                else held.Remove(item.Id);
            }
        });
        // Raised after the change is stored, because listeners ask Owns again and must see the
        // loss. It is raised even if there was nothing to remove.
        if (!isCollected) CardsTaken?.Invoke(userId);
        return StateOf(userId, collectionId);
    }

    /// <summary>
    /// The way by which this class alters held cards. The callback may edit its dictionary freely:
    /// nothing is stored until it returns, and an exception in it leaves the shelf untouched.
    /// </summary>
    private void Change(string userId, string collectionId, CollectionModifiedReason reason, Action<Dictionary<int, int>> change)
    {
        var before = CardsOf(userId, collectionId);
        var after = new Dictionary<int, int>(before);
        change(after);
        // Both tests are needed. Except finds new items and altered counts but no removals: going
        // from items 1 and 2 to item 1 alone leaves it empty, and only the count tells. An
        // unchanged collection is neither stored nor pushed.
        if (after.Count == before.Count && !after.Except(before).Any()) return;
        shelf.Change(userId, held => held.ByCollection[collectionId] = after);
        outbox.Ahead(() => sessions.Of(userId).PushCollectionModified(new CollectionModifiedEvt
        {
            CollectionId = collectionId,
            CollectionAfterModification = new() { OwnedPiecesByItemId = after },
            CollectionModifiedReason = reason,
        }));
    }
}
