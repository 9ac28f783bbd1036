/*
 * Passes what the server says about the player's collections to the manager of each, resolved from
 * the container by collection id. The first class keeps the sign-in answer and writes later
 * changes into its matching entry before handing that on, so the sign-in has to be set first. The
 * second does the like for active items but stores nothing. A collection without a manager is
 * logged and skipped.
 */
using DataMainServer.ActivatableCollectables;
using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>Keeps the cards as the server told them at the sign-in and since, and hands each collection its own.</summary>
public sealed class CollectableManagerAuthInfoProvider
{
    [Inject] private readonly Container container = null!;

    public CollectablesAuthInfo? CollectableAuthInfo { get; private set; }

    [Inject]
    public void Injected(MainServerConnection mainServer) =>
        mainServer.CollectablesService.OnCollectionModified += change => Set(change.CollectionAfterModification, change.CollectionId);

    public void Set(CollectablesAuthInfo? info)
    {
        CollectableAuthInfo = info;
        // The answer is already stored at this point. An exception from one manager, or from a
        // listener to its event, ends the loop, and the collections after it are not handed their
        // state.
        try
        {
            foreach (var state in info?.Collections ?? []) HandOver(state);
        }
        catch (Exception exception)
        {
            LogUtil.LogError($"CollectableManagerAuthInfoProvider ex: {exception}");
        }
    }

    public void Set(GetCollectionRes? stateAfter, string? collectionId)
    {
        // A change is logged and dropped if there is no sign-in answer yet or it has no entry for
        // this collection.
        if (CollectableAuthInfo?.Collections?.Find(known => known.CollectionId == collectionId) is not { } state)
        {
            LogUtil.LogError($"CollectablesRepStorage Set not found collecting with id {collectionId}");
            return;
        }
        state.UserState = stateAfter;
        HandOver(state);
    }

    private void HandOver(CollectionUserState state)
    {
        if (container.TryResolve<ICollectableManager>(out var manager, state.CollectionId)) manager.SetAuthInfo(state);
        else LogUtil.LogError($"Null collectableManager {state.CollectionId} and server sends us data for that collection.");
    }
}

/// <summary>Hands the active items of a sign-in to the collections that have no source of their own for theirs.</summary>
public sealed class SelectableManagerAuthInfoProvider
{
    [Inject] private readonly Container container = null!;

    public void Set(AllUserActivatableCollectionsState? state)
    {
        foreach (var (collectionId, itemId) in state?.ActiveItemIdByCollectionId ?? [])
        {
            // The manager gets the whole state and not just its own item; itemId serves the log
            // message.
            if (container.TryResolve<SelectableManager>(out var manager, collectionId)) manager.SetActivatableCollectablesInfo(state);
            else LogUtil.LogError($"Null selectableManager {collectionId} for active item: {itemId}");
        }
    }
}
