using System.Runtime.CompilerServices;
using Engine;

namespace Externals;

/// <summary>Does many small things over several frames, so that none of them is late.</summary>
public interface IOperationSmoothouter
{
    delegate void OperationDelegate(int operationIndex, string operationTag);

    /// <summary>
    /// Spreads numbered operations as evenly as possible; the first frame's share runs within the call. A new run of a tag
    /// replaces the former one, and a run ends with its target.
    /// </summary>
    void RunOverTime(
        int framesN,
        int operationsToRunInTotal,
        OperationDelegate operation,
        EngineObject target,
        string operationTag,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "");

    void Stop(string operationTag);
}

public sealed class OperationSmoothouter : ZuvoBehaviour, IOperationSmoothouter
{
    private readonly Dictionary<string, Routine> routinesByOperationTag = [];

    public void RunOverTime(
        int framesN,
        int operationsToRunInTotal,
        IOperationSmoothouter.OperationDelegate operation,
        EngineObject target,
        string operationTag,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "")
    {
        Stop(operationTag);
        var origin = new CallSite(memberName, lineNumber, sourceFilePath);
        var run = new SpreadRun(framesN, operationsToRunInTotal, operation, target, operationTag, origin);
        routinesByOperationTag[operationTag] = run;
        StartRoutine(run);
    }

    public void Stop(string operationTag)
    {
        if (routinesByOperationTag.Remove(operationTag, out var run)) run.Stop();
    }

    private sealed class SpreadRun(
        int frames, int operations, IOperationSmoothouter.OperationDelegate operation, EngineObject target, string tag, CallSite origin)
        : Routine
    {
        private int frame, next;

        protected override bool Step(out Wait wait)
        {
            wait = Wait.Frame;
            if (frame >= frames || !target.Exists()) return false;
            var end = next + (operations / frames) + (frame < operations % frames ? 1 : 0);
            frame++;
            // The whole share counts as done, even if an operation fails.
            (var index, next) = (next, end);
            try
            {
                while (index < end && !HasEnded && target.Exists()) operation(index++, tag);
            }
            catch (Exception exception)
            {
                LogUtil.LogException(exception, "Exception occured in a routine.", origin.MemberName, origin.LineNumber, origin.FilePath);
            }
            return frame < frames;
        }
    }
}
