using DataMainServer.FriendsGame;

namespace Game;

/// <summary>The invitation to a game that still waits for the player's answer. Accepted for later, it goes on waiting.</summary>
public sealed class FriendGameInvitationState
{
    public FriendGameInvitationState(MainServerConnection mainServer)
    {
        mainServer.FriendsGameService.OnInvitationReceived += invitation => SetInviteState(true, invitation);
        mainServer.FriendsGameService.OnInvitationCancelled += _ => SetInviteState(false, null);
    }

    public bool HasInviteWaiting { get; private set; }

    public InvitationReceivedEvt? InvitationReceivedEvt { get; private set; }

    public void SetInviteState(bool isWaiting, InvitationReceivedEvt? invitation) =>
        (HasInviteWaiting, InvitationReceivedEvt) = (isWaiting, invitation);
}
