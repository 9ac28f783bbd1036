namespace Engine;

/// <summary>
/// Work spread over frames, and the handle to it. A schedule that only waits can derive from this and needs no
/// enumerator.
/// </summary>
public abstract class Routine
{
    private Stack<IEnumerator<Wait>>? inner;
    private IEnumerator<Wait>? stepping;

    /// <summary>Ran to its end, failed, or was stopped.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Whoever started it; the routine ends with the owner's activity.</summary>
    internal Component? Owner { get; set; }

    internal Wait Pending { get; set; }

    internal double Due { get; set; }

    public void Stop()
    {
        if (HasEnded) return;
        HasEnded = true;
        Owner?.Routines?.Remove(this);
        while (inner is { Count: > 0 }) End(inner.Pop());
        OnStopped();
    }

    /// <summary>Does the next step; false when there is none left.</summary>
    protected abstract bool Step(out Wait next);

    protected virtual void OnStopped() { }

    /// <summary>The next wait of the innermost steps; false when all is done.</summary>
    internal bool Advance(out Wait next)
    {
        while (inner is { Count: > 0 })
        {
            if (MoveNext(inner.Peek(), out next)) return true;
            if (HasEnded) return false;
            inner.Pop().Dispose();
        }
        return Step(out next);
    }

    internal void Enter(IEnumerator<Wait> steps) => (inner ??= new()).Push(steps);

    private protected bool MoveNext(IEnumerator<Wait> steps, out Wait next)
    {
        bool goesOn;
        stepping = steps;
        try
        {
            goesOn = steps.MoveNext();
        }
        finally
        {
            stepping = null;
        }
        if (HasEnded)
        {
            End(steps);
            goesOn = false;
        }
        next = goesOn ? steps.Current : default;
        return goesOn;
    }

    /// <summary>Lets steps tidy up. Those that stop their own routine do so when they have come to rest.</summary>
    private protected void End(IEnumerator<Wait> steps)
    {
        if (steps == stepping) return;
        try
        {
            steps.Dispose();
        }
        catch (Exception exception)
        {
            // Whoever stops a routine is not to blame for its last words.
            EngineLog.Exception(exception);
        }
    }
}

internal sealed class StepRoutine(IEnumerator<Wait> steps) : Routine
{
    protected override bool Step(out Wait next) => MoveNext(steps, out next);

    protected override void OnStopped() => End(steps);
}
