using System.Runtime.CompilerServices;
using Engine;

namespace Externals;

/// <summary>
/// The base of the program's components. Its delayed actions live and die with the component: they never run once its
/// object is deactivated or destroyed, so what must follow a closing screen belongs on <see cref="Run"/>. An action that
/// fails is reported with the place that asked for it, and breaks nothing else.
/// </summary>
public abstract class ZuvoBehaviour : Component
{
    /// <summary>After seconds of game time, which can be slowed down and stopped.</summary>
    public Routine RunAfter(
        float seconds,
        Action action,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "") =>
        StartRoutine(new DelayedAction(Wait.Seconds(seconds), action, new CallSite(memberName, lineNumber, sourceFilePath)));

    /// <summary>After real seconds, whatever game time does. Within the call when there are none to wait for.</summary>
    public Routine RunAfterIndependent(
        float seconds,
        Action action,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "") =>
        StartRoutine(new DelayedAction(
            seconds > 0 ? Wait.RealSeconds(seconds) : Wait.Frames(0), action, new CallSite(memberName, lineNumber, sourceFilePath)));

    public Routine RunNextFrame(
        Action action,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "") =>
        StartRoutine(new DelayedAction(Wait.Frame, action, new CallSite(memberName, lineNumber, sourceFilePath)));

    /// <summary>After a number of frames; within the call when there are none to wait for.</summary>
    public Routine RunAfterFrames(
        int frames,
        Action action,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "") =>
        StartRoutine(new DelayedAction(Wait.Frames(frames), action, new CallSite(memberName, lineNumber, sourceFilePath)));

    public Routine RunAtFrameEnd(
        Action action,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "") =>
        StartRoutine(new DelayedAction(Wait.FrameEnd, action, new CallSite(memberName, lineNumber, sourceFilePath)));

    /// <summary>An action for others to hold: it does nothing once this component's object is gone.</summary>
    public Action SafeClosure(Action? action) => SceneObject.SafeClosure(action);

    private sealed class DelayedAction(Wait wait, Action action, CallSite origin) : Routine
    {
        private bool hasWaited;

        protected override bool Step(out Wait next)
        {
            next = wait;
            if (!hasWaited) return hasWaited = true;
            try
            {
                action();
            }
            catch (Exception exception)
            {
                origin.ReportException();
                EngineLog.Exception(exception);
            }
            return false;
        }
    }
}
