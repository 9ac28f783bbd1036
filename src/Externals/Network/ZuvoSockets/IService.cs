namespace Zuvo.NetworkRpc;

/// <summary>A client of one service of a server.</summary>
public interface IService
{
    IRpcCallManager CallManager { get; set; }
}
