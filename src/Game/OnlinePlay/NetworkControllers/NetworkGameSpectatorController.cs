using Engine;
using Externals;

namespace Game;

/// <summary>A game that the player watches. Nothing of it is kept.</summary>
public sealed class NetworkGameSpectatorController : NetworkGameControllerBase
{
    [Inject] private readonly UserStateSharing userStateSharing = null!;

    protected override void OnStart()
    {
        base.OnStart();
        userStateSharing.SetSpectatingState();
    }

    protected override void OnNetworkGameWon(int winnerSeat) => DialogManager.CreateDialog(SpectatorWinDialog.Path);

    protected override void ShowDoublingRequest(int requestedDoubling, int requesterSeatId) =>
        DialogManager.CreateDialog<SpectatorDoubleResultDialog>(SpectatorDoubleResultDialog.Path)!.Set(requesterSeatId);

    protected override void RestoreDoublingRequest() =>
        ShowDoublingRequest(DoublingManager.RequestedDouble, DoublingManager.RequesterSeatId);
}
