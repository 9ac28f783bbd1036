using Externals;

namespace Zuvo.NetworkRpc;

/// <summary>Calls that are answered on the spot, for developer tools: no traffic, no time-out, no re-send.</summary>
public sealed partial class RpcCallManager
{
    public RpcCall<TRes> MockRpcCallSuccess<TRes>(TRes response, float delay) =>
        MockRpcCall<TRes>(delay, call => call.TriggerOnComplete(response));

    public RpcCall<TRes> MockRpcCallFail<TRes>(float delay) => MockRpcCall<TRes>(delay, call => call.TriggerOnFailed());

    private RpcCall<TRes> MockRpcCall<TRes>(float delay, Action<RpcCallInternals<TRes>> answer)
    {
        CheckThread();
        var call = new RpcCallInternals<TRes>(this)
        {
            RpcCall = new RpcScheduledCall { CallStartTime = internalTime, TimeoutSeconds = defaultTimeoutSecs },
        };
        Run.After(delay, () =>
        {
            if (!call.RpcCall.IsCancelled()) answer(call);
        });
        return new RpcCall<TRes>(call);
    }
}
