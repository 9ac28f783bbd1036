using Engine;
using static Game.ISelectableManager;

namespace Game;

/// <summary>A collection whose active item only this run of the program knows. It begins with the one that was used last.</summary>
public sealed class SelectableManager_ClientOnlyServer(string collectionId) : SelectableManager(collectionId)
{
    public override void Injected(Container container)
    {
        base.Injected(container);
        if (!container.TryResolve<ICollectionSets>(out var sets, CollectionId)) return;
        ChosenId = sets.GetMostRecentMostUsedSet().Items.FirstOrDefault()?.Id ?? DefaultCollectableId;
        // That list was made before the server told what the player has.
        OnOwnedCollectableInfoChange += sets.ResetMostRecentUsed;
    }

    protected override void Change(int itemId, Action completed, Action failed)
    {
        Activate(itemId, ChangeReason.ClientRequestedChangeToDifferentItemThanWhatHeHasBefore);
        completed();
    }
}
