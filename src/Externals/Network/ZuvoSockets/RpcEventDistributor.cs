using Externals;

namespace Zuvo.NetworkRpc;

/// <summary>
/// What an operation returns that stands on one server call, so that its caller can follow the call too: subscribers added right
/// after the operation returns are always in time for the answer.
/// </summary>
public sealed class RpcEventDistributor<T>(EventDistributor<T> onSuccess, EventDistributor onFailed)
{
    public EventDistributor<T> OnSuccess { get; set; } = onSuccess;

    public EventDistributor OnFailed { get; set; } = onFailed;
}
