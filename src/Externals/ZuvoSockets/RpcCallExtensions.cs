using WireRecords;

namespace Zuvo.NetworkRpc;

public static class RpcCallExtensions
{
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
