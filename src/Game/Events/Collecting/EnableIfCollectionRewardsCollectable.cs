using DataMainServer.CollectForRewardsEvent;
using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>Its object is there while a collecting event has a reward waiting.</summary>
public sealed class EnableIfCollectionRewardsCollectable(GameEventId gameEventId) : Component
{
    [Inject] private readonly Container container = null!;
    private UniversalEventManager? manager;

    protected override void OnStarted()
    {
        if (!container.TryResolve(out manager, gameEventId))
        {
            LogUtil.LogError(
                $"using EnableIfCollectionRewardsCollectable for event {gameEventId} makes no sense as it is not a collection event.");
            return;
        }
        // The first menu is built before the server has told the progress.
        manager.OnStateReceived += Decide;
        Decide(manager.CachedState);
    }

    protected override void OnDestroyed() => manager?.OnStateReceived -= Decide;

    private void Decide(EventUserState? state) => SceneObject.Active = manager!.HasRewardToClaim;
}
