using Engine;

namespace Externals;

/// <summary>Lets a developer watch the game slower or faster. While Control is held it runs as usual.</summary>
public sealed class SimTimeManager : Component
{
    private const float Slowest = 0.03f, Fastest = 10;

    private float timeScale = 1;

    /// <summary>Until then others may set the speed.</summary>
    private bool anyChangeMade;

    public float TimeScaleUsesF5ToSet1 => World.Input.IsHeld(Key.Control) ? 1 : timeScale;

    public void Slowdown() => (timeScale, anyChangeMade) = (MathF.Max(timeScale / 2, Slowest), true);

    public void Speedup() => (timeScale, anyChangeMade) = (MathF.Min(timeScale * 2, Fastest), true);

    public void SetDefault()
    {
        (timeScale, anyChangeMade) = (1, false);
        UpdateNow();
    }

    public void UpdateNow() => World.Time.Scale = TimeScaleUsesF5ToSet1;

    protected override void OnUpdated()
    {
        if (anyChangeMade) UpdateNow();
    }
}
