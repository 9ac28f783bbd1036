namespace Externals;

/// <summary>The program paints at a low rate until something asks for more: whatever moves, asks for as long as it moves.</summary>
public interface IFrameRateControl
{
    /// <summary>Frames in a second, as configured; an override doesn't show here.</summary>
    int ConfigLowFPS { get; }

    int ConfigHighFPS { get; }

    /// <summary>Seconds for which the high rate is still owed.</summary>
    float HighFpsTimeLeft { get; }

    /// <summary>The high rate for at least this many seconds; a longer burst that runs already is not cut short.</summary>
    void BurstToHighFPS(float duration);

    void RevertToLowFPS();

    /// <summary>Holds from the next change of rate on.</summary>
    void SetConfig(int lowFPS, int highFPS);

    /// <summary>Other rates than the configured ones, at once and until <see cref="RevertToDefaultConfig"/>.</summary>
    void OverrideConfig(int lowFPS, int highFPS);

    void RevertToDefaultConfig();
}
