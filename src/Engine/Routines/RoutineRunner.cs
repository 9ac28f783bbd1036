namespace Engine;

/// <summary>Steps all routines of a world, in the order they were started.</summary>
public sealed class RoutineRunner(FrameClock time)
{
    /// <summary>Seconds by which a wait may end early, so that rounded fractions never cost it a whole frame.</summary>
    private const double Tolerance = 1e-5;

    private readonly List<Routine> running = [];

    /// <summary>
    /// Starts a routine; its first step runs within the call. With an owner it ends when the owner's object does, or is
    /// deactivated.
    /// </summary>
    public void Start(Routine routine, Component? owner = null)
    {
        if (owner is not null)
        {
            if (!owner.HasOwner || !owner.SceneObject.ActiveInHierarchy || owner.IsDestroyed)
            {
                EngineLog.Warning($"{owner.Name} is not active; its routine does not start.");
                routine.Stop();
                return;
            }
            routine.Owner = owner;
            (owner.Routines ??= []).Add(routine);
        }
        Advance(routine);
        if (!routine.HasEnded) running.Add(routine);
    }

    /// <summary>Real seconds until the next routine has something to do: how long an idle program may sleep.</summary>
    public double UntilNextStep()
    {
        double least = double.MaxValue;
        foreach (var routine in running)
        {
            double left = routine.HasEnded ? double.MaxValue : routine.Pending.What switch
            {
                Wait.Kind.Seconds => time.Scale > 0 ? (routine.Due - time.Now) / time.Scale : double.MaxValue,
                Wait.Kind.RealSeconds => routine.Due - time.Realtime,
                Wait.Kind.Frames or Wait.Kind.FrameEnd => 0,
                Wait.Kind.Routine when ((Routine)routine.Pending.On!).HasEnded => 0,
                _ => double.MaxValue,
            };
            least = Math.Min(least, left);
        }
        return Math.Max(0, least);
    }

    internal void Run() => StepAll(atFrameEnd: false);

    internal void RunFrameEnd() => StepAll(atFrameEnd: true);

    private void StepAll(bool atFrameEnd)
    {
        // Routines started by a step join at the end of the list and have their next turn in the next frame.
        int count = running.Count, kept = 0;
        for (int i = 0; i < running.Count; i++)
        {
            var routine = running[i];
            if (i < count && !routine.HasEnded && IsDue(routine, atFrameEnd)) Advance(routine);
            if (!routine.HasEnded) running[kept++] = routine;
        }
        running.RemoveRange(kept, running.Count - kept);
    }

    private void Advance(Routine routine)
    {
        try
        {
            while (!routine.HasEnded)
            {
                if (!routine.Advance(out var next))
                {
                    routine.Stop();
                    return;
                }
                if (MustWait(routine, next)) return;
            }
        }
        catch (Exception exception)
        {
            Fail(routine, exception);
        }
    }

    /// <summary>Notes what the routine waits for; false when that has come already.</summary>
    private bool MustWait(Routine routine, Wait wait)
    {
        // Time that has run out already still ends the frame.
        if (wait is { What: Wait.Kind.Seconds or Wait.Kind.RealSeconds, Amount: <= 0 }) wait = Wait.Frame;
        routine.Pending = wait;
        switch (wait.What)
        {
            case Wait.Kind.Frames:
                routine.Due = time.FrameCount + wait.Amount;
                return wait.Amount > 0;
            case Wait.Kind.Seconds:
                routine.Due = time.Now + wait.Amount;
                return true;
            case Wait.Kind.RealSeconds:
                routine.Due = time.Realtime + wait.Amount;
                return true;
            case Wait.Kind.Steps:
                routine.Enter((IEnumerator<Wait>)wait.On!);
                return false;
            case Wait.Kind.FrameEnd:
                return true;
            default:
                return !IsDue(routine, atFrameEnd: false);
        }
    }

    private bool IsDue(Routine routine, bool atFrameEnd)
    {
        var wait = routine.Pending;
        if (atFrameEnd || wait.What == Wait.Kind.FrameEnd) return atFrameEnd && wait.What == Wait.Kind.FrameEnd;
        switch (wait.What)
        {
            case Wait.Kind.Frames: return time.FrameCount >= routine.Due;
            case Wait.Kind.Seconds: return time.Now >= routine.Due - Tolerance;
            case Wait.Kind.RealSeconds: return time.Realtime >= routine.Due - Tolerance;
            case Wait.Kind.Routine: return ((Routine)wait.On!).HasEnded;
            default:
                try
                {
                    return ((Func<bool>)wait.On!)();
                }
                catch (Exception exception)
                {
                    Fail(routine, exception);
                    return false;
                }
        }
    }

    private static void Fail(Routine routine, Exception exception)
    {
        routine.Stop();
        EngineLog.Exception(exception);
    }
}
