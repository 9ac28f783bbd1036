using DataMainServer.FriendsGame;
using Engine;
using Externals;

namespace Game;

/// <summary>Shows an invitation when it comes, and the one that still waits when its scene begins.</summary>
public abstract class FriendGameInvitationShower(bool gameInProgress) : Component
{
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly FriendGameInvitationState state = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private FriendGameInvitationDialog? shown;

    protected override void OnStarted()
    {
        mainServer.FriendsGameService.OnInvitationReceived += OnInvitationReceived;
        ShowWaiting(gameInProgress);
    }

    protected override void OnDestroyed() => mainServer.FriendsGameService.OnInvitationReceived -= OnInvitationReceived;

    protected void ShowWaiting(bool isPlaying)
    {
        if (state is not { HasInviteWaiting: true, InvitationReceivedEvt: { } invitation }) return;
        shown.OrNull()?.Hide();
        shown = dialogManager.CreateDialog<FriendGameInvitationDialog>(FriendGameInvitationDialog.Path)!;
        shown.SetGameInfo(invitation.SenderUser ?? new(), invitation.BetRoomId, isPlaying);
    }

    private void OnInvitationReceived(InvitationReceivedEvt invitation) => ShowWaiting(gameInProgress);
}

public sealed class FriendGameInvitationInMenu() : FriendGameInvitationShower(gameInProgress: false);

/// <summary>At a table an invitation can only be accepted for later.</summary>
public sealed class FriendGameInvitationInGame() : FriendGameInvitationShower(gameInProgress: true)
{
    [Inject] private readonly FriendlyGameWaitingUI waitingUI = null!;

    public void ShowInvitationAfterGame()
    {
        waitingUI.End();
        ShowWaiting(isPlaying: false);
    }
}
