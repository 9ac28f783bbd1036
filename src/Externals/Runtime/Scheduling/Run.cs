using System.Runtime.CompilerServices;
using Engine;

namespace Externals;

/// <summary>
/// Work scheduled on a host that lives as long as the process: it outlasts the screen, and the scene, that asked for it.
/// The schedule is its own handle. Unlike the delays of <see cref="ZuvoBehaviour"/>, an action that fails ends its schedule.
/// </summary>
public abstract class Run : Routine
{
    private bool abort;
    private bool isDone;

    private protected Run() { }

    /// <summary>
    /// A routine of the host that ends when this schedule is done, for others to wait for. It never ends when this was
    /// killed.
    /// </summary>
    public Routine WaitFor => RoutineHost.Instance.StartRoutine(new DoneWaiter(this));

    /// <summary>What ended without being done never will be.</summary>
    private Wait UntilDone => HasEnded ? Wait.Seconds(float.PositiveInfinity) : Wait.For(this);

    /// <summary>After seconds of game time.</summary>
    public static Run After(
        float delay,
        Action? action,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "") =>
        Start(new Once(Wait.Seconds(delay), action, new CallSite(memberName, lineNumber, sourceFilePath)));

    public static Run AfterRealtime(float delay, Action? action) => Start(new Once(Wait.RealSeconds(delay), action, origin: null));

    public static Run NextFrame(
        Action? action,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "") =>
        Start(new Once(Wait.Frame, action, new CallSite(memberName, lineNumber, sourceFilePath)));

    /// <summary>After a number of frames; within the call when there are none to wait for.</summary>
    public static Run AfterFrames(
        int frames,
        Action? action,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "") =>
        Start(new Once(Wait.Frames(frames), action, new CallSite(memberName, lineNumber, sourceFilePath)));

    /// <summary>
    /// Repeats an action. Positive delays are seconds of game time; others count frames: -3 is three of them, 0 for a
    /// start within the call.
    /// </summary>
    public static Run Every(
        float initialDelay,
        float delay,
        Action? action,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "") =>
        Start(new Repeated(
            SecondsOrFrames(initialDelay, minFrames: 0),
            SecondsOrFrames(delay, minFrames: 1),
            action,
            new CallSite(memberName, lineNumber, sourceFilePath)));

    /// <summary>Runs an action now and once in every frame.</summary>
    public static Run EachFrame(
        Action? action,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "") =>
        Start(new Repeated(Wait.Frames(0), Wait.Frame, action, new CallSite(memberName, lineNumber, sourceFilePath)));

    /// <summary>
    /// Calls an action each frame with the share of the duration that has passed. The first call carries this frame's
    /// share, the last one 1.
    /// </summary>
    public static Run Lerp(float duration, Action<float>? action) => Start(new Interpolation(duration, action));

    /// <summary>Runs an action at every call of an event, until aborted.</summary>
    public static Run OnDelegate(SimpleEvent simpleEvent, Action action) => Start(new Subscription(simpleEvent, action));

    /// <summary>Runs steps to their end, whatever becomes of those who started them.</summary>
    public static Run Routine(IEnumerator<Wait> steps) => Start(new Steps(steps));

    /// <summary>Skips what is still to be called; the schedule itself ends at its next turn.</summary>
    public void Abort() => abort = true;

    /// <summary>Ends the schedule at once. It never counts as done.</summary>
    public void AbortAndKill()
    {
        abort = true;
        Stop();
    }

    /// <summary>Runs an action when this schedule is done, within the call if it is already.</summary>
    public Run ExecuteWhenDone(Action? action) => Start(new Successor(this, action));

    private static Run Start(Run schedule)
    {
        RoutineHost.Instance.StartRoutine(schedule);
        return schedule;
    }

    private static Wait SecondsOrFrames(float delay, int minFrames) =>
        delay > 0 ? Wait.Seconds(delay) : Wait.Frames(Math.Max(minFrames, (int)MathF.Round(-delay)));

    private static void ExecInternal(Action action, CallSite? origin)
    {
        try
        {
            action();
        }
        catch
        {
            origin?.ReportException();
            throw;
        }
    }

    private bool Finish()
    {
        isDone = true;
        return false;
    }

    private sealed class Once(Wait wait, Action? action, CallSite? origin) : Run
    {
        private bool hasWaited;

        protected override bool Step(out Wait next)
        {
            next = wait;
            if (!hasWaited) return hasWaited = true;
            if (!abort && action != null) ExecInternal(action, origin);
            return Finish();
        }
    }

    private sealed class Repeated(Wait firstWait, Wait wait, Action? action, CallSite origin) : Run
    {
        private bool hasWaited;

        protected override bool Step(out Wait next)
        {
            next = hasWaited ? wait : firstWait;
            if (!hasWaited) return hasWaited = true;
            if (abort || action == null) return Finish();
            ExecInternal(action, origin);
            return true;
        }
    }

    private sealed class Interpolation(float duration, Action<float>? action) : Run
    {
        private float share;

        protected override bool Step(out Wait next)
        {
            next = Wait.Frame;
            if (share >= 1) return Finish();
            share = duration > 0 ? Math.Min(1, share + (World.Current.Time.Delta / duration)) : 1;
            if (!abort) action?.Invoke(share);
            return true;
        }
    }

    private sealed class Subscription(SimpleEvent simpleEvent, Action action) : Run
    {
        private bool isSubscribed;

        protected override bool Step(out Wait next)
        {
            next = Wait.Frame;
            if (!isSubscribed) simpleEvent.Add(action);
            isSubscribed = true;
            return !abort || Finish();
        }

        protected override void OnStopped() => simpleEvent.Remove(action);
    }

    private sealed class Steps(IEnumerator<Wait> steps) : Run
    {
        private bool hasBegun;

        protected override bool Step(out Wait next)
        {
            next = Wait.For(steps);
            return hasBegun ? Finish() : hasBegun = true;
        }
    }

    private sealed class Successor(Run first, Action? action) : Run
    {
        protected override bool Step(out Wait next)
        {
            next = first.UntilDone;
            if (!first.isDone) return true;
            action?.Invoke();
            return false;
        }
    }

    private sealed class DoneWaiter(Run run) : Routine
    {
        protected override bool Step(out Wait next)
        {
            next = run.UntilDone;
            return !run.isDone;
        }
    }
}
