using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.CollectablesService;
using DataMainServer.Sets;

namespace LocalServer;

/// <param name="ByCollection">What each numbered set of a collection pays.</param>
[DataFile("sets.json")]
public sealed record SetPrizes(Dictionary<string, Prize> ByCollection) : IChecked
{
    public void Check(DataCheck check)
    {
        foreach (string id in ItemCatalogue.CollectionIds.Where(id => ItemCatalogue.Of(id).Any(item => item.SetId > 0)))
            check.That(ByCollection.GetValueOrDefault(id) is { Coins: > 0, Charges: > 0 }, id, "its sets must pay coins and charges");
    }
}

/// <summary>The sets whose reward a player has had, by collection.</summary>
[StoredAs("ClaimedSets")]
public sealed class ClaimedSets
{
    public Dictionary<string, List<int>> ByCollection { get; init; } = [];
}

/// <summary>A full set pays, once.</summary>
public sealed class SetRewards(Shelf<ClaimedSets> shelf, SetPrizes prizes, Collectables collectables, Ledger ledger)
    : Feature, ISetsServiceHandler<Session>
{
    private const CoinChangeReason Reason = CoinChangeReason.SET_FULLY_COLLECTED;

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.ClaimedSetsInfo = InfoOf(account.Id);

    /// <summary>A claim that comes again gets the answer that was lost, and nothing more.</summary>
    public ClaimRewardForCollectingSetRes ClaimRewardForCollectingSet(Session caller, ClaimRewardForCollectingSetReq request)
    {
        var (userId, collectionId, setId) = (caller.UserId, request.CollectionId ?? "", request.SetId);
        CatalogueItem[] items = [.. ItemCatalogue.OfSet(collectionId, setId)];
        if (setId == CollectablesServiceConstants.DefaultSetId || items.Length == 0) throw new Refusal("This set has no reward");
        var prize = prizes.ByCollection[collectionId];
        var claimed = shelf.Of(userId).ByCollection.GetValueOrDefault(collectionId) ?? [];
        if (!claimed.Contains(setId))
        {
            if (!items.All(item => collectables.Owns(userId, collectionId, item.Id))) throw new Refusal("The set isn't full");
            shelf.Change(userId, sets => sets.ByCollection[collectionId] = [.. claimed, setId]);
            ledger.Give(userId, prize, Reason);
        }
        return new ClaimRewardForCollectingSetRes { ClaimedSetsInfo = InfoOf(userId), ClaimedReward = prize.ToReward(Reason) };
    }

    private ClaimedSetsInfo InfoOf(string userId)
    {
        var claimed = shelf.Of(userId).ByCollection;
        var ofAll = ItemCatalogue.CollectionIds.ToDictionary(id => id, id => claimed.GetValueOrDefault(id) ?? []);
        return new ClaimedSetsInfo { SetIdsWithClaimedRewardsByCollectionId = ofAll };
    }
}
