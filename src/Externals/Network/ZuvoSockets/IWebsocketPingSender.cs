namespace Zuvo.NetworkRpc;

public interface IWebsocketPingSender
{
    void SendPing();
}
