namespace Zuvo.NetworkRpc;

/// <summary>The way out of a call manager: sends one message to the server.</summary>
public interface IServiceWriter
{
    void Write(int id, byte[] data);

    bool CanWrite { get; }
}
