using DataMainServer;

namespace Game;

/// <summary>Who sits at a table on the device.</summary>
public sealed class SingleplayerGameData
{
    public UserRep? ForwardPlayer { get; private set; }
    public UserRep? BackPlayer { get; private set; }
    public int ForwardControllerId { get; private set; }
    public int BackControllerId { get; private set; }

    public void SetUserReps(UserRep forwardPlayer, UserRep backPlayer, int forwardControllerId, int backControllerId) =>
        (ForwardPlayer, BackPlayer, ForwardControllerId, BackControllerId) = (forwardPlayer, backPlayer, forwardControllerId, backControllerId);
}
