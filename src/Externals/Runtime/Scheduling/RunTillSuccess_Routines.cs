namespace Externals;

public sealed class RunTillSuccess_Routines : IRunTillSuccess
{
    private readonly Dictionary<string, RunTillSuccessData> _dataById = [];

    public void Register(
        string id,
        TimeSpan? initialWaitTime,
        TimeSpan repeatInCaseOfFailTime,
        Action? action,
        Func<bool> verifyIfSuccess,
        int maxTryTimes)
    {
        LogUtil.Log("for id " + id);
        if (_dataById.Remove(id, out var former))
        {
            LogUtil.LogError($"You've already registed something for id {id}. Will stop the old routine.");
            former.CurrentlyAwaitedOperation?.AbortAndKill();
        }
        var job = new RunTillSuccessData(
            id, TimeGetter.UtcNow, initialWaitTime, repeatInCaseOfFailTime, action, verifyIfSuccess, maxTryTimes);
        _dataById[id] = job;
        if (initialWaitTime is { } wait) Schedule(job, wait, () => FirstTry(id));
    }

    public void RunFirstAttemptIf(string id, Func<RunTillSuccessData, bool> condition)
    {
        LogUtil.Log("for id " + id);
        if (_dataById.TryGetValue(id, out var job) && condition(job)) FirstTry(id);
    }

    public void RunFirstAttemptInstantly(string id)
    {
        LogUtil.Log("for id " + id);
        FirstTry(id);
    }

    private void FirstTry(string id)
    {
        LogUtil.Log("for id " + id);
        if (!_dataById.TryGetValue(id, out var job) || job.Attempts > 0) return;
        job.CurrentlyAwaitedOperation?.AbortAndKill();
        Attempt(id);
    }

    private void Attempt(string id)
    {
        LogUtil.Log("for id " + id);
        if (!_dataById.TryGetValue(id, out var job)) return;
        if (job.Attempts >= job.MaxAttempts)
        {
            GiveUp(id);
            return;
        }
        job.Action?.Invoke();
        job = job with { Attempts = job.Attempts + 1, CurrentlyAwaitedOperation = null };
        _dataById[id] = job;
        Verify(job);
    }

    /// <summary>Nobody asks after the last attempt: nothing would follow from the answer.</summary>
    private void Verify(RunTillSuccessData job)
    {
        LogUtil.Log("for id " + job.Id);
        if (job.Attempts >= job.MaxAttempts)
        {
            GiveUp(job.Id);
        }
        else if (job.VerifyIfSuccess())
        {
            LogUtil.Log("Success verification OK.");
            _dataById.Remove(job.Id);
        }
        else
        {
            Schedule(job, job.RepeatInCaseOfFailTime, () => Attempt(job.Id));
        }
    }

    private void Schedule(RunTillSuccessData job, TimeSpan wait, Action step)
    {
        LogUtil.Log("for id " + job.Id);
        _dataById[job.Id] = job with { CurrentlyAwaitedOperation = Run.After((float)wait.TotalSeconds, step) };
    }

    private void GiveUp(string id)
    {
        LogUtil.Log("Reached max attempt. Wont retry.");
        _dataById.Remove(id);
    }
}
