namespace LocalServer;

/// <summary>
/// In which answers wait while a place has asked for more than it may be sent. They leave one by one, next that of who has had least; and those
/// who have really played share their part with no newcomer.
/// </summary>
internal sealed class AnswerLine
{
    /// <summary>So whoever comes is ahead of the others by fifty thousand, which is more than a sign-in.</summary>
    private const double BytesInMicrosecond = 50;

    private readonly FairQueue<TaskCompletionSource> waiting = new();
    private volatile bool isLeaving;

    /// <summary>Whoever comes has to wait for others, or at least stands in line with them.</summary>
    public bool IsBusy => isLeaving;

    /// <summary>Done when it may leave. Whoever has begun has to end it.</summary>
    /// <exception cref="OperationCanceledException">He has gone.</exception>
    public async Task Begin(Standing standing, string account, CancellationToken gone)
    {
        var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (waiting)
        {
            waiting.Add(turn, standing, "", account);
            if (!isLeaving) BeginNext();
        }
        using (gone.Register(() => turn.TrySetCanceled(gone))) await turn.Task;
    }

    public void End(int bytes)
    {
        lock (waiting)
        {
            waiting.Took(TimeSpan.FromMicroseconds(bytes / BytesInMicrosecond));
            BeginNext();
        }
    }

    private void BeginNext()
    {
        do isLeaving = waiting.TryTake(out var next) && next!.TrySetResult();
        while (!isLeaving && waiting.Count > 0);
    }
}
