using Engine;
using Externals;

namespace Game;

/// <param name="IsRealSet">False for the list of what the player used lately or often.</param>
public sealed record SetInfo(int Id, IEnumerable<Collectable> Items, bool IsRealSet);

/// <summary>A collection, set by set.</summary>
public interface ICollectionSets
{
    event Action? OnMostRecentMostUsedReset;

    SetInfo GetSet(int setId);

    IReadOnlyList<int> GetValidSetIds();

    List<SetInfo> GetAllRealSets();

    /// <summary>The real ones, and last the most recent and most used items.</summary>
    List<SetInfo> GetAllSets();

    /// <summary>By turns a recent, an often used and a new item.</summary>
    SetInfo GetMostRecentMostUsedSet();

    void ResetMostRecentUsed();
}

/// <inheritdoc/>
public sealed class CollectionSets(string collectionId) : ICollectionSets
{
    public const int FakeSetId = int.MinValue;

    [Inject] private readonly Container container = null!;
    private int[]? validSetIds;
    private SetInfo? mostRecentMostUsed;

    public event Action? OnMostRecentMostUsedReset;

    private IReadOnlyList<Collectable> Items => container.Resolve<ICollectableList>(collectionId).GetAllItems();

    public SetInfo GetSet(int setId) =>
        setId == FakeSetId ? GetMostRecentMostUsedSet() : new SetInfo(setId, Items.Where(item => item.SetId == setId), IsRealSet: true);

    public IReadOnlyList<int> GetValidSetIds() => validSetIds ??= [.. Items.Select(static item => item.SetId).Distinct()];

    public List<SetInfo> GetAllRealSets() => [.. GetValidSetIds().Select(GetSet)];

    public List<SetInfo> GetAllSets() => [.. GetAllRealSets(), GetMostRecentMostUsedSet()];

    public SetInfo GetMostRecentMostUsedSet()
    {
        if (mostRecentMostUsed is not null) return mostRecentMostUsed;
        if (container.TryResolve<ICollectableUsageTracker>(out var tracker, collectionId))
            return mostRecentMostUsed = new SetInfo(FakeSetId, Interleave(tracker), IsRealSet: false);
        LogUtil.LogError($"CollectableUsageTracker was null for {collectionId}");
        return new SetInfo(FakeSetId, [], IsRealSet: false);
    }

    public void ResetMostRecentUsed()
    {
        mostRecentMostUsed = null;
        OnMostRecentMostUsedReset?.Invoke();
    }

    private List<Collectable> Interleave(ICollectableUsageTracker tracker)
    {
        var manager = container.Resolve<ICollectableManager>(collectionId);
        IEnumerable<Collectable>[] lists =
        [
            Items.Where(item => manager.IsUnlocked(item.Id)).OrderByDescending(item => tracker.GetLastActivationTimeFor(item.Id)),
            Items.Where(item => tracker.GetUseCountFor(item.Id) > 1).OrderByDescending(item => tracker.GetUseCountFor(item.Id)),
            Items.Where(item => tracker.IsNew(item.Id)),
        ];
        return [.. lists.SelectMany(static list => list.Index()).OrderBy(static entry => entry.Index)
            .Select(static entry => entry.Item).DistinctBy(static item => item.Id)];
    }
}
