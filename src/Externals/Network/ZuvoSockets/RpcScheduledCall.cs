using Engine;
using WireRecords;

namespace Zuvo.NetworkRpc;

/// <summary>The call manager's record of one request, with the options that its caller set through the handle.</summary>
public sealed class RpcScheduledCall
{
    public int MessageId { get; internal set; }

    /// <summary>The id of the latest send; every re-send takes a new one.</summary>
    public short CallId { get; internal set; }

    /// <summary>When the call was made, on the manager's clock. Re-sends keep it, so the time-out covers them all.</summary>
    public double CallStartTime { get; internal set; }

    public float TimeoutSeconds { get; internal set; }

    public Action<byte[]>? OnResponse { get; internal set; }

    public Action? OnError { get; internal set; }

    /// <summary>While it answers false, the call is not written.</summary>
    public Func<bool>? DelayUntilTrue { get; internal set; }

    /// <summary>Serialised again for each re-send. Mock calls, which never travel, have none.</summary>
    public TBase RequestData { get; internal set; } = null!;

    public bool RetryUponFailure { get; internal set; }

    public float RetryUponFailureDelaySecs { get; internal set; }

    public bool OutlivesConnection { get; internal set; }

    public bool WarnAboutMissingSetTargetConfiguration { get; internal set; }

    /// <summary>The call went to the writer under its current call id.</summary>
    public bool IsSent { get; internal set; }

    public bool IsDone { get; internal set; }

    public bool Cancelled { get; internal set; }

    public bool CancellationObjectSet { get; internal set; }

    public bool CancellationObjectIsNotSetPurposefully { get; internal set; }

    public EngineObject? CancellationObject { get; internal set; }

    /// <summary>Cancelled by its caller, or made for an object that is gone.</summary>
    public bool IsCancelled() => Cancelled || CancellationObjectSet && !CancellationObject.Exists();

    public void TriggerResponse(byte[] data)
    {
        if (IsDone) return;
        OnResponse?.Invoke(data);
        IsDone = true;
    }

    public void TriggerError()
    {
        if (IsDone) return;
        OnError?.Invoke();
        IsDone = true;
    }
}
