namespace Zuvo.NetworkRpc;

/// <summary>The kinds of frames. Those from <see cref="Close"/> on control the connection and may stand between fragments.</summary>
internal enum Opcode : byte
{
    Continuation = 0,
    Text = 1,
    Binary = 2,
    Close = 8,
    Ping = 9,
    Pong = 10,
}
