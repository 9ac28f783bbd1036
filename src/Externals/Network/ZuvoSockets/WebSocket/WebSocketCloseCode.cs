/*
 * Names the close codes that the client sends or reports itself.
 */
namespace Zuvo.NetworkRpc;

internal static class WebSocketCloseCode
{
    public const ushort Normal = 1000;
    public const ushort ProtocolError = 1002;
    public const ushort NoneGiven = 1005;
    public const ushort MessageTooBig = 1009;
}
