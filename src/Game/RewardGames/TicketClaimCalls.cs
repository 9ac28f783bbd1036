using Zuvo.NetworkRpc;

namespace Game;

internal static class TicketClaimCalls
{
    /// <summary>Outlives its screen, waits for the sign-in, and is repeated every second until its time is up.</summary>
    public static RpcCall<TRes> AsTicketClaim<TRes>(this RpcCall<TRes> call) =>
        call.NotSettingTargetOnPurpose().DelayUntilAuthenticated().RetryUponFailure(TimeSpan.FromSeconds(1));
}
