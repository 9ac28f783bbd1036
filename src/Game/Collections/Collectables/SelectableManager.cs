using System.Diagnostics.CodeAnalysis;
using DataMainServer.ActivatableCollectables;
using Engine;
using Externals;
using Zuvo.NetworkRpc;
using static Game.ISelectableManager;

namespace Game;

/// <summary>A collection of which the player uses one item. A change holds at once; the server hears of it afterwards.</summary>
public class SelectableManager(string collectionId) : CollectableManager(collectionId), ISelectableManager
{
    public event Action<int, ChangeReason>? OnActiveSelectableChange;

    public virtual int ActiveSelectableId => PendingId ?? ChosenId;

    public bool IsActiveSelectableDefault => ActiveSelectableId == DEFAULT_COLLECTABLE_ID;

    public bool HasNewKnownSelectable => List.GetAllItems().Any(item => Tracker.IsNew(item.Id));

    public SelectableConfigData? SelectableConfig { get; private set; }

    protected int ChosenId { get; set; }

    /// <summary>The latest choice, until the server has answered: a sign-in meanwhile tells of the item from before.</summary>
    protected int? PendingId { get; set; }

    [AllowNull]
    protected ICollectableUsageTracker Tracker { get; private set; }

    public override void Injected(Container container)
    {
        base.Injected(container);
        SelectableConfig = container.TryResolve<SelectableConfig>(out var config, CollectionId) ? config.SelectableData : null;
        Tracker = container.Resolve<ICollectableUsageTracker>(CollectionId);
    }

    public bool IsNewForClient(int selectableId) => Tracker.IsNew(selectableId) && List.ContainsItem(selectableId);

    public bool TryGetRandomCollected(Func<Collectable, bool> predicate, [NotNullWhen(true)] out Collectable? item)
    {
        Collectable[] fitting = [.. List.GetAllItems().Where(item => !item.IsUnlockedByDefault && IsUnlocked(item.Id) && predicate(item))];
        item = fitting.Length > 0 ? fitting[SharedRandom.Range(0, fitting.Length)] : null;
        return item is not null;
    }

    /// <summary>As the server tells it at a sign-in.</summary>
    public void SetActivatableCollectablesInfo(AllUserActivatableCollectionsState? state)
    {
        if (state?.ActiveItemIdByCollectionId is { } active && active.TryGetValue(CollectionId, out int itemId))
            Activate(itemId, ChangeReason.AuthenticationResponse);
    }

    public virtual void ResetActiveSelectableWithoutReportingToServer(ChangeReason reason) => Activate(DEFAULT_COLLECTABLE_ID, reason);

    public virtual void ChangeActiveSelectable(int selectableId, Action? onComplete = null, Action? onFail = null,
        EngineObject? target = null)
    {
        var (completed, failed) = (CallbackWithTarget.Create(onComplete, target), CallbackWithTarget.Create(onFail, target));
        if (!IsUnlocked(selectableId))
        {
            LogUtil.LogError($"We shouldn't call change selectable when it's not unlocked yet. ({selectableId}, {CollectionId})");
            failed.Invoke();
        }
        else if (selectableId == ActiveSelectableId)
        {
            if (SelectableConfig is { AllowSwitchToSameIdAsSelectedBefore: true })
                Tell(ChangeReason.ClientRequestedChangeToSameItemHeHadBefore);
            completed.Invoke();
        }
        else
        {
            Change(selectableId, () => completed.Invoke(), () => failed.Invoke());
        }
    }

    /// <summary>To an item that the player has.</summary>
    protected virtual void Change(int itemId, Action completed, Action failed) => ChangeAhead("selectable", itemId, completed, failed,
        () => MainServer.ActivatableCollectablesService.MarkItemActive(new() { CollectionId = CollectionId, ItemId = itemId }));

    /// <summary>Doesn't wait for the server, and takes the change back when that can't be told.</summary>
    /// <param name="kind">What the log calls the item.</param>
    protected void ChangeAhead<T>(string kind, int itemId, Action completed, Action failed, Func<RpcCall<T>> report)
    {
        PendingId = itemId;
        Tell(ChangeReason.ClientRequestedChangeToDifferentItemThanWhatHeHasBefore);
        report().Insistently()
            .OnComplete(_ =>
            {
                ChosenId = itemId;
                Settle(itemId);
                Tracker.AddActivationFor(itemId);
                completed();
            })
            .OnFailed(() =>
            {
                Settle(itemId);
                LogUtil.Log($"Failed to change active {kind}. Fallback to previous: {ActiveSelectableId}");
                Tell(ChangeReason.SetCallFailed_ResettingToDefault);
                failed();
            });
    }

    /// <summary>A later choice stays: it is on its way.</summary>
    protected void Settle(int itemId)
    {
        if (PendingId == itemId) PendingId = null;
    }

    protected void Activate(int itemId, ChangeReason reason)
    {
        ChosenId = itemId;
        Tell(reason);
    }

    protected void Tell(ChangeReason reason) => OnActiveSelectableChange?.Invoke(ActiveSelectableId, reason);
}
