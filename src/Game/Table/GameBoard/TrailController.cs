/*
 * Shows a trail during a flight and, once stopped, shrinks its length to nothing before hiding it;
 * isActive makes repeated starts or stops do nothing.
 */
using Engine;

namespace Game;

/// <summary>Draws a trail behind a flying thing, and lets it catch up at the end.</summary>
public sealed class TrailController : Component
{
    private bool isActive, isInitialized;
    private float defaultTime;

    public required Trail TrailRenderer { get; init; }

    public float TrailFadeOutDuration { get; init; } = 0.25f;

    public void StartTrail()
    {
        if (isActive) return;
        Init();
        isActive = true;
        // A fade still running would go on shortening the trail.
        Tweens.Kill(TrailRenderer);
        TrailRenderer.Seconds = defaultTime;
        TrailRenderer.Enabled = true;
    }

    public void StopTrail()
    {
        if (!isActive) return;
        isActive = false;
        Tweens.Kill(TrailRenderer);
        Tweens.To(TrailRenderer, static trail => trail.Seconds, static (trail, value) => trail.Seconds = value, 0, TrailFadeOutDuration)
            .Ease(Ease.InSine).OnComplete(() => TrailRenderer.Enabled = false);
    }

    protected override void OnStarted() => Init();

    /// <summary>
    /// Whichever comes first, StartTrail or OnStarted, does this; without the guard a later
    /// OnStarted would hide a trail already in flight.
    /// </summary>
    private void Init()
    {
        if (isInitialized) return;
        isInitialized = true;
        TrailRenderer.Enabled = false;
        defaultTime = TrailRenderer.Seconds;
    }
}
