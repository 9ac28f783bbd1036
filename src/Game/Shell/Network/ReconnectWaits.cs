using Engine;
using Externals;

namespace Game;

/// <summary>How long to wait before the main server is tried again. One that announced a restart gets the time it asks for.</summary>
public sealed class ReconnectWaits
{
    private const float ShortestPause = 1.5f, LongestPause = 3, ShortestRestartWait = 1, LongestRestartWait = 120;

    /// <summary>So many attempts lead from the announced wait back to the usual one.</summary>
    private const float AttemptsBackToUsual = 5;

    private static readonly TimeSpan RestartRemembered = TimeSpan.FromMinutes(5);

    private float? restartDelay;
    private int restartAttempts;
    private DateTime restartHeardAt;

    public void ExpectRestart(double waitDelay) =>
        (restartDelay, restartAttempts, restartHeardAt) = (double.IsFinite(waitDelay) ? (float)waitDelay : 0, 0, TimeGetter.UtcNow);

    public void ForgetRestart() => restartDelay = null;

    /// <summary>In seconds.</summary>
    /// <param name="allEndpointsFailed">A round of attempts is over.</param>
    public float Next(bool allEndpointsFailed)
    {
        float usual = allEndpointsFailed ? SharedRandom.Range(ShortestPause, LongestPause) : 0;
        if (restartDelay is not { } announced || TimeGetter.UtcNow - restartHeardAt >= RestartRemembered) return usual;
        restartHeardAt = TimeGetter.UtcNow;
        float wait = float.Lerp(announced, usual, MathF.Min(restartAttempts++ / AttemptsBackToUsual, 1));
        return Math.Clamp(wait, ShortestRestartWait, LongestRestartWait);
    }
}
