/*
 * Copies the tracker's graphics figure into the label at each measurement, subscribed only while
 * enabled.
 */
using Engine;

namespace Externals;

/// <summary>Shows developers how much memory the pictures take.</summary>
public sealed class MemoryUsageTrackerDisplay : Component
{
    [Inject] private MemoryUsageTracker tracker = null!;

    public required Label Text { get; init; }

    protected override void OnEnabled()
    {
        if (!MemoryUsageTracker.IsDataValid)
        {
            SceneObject.Active = false;
            return;
        }
        tracker.Measured += Refresh;
        // The next measurement may be a second away, so the last figure, or "0 Bytes" before the
        // first, shows at once.
        Refresh();
    }

    protected override void OnDisabled() => tracker.Measured -= Refresh;

    private void Refresh() => Text.Text = tracker.GraphicsMemoryText;
}
