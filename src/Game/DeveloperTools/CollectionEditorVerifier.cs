using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Tells a developer where the game's list of a collection differs from the server's.</summary>
public sealed class CollectionEditorVerifier(string collectionId, MainServerConnection mainServer, Container container) : IInitializable
{
    private static readonly (string Name, Func<CollectableItemVerifierData, object> Of)[] Properties =
    [
        ("tier", static item => item.Tier),
        ("can drop", static item => item.CanDropFromGiftbox),
        ("is unlocked by default", static item => item.IsUnlockedByDefault),
        ("setId", static item => item.SetId),
        ("boundSeasonPassNumber", static item => item.BoundSeasonPassNumber),
    ];

    public void Initialize() => Run.NextFrame(() => mainServer.RunAfterAuthentication(() =>
        mainServer.CollectablesService.GetAllUserCollectionsState(new()).NotSettingTargetOnPurpose().DelayUntilAuthenticated()
            .OnComplete(CompareClientAndServerCollection)
            .OnFailed(static () => LogUtil.LogError("Unable to compare collections - server call failed."))));

    public void CompareClientAndServerCollection(GetAllUserCollectionsStateRes serverInfo)
    {
        var server = (serverInfo.Collections?.Find(collection => collection.Info?.Id == collectionId)?.Info?.CollectableItems ?? [])
            .ConvertAll(static item => new CollectableItemVerifierData(
                item.Id, item.Tier, item.CanDropInGiftbox, item.IsUnlockedByDefault, item.SetId, item.BoundSeasonPassNumber));
        var local = container.Resolve<ICollectableList>(collectionId).GetAllItems()
            .Select(static item => new CollectableItemVerifierData(
                item.Id, (int)item.Tier, item.CanDropFromGiftbox, item.IsUnlockedByDefault, item.SetId, item.BoundSeasonPassNumber))
            .ToList();
        string serverOnly = IdsOnlyIn(server, local), localOnly = IdsOnlyIn(local, server);
        string mismatches = string.Concat(server.Select(item => Mismatch(item, local.Find(own => own.Id == item.Id))));
        if (serverOnly + localOnly + mismatches == "")
        {
            EngineLog.Info($"✓ CollectableItems {collectionId} verified. Server and local are the same.");
            return;
        }
        EngineLog.Error(string.Join(
            '\n',
            serverOnly == ""
                ? $"✓ No collectableItems {collectionId} that only exist on server."
                : $"✗ Server Only collectableItems {collectionId} ID's: {serverOnly}.",
            localOnly == ""
                ? $"✓ No collectableItems {collectionId} that only exist locally."
                : $"✗ Local Only collectableItems {collectionId} ID's: {localOnly}.",
            mismatches == ""
                ? $"✓ No collectableItems {collectionId} that exist on both server and local with invalid tiers."
                : $"✗ CollectableItems {collectionId} with mismatches:{mismatches}."));
    }

    private static string IdsOnlyIn(List<CollectableItemVerifierData> these, List<CollectableItemVerifierData> others) =>
        string.Join(", ", these.Select(static item => item.Id).Except(others.Select(static item => item.Id)));

    private string Mismatch(CollectableItemVerifierData server, CollectableItemVerifierData? local)
    {
        if (local is null || local == server) return "";
        var differences = Properties.Where(property => !property.Of(server).Equals(property.Of(local)))
            .Select(property => $"server {property.Name}: {property.Of(server)}, local {property.Name}: {property.Of(local)}, ");
        return $" {collectionId} (id {server.Id}): {string.Concat(differences)}\n";
    }

    private sealed record CollectableItemVerifierData(
        int Id, int Tier, bool CanDropFromGiftbox, bool IsUnlockedByDefault, int SetId, int BoundSeasonPassNumber);
}
