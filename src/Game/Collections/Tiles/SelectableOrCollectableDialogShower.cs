using Externals;

namespace Game;

/// <summary>Announces an item that the player got otherwise than from a giftbox.</summary>
public sealed class SelectableOrCollectableDialogShower(CollectableProvider collectables, DialogManager dialogManager)
{
    /// <summary>Opens nothing for an item that this program doesn't know.</summary>
    public IDialog? Show(int itemId, string collectionId) =>
        collectables.Get(itemId, collectionId).IsKnownToClient ? NewCollectableUnlockedDialog.Open(dialogManager, collectionId, [itemId]) : null;
}
