using Engine;

namespace Externals;

/// <summary>
/// Silences the program while something else fills the screen and has sounds of its own, such as an advert. The sound comes
/// back when that closes; should nobody tell, then at the player's first touch after a while.
/// </summary>
public sealed class AudioAndOrientationLimiter(IRunTillSuccess runTillSuccess) : ITickable
{
    private const string Key = nameof(AudioAndOrientationLimiter);
    private const int MaxTryTimes = 3;
    private const float RetryAfterFailedAttemptSeconds = 5;

    private float minSecsThatNeedToPassAfterLimittingToReenableOnClick;

    private static bool HasAudioLimitations => AudioOutput.Current.Volume < 0.9f;

    /// <param name="minSecs">Touches before that change nothing.</param>
    public void LimitUntilScreenTouched(float minSecs)
    {
        minSecsThatNeedToPassAfterLimittingToReenableOnClick = minSecs;
        AudioOutput.Current.Volume = 0;
        runTillSuccess.Register(
            Key,
            initialWaitTime: null,
            TimeSpan.FromSeconds(RetryAfterFailedAttemptSeconds),
            RemoveLimitations,
            VerifyRemoved,
            MaxTryTimes);
    }

    public void RemoveLimitationsAsap() => runTillSuccess.RunFirstAttemptInstantly(Key);

    public void Tick()
    {
        // Asking the service writes a line in the log; that is too much for each touch of a whole game.
        if (!ZuvoInput.GetMouseButtonDown(0) || !HasAudioLimitations) return;
        runTillSuccess.RunFirstAttemptIf(
            Key, job => (TimeGetter.UtcNow - job.StartTimeUtc).TotalSeconds > minSecsThatNeedToPassAfterLimittingToReenableOnClick);
    }

    private static void RemoveLimitations()
    {
        LogUtil.Log("");
        AudioOutput.Current.Volume = 1;
    }

    private static bool VerifyRemoved()
    {
        LogUtil.Log("hasAudioLimitations: {0}", args: [HasAudioLimitations]);
        return !HasAudioLimitations;
    }
}
