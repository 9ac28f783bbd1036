namespace Zuvo.NetworkRpc;

/// <summary>The server broke the rules of the protocol, or declined. The message names no address and no content.</summary>
internal sealed class WebSocketProtocolException(string message, ushort closeCode = WebSocketCloseCode.ProtocolError) : Exception(message)
{
    /// <summary>What the server is told.</summary>
    public ushort CloseCode { get; } = closeCode;
}
