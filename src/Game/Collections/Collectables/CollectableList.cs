using Engine;

namespace Game;

/// <summary>All items of a collection, whoever has them.</summary>
public interface ICollectableList
{
    /// <summary>Never none: for an id that nobody knows it is a stand-in.</summary>
    Collectable GetItemById(int itemId);

    IEnumerable<Collectable> GetItemByTier(SelectableItemTier tier);

    IReadOnlyList<Collectable> GetAllItems();

    bool ContainsItem(int itemId);
}

/// <summary>The items that come with the program: what is registered under "Collections/" and the collection's id.</summary>
public sealed class CollectableList : ICollectableList
{
    private readonly string collectionId;
    private readonly Collectable[] items;
    [Inject] private readonly Container container = null!;

    public CollectableList(string collectionId)
    {
        this.collectionId = collectionId;
        items = [.. Resources.LoadAll<Collectable>($"Collections/{collectionId}").Select(item => item with { CollectionId = collectionId })];
    }

    public Collectable GetItemById(int itemId)
    {
        foreach (var item in items)
        {
            if (item.Id == itemId) return item;
        }
        container.TryResolve<ICollectableManager>(out var manager, collectionId);
        return Collectable.UnknownItemFromCollection(collectionId, items, manager);
    }

    public IEnumerable<Collectable> GetItemByTier(SelectableItemTier tier) => items.Where(item => item.Tier == tier);

    public IReadOnlyList<Collectable> GetAllItems() => items;

    public bool ContainsItem(int itemId) => Array.Exists(items, item => item.Id == itemId && item.IsKnownToClient);
}
