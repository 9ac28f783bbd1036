using Engine;

namespace Externals;

/// <summary>Shows an object for two short moments, now and then: a gleam, a lamp with a loose contact.</summary>
public sealed class AnimationBlink : Component
{
    private const float BlinkSeconds = 0.15f;

    /// <summary>Seconds of darkness, at least.</summary>
    public float MinTime { get; set; } = 0.8f;

    public float MaxTime { get; set; } = 2;

    public SceneObject TargetObj { get; set; } = null!;

    protected override void OnEnabled()
    {
        TargetObj.Active = false;
        StartRoutine(Blink());
    }

    private IEnumerator<Wait> Blink()
    {
        while (true)
        {
            yield return Wait.Seconds(SharedRandom.Range(MinTime, MaxTime));
            TargetObj.Active = true;
            yield return Wait.Seconds(BlinkSeconds);
            TargetObj.Active = false;
            yield return Wait.Seconds(SharedRandom.Range(0.1f, 0.2f));
            TargetObj.Active = true;
            yield return Wait.Seconds(BlinkSeconds);
            TargetObj.Active = false;
        }
    }
}
