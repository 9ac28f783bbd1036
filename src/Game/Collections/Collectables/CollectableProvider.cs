using DataMainServer.CollectablesService;
using Engine;

namespace Game;

/// <summary>Finds an item of any collection.</summary>
public class CollectableProvider
{
    [Inject] private readonly Container container = null!;

    /// <summary>Never none: what this program doesn't know has a stand-in.</summary>
    public Collectable Get(int itemId, string? collectionId) =>
        collectionId is not null && container.TryResolve<ICollectableList>(out var list, collectionId)
            ? list.GetItemById(itemId)
            : Collectable.ItemFromUnknownCollection();
}

/// <inheritdoc/>
public sealed class SelectableProvider : CollectableProvider;

/// <summary>Finds a service of every collection.</summary>
public sealed class AllCollectionResolver
{
    [Inject] private readonly Container container = null!;

    public IReadOnlyList<string> GetAllCollectionIds() => ItemCatalogue.CollectionIds;

    public List<T> ResolveAll<T>() => [.. GetAllCollectionIds().SelectMany(id => container.ResolveAll<T>(id))];
}
