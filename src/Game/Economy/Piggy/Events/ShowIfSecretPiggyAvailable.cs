using Engine;
using Externals;

namespace Game;

/// <summary>Its object is there only while the perfect-timing offer runs.</summary>
public sealed class ShowIfSecretPiggyAvailable : ZuvoBehaviour
{
    private const float CheckSeconds = 0.5f;

    [Inject] private readonly PerfectTimingPiggy perfectTiming = null!;

    protected override void OnStarted() => Check();

    private void Check()
    {
        if (IsDestroyed) return;
        SceneObject.Active = perfectTiming.ShouldShowOffer(out _);

        // Not on its own object, which sleeps until the offer begins.
        Run.After(CheckSeconds, Check);
    }
}
