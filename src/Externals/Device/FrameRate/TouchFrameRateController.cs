using Engine;

namespace Externals;

/// <summary>Keeps the frames coming while the player holds the pointer down, and for a moment after.</summary>
public sealed class TouchFrameRateController : Component
{
    private const float BACK_TO_LOW_COOLDOWN = 0.7f;

    [Inject] private IFrameRateControl frameRateControl = null!;

    protected override void OnUpdated()
    {
        if (ZuvoInput.GetMouseButton(0) || ZuvoInput.touchCount > 0) frameRateControl.BurstToHighFPS(BACK_TO_LOW_COOLDOWN);
    }
}
