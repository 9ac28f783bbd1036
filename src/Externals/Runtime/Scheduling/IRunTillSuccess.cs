namespace Externals;

/// <summary>Repeats named jobs, a fixed time apart, until their check passes or their attempts are used up.</summary>
public interface IRunTillSuccess
{
    /// <summary>Replaces a job of the same id. Without an initial wait it starts only when a first attempt is asked for.</summary>
    void Register(
        string id,
        TimeSpan? initialWaitTime,
        TimeSpan repeatInCaseOfFailTime,
        Action? action,
        Func<bool> verifyIfSuccess,
        int maxTryTimes);

    /// <summary>Starts a job that has made no attempt yet, if the condition allows it.</summary>
    void RunFirstAttemptIf(string id, Func<RunTillSuccessData, bool> condition);

    /// <inheritdoc cref="RunFirstAttemptIf"/>
    void RunFirstAttemptInstantly(string id);
}

/// <summary>A job as it stands; a change makes a new record.</summary>
public sealed record RunTillSuccessData(
    string Id,
    DateTime StartTimeUtc,
    TimeSpan? InitialWaitTime,
    TimeSpan RepeatInCaseOfFailTime,
    Action? Action,
    Func<bool> VerifyIfSuccess,
    int MaxAttempts,
    int Attempts = 0,
    Run? CurrentlyAwaitedOperation = null);
