using Externals;

namespace Zuvo.NetworkRpc;

/// <summary>The typed part of a call, shared by all copies of its handle.</summary>
public sealed class RpcCallInternals<TRes>(IRpcCallManager callManager)
{
    private static readonly string[] SourceRoots = [@"\Assets\", "/Assets/"];

    public IRpcCallManager CallManager { get; } = callManager;

    /// <summary>Set right after the manager took the call, before the handle reaches the caller.</summary>
    public RpcScheduledCall RpcCall { get; internal set; } = null!;

    public Action<TRes>? OnComplete { get; internal set; }

    public Action? OnFailed { get; internal set; }

    public int CallerLineNumber { get; internal set; }

    public string CallerFilePath { get; internal set; } = "??";

    public string CallerMemberName { get; internal set; } = "??";

    public int MessageId => RpcCall.MessageId;

    public string MessageName => CallManager.GetMessageName(MessageId);

    public void TriggerOnComplete(TRes response)
    {
        try
        {
            OnComplete?.Invoke(response);
        }
        catch (Exception e)
        {
            LogUtil.LogException(e, "Exception occured when handling OnComplete callback. " + GetDebugString());
        }
    }

    public void TriggerOnFailed()
    {
        if (OnFailed is null)
        {
            LogUtil.LogError("RpcCall " + MessageName + " failed");
            return;
        }
        try
        {
            OnFailed();
        }
        catch (Exception e)
        {
            LogUtil.LogException(e, "Exception occured when handling OnFailed callback. " + GetDebugString());
        }
    }

    public string GetDebugString()
    {
        var shortFileName = CallerFilePath.Split(SourceRoots, StringSplitOptions.RemoveEmptyEntries).LastOrDefault("??");
        return $"{MessageName} (id {MessageId}) event. Caller {CallerMemberName} - {shortFileName} at line {CallerLineNumber}";
    }
}
