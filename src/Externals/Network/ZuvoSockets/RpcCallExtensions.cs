using Engine;
using WireRecords;

namespace Zuvo.NetworkRpc;

public static class RpcCallExtensions
{
    /// <summary>The connection for whose sign-in calls can wait; it puts itself here.</summary>
    public static IAuthenticatedConnection? MainServer { get; set; }

    /// <summary>Holds the call back until the player is signed in to the main server; its time-out runs meanwhile.</summary>
    public static RpcCall<TRes> DelayUntilAuthenticated<TRes>(this RpcCall<TRes> call) =>
        call.DelayUntil(static () => MainServer is { IsAuthenticated: true });

    /// <summary>Outlives its screen, waits for the sign-in, and is repeated every second until its time is up.</summary>
    public static RpcCall<TRes> Insistently<TRes>(this RpcCall<TRes> call) =>
        call.NotSettingTargetOnPurpose().DelayUntilAuthenticated().RetryUponFailure(TimeSpan.FromSeconds(1));

    /// <summary>
    /// For chat messages and invitations, and for what a game or a spin has earned: they are sent again after a lost connection. The server
    /// must recognise one that it has already, or bound what they add up to.
    /// </summary>
    public static RpcCall<TRes> Patiently<TRes>(this RpcCall<TRes> call) =>
        call.NotSettingTargetOnPurpose().DelayUntilAuthenticated().OutliveConnection().SetTimeout(60);

    /// <summary>Makes a call whose answer is read into a new <typeparamref name="TRes"/>; an unreadable answer fails it.</summary>
    public static RpcCall<TRes> Call<TRes>(this IRpcCallManager callManager, int messageId, TBase request)
        where TRes : TBase, new()
    {
        var call = new RpcCallInternals<TRes>(callManager);
        call.RpcCall = callManager.RpcCall(messageId, request, OnResponse, call.TriggerOnFailed);
        return new RpcCall<TRes>(call);

        void OnResponse(byte[] data)
        {
            TRes response;
            try
            {
                response = NetworkUtil.DeserializeThrift<TRes>(data);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e);
                call.TriggerOnFailed();
                return;
            }
            call.TriggerOnComplete(response);
        }
    }
}
