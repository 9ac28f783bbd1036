using Engine;

namespace Externals;

/// <summary>
/// Hands the wishes for frame rates on to the display, which paces frames by itself: a resting screen costs next to nothing
/// and a moving one runs as fast as it is shown. So a burst keeps the frames coming even before anything moves, and a high
/// rate below the usual one slows down all that moves; the low rate has nothing left to do.
/// </summary>
public sealed class FrameRateControl : IFrameRateControl, ITickable, IInitializable
{
    /// <summary>Who asks for this much wants smooth motion, and gets whatever the display can show.</summary>
    private const int SmoothFPS = 60;

    private int configLowFPS = 30, configHighFPS = SmoothFPS;
    private bool overrideConfig;
    private int overrideHighFPS;
    private bool useHighFPS;
    private float timeLeft;

    public int ConfigLowFPS => configLowFPS;

    public int ConfigHighFPS => configHighFPS;

    public float HighFpsTimeLeft => Math.Max(0, timeLeft);

    public void Initialize() => Apply();

    public void Tick()
    {
        if (!useHighFPS) return;
        timeLeft -= World.Current.Time.UnscaledDelta;
        if (timeLeft < 0) RevertToLowFPS();
    }

    public void BurstToHighFPS(float duration)
    {
        timeLeft = Math.Max(timeLeft, duration);
        useHighFPS = true;
        Apply();
    }

    public void RevertToLowFPS()
    {
        useHighFPS = false;
        Apply();
    }

    public void SetConfig(int lowFPS, int highFPS) => (configLowFPS, configHighFPS) = (lowFPS, highFPS);

    public void OverrideConfig(int lowFPS, int highFPS)
    {
        overrideHighFPS = highFPS;
        overrideConfig = true;
        Apply();
    }

    public void RevertToDefaultConfig()
    {
        overrideConfig = false;
        Apply();
    }

    private void Apply()
    {
        int highFPS = overrideConfig ? overrideHighFPS : configHighFPS;
        var display = World.Current.Display;
        display.MaxFrameRate = highFPS < SmoothFPS ? highFPS : null;
        display.KeepsAwake = useHighFPS;
    }
}
