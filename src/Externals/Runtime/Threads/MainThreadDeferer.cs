using System.Runtime.CompilerServices;
using Engine;

namespace Externals;

/// <summary>The way back to the main thread: takes work from any thread and runs it there once a frame, in the order it came.</summary>
public sealed class MainThreadDeferer : ZuvoBehaviourSingleton<MainThreadDeferer>
{
    private readonly List<DeferredCall> calls = [];
    private readonly List<DeferredCall> callsToExecute = [];
    private int engineThreadId = -1;

    /// <summary>Hands over a task. On the main thread it may run at once, if that is allowed.</summary>
    /// <param name="nameTag">Names the source when the task fails.</param>
    public static void CallOnEngineThread(
        string nameTag,
        Action task,
        bool allowInstantExecution,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "")
    {
        var queue = Instance;
        if (queue == null)
        {
            EngineLog.Warning("Avoid CallOnEngineThread after destroy.");
            return;
        }
        var call = new DeferredCall(nameTag, task, sourceFilePath, lineNumber, memberName);
        if (allowInstantExecution && Environment.CurrentManagedThreadId == Volatile.Read(ref queue.engineThreadId))
        {
            call.Run();
            return;
        }
        lock (queue.calls) queue.calls.Add(call);
        World.Wake();
    }

    protected override void OnUpdated()
    {
        Volatile.Write(ref engineThreadId, Environment.CurrentManagedThreadId);
        lock (calls)
        {
            callsToExecute.AddRange(calls);
            calls.Clear();
        }
        foreach (var call in callsToExecute) call.Run();
        callsToExecute.Clear();
    }

    private readonly record struct DeferredCall(
        string NameTag, Action ExecutionCall, string SourceFilePath, int LineNumber, string MemberName)
    {
        public void Run() => ZuvoRun.TryRun(NameTag, ExecutionCall, null, MemberName, LineNumber, SourceFilePath);
    }
}
