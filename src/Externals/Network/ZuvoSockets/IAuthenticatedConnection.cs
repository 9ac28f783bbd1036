namespace Zuvo.NetworkRpc;

/// <summary>What calls that wait for the sign-in need to know of the main server's connection.</summary>
public interface IAuthenticatedConnection
{
    bool IsAuthenticated { get; }
}
