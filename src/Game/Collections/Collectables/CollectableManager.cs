/*
 * Tracks how many cards the player has of each item in one collection, and works out from them
 * what is unlocked. Counts arrive through SetAuthInfo and through the connection's
 * OnCollectionModified; both end in SetCards, which replaces all counts and then raises
 * OnOwnedCollectableInfoChange. Injected has to run before the unlock queries, because they look
 * items up in List.
 */
using System.Diagnostics.CodeAnalysis;
using DataMainServer.CollectablesService;
using Engine;

namespace Game;

/// <summary>What the player has of a collection.</summary>
public interface ICollectableManager
{
    event Action? OnOwnedCollectableInfoChange;

    string CollectionId { get; }

    /// <summary>How many cards of each item; those without a card are not listed.</summary>
    IReadOnlyDictionary<int, int> OwnedCardCount { get; }

    int DefaultCollectableId { get; }

    /// <summary>The player has something special.</summary>
    bool IsFeatureActive { get; }

    bool IsAnyUnlocked { get; }

    CollectableConfigData? Config { get; }

    bool IsDefault(int itemId);

    bool IsUnlocked(int itemId);

    int GetCardsToUnlock(int itemId);

    /// <summary>As the server tells it; other collections are ignored.</summary>
    void SetAuthInfo(CollectionUserState state);

    bool TryFindFirstLockedId_PreferLowTier(out int itemId);
}

/// <inheritdoc/>
public class CollectableManager(string collectionId) : ICollectableManager
{
    public const int
        DEFAULT_COLLECTABLE_ID = 0, CARDS_TO_UNLOCK = ItemCatalogue.CardsToUnlock,
        COLLECTABLE_FROM_UNKNOWN_COLLECTION_ID = -1, UNKNOWN_COLLECTABLE_FROM_KNOWN_COLLECTION_ID = -2;

    private Dictionary<int, int> ownedCardCount = [];

    public event Action? OnOwnedCollectableInfoChange;

    public string CollectionId { get; } = collectionId;

    public IReadOnlyDictionary<int, int> OwnedCardCount => ownedCardCount;

    public int DefaultCollectableId => DEFAULT_COLLECTABLE_ID;

    public bool IsFeatureActive => IsAnyUnlocked;

    /// <summary>
    /// Looks at cards alone, so an item that everybody has doesn't make this true.
    /// </summary>
    public bool IsAnyUnlocked => ownedCardCount.Values.Any(static count => count >= CARDS_TO_UNLOCK);

    public CollectableConfigData? Config { get; private set; }

    [AllowNull]
    protected ICollectableList List { get; private set; }

    [AllowNull]
    protected MainServerConnection MainServer { get; private set; }

    public bool IsDefault(int itemId) => List.GetItemById(itemId).IsUnlockedByDefault;

    public bool IsUnlocked(int itemId) => GetCardsToUnlock(itemId) <= 0;

    public int GetCardsToUnlock(int itemId) => IsDefault(itemId) ? 0 : CARDS_TO_UNLOCK - ownedCardCount.GetValueOrDefault(itemId);

    public void SetAuthInfo(CollectionUserState state)
    {
        if (state.CollectionId == CollectionId) SetCards(state.UserState);
    }

    public bool TryFindFirstLockedId_PreferLowTier(out int itemId)
    {
        // The sort is stable, so within a tier the order of the list decides. Only items shown as
        // coming from giftboxes are considered.
        var found = List.GetAllItems().Where(static item => item.DisplayAsIfCanDropFromGiftbox).OrderBy(static item => item.Tier)
            .FirstOrDefault(item => !IsUnlocked(item.Id));
        itemId = found?.Id ?? -1;
        return found is not null;
    }

    [Inject]
    public virtual void Injected(Container container)
    {
        List = container.Resolve<ICollectableList>(CollectionId);
        Config = container.TryResolve<CollectableConfig>(out var config, CollectionId) ? config.Data : null;
        MainServer = container.Resolve<MainServerConnection>();
        MainServer.CollectablesService.OnCollectionModified += change =>
        {
            if (change.CollectionId == CollectionId) SetCards(change.CollectionAfterModification);
        };
    }

    private void SetCards(GetCollectionRes? state)
    {
        // Entries without cards are dropped: 3 of item 5 and 0 of item 7 leave just item 5. A null
        // state empties the collection. The result is a new dictionary, so one taken earlier from
        // OwnedCardCount keeps its old counts.
        ownedCardCount = state?.OwnedPiecesByItemId?.Where(static item => item.Value > 0).ToDictionary() ?? [];
        OnOwnedCollectableInfoChange?.Invoke();
    }
}
