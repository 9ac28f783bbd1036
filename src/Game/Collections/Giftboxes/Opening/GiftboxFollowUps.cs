using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// What the openings have brought since the player was last shown his new items, and the dialogs that follow the last box.
/// </summary>
public sealed class GiftboxFollowUps(Container project, AllCollectionResolver collections)
{
    /// <summary>Without the spare ones.</summary>
    public int CountGainedCards() => Changes().Sum(static collection => collection.Changes.GainedCards.Values.Sum());

    public void Queue(StartSequence sequence, DialogManager dialogs, bool hasExtraCard)
    {
        if (hasExtraCard) sequence.AddDialog(() => GiftboxExtraRewardsDialog.Offer(dialogs));
        foreach (var (id, changes) in Changes())
        {
            if (project.Resolve<ICollectableManager>(id).Config is { ShowUnlockedItemsAfterGiftboxOpening: false }) continue;
            // Asked again in its turn: the extra card may unlock one more, and an earlier run's dialog may have shown these.
            if (hasExtraCard || NewCollectableUnlockedDialog.ShouldShow(changes)) sequence.AddDialog(() => ShowUnlocked(dialogs, id));
        }
    }

    private IDialog? ShowUnlocked(DialogManager dialogs, string collectionId)
    {
        var unlocked = ChangesOf(collectionId).UnlockedItems;
        if (unlocked.Count == 0) return null;
        if (collectionId != CollectablesServiceConstants.AvatarFramesCollectablesId || unlocked.Count > 1)
            return NewCollectableUnlockedDialog.Open(dialogs, collectionId, unlocked);

        // A single frame is tried on: the player sees himself in it.
        LastSeen(collectionId).LastSummaryScreenDisplayTimeUtc = TimeGetter.UtcNow;
        var fitting = dialogs.CreateDialog<EquipAvatarFrameDialog>(EquipAvatarFrameDialog.Path)!;
        fitting.Set(unlocked[0]);
        return fitting.SceneObject.GetComponentInParent<IDialog>();
    }

    private IEnumerable<(string Id, GetChangesRes Changes)> Changes() =>
        collections.GetAllCollectionIds().Select(id => (id, ChangesOf(id)));

    private GetChangesRes ChangesOf(string collectionId) =>
        project.Resolve<CollectionGiftboxTracker>(collectionId).GetChanges(LastSeen(collectionId).LastSummaryScreenDisplayTimeUtc);

    private LastSeenUnlockedDialogTimeProvider LastSeen(string collectionId) =>
        project.Resolve<LastSeenUnlockedDialogTimeProvider>(collectionId);
}
