using Externals;

namespace Game;

/// <summary>Announces an item that the player got otherwise than from a giftbox.</summary>
public sealed class SelectableOrCollectableDialogShower(CollectableProvider collectables, DialogManager dialogManager)
{
    /// <summary>Does nothing for an item that this program doesn't know.</summary>
    public void Show(int itemId, string collectionId)
    {
        if (collectables.Get(itemId, collectionId).IsKnownToClient)
            dialogManager.CreateDialog<NewCollectableUnlockedDialog>(NewCollectableUnlockedDialog.Path)!.Set(collectionId, itemId);
    }
}
