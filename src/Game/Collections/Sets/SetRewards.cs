using Engine;
using static Game.ISetRewards;

namespace Game;

/// <summary>Whether a set's reward is still to be had.</summary>
public interface ISetRewards
{
    enum RewardState { CanClaim, AlreadyClaimed, CanNotClaim_NotEnoughItems, CanNotClaim_NoRewardForThisSet }

    event Action? OnModified;

    /// <summary>The counts are told also of a set that has no reward.</summary>
    RewardState GetRewardState(string collectionId, int setId, out int setItemCount, out int ownedSetItemCount);
}

/// <inheritdoc/>
public sealed class SetRewards(ClaimedSetsInfoRepStorage claimedSets, Container container) : ISetRewards
{
    public event Action? OnModified
    {
        add => claimedSets.OnModified += value;
        remove => claimedSets.OnModified -= value;
    }

    public RewardState GetRewardState(string collectionId, int setId, out int setItemCount, out int ownedSetItemCount)
    {
        (ownedSetItemCount, setItemCount) = container.CountSet(collectionId, setId);
        var claimed = claimedSets.ClaimedSetsInfo?.SetIdsWithClaimedRewardsByCollectionId?.GetValueOrDefault(collectionId) ?? [];
        return setId < 1 ? RewardState.CanNotClaim_NoRewardForThisSet
            : claimed.Contains(setId) ? RewardState.AlreadyClaimed
            : ownedSetItemCount < setItemCount ? RewardState.CanNotClaim_NotEnoughItems
            : RewardState.CanClaim;
    }
}

internal static class SetCounting
{
    public static (int Owned, int All) CountSet(this Container services, string collectionId, int setId)
    {
        var manager = services.Resolve<ICollectableManager>(collectionId);
        var items = services.Resolve<ICollectionSets>(collectionId).GetSet(setId).Items.ToList();
        return (items.Count(item => manager.IsUnlocked(item.Id)), items.Count);
    }
}
