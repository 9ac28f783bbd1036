using System.Runtime.CompilerServices;
using Engine;
using Externals;

namespace Zuvo.NetworkRpc;

/// <summary>
/// The handle of one server call. The request leaves in the manager's next update at the earliest, so handlers and options
/// that the caller chains on right away always take part.
/// </summary>
public readonly struct RpcCall<TRes>(RpcCallInternals<TRes> internalData)
{
    private const string TargetContradiction = "NotSettingTargetOnPurpose and SetTarget cannot be used together.";

    private readonly RpcCallInternals<TRes> internalData = internalData;

    public bool IsDone => internalData.RpcCall.IsDone;

    /// <summary>Ties the call to an object: once that is gone, the call ends silently. Null cancels the call at once.</summary>
    public RpcCall<TRes> SetTarget(EngineObject? target)
    {
        if (internalData.RpcCall.CancellationObjectIsNotSetPurposefully) LogUtil.LogError(TargetContradiction);
        internalData.RpcCall.CancellationObjectSet = true;
        internalData.RpcCall.CancellationObject = target;
        return this;
    }

    /// <summary>Says that the call outlives every screen: its handlers run whatever happens to the caller.</summary>
    public RpcCall<TRes> NotSettingTargetOnPurpose()
    {
        if (internalData.RpcCall.CancellationObjectSet) LogUtil.LogError(TargetContradiction);
        internalData.RpcCall.CancellationObjectIsNotSetPurposefully = true;
        return this;
    }

    public RpcCall<TRes> OnComplete(
        Action<TRes> handler,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "")
    {
        if (internalData.OnComplete is not null)
            LogUtil.LogError("OnComplete callback was already set on this RPC call, previous one is overriden.");
        internalData.OnComplete = handler;
        internalData.CallerMemberName = memberName;
        internalData.CallerLineNumber = lineNumber;
        internalData.CallerFilePath = sourceFilePath;
        internalData.RpcCall.WarnAboutMissingSetTargetConfiguration = true;
        return this;
    }

    public RpcCall<TRes> OnFailed(Action handler)
    {
        if (internalData.OnFailed is not null)
            LogUtil.LogError("OnFailed callback was already set on this RPC call, previous one is overriden.");
        internalData.OnFailed = handler;
        internalData.RpcCall.WarnAboutMissingSetTargetConfiguration = true;
        return this;
    }

    /// <summary>Counts from the moment the call was made, also while it is held back or waits for a re-send.</summary>
    public RpcCall<TRes> SetTimeout(float seconds)
    {
        internalData.RpcCall.TimeoutSeconds = seconds;
        return this;
    }

    /// <summary>Sends the call again after a failure, until it succeeds, is cancelled or runs out of time.</summary>
    public RpcCall<TRes> RetryUponFailure(TimeSpan delay)
    {
        internalData.RpcCall.RetryUponFailure = true;
        internalData.RpcCall.RetryUponFailureDelaySecs = (float)delay.TotalSeconds;
        return this;
    }

    /// <summary>
    /// Sends the call again when the connection has closed before the answer. Unlike <see cref="RetryUponFailure"/>, it takes the server's
    /// no for an answer.
    /// </summary>
    public RpcCall<TRes> OutliveConnection()
    {
        internalData.RpcCall.OutlivesConnection = true;
        return this;
    }

    public RpcCall<TRes> DelayUntil(Func<bool> isTrue)
    {
        if (internalData.RpcCall.DelayUntilTrue is not null)
            LogUtil.LogError("DelayUntil callback was already set on this RPC call, previous one is overriden.");
        internalData.RpcCall.DelayUntilTrue = isTrue;
        return this;
    }

    public RpcCall<TRes> Cancel()
    {
        internalData.RpcCall.Cancelled = true;
        return this;
    }

    public string GetDebugString() => internalData.GetDebugString();
}
