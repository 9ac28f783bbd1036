using Engine;
using Externals;

namespace Game;

/// <summary>On a way into the store: a free reward waits there. Only the store with segments has one.</summary>
public sealed class FreeRewardsClaimableIndicator : ZuvoBehaviour
{
    [Inject] private readonly FreeRewardsInfoRepresentation freeRewards = null!;
    [Inject] private readonly StoreDialogLauncher launcher = null!;

    public static ScreenObject Build() => new("FreeRewardWaits")
    {
        Place = (At.TopRight, 5, 5, 26, 26),
        Components = [new Badge { Text = "1", TakesPointer = false }, new FreeRewardsClaimableIndicator()],
    };

    protected override void OnStarted()
    {
        freeRewards.OnInfoChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => freeRewards.OnInfoChanged -= Refresh;

    private void Refresh() => SceneObject.Active = launcher.StoreVersion == 1 && freeRewards.CanClaim();
}
