namespace Engine;

/// <summary>Work spread over frames, and the handle to it. A schedule that only waits can derive from this and needs no enumerator.</summary>
public abstract class Routine
{
    private Stack<IEnumerator<Wait>>? inner;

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
        while (inner is { Count: > 0 }) inner.Pop().Dispose();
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
            if (inner.Peek().MoveNext())
            {
                next = inner.Peek().Current;
                return true;
            }
            inner.Pop().Dispose();
        }
        return Step(out next);
    }

    internal void Enter(IEnumerator<Wait> steps) => (inner ??= new()).Push(steps);
}

internal sealed class StepRoutine(IEnumerator<Wait> steps) : Routine
{
    protected override bool Step(out Wait next)
    {
        bool goesOn = steps.MoveNext();
        next = goesOn ? steps.Current : default;
        return goesOn;
    }

    protected override void OnStopped() => steps.Dispose();
}
